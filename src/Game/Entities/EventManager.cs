using Mossmere.Stage;

namespace Mossmere.Game;

/// Carries events between components that do not know each other. Who is removed hears no more; who is pooled must unregister.
/// Register methods, not lambdas: only of a method it is known whose it is.
public sealed class EventManager : SceneSingleton<EventManager>
{
    static readonly Dictionary<EventID, List<Action>> mEventDic = [];
    static readonly Dictionary<EventID, List<Action<object[]>>> mDataEventDic = [];
    static readonly Dictionary<EventID, List<Func<object?>>> mEventFuncDic = [];
    static readonly Dictionary<EventID, List<Func<object[], object?>>> mDataEventFuncDic = [];

    static EventManager() => Theatre.Closing += () =>
    {
        mEventDic.Clear();
        mDataEventDic.Clear();
        mEventFuncDic.Clear();
        mDataEventFuncDic.Clear();
    };

    public void Register(EventID eventID, Action handler) => ListOf(mEventDic, eventID).Add(handler);
    public void Register(EventID eventID, Action<object[]> handler) => ListOf(mDataEventDic, eventID).Add(handler);
    /// Ahead of all registered so far.
    public void PreRegister(EventID eventID, Action handler) => ListOf(mEventDic, eventID).Insert(0, handler);

    public void UnRegister(EventID eventID, Action handler) => Drop(mEventDic, eventID, handler);
    public void UnRegister(EventID eventID, Action<object[]> handler) => Drop(mDataEventDic, eventID, handler);

    public void UnRegister(EventID eventID)
    {
        mEventDic.Remove(eventID);
        mDataEventDic.Remove(eventID);
    }

    /// The handlers without arguments first, then those that take them. One that fails is logged, the rest still runs.
    /// Each list is walked as it stood: a handler removed by an earlier one is still called.
    public void Send(EventID eventID, params object[] args)
    {
        if (mEventDic.TryGetValue(eventID, out var plain)) foreach (var handler in Living(plain).ToArray()) handler.Raise();
        if (mDataEventDic.TryGetValue(eventID, out var taking)) foreach (var handler in Living(taking).ToArray()) handler.Raise(args);
    }

    /// A room that was left stays in memory no longer than this.
    public void ForgetGone()
    {
        foreach (var handlers in mEventDic.Values) Living(handlers);
        foreach (var handlers in mDataEventDic.Values) Living(handlers);
    }

    static List<H> Living<H>(List<H> handlers) where H : Delegate
    {
        handlers.RemoveAll(static handler => handler.Target is Component { IsGone: true });
        return handlers;
    }

    public void Register(EventID eventID, Func<object?> handler) => ListOf(mEventFuncDic, eventID).Add(handler);
    public void Register(EventID eventID, Func<object[], object?> handler) => ListOf(mDataEventFuncDic, eventID).Add(handler);
    public void UnRegister(EventID eventID, Func<object?> handler) => Drop(mEventFuncDic, eventID, handler);
    public void UnRegister(EventID eventID, Func<object[], object?> handler) => Drop(mDataEventFuncDic, eventID, handler);

    public void UnRegisterFunc(EventID eventID)
    {
        mEventFuncDic.Remove(eventID);
        mDataEventFuncDic.Remove(eventID);
    }

    /// Asks the one that registered last: with arguments only those that take them.
    public object? SendFunc(EventID eventID, params object[] args) => args.Length > 0
        ? mDataEventFuncDic.GetValueOrDefault(eventID)?[^1](args)
        : mEventFuncDic.GetValueOrDefault(eventID)?[^1]();

    public void DebugRegisteredEvent()
    {
        var lines = Lines(mEventDic).Concat(Lines(mDataEventDic)).Concat(Lines(mEventFuncDic)).Concat(Lines(mDataEventFuncDic));
        Log.Info($"<color=#00ff00>{string.Concat(lines)}</color>");
    }

    static IEnumerable<string> Lines<H>(Dictionary<EventID, List<H>> table) where H : Delegate =>
        from entry in table
        from handler in entry.Value
        select $"▷{entry.Key}  ***  {handler.Target}  ***  {handler.Method.GetHashCode()}  ***  {handler.Method}\n";

    static List<H> ListOf<H>(Dictionary<EventID, List<H>> table, EventID eventID) =>
        table.TryGetValue(eventID, out var list) ? list : table[eventID] = [];

    static void Drop<H>(Dictionary<EventID, List<H>> table, EventID eventID, H handler)
    {
        if (!table.TryGetValue(eventID, out var list)) return;
        list.Remove(handler);
        if (list.Count == 0) table.Remove(eventID);
    }
}
