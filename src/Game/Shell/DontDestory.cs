using System.Collections;
using System.Numerics;
using Mossmere.Stage;

namespace Mossmere.Game;

/// Leads the child from room to room.
public sealed partial class DontDestory : SceneSingleton<DontDestory>
{
    static readonly Vector2 LoadingSpeeds = new(0.03f, 0.5f);

    /// Until reading begins a newer request changes the target; after that requests are dropped until the child can play again.
    enum States { idle, waiting, saving, reading }

    /// Where back leads, the latest on top.
    readonly Stack<RoomNameType> sceneNameLayer = new();
    States _state;

    /// The room a switch goes to, the room being read.
    public RoomNameType nextSceneName;
    /// The room the last switch left.
    public RoomNameType lastSceneName;

    protected override void OnFirstFrame() => Node.Add<MyLogSave>();

    public bool IsSwitching => _state != States.idle;

    /// True = into a room, false = back to it; back to None = to the room the child came from.
    public void LoadScene(RoomNameType nextRoomName, bool inOrOut)
    {
        if (_state == States.reading)
        {
            Log.Warn($"{nextRoomName} has to wait, {nextSceneName} is being built");
            return;
        }
        lastSceneName = MyGlobal.Instance.activeRoomType;
        if (inOrOut) Push(lastSceneName);
        var back = !inOrOut && sceneNameLayer.TryPop(out var last) ? last : RoomNameType.None;
        nextSceneName = nextRoomName != RoomNameType.None ? nextRoomName
            : back != RoomNameType.None ? back
            : lastSceneName == RoomNameType.SelectRoom ? RoomNameType.StartRoom : RoomNameType.SelectRoom;
        if (_state == States.idle) StartSwitch();
    }

    void Push(RoomNameType room)
    {
        if (!sceneNameLayer.TryPeek(out var top) || top != room) sceneNameLayer.Push(room);
    }

    /// A jump from room to room: the map stays one step back.
    public void ReInRoom(RoomNameType nextSceneName, bool inOrOut)
    {
        LoadScene(nextSceneName, true);
        if (!sceneNameLayer.Contains(RoomNameType.SelectRoom)) return;
        while (sceneNameLayer.Peek() != RoomNameType.SelectRoom) sceneNameLayer.Pop();
    }

    void StartSwitch()
    {
        _state = States.waiting;
        ShowLoading(true);
    }

    void ShowLoading(bool inOrOut)
    {
        var (loadProgress, allowCloseLoading) = (0f, false);
        Loading.Instance.Load_ByProgress(() => loadProgress, LoadingSpeeds,
            () => RoutineUtils.StartRoutine_z(Switch(progress => loadProgress = progress)),
            () => RoutineUtils.StartRoutine_z(Announce(() => allowCloseLoading = true)),
            () => allowCloseLoading);
    }

    IEnumerator Switch(Action<float> tell)
    {
        _state = States.saving;
        TouchFrame.Instance.ForceUpAllFinger();
        TouchFrame.Instance.allTouchCanUse = false;
        EventManager.Instance.Send(EventID.StartLoading);
        AudioManager.Instance.StopAllSound();
        AudioManager.Instance.ReleaseClip();
        tell(0.2f);
        var isSaved = false;
        SaveManager.Instance.SaveData(true, () => isSaved = true);
        yield return Wait.Until(() => isSaved);
        _state = States.reading;
        tell(0.6f);
        MyGlobal.Instance.activeRoomType = nextSceneName;
        SaveManager.Instance.ReadData(!SaveManager.Instance.isReadedCommonData, true, () => tell(1));
    }

    IEnumerator Announce(Action allowClose)
    {
        EventManager.Instance.Send(EventID.DoneLoading, nextSceneName);
        yield return Wait.Seconds(0.5f);
        _state = States.idle;
        TouchFrame.Instance.allTouchCanUse = true;
        EventManager.Instance.Send(EventID.CloseLoading, nextSceneName);
        allowClose();
    }
}
