using Mossmere.Stage;

namespace Mossmere.Game;

/// A garment in the drawer, shown as it looks when worn.
[SavedAs(EEntityType.WardrobeClothesDrag)]
public class WardrobeClothes_Drag : BagBanGoods
{
    public string clothesName = "";

    public WardrobeClothes_Drag() => belongTitle = BagBanTitleType.clothes;

    public override void Init_DoneData()
    {
        base.Init_DoneData();
        OnChangeClothes(clothesName, true);
    }

    public void ChangeClothes(string clothesName, bool isInit)
    {
        this.clothesName = clothesName;
        OnChangeClothes(clothesName, isInit);
    }

    public void OnChangeClothes(string clothesName, bool isInit)
    {
        ClothesDataConfig.Lay(Node, ClothesDataConfig.Instance.Find(clothesName));
        if (clothesName != "" && !isInit) SpawnManager.Instance.CreatEffect(EffectBaseIdType.changeClothes, Node, Node.Position);
    }
}

public class WardrobeClothesDrag_SaveEntity(EEntityType type, IEntityBase owner) : BagBanGoodsSaveEntity(type, owner);

public class WardrobeClothesDrag_SaveData : BagBanGoodsSaveData
{
    [OfThing] public string clothesName = "";
}
