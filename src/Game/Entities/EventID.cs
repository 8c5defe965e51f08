namespace Mossmere.Game;

/// What happens, with what is sent along in brackets.
public enum EventID
{
    /// A save begins: whatever must be written back before the things do.
    SaveRoomData_BeforeB,
    /// Right after it: things write their passing state back.
    SaveRoomData_Before,
    /// Everything is written.
    SaveRoomData_Done,
    /// A room is read: all its things are made, none is in its place yet. Also for a respawn.
    OnInstantiateEntityBaseFin,
    /// Before the records are applied.
    ApplyRoomData_Before,
    /// All records are applied.
    ApplyRoomData_Done,
    /// All things are back in their containers.
    InitReturnScene,
    /// Every thing of the room is complete.
    Init_Done,
    /// The room is there.
    CreatRoomEntity_Done,
    /// [GoData of the room's root] The root of the room being entered is made.
    SetActiveRoom,
    /// A room switch begins.
    StartLoading,
    /// [RoomNameType] The room is built and the loading bar full.
    DoneLoading,
    /// [RoomNameType] Half a second later: the loading screen closes.
    CloseLoading,
    /// [GoData] A thing was made or reused; it has no instance id yet.
    OnCreatObj,
    /// [GoData] A thing went to the pool or for good.
    OnCollectObj,
    /// Things get the defaults of the first day. Nobody sends it.
    Init_OnFirstRun,
    /// Diamonds were added.
    OnUpdateDimond,
    /// [figure, CharaShapeType now, CharaShapeType to be] A figure is about to be exchanged for its twin.
    OnSwitchShape_Before,
    /// The collection book is hidden.
    onCloseHandBook,
    /// [figure] A wish was fulfilled.
    onWanderFinGetDiamond = 21,
    /// [piece] The magnifying glass has found a hidden piece.
    onCollHintRoomTar,
    /// The collection book may have new entries.
    onUpdateHBBtnRedPoint,
    /// [guide] A first-run guide is finished.
    onFinishANoobGuide,
    /// [case] A case of the drawer is unlocked.
    onBagBanCaseUnlocked,
}
