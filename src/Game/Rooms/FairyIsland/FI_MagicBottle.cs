namespace Mossmere.Game;

/// A bottle that shines; the drawer keeps it.
public sealed class FI_MagicBottle : BagBanGoods;
