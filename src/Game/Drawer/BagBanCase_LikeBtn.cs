using System.Numerics;

namespace Mossmere.Game;

/// A button inside the drawer: only what lies outside the drawer covers it.
public sealed class BagBanCase_LikeBtn : MyCollButton
{
    public override bool IsHitUI(Vector2 screenPos) => !ignoreUI && BanShi.IsHitOutside(screenPos);
}
