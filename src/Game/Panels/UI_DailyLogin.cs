using Mossmere.Stage;

namespace Mossmere.Game;

/// A present on each of seven days, which need not follow each other. A short film doubles it.
[NeedsChild("acceptBtn/diamondText"), NeedsChild("doubleBtn/diamondText"), NeedsChild("closeBtn")]
public sealed partial class UI_DailyLogin : UIBase
{
    public enum SignEnum { wasSign, signing, willSign }

    const int Days = 7;

    /// What the panel said last.
    static int audioId;

    List<DL_DayItem> dayItems = [];
    DL_DayItem dayItem_signing = null!;
    Action? onDailyLoginFin;
    string nowDate = "";

    static MyDataInfo_Room Purse => SaveManager.Instance.DataInfo_Room;
    internal static string Today => $"{Clock.LocalNow:yyyyMMdd}";

    /// Whether there is a present for today.
    public static bool isNeedSign() => UI_AdsRewardChara.IsAllowShowAdsUnlockPanel() && Purse.loginDateList.Count < Days && !Purse.loginDateList.Contains(Today);

    public override void InitAll()
    {
        base.InitAll();
        dayItems = Node.GetAllBelow<DL_DayItem>();
        foreach (var day in dayItems) day.rewardBtn.Does(() => { if (day == dayItem_signing) OnScceptDiamond(); });
        var (accept, twice) = (FindButton("acceptBtn", OnScceptDiamond), FindButton("doubleBtn", OnDoubleDiamond));
        FindButton("closeBtn", CancelClick);
        Tween Beckon(Button button) => button.Node.ScaleTo(1.1f, 0.8f).With(Ease.InOutSine).Loop(4, LoopKind.ThereAndBack);
        Tweens.Sequence(Node).Append(Beckon(twice)).Append(Beckon(accept)).Loop();
    }

    /// What is done when the child is done with it.
    public override void Show(object[] args)
    {
        base.Show(args);
        onDailyLoginFin = args.ElementAtOrDefault(0) as Action;
        Say(SoundType.c_dailyReward);
        nowDate = Today;
        var today = Purse.loginDateList.Count % dayItems.Count;
        foreach (var day in dayItems) day.InitSignState(day.dailyDataIndex < today ? SignEnum.wasSign : day.dailyDataIndex == today ? SignEnum.signing : SignEnum.willSign);
        dayItem_signing = dayItems.Find(day => day.dailyDataIndex == today)!;
        ShowPresent("acceptBtn", dayItem_signing.getDiamondCount);
        ShowPresent("doubleBtn", 2 * dayItem_signing.getDiamondCount);
    }

    /// On a button, what it brings today; there are places for the first garment or for all.
    void ShowPresent(string button, int diamonds)
    {
        Node.FindChild(button + "/diamondText")!.Get<Text>()!.Words = $"{diamonds}";
        foreach (var (i, name) in dayItem_signing.rewardClothesNames.Index())
            Node.FindChild($"{button}/garment_{i + 1}")?.Get<Sprite>()?.Picture = ClothesDataConfig.Instance.GetClothesSpr(name + "_hold");
    }

    static void Say(SoundType line)
    {
        AudioManager.Instance.StopSound(audioId);
        audioId = AudioManager.Instance.PlaySound(line);
    }

    /// Not beside the film that another finger has begun: that brings the present.
    void OnScceptDiamond()
    {
        if (RewardedAds.Instance.IsBusy) return;
        MyAnalytics.LogEvent($"每日登录第{dayItem_signing.dailyDataIndex + 1}天直接领取的人数");
        Give(dayItem_signing.rewardClothesNames[..1], dayItem_signing.getDiamondCount);
    }

    void OnDoubleDiamond() => RewardedAds.Instance.ShowAds(() =>
    {
        MyAnalytics.LogEvent($"每日登录第{dayItem_signing.dailyDataIndex + 1}天双倍领取的人数");
        Give([.. dayItem_signing.rewardClothesNames], 2 * dayItem_signing.getDiamondCount);
    });

    /// The day counts when its present has been handed over.
    void Give(List<string> garments, int diamonds)
    {
        var (date, then) = (nowDate, onDailyLoginFin);
        AudioManager.Instance.PlaySound(SoundType.getDailyReward);
        GameUI.Instance.ShowUI(UIPanelEnum.UI_RewardClothesDiamond, garments, diamonds, () =>
        {
            Purse.rewardClothes_loginDate.AddRange(garments);
            Purse.loginDateList.Add(date);
            then.Raise();
        });
        CloseThis();
    }

    void CancelClick()
    {
        MyAnalytics.LogEvent("每日登录页面关闭按钮的点击次数");
        var then = onDailyLoginFin;
        CloseThis();
        then.Raise();
    }

    public override void Hide()
    {
        Say(SoundType.c_dailyRewardNextDay);
        onDailyLoginFin = null;
        base.Hide();
    }
}
