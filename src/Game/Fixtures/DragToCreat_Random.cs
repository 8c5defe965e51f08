using System.Numerics;
using Mossmere.Stage;

namespace Mossmere.Game;

/// A basket that never gets empty: whoever reaches in has a new thing in hand.
public class DragToCreat_Random : TouchItem
{
    public List<int> tarBaseIds = [];
    public Action? onCreateSth;

    public DragToCreat_Random() => canMove = true;

    /// It stays where it is.
    public override void OnTouchDragMoving(Vector3 posW) { }

    protected override void OnFirstFrame() => MyOnTouchDown += ToCreateSth;

    public virtual void ToCreateSth()
    {
        if (HandOut(Chance.AnyOf(tarBaseIds)) is not null) onCreateSth.Raise();
    }
}
