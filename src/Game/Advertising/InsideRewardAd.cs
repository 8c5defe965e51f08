/*
 * Plays a film over a silenced game and tells the opener whether the reward was earned. InitAll
 * finds the parts and wires the buttons; ShowAds then starts film and countdown together, and
 * CdStep holds the count back when the film lags. When the count runs out, ShowFinishedPanel sets
 * canReward. End, reached from the closing buttons or by leaving the room, reports that flag and
 * clears the state for the next showing.
 */
using Mossmere.Stage;

namespace Mossmere.Game;

/// The film of another game by the makers, with a reward for whoever watches it to its end. Who wants to leave earlier is asked once.
[NeedsChild("panel/video"), NeedsChild("panel/skipBtn/Text"), NeedsChild("skipHint_panel"), NeedsChild("finished_panel")]
public sealed class InsideRewardAd : UIBase
{
    const int extraSecond = 1;
    const float Unskippable = 5;

    readonly CountDown cd = new();
    /// The other game.
    public string gameName = "", gameIntro = "", package = "";
    [Names(AssetKind.Picture)] public string downloadSpr_en = "";

    Node adTf = null!, skipHintTf = null!, finishedTf = null!;
    Rig videoPlayer = null!;
    RigPlay? _film;
    Button skipBtn = null!;
    Text cdText = null!;
    Action<bool>? onReward;
    Unfinished? _showing;
    bool canSkip, canReward;

    float videoLenth => _film?.Length ?? 0;
    float Remaining => videoLenth - (_film?.Time ?? 0);

    public override void InitAll()
    {
        base.InitAll();
        (adTf, skipHintTf, finishedTf) = (panelTf, Node.Child("skipHint_panel")!, Node.Child("finished_panel")!);
        videoPlayer = adTf.Child("video")!.GetBelow<Rig>(inactiveToo: true)!;
        cdText = adTf.Part<Text>("skipBtn/Text");
        cd.onSetTextValue = CdStep;
        cd.onCDFin = ShowFinishedPanel;
        skipBtn = FindButton("skipBtn", CloseBtnClick);
        FindButton("giveup", GiveUpReward);
        FindButton("continue", CloseSkipHint);
        FindButton("closeBtn", CloseAd);
        foreach (var screen in new[] { adTf, finishedTf })
        {
            // The texts are copied here once, so the public fields must be filled before InitAll
            // runs.
            screen.Part<Text>("gameName").Words = gameName;
            screen.Part<Text>("gameIntro").Words = gameIntro;
            var download = screen.Child("downloadBtn")!;
            download.Get<Sprite>()!.Picture = downloadSpr_en;
            download.Get<Button>()!.Does(OpenMarket);
        }
    }

    /// Who opens it gives a call that hears how it went, or one that only comes with the reward.
    public override void Show(object[] args)
    {
        base.Show(args);
        ShowAds(wasEarned =>
        {
            // At most one of the two casts fits the first argument; the other gives null, as both
            // do when args is empty.
            if (wasEarned) (args.ElementAtOrDefault(0) as Action).Raise();
            (args.ElementAtOrDefault(0) as Action<bool>).Raise(wasEarned);
        });
    }

    public void ShowAds(Action onReward) => ShowAds(wasEarned =>
    {
        if (wasEarned) onReward.Raise();
    });

    /// Whoever leaves the room gives up.
    public void ShowAds(Action<bool> onReward)
    {
        this.onReward = onReward;
        _showing = FinishNow.Register(End);
        ChangeAudioVolume(0);
        (adTf.IsOn, skipBtn.Node.IsOn, videoPlayer.Halted) = (true, true, false);
        _film = videoPlayer.Play("film", blend: 0);
        // One second more than the film, rounded up: 14.5 s gives 16. Without a film the length is
        // 0 and the count is 1 s.
        cd.StartCD(TimeSpan.FromSeconds(MathF.Ceiling(videoLenth + extraSecond)));
    }

    /// The film is never over after its count.
    public void CdStep(TimeSpan leftTime)
    {
        // A film that lags pushes the count up again: with 8.4 s remaining and the count at 8, 8.4
        // > 7, so it goes back to 9. In the film's last second the count is left to run out.
        if (Remaining > 1 && Remaining > leftTime.TotalSeconds - 1)
        {
            leftTime = TimeSpan.FromSeconds((int)(Remaining + 1));
            cd.SetLeftCD(leftTime);
        }
        // A 15 s film can be skipped once the count is below 10, one of 5 s or less never. Once
        // set, canSkip holds until End.
        if (leftTime.TotalSeconds < videoLenth - Unskippable) canSkip = true;
        cdText.Words = $"{(int)leftTime.TotalSeconds}s{(canSkip ? "/跳过" : "")}";
    }

    public void CloseBtnClick()
    {
        if (canSkip && !canReward && Remaining > 1) Ask(true);
    }

    public void CloseSkipHint() => Ask(false);

    /// <summary>
    /// Film and count must halt together, or the count would run on behind the question.
    /// </summary>
    void Ask(bool isAsking)
    {
        skipHintTf.IsOn = videoPlayer.Halted = isAsking;
        cd.PauseCD(isAsking);
    }

    public void ShowFinishedPanel()
    {
        canReward = true;
        (finishedTf.IsOn, skipBtn.Node.IsOn) = (true, false);
    }

    public void OpenMarket()
    {
        MyAnalytics.LogEvent("内置广告-点击广告");
        DontDestory.OpenMarket_BkgName(package);
    }

    public void GiveUpReward() => CloseAd();

    public void CloseAd() => _showing?.End();

    void End()
    {
        MyAnalytics.LogEvent("内置广告-关闭广告");
        adTf.IsOn = skipHintTf.IsOn = finishedTf.IsOn = false;
        videoPlayer.SetUpPose();
        cd.StopCD();
        ChangeAudioVolume(1);
        // Both are taken out and cleared before the call, so whoever is called finds nothing left
        // of this showing.
        var (then, wasEarned) = (onReward, canReward);
        (onReward, canSkip, canReward) = (null, false, false);
        then.Raise(wasEarned);
        CloseThis();
    }

    static void ChangeAudioVolume(int volume) => RewardedAds.Instance.ChangeAudioVolume(volume);
}
