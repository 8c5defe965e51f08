/*
 * Dresses a character from its config row in Init_FirstRun and from the saved clothesName in
 * ApplySaveDataToEntity. Both pass isInit as true to ChangeClothes, so no old garment falls and
 * there is no sound or smile.
 */
namespace Mossmere.Game;

public class CharaSaveEntity(EEntityType type, IEntityBase owner) : BagBanGoods_BackSaveEntity(type, owner)
{
    /// In the outfit and ornament of its row.
    public override void Init_FirstRun()
    {
        base.Init_FirstRun();
        var character = (Character)entityBase;
        if (ConfigManager.Instance.GetConfigModelItem(id.baseId) is not CharaConfigModel row) return;
        if (row.clothesName != "") character.bodyVessel?.ChangeClothes(row.clothesName, null, true);
        if (row.toushiName == "" || character.First<CharaTouVessel>(_MyTitleEnum.characters_Tou) is not { } head) return;
        // Looked up by name, since the row names its ornament and gives no id; a name that matches
        // no row adds nothing to the head.
        var ornament = ConfigManager.Rows<PeiShiConfigModel>().FirstOrDefault(ornament => ornament.name == row.toushiName);
        if (ornament is not null && SpawnManager.Instance.CreateObject(ornament.baseId, head.Node)?.entityBase is Goods worn) head.InVessel(worn);
    }
}

public class CharaSaveData : BagBanGoods_BackSaveData
{
    public string clothesName = "";

    public override void GenerateSaveDataFromEntity(BaseSaveEntity saveEntity)
    {
        base.GenerateSaveDataFromEntity(saveEntity);
        // No body vessel and no clothes both become "", which undresses the figure when applied.
        clothesName = ((LimbFigure)saveEntity.entityBase).bodyVessel?.clothesName ?? "";
    }

    public override void ApplySaveDataToEntity(BaseSaveEntity saveEntity)
    {
        base.ApplySaveDataToEntity(saveEntity);
        ((LimbFigure)saveEntity.entityBase).bodyVessel?.ChangeClothes(clothesName, null, true);
    }
}
