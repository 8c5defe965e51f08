using System.Numerics;
using Mossmere.Stage;
using static Mossmere.Game._MyTitleEnum;

namespace Mossmere.Game;

/// A crystal that many take as payment or for its power. Several lie in the drawer as one. Each colour is a kind of its own.
public sealed class OreStone : BagBanGoods, IOreStone
{
    static readonly Dictionary<SpOreColorType, int> _kinds = new()
    {
        [SpOreColorType.blue] = MyConst.oreStone_blue, [SpOreColorType.purple] = MyConst.oreStone_purple,
        [SpOreColorType.green] = MyConst.oreStone_green, [SpOreColorType.purpleRed] = MyConst.oreStone_purpleRed,
        [SpOreColorType.yellow] = MyConst.oreStone_yellow, [SpOreColorType.red] = MyConst.oreStone_red,
    };

    public OreStone() => (hitTitles, count) = ([ground, groundVessel, rock, chair, shelf, oreStone, bagBan], 1);

    public SpOreShapeType oreShapeType { get; set; }
    public SpOreColorType oreColorType { get; set; }

    protected override bool IsCounted => true;

    public override void OnTouchDrag()
    {
        if (!StackDrag.TakeOne(this)) base.OnTouchDrag();
    }

    /// A stone of the other colour takes its place, be it in a container or in the hand.
    public void SwitchOreShape(SpOreShapeType tarOreShapeType, SpOreColorType tarOreColorType)
    {
        if (oreShapeType > SpOreShapeType.defShape) Log.Error("想换别的形状，单独创建个");
        else if (!_kinds.TryGetValue(tarOreColorType, out var kind)) Log.Error($"an ore stone cannot become {tarOreColorType}", Node.Path);
        else if (tarOreColorType != oreColorType && SpawnManager.Instance.CreateObject(kind, Node.Parent, pos, Node.Turn)?.entityBase is OreStone stone)
        {
            GivePlace(stone);
            SpawnManager.Instance.MyDestory(this, false);
        }
    }

    void GivePlace(OreStone stone)
    {
        const float near = 0.1f;
        if (parentVessel is { } place)
        {
            var end = HitSth.Instance._HitRock_EndLPos(stone, stone.pos, place);
            place.Exchange(this, stone);
            if (Vector2.Distance(end.Flat(), place.Node.ToLocal(stone.pos).Flat()) > near) place.HowDoInVessel(stone, stone.pos);
        }
        else stone.InitInVessel();
        if (FingerID >= 0) TouchFrame.Instance.AddTouchItem_Down(stone, FingerID);
    }
}

public class OreStoneSaveEntity(EEntityType type, IEntityBase owner) : BagBanGoodsSaveEntity(type, owner);

public class OreStoneSaveData : BagBanGoodsSaveData
{
    public SpOreShapeType oreShapeType;
    public SpOreColorType oreColorType;

    public override void GenerateSaveDataFromEntity(BaseSaveEntity saveEntity)
    {
        base.GenerateSaveDataFromEntity(saveEntity);
        var stone = (OreStone)saveEntity.entityBase;
        (oreShapeType, oreColorType) = (stone.oreShapeType, stone.oreColorType);
    }

    /// Older records know no colour.
    public override void ApplySaveDataToEntity(BaseSaveEntity saveEntity)
    {
        base.ApplySaveDataToEntity(saveEntity);
        if (oreColorType != SpOreColorType.none) ((OreStone)saveEntity.entityBase).SwitchOreShape(SpOreShapeType.none, oreColorType);
    }
}
