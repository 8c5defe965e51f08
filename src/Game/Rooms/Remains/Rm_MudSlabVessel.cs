/*
 * Takes the one slab whose room type equals tarMudSlabType and holds it for good. ChildAdded locks
 * and scales the slab when it is put in; ChildAddFin adds sound, stars and an analytics event once
 * it has arrived. Rm_SlabPuzzle listens to the same onChildAddedFin to see whether the wall is
 * full.
 */
using Mossmere.Stage;

namespace Mossmere.Game;

/// The place of one room's slab in the wall. A slab that has found its place stays there.
[NeedsChild("preSR")]
public sealed class Rm_MudSlabVessel : Vessel, IAwaits
{
    /// <summary>
    /// Analytics event names by room. ChildAddFin looks them up with TryGetValue, so a room without
    /// an entry logs nothing.
    /// </summary>
    static readonly Dictionary<RoomNameType, string> _events = new()
    {
        [RoomNameType.FairyIsland] = "安装精灵岛泥板的人数", [RoomNameType.Home] = "安装精灵家泥板的人数", [RoomNameType.MermaidBeach] = "安装海滩泥板的人数",
        [RoomNameType.MagicLane] = "安装魔法巷泥板的人数", [RoomNameType.Castle] = "安装城堡泥板的人数", [RoomNameType.HunterStore] = "安装猎人商店泥板的人数",
        [RoomNameType.DragonRestaurant] = "安装龙岛泥板的人数", [RoomNameType.CrystalMine] = "安装矿洞泥板的人数", [RoomNameType.SnowMountain] = "安装雪山泥板的人数",
    };

    public RoomNameType tarMudSlabType;

    public Rm_MudSlabVessel() => (Mytitle, maxCount, pointCount, putInEase) = (_MyTitleEnum.shelf, 1, 1, Ease.OutSine);

    public override void InitAll()
    {
        base.InitAll();
        onChildAdded += ChildAdded;
        onChildAddedFin += ChildAddFin;
    }

    public override void Init_DoneData()
    {
        base.Init_DoneData();
        // The outline comes from the room's MudSlabData of the same type; tarMudSlabType must be
        // set by now.
        var outline = (RoomBase.Instance as RemainsCtrl)?.mudSlabData.Find(data => data.slabType == tarMudSlabType)?.vesselPreSpr;
        Node.Part<Sprite>("preSR").Picture = outline ?? "";
    }

    /// <summary>
    /// A Castle slab is refused by the Home place even when that is empty.
    /// </summary>
    public override bool CanInVessel(Goods goods) => goods is MudSlab slab && slab.slabType == tarMudSlabType && base.CanInVessel(goods);

    /// One that was made smaller to be hidden fills its place.
    static void ChildAdded(Goods slab)
    {
        slab.SetCanTouch(false);
        slab.scaleTween = slab.Node.ScaleTo(1, 0.2f);
    }

    void ChildAddFin(Goods slab)
    {
        AudioManager.Instance.PlaySound(SoundType.mudSlabPutRight);
        SpawnManager.Instance.CreatEffect(EffectBaseIdType.unlockStar, Node.Parent, slab.this_Coll2D!.Bounds.Centre.At(slab.pos.Z - 0.1f));
        if (_events.TryGetValue(tarMudSlabType, out var name)) MyAnalytics.LogEvent(name);
    }
}

public class Rm_MudSlabVesselSaveEntity(EEntityType type, IEntityBase owner) : VesselSaveEntity(type, owner);

public class Rm_MudSlabVesselSaveData : VesselSaveData
{
    [OfThing(IsAsMade = true)] public RoomNameType tarMudSlabType;
}
