namespace Mossmere.Workshop.Tests;

public class MonkeyTests
{
    /// Else a rare fault cannot be hunted down.
    [Fact]
    public void A_seed_repeats_its_run()
    {
        Assert.Equal(Keep(7), Keep(7));
        Assert.NotEqual(Keep(7), Keep(8));
    }

    /// What a run leaves behind, restarts and journeys in it.
    static string Keep(int seed)
    {
        var folder = Directory.CreateTempSubdirectory("mossmere-monkey").FullName;
        Monkey.Run("Home", actions: 40, seed, folder);
        var kept = File.ReadAllText(Path.Combine(folder, "save.json"));
        Directory.Delete(folder, recursive: true);
        return kept;
    }
}
