using System.Collections;
using System.Numerics;
using Mossmere.Stage;

namespace Mossmere.Game;

/// Flutters around whom it guards, until it is sent away.
[NeedsComponent(typeof(Rig))]
public sealed class CA_Bat : Component
{
    const float Speed = 1.2f;

    Tween? moveXTween, moveYTween;
    Routine? flyAroundPointCoro;

    public void StartFly(Vector2 target)
    {
        StopFly();
        flyAroundPointCoro = Run(FlyAround(target));
    }

    public void StopFly() => flyAroundPointCoro?.Stop();

    /// It flies across the target, and turns before it is there.
    IEnumerator FlyAround(Vector2 target)
    {
        while (true) yield return Wait.Seconds(0.9f * FlyTo(Beside(target, target - Place, Chance.Between(1.5f, 2.5f), 60)));
    }

    public void FlyAway(Vector2 target, Action onFin)
    {
        StopFly();
        var seconds = FlyTo(Beside(target, Place - target, Chance.Between(1.5f, 3), 20));
        Node.Get<Rig>()!.FadeTo(0, 0.5f * seconds).After(Chance.Between(0, 0.5f * seconds)).OnComplete(onFin);
    }

    Vector2 Place => Node.Position.Flat();

    static Vector2 Beside(Vector2 target, Vector2 way, float distance, int spread)
    {
        var direction = way.Length() < 1e-5f ? default : Vector2.Normalize(way);
        return Angles.Around(target + distance * direction, target, Chance.Below(2 * spread) - spread);
    }

    /// Gives the seconds it takes.
    float FlyTo(Vector2 point)
    {
        moveXTween?.Kill();
        moveYTween?.Kill();
        var seconds = Vector2.Distance(Place, point) / Speed;
        moveXTween = Node.MoveXTo(point.X, seconds).With(Ease.InOutSine);
        moveYTween = Node.MoveYTo(point.Y, seconds).With(Ease.Linear);
        return seconds;
    }
}
