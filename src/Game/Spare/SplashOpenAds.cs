/*
 * Shows a splash advertisement when InitAndSplashAds is called, and an open ad when the player
 * returns from the background. InitAndSplashAds subscribes the handlers, starts the splash, caches
 * an open ad and hooks Host.FocusGained, which later leads to ShowToWhoComesBack. The handlers log
 * what happens, and the two for an open ad shown and completed also turn the game's sound off and
 * on.
 */
using Mossmere.Stage;

namespace Mossmere.Game;

/// Shows an advertisement at the start and to whoever comes back to the game, where the platform has them and InitAndSplashAds was called.
public sealed class SplashOpenAds : SceneSingleton<SplashOpenAds>
{
    const float SplashSeconds = 6, BeforeOpenAd = 0.2f;

    public void InitAndSplashAds(CallBack? onSplashFinished)
    {
        var (ads, ids) = (AdsExtension.Instance, MyConst.MyGameId);
        // The lambda lets a null callback pass. All handlers are subscribed before Init, so that
        // nothing reported during the calls below is missed.
        ads.SplashCompleteCallback += () => onSplashFinished?.Invoke();
        ads.SplashCompleteCallback += OnSplashComplete;
        ads.SplashFailedCallback += OnSplashFailed;
        ads.OpenAdCompleteCallback += OnOpenAdComplete;
        ads.OpenAdFailedCallback += OnOpenAdFailedToLoad;
        ads.OpenAdShowedCallback += OnOpenAdShowed;
        ads.OpenAdLoadedCallback += OnOpenAdLoaded;
        ads.Init();
        Log.Info("init splash " + ids.Ad_splash);
        ads.InitSplash(ids.Ad_splash);
        Log.Info("call show splash timeout 6f");
        ads.ShowSplash(SplashSeconds);
        Log.Info("call cache " + ids.Ad_open);
        ads.CacheOpenAd(ids.Ad_open, 1);
        Host.FocusGained += ShowToWhoComesBack;
    }

    protected override void OnRemoved()
    {
        base.OnRemoved();
        // Otherwise Host would keep this object alive and go on calling it after its removal.
        Host.FocusGained -= ShowToWhoComesBack;
    }

    void ShowToWhoComesBack()
    {
        // Focus alone is not enough, it must also be a return from the background.
        if (!AdsExtension.Instance.IsFromBackground()) return;
        Log.Info("try to show open ad");
        RoutineUtils.ThisDelayCall(this, BeforeOpenAd, AdsExtension.Instance.ShowOpenAd);
    }

    /// Whether the store has this version already.
    public bool IsReviewed_IOS()
    {
        var (inStore, own) = (SaveManager.Instance.DataInfo.storeVersion_ios, typeof(SplashOpenAds).Assembly.GetName().Version!);
        Log.Info($"{inStore}   {own}");
        return Version.TryParse(inStore, out var version) && version >= own;
    }

    public void OnSplashComplete() => Log.Info("Splash Complete");
    public void OnSplashFailed(string reason) => Log.Info("Splash failed " + reason);
    public void OnOpenAdLoaded() => Log.Info("open ad loaded");
    public void OnOpenAdFailedToLoad(string reason) => Log.Info("open ad failed " + reason);

    public void OnOpenAdShowed()
    {
        Log.Info("open ad showed");
        // Silent until OnOpenAdComplete sets the volume to 1.
        RewardedAds.Instance.ChangeAudioVolume(0);
    }

    public void OnOpenAdComplete()
    {
        Log.Info("open ad complete");
        RewardedAds.Instance.ChangeAudioVolume(1);
    }
}
