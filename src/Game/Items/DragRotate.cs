using System.Numerics;
using Mossmere.Stage;

namespace Mossmere.Game;

/// Turns on its place as a finger circles it.
public class DragRotate : TouchItem
{
    Vector3 lastTouchPos_W;

    /// The other way round.
    public bool reverse;
    /// The least and the greatest angle; equal = it turns all the way round.
    public float leftRotate, rightRotate;
    public Action? OnDragRotate;

    public DragRotate() => canMove = true;

    protected override void OnFirstFrame() => MyOnTouchDown += TouchDown;

    public virtual void TouchDown() => lastTouchPos_W = startTouchPos_W;

    public override void OnTouchDragMoving(Vector3 posW)
    {
        var (from, to) = (pos - lastTouchPos_W, pos - touchPos_W);
        lastTouchPos_W = touchPos_W;
        var turn = Angles.Between(from.Flat(), to.Flat());
        var angle = localAngle.Z + (reverse ? -turn : turn);
        localAngle = localAngle with { Z = leftRotate == rightRotate ? angle : ClampAngle(angle, leftRotate, rightRotate) };
        OnDragRotate.Raise();
    }

    /// Seen as -180 to 180 first.
    public static float ClampAngle(float angle, float min, float max)
    {
        angle %= 360;
        if (angle > 180) angle -= 360;
        else if (angle <= -180) angle += 360;
        return MathF.Max(min, MathF.Min(max, angle));
    }
}
