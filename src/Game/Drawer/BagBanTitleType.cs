namespace Mossmere.Game;

/// The drawer's tabs; like marks a favourite.
[Flags]
public enum BagBanTitleType { chara = 1, fairy = 2, magicProp = 4, food = 8, clothes = 16, like = 32 }
