namespace Mossmere.Game;

/// Full-screen advertisements between rooms. There are none on this machine, so whoever waits goes on at once.
public sealed class InterstitialAds : SceneSingleton<InterstitialAds>
{
    public void InitInterstitialAds(int adCount) { }

    /// Runs the call when the advertisement has closed, at once when none is there.
    public void ShowAds(CallBack? call) => call?.Invoke();
}
