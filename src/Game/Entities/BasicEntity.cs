using System.Numerics;
using Mossmere.Stage;

namespace Mossmere.Game;

/// The ordinary thing of a room. Subclasses that save more name their own kind in saveEntity.
public class BasicEntity : Posed, IEntityBase
{
    protected BaseSaveEntity? _saveEntity;

    public virtual BaseSaveEntity saveEntity => _saveEntity ??= SaveUtils.GetTypeEntity(this);

    public virtual void InitAll() { }
    public virtual void InitCycle() { }
    public virtual void Init_DoneData() { }
    public virtual void OnCollect() { }
    public virtual void OnDele() { }
}

public class BasicSaveEntity(EEntityType type, IEntityBase owner) : BaseSaveEntity(type, owner);

/// Where the thing will stand, and its draw order. What cannot be true was misread: then it stays as it is made, and Strays finds it a place.
public class BasicSaveData : BaseSaveData
{
    /// From there Strays brings everything back.
    public static readonly Vector3 Nowhere = new(0, 10_000, 0);

    public Vector3 lPos;
    public Vector3 lEulerAngle;
    public Vector3 lScale = Vector3.One;
    public int order;

    public override void GenerateSaveDataFromEntity(BaseSaveEntity saveEntity)
    {
        base.GenerateSaveDataFromEntity(saveEntity);
        var owner = saveEntity.entityBase;
        (lPos, lEulerAngle, lScale) = (owner.endlocalPos, owner.endlocalAngle, owner.endlocalScale);
        order = owner.Node.GetSortingOrder() ?? order;
    }

    public override void ApplySaveDataToEntity(BaseSaveEntity saveEntity)
    {
        base.ApplySaveDataToEntity(saveEntity);
        var owner = saveEntity.entityBase;
        if (id == Id.None)
        {
            StandAsMade(owner);
            return;
        }
        var isOrder = order < 10_000 && order >= (owner.Node.Parent?.Get<Vessel>()?.LowestOrder ?? 0);
        (owner.localPos, owner.localAngle) = (isOrder ? lPos : Nowhere, IsTurn(lEulerAngle.Z) ? new(0, 0, lEulerAngle.Z) : default);
        if (IsSize(lScale)) owner.localScale = lScale;
        if (isOrder) owner.Node.SetSortingOrder(order);
    }

    /// A part of a larger thing is where the template has it. Only what a finger pushes or turns there stays as it was left.
    void StandAsMade(IEntityBase part)
    {
        const float mostPushed = 10;
        part.StayHere();
        if (part.Node.Get<TouchItem>() is not { canMove: true }) return;
        if (Vector3.Distance(lPos, part.localPos) < mostPushed) part.localPos = lPos;
        part.localAngle = new(0, 0, lEulerAngle.Z);
    }

    /// Some sleep on their side, but nothing stands on its head.
    static bool IsTurn(float degrees) => MathF.Abs(Angles.Difference(0, degrees)) < 120;

    protected static bool IsSize(Vector3 scale) => MathF.Abs(scale.X) is > 0.05f and < 4 && MathF.Abs(scale.Y) is > 0.05f and < 4;
}
