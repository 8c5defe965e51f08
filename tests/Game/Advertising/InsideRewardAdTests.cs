/*
 * Opens the game's film panel and taps its buttons to check payment, countdown and sound. Open
 * hands over the listener and plays half a second, after which the count stands at 18. Buttons are
 * found by name and tapped as a finger would. The sound is off while the film is up and has to be
 * back however it ends.
 */
using Mossmere.Stage;
using Mossmere.Workshop;

namespace Mossmere.Game.Tests;

/// The film of another game.
public sealed class InsideRewardAdTests : IDisposable
{
    readonly Visit _visit = new();
    readonly List<bool> _heard = [];
    int _paid;

    public InsideRewardAdTests() => _visit.Start("Castle");

    public void Dispose() => _visit.Dispose();

    static InsideRewardAd Film => Scene.Find<InsideRewardAd>()!;
    /// <summary>
    /// What the skip button shows: the seconds left, and later also the word for skipping.
    /// </summary>
    static string Count => Film.Node.FindChild("skipBtn")!.GetBelow<Text>()!.Words;

    static void Tap(string name) => RoomFinger.Tap(Aim.PointOn(Film.Node.FindChild(name)!));

    void Open(object whoHears)
    {
        GameUI.Instance.ShowUI(UIPanelEnum.UI_InsideRewardAd, whoHears);
        Theatre.Play(0.5f);
    }

    [Fact]
    public void It_pays_who_watches_it_to_the_end_and_may_be_shown_again()
    {
        // The second round finds a leftover of the first: a count not set back, or a listener
        // called twice.
        for (var time = 1; time <= 2; time++)
        {
            Open(new Action<bool>(_heard.Add));
            Assert.Equal((0, "18s"), (AudioManager.soundVolume, Count));
            // Too early: at 18 seconds the tap must not bring up the question.
            Tap("skipBtn");
            Assert.False(Film.Node.FindChild("skipHint_panel")!.IsOn);
            Theatre.Play(18.5f);
            Assert.False(Film.Node.FindChild("skipBtn")!.IsOn);
            Tap("finished_panel/closeBtn");
            Assert.Equal((time, 1), (_heard.Count(wasEarned => wasEarned), AudioManager.soundVolume));
        }
    }

    [Theory]
    [InlineData("given up"), InlineData("room left")]
    public void Who_leaves_early_gets_nothing_but_the_sound_back(string how)
    {
        Open(() => _paid++);
        Theatre.Play(7);
        Assert.EndsWith("s/跳过", Count);
        Tap("skipBtn");
        var count = Count;
        Theatre.Play(3);
        // The count stands still while the question is up.
        Assert.Equal(count, Count);
        // Leaves with the question still open, so the change of room itself has to close the film
        // and bring back the sound.
        if (how == "room left") _visit.Go("MagicLane");
        else
        {
            Tap("continue");
            Theatre.Play(2);
            Assert.NotEqual(count, Count);
            Tap("skipBtn");
            Tap("giveup");
        }
        Assert.Equal((0, 1), (_paid, AudioManager.soundVolume));
        Assert.False(GameUI.Instance.IsUIShowed(UIPanelEnum.UI_InsideRewardAd));
        Assert.Empty(_visit.Errors);
    }
}
