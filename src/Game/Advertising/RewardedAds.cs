namespace Mossmere.Game;

/// Short films that earn something when they are watched to their end.
public sealed class RewardedAds() : AdService<RewardedAds>(AdKind.rewarded, "激励视频")
{
    public override bool IsBusy => base.IsBusy || InterstitialAds.Instance.IsBusy;

    public void InitRewardAds(int adCount) => Request(adsCount = adCount);

    protected override void Watch(Ad ad, Action counts) => ad.Earned += counts;

    /// Runs the call only when the film was watched to its end.
    public void ShowAds(CallBack? onReward) => ShowAds(isEarned =>
    {
        if (isEarned) onReward?.Invoke();
    });

    /// The call hears whether it was earned. When no film is there, another advertisement that was seen counts as well;
    /// when nothing is there, the call never runs. One film at a time: a second finger on a button gets none.
    public void ShowAds(CallBack<bool> call)
    {
        if (IsBusy) return;
        if (Show(isEarned => call(isEarned))) MyAnalytics.LogEvent("播放激励视频的次数");
        else if (InterstitialAds.Instance.HaveLoadedAds())
        {
            MyAnalytics.LogEvent("激励视频播放出插屏的次数");
            InterstitialAds.Instance.ShowAds_FakeReward(() => call(true));
        }
        else TellNoConnection();
    }
}
