using System.Numerics;

namespace Mossmere.Stage;

public enum LoopKind { Restart, ThereAndBack, AddUp }

/// One motion of one value, begun by the calls in Tweens. Time is counted in whole steps up to the end of the frame,
/// so a tween is over one phase before a wait of the same length that was begun beside it.
public partial class Tween
{
    const long Endless = long.MaxValue / 4;

    readonly object? _owner;
    readonly Func<Vector4>? _get;
    readonly Action<Vector4>? _set;
    readonly Func<Vector4, Vector4>? _aim;
    readonly float _time;

    Ease _ease;
    long _delay;
    bool _bySpeed, _adds, _kept;
    int _turns = 1;
    Action? _onStarted, _onStep, _onComplete, _onEnded;

    Vector4 _from, _to, _shown;
    /// Steps since the delay was over, and when the frames last moved it.
    long _at, _last;
    bool _readsStart, _hasBegun, _isPaused;

    internal Tween(object? owner, Func<Vector4>? get, Action<Vector4>? set, Func<Vector4, Vector4>? aim, float seconds, Ease ease = Ease.OutQuad)
    {
        (_owner, _get, _set, _aim, _time, _ease) = (owner, get, set, aim, seconds, ease);
        Span = Steps(seconds);
        ReadStart();
        Tweens.Enlist(this);
        _last = Clock.Steps - 1;
        Arrange();
    }

    internal Node? Node => _owner as Node ?? (_owner as Component)?.Node;
    bool OwnerIsGone => _owner is Node { IsGone: true } or Component { IsGone: true };

    private protected LoopKind Kind { get; private set; }
    /// One turn, in steps.
    private protected long Span { get; set; }
    /// The delay and all turns.
    internal long Whole => _delay + AllTurns;
    long AllTurns => _turns < 0 || Span >= Endless ? Endless : Span * _turns;

    public bool IsRunning => !HasEnded && !_isPaused;
    /// Ended in whatever way.
    public bool HasEnded { get; private set; }
    /// With all its loops, in seconds; endless loops have an infinite length.
    public float Length => AllTurns >= Endless ? float.PositiveInfinity : AllTurns / 60f;
    /// What it moves towards, readable from the beginning; a number is its X, a turn its Z.
    public Vector3 End => new(_to.X, _to.Y, _to.Z);

    public Tween With(Ease ease) { _ease = ease; return Arrange(); }

    public Tween After(float seconds)
    {
        (_delay, _readsStart) = (Steps(seconds), true);
        _at = -_delay;
        return Arrange();
    }

    /// -1 = for ever.
    public Tween Loop(int times = -1, LoopKind kind = LoopKind.Restart) { (_turns, Kind) = (times, kind); return Arrange(); }

    /// Softly to and fro, for ever.
    public Tween Sway() => With(Ease.InOutSine).Loop(-1, LoopKind.ThereAndBack);

    /// The time given was units a second.
    public Tween BySpeed() { _bySpeed = true; ReadStart(); return Arrange(); }

    /// Adds only its own change, so that two of them add up.
    public Tween Additive() { _adds = true; return this; }

    /// Stays usable after its end: can be rewound and played again.
    public Tween Keep() { _kept = true; return this; }

    public Tween OnStarted(Action call) { _onStarted += call; return this; }
    public Tween OnStep(Action call) { _onStep += call; return this; }
    /// At a natural end and at Complete, never at Kill.
    public Tween OnComplete(Action call) { _onComplete += call; return this; }
    /// Once, after whichever end.
    public Tween OnEnded(Action call) { _onEnded += call; return this; }

    public void Pause()
    {
        _isPaused = true;
        if (!_hasBegun) _readsStart = true;
    }

    public void Resume()
    {
        if (HasEnded || !_isPaused) return;
        _isPaused = false;
        _last = Clock.Steps - 1;
    }

    /// To a time after the delay.
    public void GoTo(float time)
    {
        if (HasEnded && !_kept) return;
        if (!_hasBegun) Begin();
        ReturnTo(Math.Min(Steps(time), AllTurns));
        Replay(true);
    }

    /// Back to the start, and waits there.
    public void Rewind()
    {
        if (HasEnded && !_kept) return;
        ReturnTo(-_delay);
        Replay(false);
    }

    public void Restart()
    {
        Rewind();
        Resume();
    }

    /// Stays where it is; nothing completes.
    public void Kill()
    {
        if (!HasEnded) Finish(complete: false);
    }

    /// Jumps to the end and completes inside this call. An endless one has no end to jump to.
    public void Complete()
    {
        while (!HasEnded && AllTurns < Endless) PlayTo(AllTurns);
    }
}
