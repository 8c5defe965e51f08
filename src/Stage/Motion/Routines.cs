using System.Collections;

namespace Mossmere.Stage;

/// What a routine can wait for: `yield return` one of these, null (one frame), a Tween or another Routine.
public sealed class Wait
{
    internal enum Kinds { Time, FrameEnd, Until }

    internal Kinds Kind { get; private init; }
    internal float Span { get; private init; }
    internal Func<bool>? Test { get; private init; }

    public static Wait Seconds(float seconds) => new() { Kind = Kinds.Time, Span = seconds };
    /// The same frame, after drawing.
    public static readonly Wait EndOfFrame = new() { Kind = Kinds.FrameEnd };
    public static Wait Until(Func<bool> test) => new() { Kind = Kinds.Until, Test = test };
    public static Wait While(Func<bool> test) => new() { Kind = Kinds.Until, Test = () => !test() };
}

/// A body of steps with waits between them, written top to bottom. A body it yields runs as a part of it.
public sealed class Routine
{
    /// How often a body may go on without any wait before it is made to wait a frame: a loop that waits 0 seconds must not hang the game.
    const int Patience = 100;

    readonly Stack<IEnumerator> _bodies = new();
    object? _wait;
    long _due;

    internal Routine(Node? host, IEnumerator body)
    {
        Host = host;
        _bodies.Push(body);
    }

    internal Node? Host { get; }
    public bool IsFinished { get; private set; }
    internal bool WaitsForFrameEnd => _wait == (object)Wait.EndOfFrame;
    internal bool IsRunning { get; private set; }

    /// Nothing more after the step that is running. Stopping a finished routine does nothing.
    public void Stop() => IsFinished = true;

    internal bool IsDue() => _wait switch
    {
        Wait { Kind: Wait.Kinds.Until } wait => Clock.Steps >= _due && wait.Test!(),
        Routine other => other.IsFinished,
        Tween tween => tween.HasEnded,
        _ => Clock.Steps >= _due,
    };

    internal void Advance()
    {
        IsRunning = true;
        try
        {
            for (var left = Patience; left > 0 && !IsFinished; left--)
                if (!GoesOnAtOnce()) return;
        }
        catch (Exception fault)
        {
            IsFinished = true;
            Log.Fault(fault, Host?.Path ?? "a global routine");
        }
        finally { IsRunning = false; }
    }

    bool GoesOnAtOnce()
    {
        if (!_bodies.Peek().MoveNext())
        {
            _bodies.Pop();
            IsFinished |= _bodies.Count == 0;
            return true;
        }
        _wait = _bodies.Peek().Current;
        if (_wait is IEnumerator inner) _bodies.Push(inner);
        _due = Clock.Steps + Math.Max(1, Clock.StepsIn((_wait as Wait)?.Span ?? 0));
        return _wait is IEnumerator or Wait { Kind: Wait.Kinds.Time, Span: <= 0 };
    }
}

/// Runs the routines, in the order they were started.
public static class Routines
{
    static readonly List<Routine> _all = [];

    /// The first step runs inside this call. A host that is removed or becomes inactive ends its routines for good;
    /// without a host it outlives rooms.
    public static Routine Start(Node? host, IEnumerator steps)
    {
        var routine = new Routine(host, steps);
        if (host is { IsGone: true }) { routine.Stop(); return routine; }
        _all.Add(routine);
        if (host is { IsActive: true }) (host.Routines ??= []).Add(routine);
        routine.Advance();
        if (host is { IsActive: false }) routine.Stop();
        return routine;
    }

    internal static void EndAllOf(Node host)
    {
        if (host.Routines is null) return;
        for (var i = 0; i < host.Routines.Count; i++) host.Routines[i].Stop();
        host.Routines.Clear();
    }

    internal static void RunFrame() => Run(frameEnd: false);
    internal static void RunEndOfFrame()
    {
        Run(frameEnd: true);
        _all.RemoveAll(static routine =>
        {
            if (!routine.IsFinished) return false;
            routine.Host?.Routines?.Remove(routine);
            return true;
        });
    }

    static void Run(bool frameEnd)
    {
        var count = _all.Count;
        for (var i = 0; i < count; i++)
        {
            var routine = _all[i];
            if (routine.IsFinished || routine.IsRunning || routine.WaitsForFrameEnd != frameEnd) continue;
            if (frameEnd || IsDue(routine)) routine.Advance();
        }
    }

    static bool IsDue(Routine routine)
    {
        try { return routine.IsDue(); }
        catch (Exception fault)
        {
            Log.Fault(fault, routine.Host?.Path ?? "a global routine");
            routine.Stop();
            return false;
        }
    }

    internal static void Clear()
    {
        foreach (var routine in _all) routine.Stop();
        _all.Clear();
    }
}
