using Mossmere.Stage;

namespace Mossmere.Game;

/// Full-screen advertisements between rooms. They never hold up the game: when none is there, whoever waits goes on at once.
public sealed class InterstitialAds() : AdService<InterstitialAds>(AdKind.interstitial, "插屏")
{
    /// Where advertisements come from has been started in this run.
    static bool isInitMobileAdsSDK;

    static InterstitialAds() => Theatre.Closing += () => isInitMobileAdsSDK = false;

    /// Asks for consent where it is needed; whoever has given it before need not wait for that.
    public static void InitMobileAds()
    {
        ConsentController.Instance.OnConsentCompleteEvent -= InitAds;
        ConsentController.Instance.OnConsentCompleteEvent += InitAds;
        ConsentController.Instance.Start("");
        InitAds();
    }

    public static void InitAds()
    {
        if (isInitMobileAdsSDK || !IConsentPlatform.Current.CanRequestAds) return;
        isInitMobileAdsSDK = true;
        IAdPlatform.Current.Start();
    }

    /// Every call asks for so many more.
    public void InitInterstitialAds(int adCount) => Request(adsCount = adCount);

    protected override void Watch(Ad ad, Action counts) => ad.Opened += counts;

    public bool HaveLoadedAds() => IsReady;

    /// Runs the call when the advertisement has closed, at once when none is there.
    public void ShowAds(CallBack? call)
    {
        if (!Show(_ => call?.Invoke())) call?.Invoke();
    }

    /// In place of a film: the call hears whether it was seen, and hears nothing when none is there.
    public void ShowAds_FakeReward(CallBack<bool> call)
    {
        if (!Show(isSeen => call(isSeen))) TellNoConnection();
    }

    /// The call runs only when it was seen.
    public void ShowAds_FakeReward(CallBack call) => ShowAds_FakeReward(isSeen =>
    {
        if (isSeen) call();
    });
}
