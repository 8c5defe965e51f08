/*
 * Wraps the rows of each table in an object with a single list, for tools that need an object at
 * the root. The classes have no logic and share nothing, and each list starts empty rather than
 * null. ConfigManager does without them: it reads a table's file straight into a list of rows.
 * Each field is named after its row class with "List" added, which matters to a tool that matches
 * fields by name.
 */
namespace Mossmere.Game;

// Each table as one object, for tools that cannot write a bare list.

public sealed class FoodConfig { public List<FoodConfigModel> FoodConfigModelList = []; }
public sealed class BagBanConfig { public List<BagBanConfigModel> BagBanConfigModelList = []; }
public sealed class CharaConfig { public List<CharaConfigModel> CharaConfigModelList = []; }
public sealed class ClothesConfig { public List<ClothesConfigModel> ClothesConfigModelList = []; }
public sealed class PeiShiConfig { public List<PeiShiConfigModel> PeiShiConfigModelList = []; }
public sealed class EffectConfig { public List<EffectConfigModel> EffectConfigModelList = []; }
public sealed class FairyConfig { public List<FairyConfigModel> FairyConfigModelList = []; }
public sealed class MagicPropConfig { public List<MagicPropConfigModel> MagicPropConfigModelList = []; }
public sealed class UIConfig { public List<UIConfigModel> UIConfigModelList = []; }
public sealed class OthersConfig { public List<OthersConfigModel> OthersConfigModelList = []; }
/// <summary>
/// No member of ConfigTableType names this row class, so ConfigManager has no file to read for it.
/// </summary>
public sealed class ReturnGoodsPointConfig { public List<ReturnGoodsPointConfigModel> ReturnGoodsPointConfigModelList = []; }
/// <summary>
/// This table and the next three have no range of base ids in ConfigTableType; their rows are asked
/// for by table or by class.
/// </summary>
public sealed class RoomPropertyConfig { public List<RoomPropertyConfigModel> RoomPropertyConfigModelList = []; }
public sealed class HandBookConfig { public List<HandBookConfigModel> HandBookConfigModelList = []; }
public sealed class RoomPuzzlePointConfig { public List<RoomPuzzlePointConfigModel> RoomPuzzlePointConfigModelList = []; }
public sealed class BanGoodsLockConfig { public List<BanGoodsLockConfigModel> BanGoodsLockConfigModelList = []; }
public sealed class FairyIslandConfig { public List<FairyIslandConfigModel> FairyIslandConfigModelList = []; }
public sealed class SelectRoomConfig { public List<SelectRoomConfigModel> SelectRoomConfigModelList = []; }
public sealed class HomeConfig { public List<HomeConfigModel> HomeConfigModelList = []; }
public sealed class MermaidBeachConfig { public List<MermaidBeachConfigModel> MermaidBeachConfigModelList = []; }
public sealed class MagicLaneConfig { public List<MagicLaneConfigModel> MagicLaneConfigModelList = []; }
/// <summary>
/// Serves HiddenRoom as well, which joins the Remains table and so has no class of its own here.
/// </summary>
public sealed class RemainsConfig { public List<RemainsConfigModel> RemainsConfigModelList = []; }
public sealed class CastleConfig { public List<CastleConfigModel> CastleConfigModelList = []; }
public sealed class DragonRestaurantConfig { public List<DragonRestaurantConfigModel> DragonRestaurantConfigModelList = []; }
public sealed class SnowMountainConfig { public List<SnowMountainConfigModel> SnowMountainConfigModelList = []; }
public sealed class CrystalMineConfig { public List<CrystalMineConfigModel> CrystalMineConfigModelList = []; }
public sealed class HunterStoreConfig { public List<HunterStoreConfigModel> HunterStoreConfigModelList = []; }
