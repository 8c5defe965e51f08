using System.Collections;
using Mossmere.Stage;

namespace Mossmere.Game;

/// Runs once a launch: starts the services and shows the makers' film while the title is read behind it.
public sealed class Start_Anim : Component
{
    /// The film has ended: the title's things may be made.
    bool isAllowCreatStartRoom;

    static Canvas? upCanvas => GameUI.Instance.Node.Get<Canvas>();

    protected override void OnFirstFrame() => Run(Boot());

    IEnumerator Boot()
    {
        SaveManager.Instance.DataInfo.openGameTimes++;
        // So the title can already tell whether anything can be saved.
        SaveManager.Instance.SaveMyDataInfo();
        var film = VimolandAnim.Instance!;
        film.onAnimFin += () => isAllowCreatStartRoom = true;
        film.InitAnim();
        SwitchInterface(false);
        var privacyAgreed = false;
        VimoUser.ShowPrivacyAtFirst(() => privacyAgreed = true);
        yield return Wait.Until(() => privacyAgreed);
        MyAnalytics.Instance.InitAnalytics();
        CPManager.Instance.DoInit();
        LoadingCpManager.Instance.DoInit();
        film.PlayAnim();
        MyVersionChecker.CheckVersion();
        var pictures = SpawnManager.Instance.LoadAbSync(MyConst.StartRoom)?.Child("game") is { } title ? Pictures.Prepare(title) : Task.CompletedTask;
        SaveManager.Instance.ReadData(isReadAllData: false, isAsync: true, () => isAllowCreatStartRoom && pictures.IsCompleted, OnRoomBuilt);
    }

    void OnRoomBuilt()
    {
        var room = MyGlobal.Instance.activeRoomType;
        EventManager.Instance.Send(EventID.DoneLoading, room);
        EventManager.Instance.Send(EventID.CloseLoading, room);
        SwitchInterface(true);
        VimolandAnim.Instance!.Leave();
        Loading.GetReady();
        Remove();
    }

    static void SwitchInterface(bool isOn)
    {
        if (upCanvas is { } canvas) canvas.IsOn = isOn;
    }
}
