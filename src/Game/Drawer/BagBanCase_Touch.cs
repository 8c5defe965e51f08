using System.Numerics;
using Mossmere.Stage;

namespace Mossmere.Game;

/// The case around a thing takes a finger for it: what is small need not be hit exactly.
public sealed class BagBanCase_Touch : TouchItem
{
    public BagBanCase? tarCase;

    Goods? Thing => tarCase?.tarStuff as Goods;

    protected override void OnFirstFrame() => MyOnTouchDown += HandOn;

    void HandOn()
    {
        TouchFrame.Instance.AddTouchItem_Down(Thing!, FingerID);
        TouchFrame.Instance.RemoveTouchItem_Up(this, false);
    }

    public override bool CanTouch() => Thing is { FingerID: < 0 } thing && thing.CanTouch();
    public override bool IsHitUI(Vector2 screenPos) => BanShi.IsHitOutside(screenPos);
}
