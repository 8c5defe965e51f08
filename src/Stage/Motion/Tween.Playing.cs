using System.Numerics;

namespace Mossmere.Stage;

/// How it moves on, as told by the frames or by a sequence.
public partial class Tween
{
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
        var passed = Clock.Steps - _last;
        _last = Clock.Steps;
        PlayTo(_at + passed);
    }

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
        _last = Clock.Steps - 1;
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
    private protected static long Steps(float seconds) => seconds > 0 ? Math.Max(1, Clock.StepsIn(seconds)) : 0;
}
