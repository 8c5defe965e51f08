namespace Mossmere.Game;

public sealed partial class HunterStoreConfigModel
{
    /// The room's own row tells only the present version; the gift area's row lists all presents.
    public List<HS_GiftConfig> giftConfigModel = [];
    /// What comes onto the trader's shelf, in the room's own row.
    public List<HS_StoreCargoConfig> storeCargoConfigModel = [];
    /// What the trader may want, in the room's own row.
    public List<HS_npcWanderConfig> npcWanderConfigModel = [];

    public static HunterStoreConfigModel OfRoom => ConfigManager.RowOf<HunterStoreConfigModel>(MyConst.HunterStore) ?? new();
}

/// A present, and the version of the game that brings it; -1 = the child's first delivery.
public sealed class HS_GiftConfig
{
    public int giftVersion;
    public int giftBaseId;
}

public sealed class HS_StoreCargoConfig
{
    public int cargoBaseId;
    /// It comes in a parcel.
    public bool isPackBox;

    public static bool isPackBoxParser(string? val) => !string.IsNullOrEmpty(val);
}

/// Something the trader may want. Any thing of a kind does for any other.
public sealed class HS_npcWanderConfig
{
    public int wanderBaseId;
    public int wanderType;
}
