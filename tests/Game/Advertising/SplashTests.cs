/*
 * Takes the place of the advertising client and writes down which calls reach it. The client is
 * put in after the room has started, so it replaces what was there. Without InitAndSplashAds
 * nothing may be asked of it; after that call the splash comes first, and one more is shown when
 * the window regains the focus.
 */
using Mossmere.Stage;
using Mossmere.Workshop;

namespace Mossmere.Game.Tests;

/// Advertisements at the start and for whoever comes back: none in this game, and sound where there are some.
public sealed class SplashTests : IAdsExtClient, IDisposable
{
    readonly Visit _visit = new();
    readonly List<string> _asked = [];

    public SplashTests()
    {
        _visit.Start("Castle");
        AdsExtension.Instance = new(this);
    }

    public void Dispose() => _visit.Dispose();

    [Fact]
    public void Nobody_waits_or_is_shown_anything_where_there_are_none()
    {
        var isOver = false;
        AdsExtension.Instance.SplashCompleteCallback += () => isOver = true;
        AdsExtension.Instance.ShowSplash(6);
        Host.FocusGained.Raise();
        Theatre.Play(1);
        Assert.True(isOver);
        // The splash counts as over although the client was never called, so a start does not hang
        // on it.
        Assert.Empty(_asked);
    }

    [Fact]
    public void Who_comes_back_is_shown_one_in_silence()
    {
        var isOver = false;
        SplashOpenAds.Instance.InitAndSplashAds(() => isOver = true);
        Theatre.Play(0.1f);
        Assert.True(isOver);
        Host.FocusGained.Raise();
        Theatre.Play(0.3f);
        Assert.Equal(["Init", "InitSplash", "ShowSplash", "CacheOpenAd", "ShowOpenAd"], _asked);
        Assert.Equal(0, AudioManager.soundVolume);
        // The test ends the advertisement itself, because ShowOpenAd here only tells that it has
        // opened; until then the sound stays off.
        AdsExtension.Instance.OnOpenAdComplete();
        Theatre.Play(0.1f);
        Assert.Equal(1, AudioManager.soundVolume);
    }

    void IAdsExtClient.Init() => _asked.Add("Init");
    void IAdsExtClient.InitSplash(string adId) => _asked.Add("InitSplash");
    void IAdsExtClient.CacheOpenAd(string adId, int count) => _asked.Add("CacheOpenAd");
    void IAdsExtClient.AddTestDevice(string device) { }
    bool IAdsExtClient.IsAppBackground() => false;
    /// <summary>
    /// With IsAppBackground false, this says that the game has just come back.
    /// </summary>
    bool IAdsExtClient.IsFromBackground() => true;

    void IAdsExtClient.ShowSplash(float timeoutInSeconds)
    {
        _asked.Add("ShowSplash");
        // Wait holds the caller until the answer has been given, so the order in _asked is the
        // same in each run.
        Task.Run(AdsExtension.Instance.OnSplashComplete).Wait();
    }

    void IAdsExtClient.ShowOpenAd()
    {
        _asked.Add("ShowOpenAd");
        Task.Run(AdsExtension.Instance.OnOpenAdShowed).Wait();
    }
}
