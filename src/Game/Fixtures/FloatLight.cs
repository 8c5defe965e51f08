using System.Collections;
using System.Numerics;
using Mossmere.Stage;

namespace Mossmere.Game;

/// A light that drifts about its place. Its first child is the glow, which swells and fades.
public sealed class FloatLight : Component
{
    const float Swollen = 1.8f;

    /// How far it drifts to each side, and up and down.
    public Vector2 offset;
    /// Units a second.
    public float speed = 1;
    /// From and to: the seconds it rests.
    public Vector2 space = new(0.5f, 1.5f);

    Vector3 startPosL;
    Tween? scaleTween, moveTween;

    protected override void OnCreated() => startPosL = Node.LocalPosition;

    protected override void OnEnabled()
    {
        scaleTween = Node.Children[0].ScaleTo(Swollen, Chance.Between(1.3f, 2)).Sway();
        Run(FloatAnim());
    }

    protected override void OnDisabled()
    {
        scaleTween?.Rewind();
        scaleTween?.Kill();
        moveTween?.Kill();
    }

    Vector3 GetNextPos() => startPosL + new Vector3(Chance.Between(-offset.X, offset.X), Chance.Between(-offset.Y, offset.Y), 0);

    IEnumerator FloatAnim()
    {
        while (true)
        {
            var target = GetNextPos();
            var duration = Vector2.Distance(Node.LocalPosition.Flat(), target.Flat()) / speed;
            moveTween = Node.LocalMoveTo(target, duration).With(Ease.InOutSine);
            yield return Wait.Seconds(duration + Chance.Within(space));
        }
    }
}
