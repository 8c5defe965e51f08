/*
 * Runs the title screen: InitAll finds the button and the story, then shows the button at once. A
 * press goes straight to the map if watchedOPAnim is set; otherwise the story plays first and its
 * end callback sets the flag and loads the map. The button takes presses only between the end of
 * its growing and the next press or call of ShowHideStartBtn.
 */
using System.Numerics;
using Mossmere.Stage;

namespace Mossmere.Game;

/// The title: one big button, and behind its first press in a child's life the opening story.
[NeedsChild("opAnim"), NeedsChild("game"), NeedsChild("startBtn")]
public sealed class StartRoom : RoomBase
{
    /// What advertises the makers' other games.
    public Node? startCP;

    OpAnim opAnim = null!;
    Node gamePar = null!;
    MyCollButton startBtn = null!;
    Tween? startBtnScaleTween;

    public override void InitAll()
    {
        base.InitAll();
        (opAnim, gamePar) = (Node.Part<OpAnim>("opAnim"), Node.FindChild("game")!);
        startBtn = gamePar.Part<MyCollButton>("startBtn");
        startBtn.OnMouseClick += StartBtnClick;
        EventManager.Instance.Register(EventID.CloseLoading, CloseLoading);
        if (!SaveManager.Instance.DataInfo.watchedOPAnim) opAnim.GetReady();
        InterstitialAds.InitMobileAds();
        if (!SaveManager.Instance.DataInfo.firstInGame) InterstitialAds.Instance.InitInterstitialAds(1);
        MyVersionChecker.HintNewVersion();
        ShowHideStartBtn(true, 0);
    }

    public override void Init_DoneData()
    {
        base.Init_DoneData();
        AudioManager.Instance.PlayMusic(SoundType.selectRoom_bg, true);
    }

    public void CloseLoading()
    {
        if (startCP is not null) startCP.IsOn = true;
    }

    /// Showing, it greets, grows and then pulses until it is pressed.
    public void ShowHideStartBtn(bool isShow, float animDuration)
    {
        // The old tween must stop first, or an endless pulse would go on pulling at the scale that
        // the new one sets.
        startBtnScaleTween?.Kill();
        startBtn.canClick = false;
        // Starts from the opposite end: showing grows from 0 to 1.05, then sways between that and
        // 0.9; hiding shrinks from 1 to 0 and leaves the button dead.
        startBtn.Node.LocalScale = isShow ? Vector3.Zero : Vector3.One;
        startBtnScaleTween = startBtn.Node.ScaleTo(isShow ? 1.05f : 0, animDuration);
        if (!isShow) return;
        Greet();
        startBtnScaleTween.OnComplete(() =>
        {
            startBtn.canClick = true;
            startBtnScaleTween = startBtn.Node.ScaleTo(0.9f, 1).Sway();
        });
    }

    static void Greet()
    {
        var audio = AudioManager.Instance;
        audio.ChangeMusicVolume(0.8f, false);
        audio.PlayThrough(SoundType.c_RodedEvezaviz, () => audio.ChangeMusicVolume(1, false));
    }

    public void StartBtnClick()
    {
        MyAnalytics.LogEvent("开始按钮");
        // Keeps a second press from starting the story or the room switch again.
        startBtn.canClick = false;
        if (SaveManager.Instance.DataInfo.watchedOPAnim) LoadSeleRoom();
        else PlayStory();
    }

    void PlayStory()
    {
        // A second finger may have opened a page.
        CPManager.Instance.HideAll();
        (gamePar.IsOn, opAnim.Node.IsOn) = (false, true);
        // Must come before PlayOpAnim: without its main rig each scene counts as finished at once.
        opAnim.Init();
        opAnim.PlayOpAnim(() =>
        {
            // Set only after the last scene, so a story broken off leaves it unset.
            SaveManager.Instance.DataInfo.watchedOPAnim = true;
            LoadSeleRoom();
        });
    }

    public void LoadSeleRoom() => DontDestory.Instance.LoadScene(RoomNameType.SelectRoom, true);
}

public sealed class StartRoomSaveEntity(EEntityType type, IEntityBase owner) : RoomBaseSaveEntity(type, owner);

public sealed class StartRoomSaveData : RoomBaseSaveData;
