using System.Numerics;
using Mossmere.Stage;

namespace Mossmere.Game;

/// The wheel itself: turns with the finger, runs on when it is let go, and comes to rest with a colour under the pick point.
[NeedsComponent(typeof(TouchArea))]
public sealed class PCR_ColorRing : Component
{
    const int RunsOn = 5;

    public Action? onRingRotate;

    PickColorRing pickColorRing = null!;
    Vector2 lastPos;
    float angleBetweenFrame;
    Tween? rotateTween;

    public void Init(PickColorRing ring)
    {
        pickColorRing = ring;
        var touch = Node.Get<TouchArea>()!;
        touch.Down += finger =>
        {
            rotateTween?.Kill();
            lastPos = finger.Point;
        };
        touch.Drag += Turn;
        touch.Up += _ => RunOn();
    }

    /// A finger that is lifted where it was has not turned the wheel back.
    void Turn(Pointer finger)
    {
        if (finger.Point == lastPos) return;
        var middle = finger.Camera.WorldToScreen(Node.Position.Flat());
        angleBetweenFrame = Angles.Between(lastPos - middle, finger.Point - middle);
        lastPos = finger.Point;
        Node.LocalTurn += angleBetweenFrame;
        onRingRotate.Raise();
    }

    void RunOn()
    {
        var way = RunsOn * angleBetweenFrame;
        rotateTween = Node.LocalTurnBy(way, MathF.Min(MathF.Abs(way) / 100, 1)).OnStep(() => onRingRotate.Raise())
            .OnComplete(() => rotateTween = Node.LocalTurnBy(pickColorRing.AngleToPick(pickColorRing.seleSector), 0.5f));
    }
}
