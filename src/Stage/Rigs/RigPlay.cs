namespace Mossmere.Stage;

/// One play of an animation.
public sealed class RigPlay
{
    double _time;

    internal RigPlay(Animation animation, bool loops, bool backwards, float? blend)
    {
        (Animation, Loops, IsBackwards, Blend) = (animation, loops, backwards, blend);
        if (backwards) _time = Length;
    }

    public string Name => Animation.Name;
    public bool Loops { get; }
    public bool IsBackwards { get; }
    /// In seconds.
    public float Length => Animation.Length;
    /// From the animation's beginning, also when it plays backwards.
    public float Time { get => (float)_time; set => _time = Math.Clamp(value, 0, Length); }
    /// 0 holds the pose.
    public float Speed { get; set; } = 1;
    /// At every end and at every turn of a loop; never when interrupted.
    public Action<RigPlay>? Completed;

    internal Animation Animation { get; }
    internal float? Blend { get; }
    /// At its end for good.
    internal bool IsOver { get; private set; }

    /// Moves on, and tells whether that reached an end.
    internal bool Advance(double seconds)
    {
        if (IsOver || seconds <= 0) return false;
        _time += IsBackwards ? -seconds : seconds;
        // A hair before the end is the end: sixtieths do not add up exactly.
        if (IsBackwards ? _time > 1e-4 : _time < Length - 1e-4) return false;
        if (Loops) _time += IsBackwards ? Length : -Length;
        IsOver = !Loops;
        _time = Math.Clamp(_time, 0, Length);
        return true;
    }
}
