/*
 * Checks when routines go on after a wait, in what order, and what ends them. The constructor
 * opens the theatre and makes one host node; After is the usual routine, which waits for what it
 * is given and then notes a name in _seen. A test starts routines through Routines.Start, lets
 * frames pass with Theatre.Step or Play, and compares the notes. OnceAFrame starts them from
 * within a frame, where the timing differs from a start between frames.
 */
using System.Collections;

namespace Mossmere.Stage.Tests;

public sealed class RoutineTests : IDisposable
{
    readonly List<string> _seen = [];
    readonly Node _host;

    public RoutineTests()
    {
        Theatre.Open(new("", ""));
        _host = new("host");
    }

    public void Dispose() => Theatre.Close();

    sealed class OnceAFrame : Component
    {
        public Action? Next;
        /// <summary>
        /// Next is emptied before the call, so an action runs once, and one that sets Next again
        /// gets the following frame.
        /// </summary>
        protected override void OnFrame() { (Next, var now) = (null, Next); now?.Invoke(); }
    }

    IEnumerator After(object? wait, string name = "called")
    {
        yield return wait;
        _seen.Add(name);
    }

    [Fact]
    public void A_delay_of_nothing_calls_before_the_start_returns()
    {
        // Start runs the routine up to its first real wait. A wait of zero seconds is none, so it
        // is finished before any step.
        var routine = Routines.Start(_host, After(Wait.Seconds(0)));
        Assert.True(routine.IsFinished);
        Assert.Single(_seen);
    }

    [Fact]
    public void One_frame_begun_in_a_hook_is_the_next_frame()
    {
        _host.Add<OnceAFrame>().Next = () => Routines.Start(_host, After(null));
        Theatre.Step();
        // The routine was begun in the middle of this frame, and waiting for null must not be met
        // by what is left of it.
        Assert.Empty(_seen);
        Theatre.Step();
        Assert.Single(_seen);
    }

    [Theory, InlineData("host"), InlineData("parent"), InlineData("removed")]
    public void A_host_that_was_hidden_ends_its_routines_for_good(string what)
    {
        var child = new Node("child", _host);
        Routines.Start(child, After(Wait.Seconds(0.2f)));
        Routines.Start(null, After(Wait.Seconds(0.2f), "global"));
        Theatre.Step();
        // The pair is assigned from left to right, so the node is hidden and shown again within
        // one statement, with no frame between. Even that ends the routine.
        if (what == "host") (child.IsOn, child.IsOn) = (false, true);
        if (what == "parent") (_host.IsOn, _host.IsOn) = (false, true);
        if (what == "removed") _host.Remove();
        Theatre.Play(1);
        // The routine without a host belongs to no node, so none of the three cases touches it.
        Assert.Equal(["global"], _seen);
    }

    [Fact]
    public void On_a_hidden_host_only_the_first_step_runs()
    {
        IEnumerator Steps() { _seen.Add("first"); yield return null; _seen.Add("second"); }
        _host.IsOn = false;
        // The first part runs inside Start although the host is hidden. What comes after the yield
        // is lost, and showing the host again does not bring it back.
        Routines.Start(_host, Steps());
        _host.IsOn = true;
        Theatre.Play(0.1f);
        Assert.Equal(["first"], _seen);
    }

    [Fact]
    public void Every_wait_comes_back_when_it_should_in_the_order_they_were_started()
    {
        var open = false;
        var tween = _host.LocalMoveXTo(1, 10);
        var other = Routines.Start(null, After(Wait.Seconds(10), "never"));
        // Waiting for another enumerator runs it to its end and then goes on in the same frame, so
        // one step gives both inner and outer.
        IEnumerator Nested() { yield return After(null, "inner"); _seen.Add("outer"); }
        Routines.Start(_host, After(Wait.Until(() => open), "until"));
        Routines.Start(_host, After(tween, "tween"));
        Routines.Start(_host, After(other, "routine"));
        Routines.Start(_host, Nested());
        Theatre.Step();
        Assert.Equal(["inner", "outer"], _seen);
        _seen.Clear();
        open = true;
        // A wait for a tween or a routine ends when that is cut short, too. Both had ten seconds
        // to go, so only Kill and Stop can have released them.
        tween.Kill();
        other.Stop();
        Theatre.Step();
        Assert.Equal(["until", "tween", "routine"], _seen);
    }

    [Fact]
    public void The_end_of_the_frame_comes_after_drawing_once_a_frame()
    {
        IEnumerator Ends() { while (true) { yield return Wait.EndOfFrame; _seen.Add("end"); } }
        // Begun in a frame hook, the routine waits for the end of that same frame, so its first
        // note already follows the first drawing.
        _host.Add<OnceAFrame>().Next = () => Routines.Start(_host, Ends());
        Theatre.Step(() => _seen.Add("draw"));
        Theatre.Step(() => _seen.Add("draw"));
        Assert.Equal(["draw", "end", "draw", "end"], _seen);
    }

    [Fact]
    public void One_that_stops_itself_goes_on_to_its_next_wait()
    {
        Routine? self = null;
        // Stop does not break off code that is running: the steps up to the next yield are still
        // taken, and nothing after it.
        IEnumerator Steps() { yield return null; self!.Stop(); _seen.Add("to the wait"); yield return null; _seen.Add("never"); }
        self = Routines.Start(_host, Steps());
        Theatre.Play(0.1f);
        Assert.Equal(["to the wait"], _seen);
    }

    [Fact]
    public void Neither_a_fault_nor_a_loop_without_a_wait_stops_the_others()
    {
        var faults = new List<LogEntry>();
        void Listen(LogEntry entry) => faults.Add(entry);
        IEnumerator Fails() { yield return null; throw new InvalidOperationException("oops"); }
        // Each wait is over at once, so running on until a real wait came would never return; the
        // frame has to move on regardless.
        IEnumerator Spins() { while (true) yield return Wait.Seconds(0); }
        Log.Written += Listen;
        Routines.Start(_host, Fails());
        Routines.Start(_host, Spins());
        Routines.Start(_host, After(null));
        Theatre.Play(0.1f);
        Log.Written -= Listen;
        // The fault is logged under the name of the host, and the endless routine adds no entry of
        // its own.
        Assert.Equal("host", Assert.Single(faults).Place);
        Assert.Single(_seen);
    }
}
