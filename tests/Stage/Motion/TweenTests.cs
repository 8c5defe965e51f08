/*
 * Checks how tweens and sequences move a node and when they call back. The constructor opens the
 * theatre and makes one ball; a test starts motions on it, passes time with Theatre.Step or Play,
 * and reads the ball's place or the notes in _seen. Note adds the frame number, which lets a test
 * compare moments to the frame. InAHook, BeginBoth and WaitFor begin motions from within a frame
 * and set them beside routines. The numbers hold at sixty frames a second.
 */
using System.Collections;

namespace Mossmere.Stage.Tests;

public sealed class TweenTests : IDisposable
{
    readonly Node _ball;
    readonly List<string> _seen = [];

    public TweenTests()
    {
        Theatre.Open(new("", ""));
        _ball = new("ball");
    }

    public void Dispose() => Theatre.Close();

    sealed class OnceAFrame : Component
    {
        public Action? First;
        protected override void OnFrame() { (First, var now) = (null, First); now?.Invoke(); }
    }

    /// <summary>
    /// The call waits for the ball's next OnFrame, and OnceAFrame empties First before it runs, so
    /// it happens once.
    /// </summary>
    void InAHook(Action call) => _ball.Add<OnceAFrame>().First = call;

    void Note(string what) => _seen.Add($"{what} {Clock.Steps}");

    void BeginBoth(float seconds)
    {
        // Earlier notes are dropped so that the line with begun is always the first, where the
        // test looks for the starting frame.
        _seen.Clear();
        Note("begun");
        _ball.LocalMoveXTo(1, seconds).OnComplete(() => Note("moved"));
        Routines.Start(null, WaitFor(seconds));
    }

    IEnumerator WaitFor(float seconds)
    {
        yield return Wait.Seconds(seconds);
        Note("waited");
    }

    /// <summary>
    /// Half a second is 30 frames; 0.275 seconds is 16.5 and counts as 17. Begun in frame n, the
    /// half second tween is over in n + 29 and the wait in n + 30, whether a hook, a routine or
    /// another tween began them.
    /// </summary>
    [Theory, InlineData("hook", 0.5f, 30), InlineData("routine", 0.5f, 30), InlineData("tween", 0.5f, 30), InlineData("hook", 0.275f, 17)]
    public void A_tween_is_over_before_a_wait_begun_beside_it(string where, float seconds, int steps)
    {
        IEnumerator Later() { yield return null; BeginBoth(seconds); }
        if (where == "hook") InAHook(() => BeginBoth(seconds));
        if (where == "routine") Routines.Start(null, Later());
        if (where == "tween") _ball.LocalMoveYTo(1, 0.1f).OnComplete(() => BeginBoth(seconds));
        Theatre.Play(1);
        // The starting frame differs from case to case, so it is read out of the first note.
        var begun = int.Parse(_seen[0].Split(' ')[1]);
        Assert.Equal([$"begun {begun}", $"moved {begun + steps - 1}", $"waited {begun + steps}"], _seen);
    }

    [Fact]
    public void Without_a_length_the_end_stands_at_once_and_what_completes_later_can_begin_the_next()
    {
        Tween? channel = null;
        InAHook(() =>
        {
            // The callback has to come after this statement has stored the first tween. Called
            // earlier, its new tween in channel would be overwritten by the old one, and the
            // running check below would fail.
            channel = _ball.LocalMoveXTo(3, 0).OnComplete(() => channel = _ball.LocalMoveXTo(5, 0.1f));
            Assert.Equal(3, _ball.LocalPosition.X);
            // The place is already 3, yet the tween has not ended: completing is left for later in
            // the frame.
            Assert.False(channel.HasEnded);
        });
        Theatre.Step();
        Assert.True(channel!.IsRunning);
        Theatre.Play(0.2f);
        Assert.Equal(5, _ball.LocalPosition.X);
    }

    [Theory]
    [InlineData("natural", "complete ended", 1)]
    [InlineData("kill", "ended", 0.5)]
    [InlineData("complete", "complete ended", 1)]
    [InlineData("removed", "", 0.5)]
    public void Each_end_calls_back_as_it_should(string end, string calls, double place)
    {
        var tween = _ball.LocalMoveXTo(1, 1).With(Ease.Linear).OnComplete(() => _seen.Add("complete")).OnEnded(() => _seen.Add("ended"));
        // After 29 steps the ball stands at 0.5, that is 30 sixtieths, since a tween runs one
        // frame ahead of the count.
        for (var i = 0; i < 29; i++) Theatre.Step();
        if (end == "kill") _ball.KillTweens();
        if (end == "complete") tween.Complete();
        if (end == "removed") _ball.Remove();
        Theatre.Play(1);
        // On a tween that has ended, Complete must neither call back again nor move the ball.
        tween.Complete();
        Assert.True(tween.HasEnded);
        Assert.Equal(calls, string.Join(' ', _seen));
        Assert.Equal(place, _ball.LocalPosition.X, 5);
    }

    [Fact]
    public void Starts_from_where_it_is_when_the_delay_is_over()
    {
        _ball.LocalMoveXTo(10, 1).After(0.5f).With(Ease.Linear).OnStarted(() => Note("started"));
        // The start is read when the delay is over, so it goes from 8 to 10 and is at 9 halfway.
        // Read at the call it would go from 0 and stand at 5.
        _ball.LocalPosition = new(8, 0, 0);
        Theatre.Play(1);
        Assert.Equal(9, _ball.LocalPosition.X, 0.1);
        Assert.Single(_seen);
    }

