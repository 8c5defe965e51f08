using System.Numerics;
using Mossmere.Stage;
using static Mossmere.Game._MyTitleEnum;

namespace Mossmere.Game;

// The least that figures need of the drawer, of food and of thoughts, until those are there.
// Whoever builds one of them takes its stand-in out of this file.

public interface IBagBanContentVessel { BagBanCase? GetConntentCase(Goods goods); }
public interface IVessel_LoadScene { void BackBan(Goods goods); }
public interface IInBagBanStuff { InBagBanStuffData stuffData { get; set; } }

public class InBagBanStuffData
{
    public float inBagScale = 1;
    public int count, belongTitle;
}

public class BagBanCase { public void UpdateShowCount() { } }

public class BagBanGoods : Goods, IInBagBanStuff
{
    public InBagBanStuffData stuffData { get; set; } = new();
    public Action? onDragOutBan;
    public override BaseSaveEntity saveEntity => _saveEntity ??= SaveUtils.GetTypeEntity(EEntityType.BagBanGoods, this);
    public virtual void OnInBanShi() => canMove = canEdgeMoveCam = false;
    public virtual void OnOutBanShi() => canMove = canEdgeMoveCam = true;
}

public class BagBanGoodsSaveEntity(EEntityType type, IEntityBase owner) : GoodsSaveEntity(type, owner);
public class BagBanGoodsSaveData : GoodsSaveData;

public class BagBanGoods_Back : BagBanGoods
{
    public override BaseSaveEntity saveEntity => _saveEntity ??= SaveUtils.GetTypeEntity(EEntityType.BagBanGoods_Back, this);
    public virtual void SwitchRoomReturnBan() { }
}

public class BagBanGoods_BackSaveEntity(EEntityType type, IEntityBase owner) : BagBanGoodsSaveEntity(type, owner);
public class BagBanGoods_BackSaveData : BagBanGoodsSaveData;

public class BagBanVessel { public void PutInBagBan(Goods goods) { } }

public class BanShi : SceneSingleton<BanShi>
{
    public BagBanVessel bagBanVessel { get; } = new();
    public void CloseBanshi_Coro() { }
    public void StopScrolling() { }
}

public class CharacterPoint : BasicEntity { public void SetData(Character character) { } }

public class Bed_Vessel : Vessel;

public class Food : Goods
{
    public Action<Vessel>? onEatFood;

    public Food()
    {
        hitTitles = [ground, groundVessel, rock, trash, chair, shelf, food, bagBan];
        hitCharaTitles = [character_Mouth, characters_hand, characters_Tou];
    }

    public FoodConfigModel foodInfo => (FoodConfigModel)ConfigManager.Instance.GetConfigModelItem(saveEntity.id.baseId)!;
}

public enum HintBubbleType { none, chargeSahpeWand }

public class HintBubble : BasicEntity
{
    public void HideHint(bool isHideObj, CallBack? onFin) { }
    public void ShowHint(HintBubbleType type, float delayHint) { }
}

public class SwitchShapeEffect : BasicEntity { public void SetTarChara(Goods tarGoods) { } }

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
