using System.Numerics;

namespace Mossmere.Stage;

/// A window on a larger content that a finger pulls along. It clips what hangs below it; the content has a Frame of its own.
public sealed class ScrollView : TouchArea, IClips
{
    const float Slowing = 0.94f, Return = 0.2f, Stretch = 0.5f;
    /// What one notch of a wheel adds to its speed, in pixels a frame.
    const float Notch = 10;

    bool _held, _telling;
    Vector2 _speed;
    /// Of several fingers the first pulls; when that is lifted, the next goes on.
    Pointer? _puller;

    public Node? Content { get; set; }
    public bool Horizontal { get; set; } = true;
    public bool Vertical { get; set; }
    /// Called with the offset whenever it changes.
    public Action<Vector2>? Changed;

    /// Where the content stands. May be set inside Changed, which is not called again for it.
    public Vector2 Offset
    {
        get => Content?.LocalPosition.Flat() ?? default;
        set
        {
            if (Content is null || value == Offset) return;
            Content.LocalPosition = value.At(Content.LocalPosition.Z);
            if (_telling) return;
            _telling = true;
            Changed.Raise(Offset);
            _telling = false;
        }
    }

    Vector2 Ways => new(Horizontal ? 1 : 0, Vertical ? 1 : 0);

    Bounds IClips.Opening => Node.Get<Frame>()?.Local ?? default;

    /// Whether a finger that went this way means to scroll.
    internal bool Follows(Vector2 way) => Math.Abs(way.X) > Math.Abs(way.Y) ? Horizontal : Vertical;

    internal void Hold() => (_held, _speed) = (true, default);

    internal void LetGo(Pointer finger)
    {
        if (finger == (_puller ?? finger)) (_held, _puller) = (false, null);
    }

    /// Stands still at once, within its ends.
    public void Rest()
    {
        _speed = default;
        Offset -= Excess();
    }

    internal void Pull(Pointer finger, Vector2 way)
    {
        if (finger != (_puller ??= finger)) return;
        _held = true;
        way *= Ways;
        if (Excess() != default) way *= Stretch;
        _speed = way;
        Offset += way;
    }

    /// A wheel moves a strip to its side too.
    internal void Roll(Vector2 way)
    {
        if (!Follows(way)) way = -new Vector2(way.Y, way.X);
        if (!_held) _speed += way * Ways * Notch;
    }

    /// How far the content has been pulled away from an edge it should cover.
    Vector2 Excess()
    {
        if (Content?.Get<Frame>() is not { } frame || Node.Get<Frame>() is not { } window) return default;
        var scale = Content.LocalScale.Flat();
        var (min, max) = (frame.Local.Min * scale + Offset, frame.Local.Max * scale + Offset);
        return Ways * new Vector2(
            Excess(min.X, max.X, window.Local.Min.X, window.Local.Max.X, atLeft: true),
            Excess(min.Y, max.Y, window.Local.Min.Y, window.Local.Max.Y, atLeft: false));
    }

    static float Excess(float min, float max, float from, float to, bool atLeft)
    {
        if (max - min <= to - from) return atLeft ? min - from : max - to;
        return min > from ? min - from : max < to ? max - to : 0;
    }

    protected internal override void OnFrame()
    {
        if (_held || Content is null) return;
        var excess = Excess();
        if (_speed.Length() < 0.1f) _speed = default;
        if (excess.Length() < 0.5f) excess = default;
        if (_speed == default && excess == default) return;
        Offset += _speed - excess * Return;
        _speed *= excess == default ? Slowing : 0.6f;
    }

    protected internal override void OnDisabled()
    {
        (_held, _speed, _puller) = (false, default, null);
        Interface.Leave(this);
        base.OnDisabled();
    }
}
