using System.Collections;
using System.Numerics;
using Mossmere.Stage;

namespace Mossmere.Game;

/// Leads the child from room to room.
public sealed partial class DontDestory : SceneSingleton<DontDestory>
{
    static readonly Vector2 LoadingSpeeds = new(0.03f, 0.5f);
    /// Seconds after which the loading screen is shown even if its pictures are not ready.
    const float Patience = 3;

    /// Until reading begins a newer request changes the target; after that requests are dropped until the child can play again.
    enum States { idle, waiting, saving, reading }

    /// Where back leads, the latest on top.
    readonly Stack<RoomNameType> sceneNameLayer = new();
    States _state;

    /// The room a switch goes to, the room being read.
    public RoomNameType nextSceneName;
    /// The room the last switch left.
    public RoomNameType lastSceneName;

    /// The program keeps a log from its very start; where only a room stands, it begins here.
    protected override void OnFirstFrame()
    {
        if (Scene.Find<MyLogSave>() is null) Node.Add<MyLogSave>();
    }

    public bool IsSwitching => _state != States.idle;

    /// True = into a room, false = back to it; back to None = to the room the child came from.
    public void LoadScene(RoomNameType nextRoomName, bool inOrOut) => Ask(nextRoomName, inOrOut);

    /// False when it comes too late to be heard.
    bool Ask(RoomNameType nextRoomName, bool inOrOut)
    {
        // Also while the program begins.
        if (SaveManager.Instance.statesType == SaveManager.StatesType.reading || _state == States.reading)
        {
            Log.Warn($"{nextRoomName} has to wait, {nextSceneName} is being built");
            return false;
        }
        lastSceneName = MyGlobal.Instance.activeRoomType;
        nextSceneName = inOrOut ? GoIn(nextRoomName) : GoBack(nextRoomName);
        if (_state == States.idle) StartSwitch();
        if (nextSceneName == RoomNameType.Home) NoteFirstWayHome();
        return true;
    }

    RoomNameType GoIn(RoomNameType nextRoomName)
    {
        if (!sceneNameLayer.TryPeek(out var top) || top != lastSceneName) sceneNameLayer.Push(lastSceneName);
        return nextRoomName;
    }

    RoomNameType GoBack(RoomNameType nextRoomName)
    {
        var hasLast = sceneNameLayer.TryPop(out var last);
        if (nextRoomName != RoomNameType.None) return nextRoomName;
        if (!hasLast) return lastSceneName == RoomNameType.SelectRoom ? RoomNameType.StartRoom : RoomNameType.SelectRoom;
        Log.Info($"back to {last}");
        return last;
    }

    /// A jump from room to room: the map stays one step back.
    public void ReInRoom(RoomNameType nextSceneName, bool inOrOut)
    {
        if (!Ask(nextSceneName, true) || !sceneNameLayer.Contains(RoomNameType.SelectRoom)) return;
        while (sceneNameLayer.Peek() != RoomNameType.SelectRoom) sceneNameLayer.Pop();
    }

    /// No advertisement before the child has been at home once, and none before some rooms.
    void StartSwitch()
    {
        _state = States.waiting;
        if (!SaveManager.Instance.DataInfo.firstInGame && MayAdvertise(nextSceneName)) InterstitialAds.Instance.ShowAds(ShowLoading);
        else ShowLoading();
    }

    static void NoteFirstWayHome()
    {
        var info = SaveManager.Instance.DataInfo;
        if (!info.firstInGame) return;
        info.firstInGame = false;
        SaveManager.Instance.SaveMyDataInfo();
        InterstitialAds.Instance.InitInterstitialAds(1);
    }

    static bool MayAdvertise(RoomNameType room) =>
        room is not (RoomNameType.Home or RoomNameType.Remains or RoomNameType.CrystalMine) && MyGlobal.Instance.IsLockTarRoom(room) == RoomLockType.unlock;

    void ShowLoading()
    {
        var (pictures, latest) = (Loading.GetReady(), Clock.Now + Patience);
        RoutineUtils.DelayUntilCall(this, () => !Loading.Instance.IsShown && (pictures.IsCompleted || Clock.Now > latest), StartLoading);
    }

    void StartLoading()
    {
        var (loadProgress, allowCloseLoading) = (0f, false);
        Loading.Instance.Load_ByProgress(() => loadProgress, LoadingSpeeds,
            () => RoutineUtils.StartRoutine_z(Switch(progress => loadProgress = progress)),
            () => RoutineUtils.StartRoutine_z(Announce(() => allowCloseLoading = true)),
            () => allowCloseLoading);
    }

    /// Whatever fails on the way, the loading screen gets its end.
    IEnumerator Switch(Action<float> tell)
    {
        try
        {
            _state = States.saving;
            // Those on buttons too: what they would open now would lie over the next room.
            Fingers.CancelAll();
            TouchFrame.Instance.ForceUpAllFinger();
            TouchFrame.Instance.allTouchCanUse = false;
            EventManager.Instance.Send(EventID.StartLoading);
            AudioManager.Instance.StopAllSound();
            AudioManager.Instance.ReleaseClip();
            tell(0.2f);
            yield return SaveManager.Instance.SaveData(true, null);
            _state = States.reading;
            tell(0.6f);
            yield return Build(nextSceneName);
            if (MyGlobal.Instance.activeRoom_Tf is null && nextSceneName != RoomNameType.SelectRoom)
            {
                Log.Error($"{nextSceneName} cannot be built, back to the map");
                yield return Build(RoomNameType.SelectRoom);
            }
            if (MyGlobal.Instance.activeRoom_Tf is { } room)
            {
                // What the last room and the building of this one left behind goes first: with the painters at work too, the screen would stutter.
                // It goes beside the game. Moving the rest together as well would save some megabytes, but stop the screen for 40 ms.
                GC.Collect(GC.MaxGeneration, GCCollectionMode.Forced, blocking: false);
                yield return Wait.Seconds(0.3f);
                var pictures = Pictures.Prepare(room);
                yield return Wait.Until(() => pictures.IsCompleted);
                Pictures.ClearUp();
            }
        }
        finally { tell(1); }
    }

    Routine Build(RoomNameType room)
    {
        MyGlobal.Instance.activeRoomType = nextSceneName = room;
        return SaveManager.Instance.ReadData(!SaveManager.Instance.isReadedCommonData, true, null);
    }

    IEnumerator Announce(Action allowClose)
    {
        EventManager.Instance.Send(EventID.DoneLoading, nextSceneName);
        yield return Wait.Seconds(0.5f);
        _state = States.idle;
        TouchFrame.Instance.allTouchCanUse = true;
        allowClose();
        EventManager.Instance.Send(EventID.CloseLoading, nextSceneName);
    }
}
