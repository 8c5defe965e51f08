namespace Mossmere.Game;

/// Another way to open it than by the room's own offers: with every room that has been loaded.
public sealed partial class UI_DailyLogin
{
    public static void SustainTrace() => EventManager.Instance.Register(EventID.DoneLoading, DoneLoading);

    public static void DoneLoading()
    {
        if (MyGlobal.Instance.activeRoomType is >= RoomNameType.FairyIsland and <= RoomNameType.HiddenRoom && isNeedSign())
            GameUI.Instance.ShowUI(UIPanelEnum.UI_DailyLogin);
    }
}
