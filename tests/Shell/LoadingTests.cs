/*
 * Checks the pace of the loading bar against a caller whose progress the test sets at will. Show
 * hands Loading a function that reads _progress, so changing the field while time plays changes
 * what the bar sees, and _finished counts the calls at the end.
 */
using Mossmere.Stage;
using Mossmere.Workshop;

namespace Mossmere.Game.Tests;

public sealed class LoadingTests : IDisposable
{
    readonly Visit _visit = new();
    float _progress;
    int _finished;

    public LoadingTests() => _visit.Start("SelectRoom");

    public void Dispose() => _visit.Dispose();

    void Show() => Loading.Instance.Load_ByProgress(() => _progress, new(0.03f, 0.5f), null, () => _finished++, null);

    static float Bar => Loading.Instance.Node.Part<Sprite>("fillImg").Fill;

    [Fact]
    public void The_bar_takes_two_seconds_however_fast_the_room_is()
    {
        _progress = 1;
        Show();
        // Asking twice must not end twice: _finished is 1 afterwards.
        Show();
        Theatre.Play(1.9f);
        Assert.Equal(0, _finished);
        Assert.InRange(Bar, 0.9f, 0.96f);
        Theatre.Play(0.2f);
        Assert.Equal(1, _finished);
        Theatre.Play(0.6f);
        Assert.False(Loading.Instance.IsShown);
    }

    [Fact]
    public void The_bar_creeps_while_the_caller_is_busy_and_never_arrives_before_it()
    {
        _progress = 0.6f;
        Show();
        Theatre.Play(1.3f);
        // At full pace 1.3 seconds of two would give 0.65; the caller's 0.6 holds the bar back,
        // and from there it only creeps.
        Assert.InRange(Bar, 0.6f, 0.62f);
        Theatre.Play(20);
        Assert.InRange(Bar, 0.9f, 0.91f);
        _progress = 1;
        Theatre.Play(0.3f);
        Assert.Equal(1, _finished);
    }
}
