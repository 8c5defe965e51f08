using System.Numerics;

namespace Mossmere.Game;

/// A finger pulls it but does not take it along.
public sealed class HS_GiftRope : TouchItem
{
    public HS_GiftRope() => canMove = true;

    public override void OnTouchDragMoving(Vector3 posW) { }
}
