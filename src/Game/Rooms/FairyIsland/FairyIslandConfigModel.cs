namespace Mossmere.Game;

/// The island's own row also says what grows out of which seed.
public sealed partial class FairyIslandConfigModel
{
    public List<FI_SeedData> seedData = [];
}

/// A seed bag, the loose seed that runs out of it, the plant in bloom, and how long each stage takes.
public sealed class FI_SeedData
{
    public int seedBaseId, flowerBaseId, spillSeedBaseId;
    public int growingCdSec, grownCdSec;

    static List<FI_SeedData> All => ConfigManager.RowOf<FairyIslandConfigModel>(MyConst.FairyIsland)?.seedData ?? [];

    public static FI_SeedData? OfBag(int baseId) => All.Find(row => row.seedBaseId == baseId);
    public static FI_SeedData? OfLooseSeed(int baseId) => All.Find(row => row.spillSeedBaseId == baseId);
}
