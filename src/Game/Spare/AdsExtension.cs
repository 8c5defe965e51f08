using Mossmere.Stage;

namespace Mossmere.Game;

/// What a platform offers beside the ordinary advertisements: one at the start, and one for whoever comes back.
public interface IAdsExtClient
{
    void Init();
    void InitSplash(string adId);
    void ShowSplash(float timeoutInSeconds);
    void CacheOpenAd(string adId, int count);
    void ShowOpenAd();
    bool IsAppBackground();
    void AddTestDevice(string device);
    bool IsFromBackground();
}

/// A platform without them: a start never waits.
public sealed class AdsExtClientDefault : IAdsExtClient
{
    public void Init() { }
    public void InitSplash(string adId) { }
    public void ShowSplash(float timeoutInSeconds) => AdsExtension.Instance.SplashCompleteCallback.Raise();
    public void CacheOpenAd(string adId, int count) { }
    public void ShowOpenAd() { }
    public bool IsAppBackground() => true;
    public void AddTestDevice(string device) { }
    public bool IsFromBackground() => true;
}

/// The way to them. Until Init it hands nothing on, and nothing ever calls Init in this game: it has no such advertisements.
public sealed class AdsExtension(IAdsExtClient client)
{
    static AdsExtension? instance;

    public Action? SplashCompleteCallback, OpenAdLoadedCallback, OpenAdShowedCallback, OpenAdCompleteCallback;
    public Action<string>? SplashFailedCallback, OpenAdFailedCallback;
    bool inited;

    static AdsExtension() => Theatre.Closing += () => instance = null;

    public static AdsExtension Instance { get => instance ??= new(new AdsExtClientDefault()); set => instance = value; }

    public void Init()
    {
        inited = true;
        client.Init();
    }

    public void InitSplash(string adId)
    {
        if (inited) client.InitSplash(adId);
    }

    public void ShowSplash(float timeoutInSeconds)
    {
        if (inited) client.ShowSplash(timeoutInSeconds);
        else SplashCompleteCallback.Raise();
    }

    /// Keeps so many ready.
    public void CacheOpenAd(string adId, int count)
    {
        if (inited) client.CacheOpenAd(adId, count);
    }

    public void ShowOpenAd()
    {
        if (inited) client.ShowOpenAd();
    }

    public void AddTestDevice(string device)
    {
        if (inited) client.AddTestDevice(device);
    }

    public bool IsInBackground() => inited && client.IsAppBackground();
    public bool IsFromBackground() => inited && client.IsFromBackground();

    // What a platform tells, from whatever thread: the game hears it between two frames.
    public void OnSplashComplete() => Theatre.HandOver(() => SplashCompleteCallback.Raise());
    public void OnOpenAdLoaded() => Theatre.HandOver(() => OpenAdLoadedCallback.Raise());
    public void OnOpenAdFailed(string reason) => Theatre.HandOver(() => OpenAdFailedCallback.Raise(reason));
    public void OnOpenAdShowed() => Theatre.HandOver(() => OpenAdShowedCallback.Raise());
    public void OnOpenAdComplete() => Theatre.HandOver(() => OpenAdCompleteCallback.Raise());

    public void OnSplashFailed(string reason) => Theatre.HandOver(() =>
    {
        Log.Info("splash failed " + reason);
        SplashFailedCallback.Raise(reason);
    });
}
