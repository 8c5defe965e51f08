using Mossmere.Stage;

namespace Mossmere.Game;

/// An effect that is no thing of the room: some time after it was shown it switches itself off, and the pool may use it again.
public sealed class ShortLived : Component
{
    public float seconds = 1;

    protected override void OnEnabled() => RoutineUtils.ThisDelayCall(this, seconds, () => Node.IsOn = false);
}
