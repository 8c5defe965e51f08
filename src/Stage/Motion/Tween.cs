namespace Mossmere.Stage;

public enum LoopKind { Restart, ThereAndBack, AddUp }

/// One motion of one value, begun by the calls in Tweens.
public class Tween
{
    public bool IsRunning => throw new NotImplementedException();
    /// Ended in whatever way.
    public bool HasEnded => throw new NotImplementedException();
    /// With all its loops, in seconds; endless loops have an infinite length.
    public float Length => throw new NotImplementedException();
    public float Time => throw new NotImplementedException();

    public Tween With(Ease ease) => throw new NotImplementedException();
    public Tween After(float seconds, bool realTime = false) => throw new NotImplementedException();
    /// -1 = for ever.
    public Tween Loop(int times = -1, LoopKind kind = LoopKind.Restart) => throw new NotImplementedException();
    /// The time given was units a second.
    public Tween BySpeed() => throw new NotImplementedException();
    /// Adds only its own change, so that two of them add up.
    public Tween Additive() => throw new NotImplementedException();
    /// Stays usable after its end: can be rewound and played again.
    public Tween Keep() => throw new NotImplementedException();

    public Tween OnStarted(Action call) => throw new NotImplementedException();
    public Tween OnStep(Action call) => throw new NotImplementedException();
    /// At a natural end and at Complete, never at Kill.
    public Tween OnComplete(Action call) => throw new NotImplementedException();
    /// Once, after whichever end.
    public Tween OnEnded(Action call) => throw new NotImplementedException();

    public void Pause() => throw new NotImplementedException();
    public void Resume() => throw new NotImplementedException();
    public void GoTo(float time, bool play = true) => throw new NotImplementedException();
    public void Rewind() => throw new NotImplementedException();
    public void Restart() => throw new NotImplementedException();
    /// Stays where it is; nothing completes.
    public void Kill() => throw new NotImplementedException();
    /// Jumps to the end and completes inside this call.
    public void Complete() => throw new NotImplementedException();
}

/// Tweens played after, beside and between each other.
public sealed class Sequence : Tween
{
    public Sequence Append(Tween part) => throw new NotImplementedException();
    public Sequence Join(Tween part) => throw new NotImplementedException();
    public Sequence Insert(float at, Tween part) => throw new NotImplementedException();
    public Sequence Pause(float seconds) => throw new NotImplementedException();
    public Sequence Call(Action call) => throw new NotImplementedException();
}
