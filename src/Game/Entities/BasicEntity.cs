using System.Numerics;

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

/// Where the thing will stand, and its draw order.
public class BasicSaveData : BaseSaveData
{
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
        (owner.localPos, owner.localAngle, owner.localScale) = (lPos, lEulerAngle, lScale);
        owner.Node.SetSortingOrder(order);
    }
}
