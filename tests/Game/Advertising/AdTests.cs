/*
 * Stands in for the advertising platform and checks who is paid, when the sound returns and that
 * nobody is left waiting. Open sets how many films and others can be had and lets the first loads
 * arrive. Load answers through Beside, on another thread, and a TestAd's events are raised by the
 * tests. The game passes results on only in its own steps, so a test raises events, plays a moment
 * and then looks at what was told or paid. Dispose puts the usual platform back, since Current is
 * shared by all tests.
 */
using Mossmere.Stage;
using Mossmere.Workshop;

namespace Mossmere.Game.Tests;

/// Both kinds of advertisements on a platform that does what the test says, from a thread of its own.
public sealed class AdTests : IAdPlatform, IDisposable
{
    sealed class TestAd : Ad
    {
        public bool IsBroken;
        public bool WasShown { get; private set; }
        public override bool CanShow => !WasShown;

        public override void Show()
        {
            // Set before the throw, so that a broken one too counts as shown and cannot be shown
            // again.
            WasShown = true;
            if (IsBroken) throw new InvalidOperationException("broken on purpose");
            Beside(Opened.Raise);
        }
    }

    readonly Visit _visit = new();
    readonly IAdPlatform _usual = IAdPlatform.Current;
    readonly List<TestAd> _ads = [];
    readonly List<string> _told = [];
    /// <summary>
    /// The answers to all requests, kept so that a test can give one a second time.
    /// </summary>
    readonly List<Action<Ad?, string>> _asked = [];
    int _films, _others, _requests;
    bool _isSilent;

    public void Dispose()
    {
        _visit.Dispose();
        IAdPlatform.Current = _usual;
    }

    /// With so many films and other advertisements to be had.
    void Open(int films, int others)
    {
        (_films, _others, IAdPlatform.Current) = (films, others, this);
        _visit.Start("Castle");
        InterstitialAds.Instance.InitInterstitialAds(1);
        Theatre.Play(0.1f);
    }

    void IAdPlatform.Load(AdKind kind, Action<Ad?, string> onLoaded)
    {
        _requests++;
        _asked.Add(onLoaded);
        // A silent platform still counts and remembers the request, but uses up none of its stock.
        if (_isSilent) return;
        // Goes on below zero when nothing is left, which still means that there is none.
        var isThere = kind == AdKind.rewarded ? _films-- > 0 : _others-- > 0;
        if (isThere) _ads.Add(new());
        var ad = isThere ? _ads[^1] : null;
        Beside(() => onLoaded(ad, "nothing there"));
    }

    /// <summary>
    /// Runs the call on a thread of its own and waits for it, so the answer comes from outside the
    /// game's thread but is complete on return.
    /// </summary>
    static void Beside(Action call)
    {
        var thread = new Thread(() => call());
        thread.Start();
        thread.Join();
    }

    /// <summary>
    /// Throws unless exactly one was shown, so using it also checks that no second one was opened.
    /// </summary>
    TestAd Shown => _ads.Single(ad => ad.WasShown);
    static bool IsAlertShown => Notes.Instance.Node.Children.Count > 0;

    [Theory]
    [InlineData("earned closed", "True reward")]
    [InlineData("closed", "False")]
    [InlineData("failed", "False")]
    [InlineData("broken", "False")]
    public void A_film_pays_only_when_it_ran_to_its_end(string course, string told)
    {
        Open(films: 2, others: 0);
        _ads.ForEach(ad => ad.IsBroken = course == "broken");
        RewardedAds.Instance.ShowAds(isEarned =>
        {
            _told.Add($"{isEarned}");
            if (isEarned) _told.Add("reward");
        });
        Assert.True(RewardedAds.Instance.IsBusy);
        Assert.Equal(0, AudioManager.soundVolume);
        // A broken one threw in Show and has nothing more to tell. Failed needs a reason, so it is
        // wrapped to fit the other two.
        foreach (var what in course.Split(' ').Where(what => what != "broken"))
            Beside(() => (what == "earned" ? Shown.Earned : what == "closed" ? Shown.Closed : () => Shown.Failed.Raise("no")).Raise());
        // The events have come from another thread, but the answer waits for the game's next step.
        Assert.Empty(_told);
        Theatre.Play(0.1f);
        Assert.Equal(told, string.Join(' ', _told));
        // In the rooms that are played in, music is quieter.
        Assert.Equal((1, 0.8f), (AudioManager.soundVolume, AudioManager.Instance.musicAudioSource.volume));
        Assert.False(RewardedAds.Instance.IsBusy || IsAlertShown);
    }

