using System.Collections;
using Mossmere.Stage;

namespace Mossmere.Game;

/// Where the program begins: everything that is there before the first room.
public static class Launch
{
    /// Seconds to wait for what the child left, if another program holds it: without it nothing of this play would be kept.
    const float Patience = 60;

    public static void Start() => Routines.Start(null, Begin());

    static IEnumerator Begin()
    {
        if (SaveManager.IsHeld)
        {
            var waiting = Assets.Load<Node>("templates/shared/waiting")!.Copy();
            yield return DataFiles.WaitWhile(static () => SaveManager.IsHeld, Patience);
            // Its camera makes way for the game's at once.
            waiting.IsOn = false;
            waiting.Remove();
        }
        SetUp();
        var camera = SceneProperty.Instance.uiCam.Node;
        Assets.Load<Node>("templates/shared/boot")?.Copy(camera, camera.Position);
    }

    /// Goes straight to a room, for makers: as a child who knows the way, or who has never played. It is offered nothing, and no place is locked.
    public static void OpenRoom(RoomNameType room, bool knowsTheWay = true)
    {
        Prepare(room, knowsTheWay);
        SaveManager.Instance.ReadData(isReadAllData: true, isAsync: true, () =>
        {
            EventManager.Instance.Send(EventID.DoneLoading, room);
            EventManager.Instance.Send(EventID.CloseLoading, room);
        });
    }

    /// The same, with the room still to be read.
    public static void Prepare(RoomNameType room, bool knowsTheWay = true)
    {
        SetUp();
        MyGlobal.Instance.makesOffers = false;
        MyGlobal.Instance.adsLockedRoomList.Clear();
        if (knowsTheWay) foreach (var guide in Enum.GetValues<NoobGuideCtrl.NoobGuideEnum>()) NoobGuideCtrl.Instance.FinishAGuide(guide);
        MyGlobal.Instance.activeRoomType = DontDestory.Instance.nextSceneName = room;
    }

    /// Camera, interface and drawer first, then those who must be there before the first room.
    public static void SetUp()
    {
        Assets.Load<Node>("templates/shared/main_camera")?.Copy();
        Assets.Load<Node>("templates/drawer/drawer")?.Copy(SceneProperty.Instance.MainCam.Node);
        _ = (MyGlobal.Instance, MyGlobalLight.Instance, TouchFrame.Instance, MoveCam.Instance);
        _ = (NoobGuideCtrl.Instance, ModuleManager.Instance);
        VimoUser.DoInit();
        LocalFileManager.Instance.DoInit();
        CPNSData.OnLogEvent += MyAnalytics.LogEvent;
        RewardedAds.Instance.InitRewardAds(1);
    }
}
