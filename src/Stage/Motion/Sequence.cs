/*
 * Plays its parts by turning its own time into a step and handing each part its share. Insert
 * takes a tween away from the frames and files it by its start; as time passes ShowTurn walks the
 * parts onward with GoOn or back with GoBack. A sequence can itself be a part of another.
 */
namespace Mossmere.Stage;

/// Tweens played after, beside and between each other. Each reads its start value when its turn comes.
public sealed class Sequence : Tween
{
    sealed class Part(Tween tween, long start)
    {
        public readonly Tween Tween = tween;
        public long Start = start, Length = tween.Whole;
        public long End => Start + Length;
    }

    readonly List<Part> _parts = [];
    long _lastStart, _turn, _step;

    internal Sequence(object? owner) : base(owner, null, null, null, 0, Ease.Linear) { }

    public Sequence Append(Tween part) => Insert(Span, part);

    /// Begins together with the part before it.
    public Sequence Join(Tween part) => Insert(_lastStart, part);

    public Sequence Insert(float at, Tween part) => Insert(Steps(at), part);

    public Sequence Pause(float seconds)
    {
        _lastStart = Span;
        Span += Steps(seconds);
        return this;
    }

    public Sequence Call(Action call) => Append(new Tween(null, null, null, null, 0).OnComplete(call));

    Sequence Insert(long at, Tween tween)
    {
        tween.BecomePart();
        var part = new Part(tween, at);
        // Behind the last part that starts no later, so the list stays sorted by start, which lets
        // GoOn stop early.
        var place = _parts.FindLastIndex(other => other.Start <= at) + 1;
        _parts.Insert(place, part);
        _lastStart = at;
        Span = Math.Max(Span, part.End);
        return this;
    }

    private protected override void ShowTurn(long turn, double way, bool isReturning)
    {
        var step = (long)Math.Round(Math.Clamp(way, 0, 1) * Span);
        if (turn != _turn && Kind != LoopKind.ThereAndBack) GoBack(0);
        _turn = turn;
        // In play an equal step counts as onward; otherwise parts at step 0 would not begin on the
        // first showing.
        if (step > _step || step == _step && !isReturning) GoOn(step);
        else GoBack(step);
    }

    void GoOn(long step)
    {
        _step = step;
        for (var i = 0; i < _parts.Count; i++)
        {
            var part = _parts[i];
            if (part.Start > step) return;
            part.Tween.PlayWithDelayTo(step - part.Start);
            if (part.Tween.Whole != part.Length) MakeRoom(i);
        }
    }

    void GoBack(long step)
    {
        _step = step;
        // Last to first, so that where several parts moved one value, the earliest start is
        // written last.
        for (var i = _parts.Count - 1; i >= 0; i--)
            if (step < _parts[i].End || step == 0) _parts[i].Tween.ReturnWithDelayTo(step - _parts[i].Start);
    }

    /// A part that moves by speed knows its length only once it has begun: what comes after it moves along.
    void MakeRoom(int place)
    {
        // If a part of 60 steps turns out to take 90, a later one at 60 moves to 90, while one at
        // 30 stays.
        var (part, end) = (_parts[place], _parts[place].End);
        var more = part.Tween.Whole - part.Length;
        part.Length += more;
        foreach (var later in _parts.Skip(place + 1))
            if (later.Start >= end) later.Start += more;
        Span += more;
    }
}
