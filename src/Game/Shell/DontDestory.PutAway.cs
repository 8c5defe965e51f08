using Mossmere.Stage;

namespace Mossmere.Game;

/// Who puts the game away may switch off the computer next. A room that is being played in is left for the same room then:
/// that saves it, and nobody sees it.
public sealed partial class DontDestory
{
    protected override void OnCreated() => (Host.PutAway, Host.IsFinishing) = (KeepRoom, () => IsSwitching);

    protected override void OnRemoved()
    {
        base.OnRemoved();
        (Host.PutAway, Host.IsFinishing) = (null, null);
    }

    /// The question whether to stop hinders nobody: it stays while the room is left.
    static bool IsPlaying => SaveManager.Instance.statesType == SaveManager.StatesType.playing
        && MyGlobal.Instance.activeRoomType is >= RoomNameType.FairyIsland and <= RoomNameType.HiddenRoom
        && (!QuitTime.IsSomethingInFront || Scene.Find<QuitPanel>() is not null) && NoobGuideCtrl.Instance.noobMask is null or { IsGone: true };

    void KeepRoom()
    {
        if (IsSwitching || Loading.Instance.IsShown) return;
        // Shut, it has kept its page, and opens there again.
        if (GameUI.Instance.Front is UI_HandBook book) GameUI.Instance.HideUI(book);
        if (!IsPlaying) return;
        lastSceneName = nextSceneName = MyGlobal.Instance.activeRoomType;
        _state = States.waiting;
        StartLoading();
    }
}
