using System.Collections;
using System.Numerics;
using Mossmere.Stage;

namespace Mossmere.Game;

/// A fish that only swims: to some point of its range, and then it stays there for a few seconds, gently up and down.
public sealed class Port_FishMove : Component
{
    public Port_FishMoveRange? fishMoveRange;
    /// From and to, in units a second.
    public Vector2 swimSpeed = new(1.5f, 2);
    public float idleMoveY = 0.1f;
    /// From and to, in seconds.
    public Vector2 idleDuration = new(0.7f, 1.2f);

    Tween? moveTween, idleTween;

    protected override void OnEnabled() => Run(Swimming());

    protected override void OnDisabled()
    {
        moveTween?.Kill();
        idleTween?.Kill();
    }

    IEnumerator Swimming()
    {
        while (fishMoveRange is { } range)
        {
            var target = range.GetNextPoint() with { Z = Node.LocalPosition.Z };
            var seconds = Vector2.Distance(Node.LocalPosition.Flat(), target.Flat()) / Chance.Within(swimSpeed);
            Node.SetLocalScaleX(MathF.Abs(Node.LocalScale.X) * (Node.LocalPosition.X < target.X ? 1 : -1));
            idleTween?.Kill();
            moveTween = Node.LocalMoveTo(target, seconds).With(Ease.InOutSine);
            yield return Wait.Seconds(seconds);
            idleTween = Bob(Node, idleMoveY, Chance.Within(idleDuration));
            yield return Wait.Seconds(Chance.Between(3, 8));
        }
    }

    /// Up and down where it is, for ever.
    internal static Tween Bob(Node fish, float height, float seconds) =>
        fish.LocalMoveYTo(fish.LocalPosition.Y + height, seconds).Sway().After(Chance.Between(0, 0.3f));
}
