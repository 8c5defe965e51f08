/*
 * Lets a gem open the way to tarRoomType. A gem put into oreStoneVessel locks that vessel, and
 * OnOreVesselChildInFin then counts it and calls Open. After that two ways lead to JumpTarRoom: a
 * tap on the door, through toJumpRoom, and somebody going into doorVesel. A gem already there at
 * Init_DoneData opens the door without being counted again.
 */
using Mossmere.Stage;

namespace Mossmere.Game;

/// A shop that is a way to another place. A gem opens its door, and one way through it costs the gem.
[NeedsChild("oreStoneVessel"), NeedsChild("doorVesel")]
public sealed class ML_Store : MulEntity
{
    static readonly Dictionary<RoomNameType, string> _names = new()
    {
        [RoomNameType.Home] = "精灵家房间", [RoomNameType.Castle] = "城堡房间", [RoomNameType.HunterStore] = "商店房间", [RoomNameType.SnowMountain] = "雪山房间",
    };

    public RoomNameType tarRoomType;
    public ML_StoreDoor door = null!;
    public List<Vessel> fairyPointVessels = [];

    Vessel oreStoneVessel = null!;
    DoorwayVessel doorVesel = null!;

    public override void InitAll()
    {
        base.InitAll();
        (oreStoneVessel, doorVesel) = (Node.Part<Vessel>("oreStoneVessel"), Node.Part<DoorwayVessel>("doorVesel"));
        oreStoneVessel.onChildAdded += _ => oreStoneVessel.SetFree(false);
        oreStoneVessel.onChildAddedFin += OnOreVesselChildInFin;
        doorVesel.onGoneIn += JumpTarRoom;
        doorVesel.SetVesselCanUse(false);
        door.toJumpRoom += JumpTarRoom;
        EventManager.Instance.Register(EventID.ApplyRoomData_Done, ApplyRoomData_Done);
    }

    /// <summary>
    /// Adds the shop's vessels to those where MagicLane lets its fairies appear; in another room
    /// nothing happens.
    /// </summary>
    void ApplyRoomData_Done() => (RoomBase.Instance as MagicLane)?.fairyPointVessels.AddRange(fairyPointVessels);

    public override void Init_DoneData()
    {
        base.Init_DoneData();
        if (oreStoneVessel.childGoodss.Count == 0) return;
        oreStoneVessel.SetFree(false);
        Open();
    }

    void OnOreVesselChildInFin(Goods gem)
    {
        Count("镶嵌宝石的次数");
        gem.CountUse();
        Open();
    }

    void Open()
    {
        // With false for isInit the opening is heard.
        door.ChangeOpenClose(true, false);
        doorVesel.SetVesselCanUse(true);
    }

    /// The gem is used up.
    public void JumpTarRoom()
    {
        // Closed to taps first, so that a second one cannot start the journey again.
        door.canClick = false;
        oreStoneVessel.TrashAll();
        doorVesel.LeadTo(tarRoomType);
        Count("传送的次数");
    }

    void Count(string what)
    {
        // A target without an entry in _names is not counted. For Castle the event is "城堡房间传送的次数".
        if (_names.TryGetValue(tarRoomType, out var name)) MyAnalytics.LogEvent(name + what);
    }
}
