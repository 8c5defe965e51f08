namespace Mossmere.Game;

/// A present, and the version of the game that brings it; -1 = the child's first delivery.
public sealed class HS_GiftConfig
{
    public int giftVersion;
    public int giftBaseId;
}

public sealed partial class HunterStoreConfigModel
{
    /// The room's own row tells only the present version; the gift area's row lists all presents.
    public List<HS_GiftConfig> giftConfigModel = [];
}
