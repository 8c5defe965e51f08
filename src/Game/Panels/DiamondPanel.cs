using System.Globalization;
using Mossmere.Stage;

namespace Mossmere.Game;

/// The diamond counter, in all rooms that are played in.
public sealed class DiamondPanel : Component
{
    protected override void OnFirstFrame()
    {
        EventManager.Instance.Register(EventID.DoneLoading, DoneLoading);
        UpdateShowDiamond(0);
    }

    protected override void OnRemoved() => EventManager.Instance.UnRegister(EventID.DoneLoading, DoneLoading);

    void DoneLoading()
    {
        Node.IsOn = DontDestory.Instance.nextSceneName is not (RoomNameType.StartRoom or RoomNameType.SelectRoom);
        UpdateShowDiamond(0);
    }

    /// Adds to the stored balance and shows it.
    public void UpdateShowDiamond(int addCount)
    {
        var info = SaveManager.Instance.DataInfo_Room;
        info.diamond += addCount;
        if (Node.FindChild("diamondText")?.Get<Text>() is { } text) text.Words = info.diamond.ToString(CultureInfo.InvariantCulture);
    }
}
