namespace Mossmere.Game;

/// Things that lie in the drawer as one with a number: pulled up, one of them comes out and the rest stays.
static class StackDrag
{
    /// True when the stack stays where it is, so that the ordinary drag need not look at it.
    public static bool TakeOne(BagBanGoods stack)
    {
        if (stack.parentVessel is not IBagBanContentVessel place || stack.canMove || stack.stuffData.count < 2) return false;
        if (!stack.IsPulledUp) return true;
        if (SpawnManager.Instance.CreateObject(stack.saveEntity.id.baseId, MyGlobal.Instance.activeRoom_Tf, stack.touchPos_W)?.entityBase is not BagBanGoods piece) return true;
        piece.ThisSortingOrder = MyConst.DragAddSorting;
        BanShi.Instance.StopScrolling();
        piece.stuffData.count = 1;
        stack.stuffData.count--;
        place.GetConntentCase(stack)?.UpdateShowCount();
        TouchFrame.Instance.AddTouchItem_Down(piece, stack.FingerID);
        TouchFrame.Instance.RemoveTouchItem_Up(stack, true);
        return true;
    }
}
