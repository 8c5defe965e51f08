using System.Numerics;
using Mossmere.Stage;

namespace Mossmere.Game;

/// Hangs and swings, each at its own pace.
public sealed class HS_RandomRotateCage : Component
{
    /// Degrees to either side, and seconds from one side to the other.
    public Vector2 rotateRange = new(5, 12), durationRange = new(1.5f, 2);

    protected override void OnFirstFrame()
    {
        var angle = Chance.Within(rotateRange);
        Node.LocalTurn = angle;
        Node.LocalTurnTo(-angle, Chance.Within(durationRange)).Sway().GoTo(Chance.Between(0, 2 * durationRange.Y));
    }
}
