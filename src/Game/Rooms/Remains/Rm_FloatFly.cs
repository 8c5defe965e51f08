using System.Numerics;
using Mossmere.Stage;

namespace Mossmere.Game;

/// Floats up and down, out of step with its neighbours.
public class Rm_FloatFly : Component
{
    /// How far down it goes, and in how many seconds; each floater draws its own between the two.
    public Vector2 endOffset = new(-0.8f, -1.3f), durationRange = new(1.5f, 2);

    protected override void OnFirstFrame() =>
        Node.LocalMoveYTo(Node.LocalPosition.Y + Chance.Within(endOffset), Chance.Within(durationRange)).Sway().GoTo(Chance.Between(0, 2 * durationRange.Y));
}
