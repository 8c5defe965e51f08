namespace Mossmere.Game;

public enum BanLockType { unlock, lockByAds, lockByDiamond }

/// A thing of the drawer that is locked at first.
public sealed class BanGoodsLockConfigModel : IConfigModel
{
    public int tarBaseId;
    /// 0 or less: every instance.
    public int tarInsId;
    /// For a garment, instead of the base id.
    public string clothesName = "";
    public BanLockType lockType;
    public int diamondPrice;

    public bool IsEqual(Goods goods) => goods is WardrobeClothes_Drag garment ? clothesName == garment.clothesName
        : clothesName == "" && goods.saveEntity.id.baseId == tarBaseId && (tarInsId <= 0 || goods.saveEntity.id.insId == tarInsId);

    public bool IsEqual(BanGoodsLockConfigModel other) =>
        (clothesName, tarBaseId, tarInsId) == (other.clothesName, other.tarBaseId, other.tarInsId);
}
