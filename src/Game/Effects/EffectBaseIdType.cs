/*
 * Numbers the effects that SpawnManager.CreatEffect makes.
 */
namespace Mossmere.Game;

/// The one-shot effects, by their base ids.
public enum EffectBaseIdType
{
    /// <summary>
    /// Counts up from 2001, so smoke_Food is 2013; a name inserted earlier would shift it.
    /// </summary>
    smoke_Chara = 2001, starColor, starColor_, changeClothes, starMove, buLing, smoke_HuaZhuang, bigSmoke, showSpecial,
    hotSmoke, unlockStar, waterdrops, smoke_Food, hit_light, openGiftStar, stepFinStar, turnInvisibleStar, pickupHeart,
    combHair, pointBubble, xinxin, showLightStar, shinyItem_01, switchShapeEff, circleStar,
}
