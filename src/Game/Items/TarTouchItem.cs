namespace Mossmere.Game;

/// An area that gives its finger to another thing.
public sealed class TarTouchItem : TouchItem
{
    public TouchItem? tarTouchItem;

    public TarTouchItem() => (canMove, touchDownSoundType) = (true, SoundType.none);

    protected override void OnFirstFrame() => MyOnTouchDown += TouchDown;

    void TouchDown()
    {
        if (tarTouchItem is null) return;
        TouchFrame.Instance.AddTouchItem_Down(tarTouchItem, FingerID);
        TouchFrame.Instance.RemoveTouchItem_Up(this, true);
    }
}