    [Theory]
    [InlineData(LoopKind.Restart, 2, 4f)]
    [InlineData(LoopKind.ThereAndBack, 2, 2f)]
    [InlineData(LoopKind.ThereAndBack, 3, 4f)]
    [InlineData(LoopKind.AddUp, 3, 8f)]
    public void Loops_end_where_their_kind_says(LoopKind kind, int times, float end)
    {
        _ball.LocalPosition = new(2, 0, 0);
        var tween = _ball.LocalMoveXTo(4, 0.5f).Loop(times, kind);
        Assert.Equal(times * 0.5f, tween.Length);
        Theatre.Play(times * 0.5f - 0.1f);
        Assert.True(tween.IsRunning);
        Theatre.Play(0.1f);
        Assert.True(tween.HasEnded);
        Assert.Equal(end, _ball.LocalPosition.X, 4);
    }

    [Fact]
    public void Turns_take_the_shortest_way_unless_told_by_how_much()
    {
        var lowest = 360f;
        _ball.LocalTurn = 350;
        // Keeps the closest the ball came to 180 degrees. By way of 0 it stays some 170 away; the
        // long way round would pass right through.
        _ball.LocalTurnTo(10, 0.5f).OnStep(() => lowest = Math.Min(lowest, Math.Abs(Angles.Difference(180, _ball.LocalTurn))));
        Theatre.Play(0.5f);
        Assert.Equal(10, _ball.LocalTurn, 3);
        Assert.True(lowest > 160);
        var turned = 0f;
        var last = _ball.LocalTurn;
        // LocalTurn alone can't tell two full turns from none, so the small signed steps are
        // summed. At about 6 degrees a frame each stays far below a half turn and keeps its sign.
        _ball.LocalTurnBy(-720, 2).OnStep(() => { turned += Angles.Difference(last, _ball.LocalTurn); last = _ball.LocalTurn; });
        Theatre.Play(2);
        Assert.Equal(-720, turned, 0.01);
    }

    [Fact]
    public void Two_additive_moves_add_up()
    {
        _ball.LocalMoveXTo(2, 0.5f).Additive();
        _ball.LocalMoveXTo(3, 1).Additive();
        Theatre.Play(1);
        // Each adds its own way, 2 and 3, instead of writing over what the other did.
        Assert.Equal(5, _ball.LocalPosition.X, 4);
    }

    [Fact]
    public void A_kept_one_built_paused_plays_again_and_again()
    {
        // The pulse takes 0.2 seconds, out and back. Keep lets it be restarted after it has ended,
        // and Pause keeps it from playing by itself before the first Restart.
        var pulse = Tweens.Sequence(_ball).Append(_ball.ScaleTo(1.5f, 0.1f).Loop(2, LoopKind.ThereAndBack)).Keep().OnComplete(() => Note("pulsed"));
        pulse.Pause();
        Theatre.Play(1);
        Assert.Empty(_seen);
        for (var i = 1; i <= 3; i++)
        {
            pulse.Restart();
            Theatre.Play(0.1f);
            Assert.Equal(1.5f, _ball.LocalScale.X, 0.1);
            Theatre.Play(0.2f);
            Assert.Equal(1, _ball.LocalScale.X, 4);
            Assert.Equal(i, _seen.Count);
        }
    }

    [Fact]
    public void A_sequence_plays_its_parts_in_turn_and_each_starts_from_where_the_last_one_ended()
    {
        var calls = 0;
        // BySpeed makes the second number units a second: 2 units at 2 take one second, and the 4
        // from 2 to 6 at 4 take one more. With the pause a round lasts 2.5 seconds, and both
        // rounds 5.
        var walk = Tweens.Sequence(_ball)
            .Append(_ball.LocalMoveXTo(2, 2).With(Ease.Linear).BySpeed())
            .Join(_ball.LocalMoveYTo(1, 0.5f))
            .Call(() => Note("there"))
            .Pause(0.5f)
            .Append(_ball.LocalMoveXTo(6, 4).With(Ease.Linear).BySpeed())
            .Call(() => calls++);
        walk.Loop(2);
        Theatre.Play(1);
        Assert.Equal((2, 1), (_ball.LocalPosition.X, _ball.LocalPosition.Y));
        Theatre.Play(1);
        // Two seconds in, the second move is half done: 2 + 0.5 * 4 = 4.
        Assert.Equal(4, _ball.LocalPosition.X, 0.1);
        Assert.Single(_seen);
        Theatre.Play(1);
        // At three seconds the second round is half a second old and began from 0 again, so the
        // ball is at 1.
        Assert.Equal(1, _ball.LocalPosition.X, 0.1);
        Theatre.Play(3);
        Assert.True(walk.HasEnded);
        Assert.Equal((6, 2, 2), (_ball.LocalPosition.X, _seen.Count, calls));
    }

    [Fact]
    public void A_motion_that_begins_itself_anew_does_not_hang_the_frame()
    {
        var rounds = 0;
        // Each motion has no length and begins the next when it completes. One round a frame gives
        // at most 30 in half a second, plus the first call; completing within the same frame would
        // never end.
        void Again() { rounds++; _ball.LocalMoveXTo(rounds, 0).OnComplete(Again); }
        Again();
        Theatre.Play(0.5f);
        Assert.InRange(rounds, 25, 31);
    }

    [Fact]
    public void Running_motions_allocate_nothing()
    {
        _ball.LocalMoveTo(new(5, 5, 0), 10).Loop();
        Tweens.Sequence(_ball).Append(_ball.LocalTurnBy(90, 5)).Join(_ball.ScaleTo(2, 5)).Loop();
        // The first second lets whatever is made only once be made before the count is taken. The
        // motions loop without a number, so none ends while it is measured.
        Theatre.Play(1);
        var before = GC.GetAllocatedBytesForCurrentThread();
        for (var i = 0; i < 60; i++) Theatre.Step();
        Assert.Equal(before, GC.GetAllocatedBytesForCurrentThread());
    }
}
