/*
 * Checks in which order EventManager calls its handlers, what removing one does, and which answer
 * SendFunc returns. The handlers write into _called, and SendCalls compares that list with the
 * expected text. Theatre is opened before and closed after each test, so registrations have to be
 * made anew in each.
 */
using Mossmere.Stage;

namespace Mossmere.Game.Tests;

public sealed class EventManagerTests : IDisposable
{
    readonly List<string> _called = [];

    public EventManagerTests() => Theatre.Open(new("", ""));
    public void Dispose() => Theatre.Close();

    static EventManager Events => EventManager.Instance;
    void A() => _called.Add("a");
    void B() => _called.Add("b");
    void Failing() => throw new InvalidOperationException();
    void Taking(object[] args) => _called.Add("taking " + args.Length);

    /// <summary>
    /// Empties the list after comparing, so the next call sees only its own handlers.
    /// </summary>
    void SendCalls(string called, params object[] args)
    {
        Events.Send(EventID.Init_Done, args);
        Assert.Equal(called, string.Join(' ', _called));
        _called.Clear();
    }

    [Fact]
    public void Handlers_run_in_their_order_whatever_one_of_them_does()
    {
        Events.Register(EventID.Init_Done, Taking);
        Events.Register(EventID.Init_Done, Failing);
        Events.Register(EventID.Init_Done, A);
        Events.Register(EventID.Init_Done, A);
        Events.PreRegister(EventID.Init_Done, B);
        // Taking was registered first but runs last, and B, put in front, runs first. Failing
        // throws without stopping the rest, and A, registered twice, is called twice.
        SendCalls("b a a taking 0");
        SendCalls("b a a taking 2", 1, "x");
        // Takes away one of the two registrations of A; without a handler, as below, all of them
        // go.
        Events.UnRegister(EventID.Init_Done, A);
        SendCalls("b a taking 0");
        Events.UnRegister(EventID.Init_Done);
        SendCalls("");
    }

    [Fact]
    public void A_handler_removed_by_an_earlier_one_is_called_once_more()
    {
        void RemoveA()
        {
            Events.UnRegister(EventID.Init_Done, A);
            Events.UnRegister(EventID.Init_Done, RemoveA);
        }
        Events.Register(EventID.Init_Done, RemoveA);
        Events.Register(EventID.Init_Done, A);
        // RemoveA writes nothing itself. A is still called in the very send that removes it, and
        // only the next one finds nobody.
        SendCalls("a");
        SendCalls("");
    }

    [Fact]
    public void The_last_to_register_answers()
    {
        Events.Register(EventID.Init_Done, () => (object?)1);
        Events.Register(EventID.Init_Done, () => (object?)2);
        Events.Register(EventID.Init_Done, (object[] args) => args[0]);
        // Without arguments the later of the two plain handlers answers, not the one that reads
        // args[0], although that was registered last.
        Assert.Equal(2, Events.SendFunc(EventID.Init_Done));
        Assert.Equal("x", Events.SendFunc(EventID.Init_Done, "x"));
        Assert.Null(Events.SendFunc(EventID.DoneLoading));
    }
}
