using System.Numerics;

namespace Mossmere.Game;

/// The case around a thing takes a finger for it: what is small need not be hit exactly.
public sealed class BagBanCase_Touch : TarTouchItem
{
    public BagBanCase_Touch() => canMove = false;

    public override void PlayTouchSound() => tarTouchItem?.PlayTouchSound();
    public override bool IsHitUI(Vector2 screenPos) => BanShi.IsHitOutside(screenPos);
}
