/*
 * Turns rotateTf endlessly, so that effPar, set off from its centre, runs in a circle;
 * SetRotateData restarts that turn with another radius and speed.
 */
using Mossmere.Stage;

namespace Mossmere.Game;

/// Stars that circle around a point.
[NeedsChild("rotateTf/effPar")]
public sealed class CircleStar : Effect
{
    Node rotateTf = null!, effPar = null!;
    Tween? rotateTween;

    public override void InitAll()
    {
        base.InitAll();
        rotateTf = Node.FindChild("rotateTf")!;
        effPar = rotateTf.FindChild("effPar")!;
        Turn(0.4f);
    }

    void Turn(float quarterDuration)
    {
        rotateTween?.Kill();
        // Each loop adds 90 degrees, so a full circle takes four times quarterDuration: 1.6
        // seconds at 0.4.
        rotateTween = rotateTf.LocalTurnBy(90, quarterDuration).With(Ease.Linear).Loop(-1, LoopKind.AddUp);
    }

    public void SetRotateData(float range, float quarterDuration)
    {
        rotateTf.LocalAngles = default;
        effPar.SetLocalPosY(range);
        Turn(quarterDuration);
    }
}
