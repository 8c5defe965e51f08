using System.Numerics;
using Mossmere.Stage;
using static Mossmere.Game._MyTitleEnum;

namespace Mossmere.Game;

// The least that figures need of food and of wishes, until those are there.
// Whoever builds one of them takes its stand-in out of this file.

public class Food : BagBanGoods
{
    public Action<Vessel>? onEatFood;

    public Food()
    {
        belongTitle = BagBanTitleType.food;
        canRebuild = true;
        hitTitles = [ground, groundVessel, rock, trash, chair, shelf, food, bagBan];
        hitCharaTitles = [character_Mouth, characters_hand, characters_Tou];
    }

    public FoodConfigModel foodInfo => (FoodConfigModel)ConfigManager.Instance.GetConfigModelItem(saveEntity.id.baseId)!;
}

public enum WanderTarType { none, propBrush, propToy, propSponge, food, clothes, switchShapeWand }

/// Can have a wish.
public interface IWanderProp : IDragHitTar
{
    WanderProp wanderProp { get; set; }
    Vessel? mouthVessel { get; }
}

public class WanderProp(Goods selfGoods, Node bubblePar, Vector3 bubbleLPos)
{
    public (Goods, Node, Vector3) Owner => (selfGoods, bubblePar, bubbleLPos);
    public WanderTarType wanderType { get; private set; }
    public void RemoveWander(bool isDestroyBubble) => wanderType = WanderTarType.none;
    public void RewardDimond(IWanderProp wanderProp) { }
}
