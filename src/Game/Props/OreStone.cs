using static Mossmere.Game._MyTitleEnum;

namespace Mossmere.Game;

/// A crystal that many take as payment or for its power. Several lie in the drawer as one.
public sealed class OreStone : BagBanGoods
{
    public OreStone() => (hitTitles, count) = ([ground, groundVessel, rock, chair, shelf, oreStone, bagBan], 1);

    protected override bool IsCounted => true;

    public override BaseSaveEntity saveEntity => _saveEntity ??= SaveUtils.GetTypeEntity(EEntityType.OreStone, this);

    public override void OnTouchDrag()
    {
        if (!StackDrag.TakeOne(this)) base.OnTouchDrag();
    }
}

public class OreStoneSaveEntity(EEntityType type, IEntityBase owner) : BagBanGoodsSaveEntity(type, owner);

public class OreStoneSaveData : BagBanGoodsSaveData;
