using System.Numerics;

namespace Mossmere.Stage;

public enum LoopKind { Restart, ThereAndBack, AddUp }

/// One motion of one value, begun by the calls in Tweens. Time is counted in whole steps up to the end of the frame,
/// so a tween is over one phase before a wait of the same length that was begun beside it.
public class Tween
{
    const long Endless = long.MaxValue / 4;

    readonly object? _owner;
    readonly Func<Vector4>? _get;
    readonly Action<Vector4>? _set;
    readonly Func<Vector4, Vector4>? _aim;
    readonly float _time;

    Ease _ease;
    long _delay;
    bool _delayIsReal, _bySpeed, _adds, _kept;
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
    public float Time => Math.Max(0, _at) / 60f;
    /// What it moves towards, readable from the beginning; a number is its X.
    public Vector3 End => new(_to.X, _to.Y, _to.Z);

    public Tween With(Ease ease) { _ease = ease; return Arrange(); }

    public Tween After(float seconds, bool realTime = false)
    {
        (_delay, _delayIsReal, _readsStart) = (Steps(seconds), realTime, true);
        _at = -_delay;
        if (realTime) _last = Clock.RealSteps - 1;
        return Arrange();
    }

    /// -1 = for ever.
    public Tween Loop(int times = -1, LoopKind kind = LoopKind.Restart) { (_turns, Kind) = (times, kind); return Arrange(); }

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
        _last = Now - 1;
    }

    /// To a time after the delay.
    public void GoTo(float time, bool play = true)
    {
        if (HasEnded && !_kept) return;
        if (!_hasBegun) Begin();
        ReturnTo(Math.Min(Steps(time), AllTurns));
        Replay(play);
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

    /// Ends without any callback.
    internal void Drop()
    {
        HasEnded = true;
        Node?.Motions?.Remove(this);
    }

    /// From now on a sequence moves it, not the frames.
    internal bool IsPart { get; private set; }
    internal bool IsEnlisted { get; set; }

    internal void BecomePart()
    {
        IsPart = true;
        Node?.Motions?.Remove(this);
        _readsStart = true;
        if (_shown != _from) Write(_from);
    }

    internal void Advance()
    {
        if (_isPaused || HasEnded || IsPart) return;
        var passed = Now - _last;
        _last += passed;
        if (_at >= 0) { PlayTo(_at + passed); return; }
        PlayTo(_delayIsReal ? Math.Min(0, _at + passed) : _at + passed);
        if (_at >= 0) _last = Clock.Steps;
    }

    long Now => _at < 0 && _delayIsReal ? Clock.RealSteps : Clock.Steps;

    internal void PlayWithDelayTo(long step) => PlayTo(step - _delay);

    void PlayTo(long at)
    {
        if (HasEnded) return;
        if (OwnerIsGone) { Drop(); return; }
        _at = at;
        if (at < 0) return;
        if (!_hasBegun) Begin();
        if (HasEnded) return;
        Show(isReturning: false);
        _onStep.Raise();
        if (_at >= AllTurns && !HasEnded) Finish(complete: true);
    }

    /// Shows an earlier or later moment without any callback.
    internal void ReturnTo(long at)
    {
        HasEnded = false;
        _at = at;
        if (_hasBegun) Show(isReturning: true);
        _hasBegun &= at > 0;
    }

    internal void ReturnWithDelayTo(long step) => ReturnTo(Math.Max(-_delay, step - _delay));

    void Replay(bool play)
    {
        _isPaused = !play;
        _last = Now - 1;
        Tweens.Enlist(this);
    }

    void Begin()
    {
        _hasBegun = true;
        if (_readsStart) ReadStart();
        _readsStart = false;
        _onStarted.Raise();
    }

    void Finish(bool complete)
    {
        Drop();
        if (complete) _onComplete.Raise();
        _onEnded.Raise();
    }

    void ReadStart()
    {
        if (_get is null) return;
        _from = _shown = _get();
        _to = _aim!(_from);
        Span = Steps(_bySpeed ? (_to - _from).Length() / _time : _time);
    }

    /// A motion without length and delay stands at its end already when the call that makes it returns.
    Tween Arrange()
    {
        if (_hasBegun || _set is null) return this;
        var place = AllTurns == 0 && _at == 0 ? PlaceAt(0) : _from;
        if (place != _shown) Write(place);
        return this;
    }

    void Show(bool isReturning)
    {
        if (_ease != Ease.Unset) ShowTurn(TurnAt(_at), WayAt(_at), isReturning);
    }

    private protected virtual void ShowTurn(long turn, double way, bool isReturning)
    {
        if (_set is null) return;
        var place = PlaceAt(_at);
        if (Span > 0 || place != _shown) Write(place);
    }

    Vector4 PlaceAt(long at)
    {
        var way = (float)WayAt(at) + (Kind == LoopKind.AddUp ? TurnAt(at) : 0);
        return _ease == Ease.Unset ? _from : _from * (1 - way) + _to * way;
    }

    long TurnAt(long at) => Span == 0 ? Math.Max(0, _turns - 1) : Math.Max(0, at - 1) / Span;

    /// How much of the way is behind it, within its present turn.
    double WayAt(long at)
    {
        var turn = TurnAt(at);
        var time = Span == 0 ? 1 : Math.Max(0, at - turn * Span) / (double)Span;
        return _ease.At(Kind == LoopKind.ThereAndBack && turn % 2 == 1 ? 1 - time : time);
    }

    void Write(Vector4 place)
    {
        _set!(_adds ? _get!() + place - _shown : place);
        _shown = place;
    }

    /// Whole steps; whatever lasts at all lasts one.
    private protected static long Steps(float seconds) =>
        seconds > 0 ? (long)Math.Clamp(Math.Round(seconds * 60.0), 1, 1e9) : 0;
}
