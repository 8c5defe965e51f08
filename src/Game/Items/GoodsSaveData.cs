using System.Numerics;

namespace Mossmere.Game;

public class GoodsSaveEntity(EEntityType type, IEntityBase owner) : BaseSaveEntity(type, owner);

/// Where a thing will lie, and how it may be used.
public class GoodsSaveData : BaseSaveData
{
    public Vector3 lPos;
    public Vector3 lEulerAngle;
    public Vector3 lScale;
    public int order;
    public Vector3 deflScale;
    public bool canRebuild;
    public bool canTouch = true;

    public override void GenerateSaveDataFromEntity(BaseSaveEntity saveEntity)
    {
        base.GenerateSaveDataFromEntity(saveEntity);
        var goods = (Goods)saveEntity.entityBase;
        (lPos, lEulerAngle, lScale) = (goods.endlocalPos, goods.endlocalAngle, goods.endlocalScale);
        (order, deflScale, canRebuild, canTouch) = (goods.ThisSortingOrder, goods.defScale, goods.canRebuild, goods.canTouch);
    }

    public override void ApplySaveDataToEntity(BaseSaveEntity saveEntity)
    {
        base.ApplySaveDataToEntity(saveEntity);
        var goods = (Goods)saveEntity.entityBase;
        (goods.localPos, goods.localAngle) = (IsNear(lPos) ? lPos : default, IsNear(lEulerAngle / 360) ? lEulerAngle : default);
        // Data made by hand may leave a scale out, damaged ones may hold any number.
        if (IsSize(deflScale)) goods.defScale = deflScale;
        goods.localScale = IsSize(lScale) ? lScale : goods.defScale;
        goods.ThisSortingOrder = order;
        goods.canRebuild = canRebuild;
        goods.SetCanTouch(canTouch);
    }

    /// No room is wider.
    static bool IsNear(Vector3 place) => place.Length() < 1000;

    static bool IsSize(Vector3 scale) => MathF.Abs(scale.X) is > 0.01f and < 100 && MathF.Abs(scale.Y) is > 0.01f and < 100;
}
