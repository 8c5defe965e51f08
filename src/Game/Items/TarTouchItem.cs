/*
 * Passes its finger on as soon as it is pressed, so the rest of the drag moves tarTouchItem.
 */
namespace Mossmere.Game;

/// An area that gives its finger to another thing.
public class TarTouchItem : TouchItem
{
    public TouchItem? tarTouchItem;

    public TarTouchItem() => (canMove, touchDownSoundType) = (true, SoundType.none);

    protected override void OnFirstFrame() => MyOnTouchDown += TouchDown;

    void TouchDown()
    {
        // Removing sets FingerID to -1, so the finger must be handed over first.
        TouchFrame.Instance.AddTouchItem_Down(tarTouchItem!, FingerID);
        TouchFrame.Instance.RemoveTouchItem_Up(this, true);
    }

    public override bool CanTouch() => base.CanTouch() && tarTouchItem is { FingerID: < 0 } target && target.CanTouch();
}
