namespace Mossmere.Game;

/// The kinds of containers. A thing names those it may be put into. Where several enclose a drop point, the highest number takes it.
public enum _MyTitleEnum
{
    ground, groundVessel, rock, chair, shelf, trash, justCharacter, food, cup, neverIn, door, yijia, Glasses,
    characters_hand, characters_Tou, characters_body, character_Mouth, characters_Wing,
    animal, hatShelf, CoffeeKettle, juiceFruit, coffeeCup, cutFood, broom, hangCooker, bagBan, petFairyEgg, petFairy, propKey,
    fairyIslandMagicBottle, bird, shapeWand, oreStone, littleFairy, wood, cotton, milkTea, magicLane_potionElem, milkTeaDeco, donut,
    ml_Gear_mini, ml_Gear_large, humanSize, weatherBall,
}
