using System.Collections;

namespace Mossmere.Stage;

/// What a routine can wait for: `yield return` one of these, null (one frame), a Tween or another Routine.
public sealed class Wait
{
    internal enum Kinds { Game, Real, FrameEnd, Until }

    internal Kinds Kind { get; private init; }
    internal float Span { get; private init; }
    internal Func<bool>? Test { get; private init; }

    public static Wait Seconds(float seconds) => new() { Kind = Kinds.Game, Span = seconds };
    public static Wait RealSeconds(float seconds) => new() { Kind = Kinds.Real, Span = seconds };
    /// The same frame, after drawing.
    public static readonly Wait EndOfFrame = new() { Kind = Kinds.FrameEnd };
    public static Wait Until(Func<bool> test) => new() { Kind = Kinds.Until, Test = test };
    public static Wait While(Func<bool> test) => new() { Kind = Kinds.Until, Test = () => !test() };
}

/// A body of steps with waits between them, written top to bottom.
public sealed class Routine
{
    readonly IEnumerator _steps;
    object? _wait;
    long _due;
    float _dueReal;

    internal Routine(Node? host, IEnumerator steps) => (Host, _steps) = (host, steps);

    internal Node? Host { get; }
    public bool IsFinished { get; private set; }
    internal bool WaitsForFrameEnd => _wait == (object)Wait.EndOfFrame;
    internal bool IsRunning { get; private set; }

    /// Nothing more after the step that is running. Stopping a finished routine does nothing.
    public void Stop() => IsFinished = true;

    internal bool IsDue() => _wait switch
    {
        null => Clock.Steps >= _due,
        Wait { Kind: Wait.Kinds.Game } => Clock.Steps >= _due,
        Wait { Kind: Wait.Kinds.Real } => Clock.RealNow >= _dueReal,
        Wait { Kind: Wait.Kinds.Until } wait => Clock.Steps >= _due && wait.Test!(),
        Routine other => other.IsFinished,
        Tween tween => tween.HasEnded,
        _ => true,
    };

    internal void Advance()
    {
        IsRunning = true;
        try
        {
            do
            {
                if (!_steps.MoveNext()) { IsFinished = true; return; }
                Begin(_steps.Current);
            }
            while (!IsFinished && _wait is Wait { Kind: Wait.Kinds.Game or Wait.Kinds.Real, Span: <= 0 });
        }
        catch (Exception fault)
        {
            IsFinished = true;
            Log.Fault(fault, Host?.Path ?? "a global routine");
        }
        finally { IsRunning = false; }
    }

    void Begin(object? wait)
    {
        _wait = wait is IEnumerator inner ? Routines.Start(Host, inner) : wait;
        _due = Clock.Steps + (_wait is Wait { Kind: Wait.Kinds.Game } timed ? Math.Max(1, (long)MathF.Round(timed.Span * 60)) : 1);
        if (_wait is Wait { Kind: Wait.Kinds.Real } real) _dueReal = Clock.RealNow + real.Span;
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
        routine.Advance();
        if (host is null) return routine;
        if (!host.IsActive) routine.Stop();
        else if (!routine.IsFinished) (host.Routines ??= []).Add(routine);
        return routine;
    }

    internal static void EndAllOf(Node host)
    {
        if (host.Routines is null) return;
        foreach (var routine in host.Routines) routine.Stop();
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
        for (var i = 0; i < _all.Count; i++)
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

    internal static void Clear() => _all.Clear();
}
