/*
 * Ties each table to its row class, its range of base ids and its file, through an attribute that
 * ConfigManager reads by reflection. To find a kind, ConfigManager walks the members by their
 * numbers, takes the first whose range contains the id and loads that table. Both ends of a range
 * belong to it, and ranges must not overlap, or the later table would not be reached for the
 * shared ids. A new table needs an unused number and a free range.
 */
namespace Mossmere.Game;

/// The tables. Whatever asks for a base id walks them in this order.
public enum ConfigTableType
{
    /// <summary>
    /// Has no attribute, so asking for its rows gives an empty list. As joinTableType it means that
    /// a table joins no other.
    /// </summary>
    none = 0,
    /// <summary>
    /// The sign of an id is dropped first, so 250 and -250 both lead here.
    /// </summary>
    [ConfigTable(typeof(FoodConfigModel), 0, 999, "general/config/binary/FoodConfig.bytes")] Food = 1,
    [ConfigTable(typeof(BagBanConfigModel), 1000, 1009, "general/config/binary/BagBanConfig.bytes")] BagBan = 2,
    /// <summary>
    /// Follows BagBan without a gap: 1009 is still BagBan, 1010 is Chara.
    /// </summary>
    [ConfigTable(typeof(CharaConfigModel), 1010, 1499, "general/config/binary/CharaConfig.bytes")] Chara = 3,
    [ConfigTable(typeof(ClothesConfigModel), 1500, 1509, "general/config/binary/ClothesConfig.bytes")] Clothes = 4,
    [ConfigTable(typeof(PeiShiConfigModel), 1510, 1999, "general/config/binary/PeiShiConfig.bytes")] PeiShi = 5,
    [ConfigTable(typeof(EffectConfigModel), 2000, 2499, "general/config/binary/EffectConfig.bytes")] Effect = 6,
    [ConfigTable(typeof(FairyConfigModel), 2500, 3199, "general/config/binary/FairyConfig.bytes")] Fairy = 7,
    [ConfigTable(typeof(MagicPropConfigModel), 3200, 3499, "general/config/binary/MagicPropConfig.bytes")] MagicProp = 8,
    [ConfigTable(typeof(UIConfigModel), 3500, 3999, "general/config/binary/UIConfig.bytes")] UI = 9,
    [ConfigTable(typeof(OthersConfigModel), 4000, 4599, "general/config/binary/OthersConfig.bytes")] Others = 10,
    /// <summary>
    /// Without a range it counts as 0 to 0; id 0 still goes to Food, which comes earlier.
    /// </summary>
    [ConfigTable(typeof(RoomPropertyConfigModel), "general/config/binary/RoomPropertyConfig.bytes")] RoomProperty = 11,
    [ConfigTable(typeof(HandBookConfigModel), "general/config/binary/HandBookConfig.bytes")] HandBook = 12,
    [ConfigTable(typeof(RoomPuzzlePointConfigModel), "general/config/binary/RoomPuzzlePointConfig.bytes")] RoomPuzzlePoint = 13,
    [ConfigTable(typeof(BanGoodsLockConfigModel), "general/config/binary/BanGoodsLockConfig.bytes")] BanGoodsLock = 15,
    [ConfigTable(typeof(FairyIslandConfigModel), 6000, 6899, "general/config/binary/FairyIslandConfig.bytes")] FairyIsland = 16,
    [ConfigTable(typeof(SelectRoomConfigModel), 6900, 6999, "general/config/binary/SelectRoomConfig.bytes")] SelectRoom = 17,
    [ConfigTable(typeof(HomeConfigModel), 7000, 7999, "general/config/binary/HomeConfig.bytes")] Home = 18,
    [ConfigTable(typeof(MermaidBeachConfigModel), 8000, 8999, "general/config/binary/MermaidBeachConfig.bytes")] MermaidBeach = 19,
    [ConfigTable(typeof(MagicLaneConfigModel), 9000, 9999, "general/config/binary/MagicLaneConfig.bytes")] MagicLane = 20,
    [ConfigTable(typeof(RemainsConfigModel), 10000, 10999, "general/config/binary/RemainsConfig.bytes")] Remains = 21,
    /// <summary>
    /// Copies class, range and path from Remains, and its rows are kept under Remains, so both give
    /// the same list and each base id is registered once. An id such as 10500 finds Remains first.
    /// </summary>
    [ConfigTable(Remains)] HiddenRoom = 22,
    [ConfigTable(typeof(CastleConfigModel), 11000, 11999, "general/config/binary/CastleConfig.bytes")] Castle = 23,
    [ConfigTable(typeof(DragonRestaurantConfigModel), 12000, 12999, "general/config/binary/DragonRestaurantConfig.bytes")] DragonRestaurant = 24,
    [ConfigTable(typeof(SnowMountainConfigModel), 13000, 13999, "general/config/binary/SnowMountainConfig.bytes")] SnowMountain = 25,
    [ConfigTable(typeof(CrystalMineConfigModel), 14000, 14999, "general/config/binary/CrystalMineConfig.bytes")] CrystalMine = 26,
    /// <summary>
    /// The last range ends at 16999. An id between ranges, such as 5000, causes no table to be
    /// loaded.
    /// </summary>
    [ConfigTable(typeof(HunterStoreConfigModel), 15000, 16999, "general/config/binary/HunterStoreConfig.bytes")] HunterStore = 27,
}