    /// Films, other advertisements, and what comes of it.
    [Theory]
    [InlineData(0, 1, true)]
    [InlineData(0, 0, false)]
    public void Without_a_film_another_advertisement_counts_and_without_any_the_family_is_told(int films, int others, bool isPaid)
    {
        Open(films, others);
        var paid = 0;
        RewardedAds.Instance.ShowAds(() => paid++);
        Assert.Equal(!isPaid, IsAlertShown);
        // The one shown instead of a film has no reward to tell of; its closing is enough to be
        // paid.
        if (isPaid) Shown.Closed.Raise();
        Theatre.Play(0.1f);
        Assert.Equal(isPaid ? 1 : 0, paid);
        Assert.False(RewardedAds.Instance.IsBusy);
    }

    /// One that was asked for in the answer to another earns nothing by that one's reward.
    [Fact]
    public void Each_film_pays_for_itself()
    {
        Open(films: 5, others: 0);
        var paid = 0;
        RewardedAds.Instance.ShowAds(() =>
        {
            paid++;
            RewardedAds.Instance.ShowAds(() => paid++);
        });
        // Asked for while the first is still up: it is turned away, and its 100 is never added.
        RewardedAds.Instance.ShowAds(() => paid += 100);
        Shown.Earned.Raise();
        Shown.Closed.Raise();
        Theatre.Play(0.2f);
        // 2 would mean that the film asked for in the answer was paid by the first one's reward.
        Assert.Equal(1, paid);
    }

    [Fact]
    public void What_is_told_twice_and_late_pays_for_no_other_film()
    {
        Open(films: 5, others: 0);
        var paid = 0;
        RewardedAds.Instance.ShowAds(() => paid++);
        var first = Shown;
        for (var i = 0; i < 2; i++)
        {
            // The second round tells the same again after the film is over; if that were kept, the
            // next film would be paid without being watched.
            first.Earned.Raise();
            first.Closed.Raise();
            Theatre.Play(0.1f);
        }
        RewardedAds.Instance.ShowAds(() => paid++);
        // Two have been shown by now, so Shown would throw.
        _ads.Last(ad => ad.WasShown).Closed.Raise();
        Theatre.Play(0.1f);
        Assert.Equal((1, false), (paid, RewardedAds.Instance.IsBusy));
    }

    [Fact]
    public void Only_the_first_answer_of_a_platform_counts()
    {
        Open(films: 1, others: 0);
        var paid = 0;
        RewardedAds.Instance.ShowAds(() => paid++);
        // Takes back each answer while the film is up. ForEach throws if its list grows meanwhile,
        // so the game must not ask anew from within these calls.
        _asked.ForEach(answer => answer(null, "on second thoughts"));
        Theatre.Play(0.1f);
        Shown.Earned.Raise();
        Shown.Closed.Raise();
        Theatre.Play(0.1f);
        Assert.Equal((1, false, 1), (paid, RewardedAds.Instance.IsBusy, AudioManager.soundVolume));
    }

    /// Neither one that shows something for ever, nor one that was asked and never answered.
    [Fact]
    public void A_platform_that_falls_silent_holds_up_nobody()
    {
        Open(films: 1, others: 0);
        RewardedAds.Instance.ShowAds(isEarned => _told.Add($"{isEarned}"));
        // The film never tells that it closed; long before 200 seconds are over the game has to
        // give up on it, unpaid.
        Theatre.Play(200);
        Assert.Equal(("False", false, 1), (Assert.Single(_told), RewardedAds.Instance.IsBusy, AudioManager.soundVolume));
        (_isSilent, _films) = (true, 1);
        AskAgain();
        // Long enough for the unanswered request to be given up; if it still counted as under way,
        // no new one would be made and no film would open.
        Theatre.Play(20);
        _isSilent = false;
        AskAgain();
        AskAgain();
        Assert.True(RewardedAds.Instance.IsBusy);

        static void AskAgain()
        {
            RewardedAds.Instance.ShowAds(() => { });
            Theatre.Play(0.1f);
        }
    }

    [Fact]
    public void Between_rooms_nobody_waits_for_what_is_not_there()
    {
        Open(films: 0, others: 0);
        var requests = _requests;
        for (var i = 0; i < 3; i++) InterstitialAds.Instance.ShowAds(() => _told.Add("on"));
        // Checked before any step: each call goes on at once instead of waiting for a load.
        Assert.Equal(3, _told.Count);
        Assert.Equal(1, AudioManager.soundVolume);
        Theatre.Play(0.1f);
        // Three calls, but one new request, as they share the one under way.
        Assert.Equal(1, _requests - requests);
    }
}
