namespace Mossmere.Game;

/// What a thought bubble can show. Keys and ore stones stand in the order of their base ids.
public enum HintBubbleType
{
    none, chargeSahpeWand, propSponge, iceCotton, pickaxeMining, takeoutBox, deerPullGift, savePrincess, weatherBall, magicPan, hatchFairyEgg, wovenClothes,
    key_flower, key_ice, key_blueGem, key_crow, key_star, key_redGem, key_pinkEar, key_fishBone,
    oreStone_yellow, oreStone_green, oreStone_blue, oreStone_purple, oreStone_purpleRed, oreStone_red,
    prop_scissor, prop_vacuum, lemon, propBrush, propToy, other, castlePrinceSword, mermaid, shapeWander,
}
