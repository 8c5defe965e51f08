/*
 * Copies a thing's resting size and its rebuild and touch flags into save data and back, each time
 * after the base class has done its part.
 */
using System.Numerics;

namespace Mossmere.Game;

public class GoodsSaveEntity(EEntityType type, IEntityBase owner) : BaseSaveEntity(type, owner);

/// Where a thing will lie, and how it may be used.
public class GoodsSaveData : BasicSaveData
{
    public Vector3 deflScale;
    public bool canRebuild;
    public bool canTouch = true;

    /// Data made by hand may leave the size out.
    public GoodsSaveData() => lScale = default;

    public override void GenerateSaveDataFromEntity(BaseSaveEntity saveEntity)
    {
        base.GenerateSaveDataFromEntity(saveEntity);
        var goods = (Goods)saveEntity.entityBase;
        (deflScale, canRebuild, canTouch) = (goods.defScale, goods.canRebuild, goods.canTouch);
    }

    public override void ApplySaveDataToEntity(BaseSaveEntity saveEntity)
    {
        base.ApplySaveDataToEntity(saveEntity);
        var goods = (Goods)saveEntity.entityBase;
        if (IsSize(deflScale)) goods.defScale = deflScale;
        // Without a size in the data it takes the resting size, so deflScale has to be applied
        // first; if that is missing too, the defScale it already had counts.
        if (!IsSize(lScale)) goods.localScale = goods.defScale;
        goods.canRebuild = canRebuild;
        goods.SetCanTouch(canTouch);
    }
}
