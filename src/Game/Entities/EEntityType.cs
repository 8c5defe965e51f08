/*
 * Tells saved things apart by kind. A BaseSaveEntity carries one of these values for life and
 * passes it to SaveUtils.NewSaveData when it needs an empty record, so the kind decides which
 * record class a thing gets. A stored record of another class is converted to that one in
 * BaseSaveEntity.Adopt.
 */
namespace Mossmere.Game;

/// The kinds of saved things. A kind's classes are called after it, FoodSaveEntity and FoodSaveData, and stand beside its component.
public enum EEntityType
{
    /// <summary>
    /// No member has a value of its own, so they count from 0 in this order: Basic is 0, Goods 9,
    /// Vessel 10. A name added in between shifts all later numbers; one added at the end shifts
    /// none.
    /// </summary>
    Basic, Mul, BagBanContentVessel_Case, CharaPoint, ReturnGoodsPoint, Chara, Chara_Animal, BigFairy, PetFairy, Goods,
    Vessel, Food, Cup, UndressedClothes, WardrobeClothesChara, WardrobeClothesDrag, BagBanGoods, BagBanGoods_Back,
    OreStoneSeat, Aut_FlowerLand, ShapeWand, OpenLight, OpenCloseShelf, OpenCloseShelf_Coll, DragToCreateSth, Prop_Cotton,
    OreStone, PropPickaxe, SwitchScreen, MudSlab, RoomBase, StartRoom, SelectRoom, FI_SwingRopeVessel, HatchFairyEgg,
    FI_PurpleFlower, FI_Cage, FI_PoolVessel, FI_WaterFall, FI_Seed, FI_SeedEater_Bird, Ho_PotVessel, Ho_Wardrobe,
    Ho_BroomCreater, Ho_FlyBroom, Ho_Te, Ho_PortalWindow, Ho_TreasureBox, Ho_CupFlower, MermaidBeachCtrl, MB_DigPlace,
    MB_TreasureBox, MB_MerRock, MB_FishFood, MB_HangShellLightBtn, ML_Plumet, ML_MilkTea, ML_GravityDoorPlate, ML_MagicPot,
    ML_PotionShape, ML_MagicCircle, ML_KeyChair, ML_LaneVessel, ML_TreasureShelf, CM_SpOreStone, CM_LaserLightPuzzle,
    CM_SpecificOreStoneVessel, CM_Feather, RemainsCtrl, Rm_MudSlabVessel, Rm_Stage, Rm_Unicorn, Rm_HintFairy, HS_GiftBook,
    HS_GiftBanCtrl, HS_CargoPackBox, HS_Letter, HS_FloorShelf, HS_TraderCtrl, DR_FoodBag, DR_TakeawayStation, DR_BlueFlower,
    DR_DragonBaby, DR_FoodChair, DR_DragonMom, DR_DragonClaw, DR_DragonHeadFire, DR_PurpleFlower, SM_SnowCreat, SM_Ice,
    SM_FishingRod, SM_RockMenCave, Castle, CA_Prince, CA_FishJump, CA_LionPuzzle, Rm_TreasureBox, RenModel, ML_JokeCashRegister,
}
