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
        var baseId = Chance.AnyOf(tarBaseIds);
        if (SpawnManager.Instance.CreateObject(baseId, MyGlobal.Instance.activeRoom_Tf, startTouchPos_W) is not { entityBase: Goods item }) return;
        item.canRebuild = false;
        TouchFrame.Instance.AddTouchItem_Down(item, FingerID);
        TouchFrame.Instance.RemoveTouchItem_Up(this, true);
        onCreateSth.Raise();
    }
}
