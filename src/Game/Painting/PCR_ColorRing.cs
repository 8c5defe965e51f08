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
    /// The first that came down. The others are left out until it is lifted.
    Pointer? _finger;
    Vector2 lastPos;
    float angleBetweenFrame;
    Tween? rotateTween;

    public void Init(PickColorRing ring)
    {
        pickColorRing = ring;
        var touch = Node.Get<TouchArea>()!;
        touch.Down += Take;
        touch.Drag += Turn;
        touch.Up += RunOn;
    }

    void Take(Pointer finger)
    {
        if (_finger is not null) return;
        rotateTween?.Kill();
        (_finger, lastPos) = (finger, finger.Point);
    }

    /// A finger that is lifted where it was has not turned the wheel back.
    void Turn(Pointer finger)
    {
        if (finger != _finger || finger.Point == lastPos) return;
        var middle = finger.Camera.WorldToScreen(Node.Position.Flat());
        angleBetweenFrame = Angles.Between(lastPos - middle, finger.Point - middle);
        lastPos = finger.Point;
        Node.LocalTurn += angleBetweenFrame;
        onRingRotate.Raise();
    }

    void RunOn(Pointer finger)
    {
        if (finger != _finger) return;
        _finger = null;
        var way = RunsOn * angleBetweenFrame;
        rotateTween = Node.LocalTurnBy(way, MathF.Min(MathF.Abs(way) / 100, 1)).OnStep(() => onRingRotate.Raise())
            .OnComplete(() => rotateTween = Node.LocalTurnBy(pickColorRing.AngleToPick(pickColorRing.seleSector), 0.5f));
    }
}
