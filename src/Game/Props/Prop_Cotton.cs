using Mossmere.Stage;
using static Mossmere.Game._MyTitleEnum;

namespace Mossmere.Game;

/// What the loom weaves a garment of. Several lie in the drawer as one.
public sealed class Prop_Cotton : BagBanGoods
{
    /// Of the thread, from its beginning to its end.
    public List<Color> lineColor = [];

    public string tarClothesName => ConfigManager.RowOf<MagicPropConfigModel>(saveEntity.id.baseId)?.tarClothesName ?? "";

    public Prop_Cotton() => (hitTitles, count) = ([ground, groundVessel, rock, chair, shelf, bagBan, cotton], 1);

    protected override bool IsCounted => true;

    public override void TouchDown()
    {
        base.TouchDown();
        if (parentVessel is not IBagBanContentVessel) AudioManager.Instance.PlayVoice_limitTimes(SoundType.c_clickCotton);
    }

    public override void OnTouchDrag()
    {
        if (!StackDrag.TakeOne(this)) base.OnTouchDrag();
    }
}

public class Prop_CottonSaveEntity(EEntityType type, IEntityBase owner) : BagBanGoodsSaveEntity(type, owner);

public class Prop_CottonSaveData : BagBanGoodsSaveData;
