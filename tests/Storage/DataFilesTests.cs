/*
 * Opens a theatre on a data folder inside a new temporary folder, then checks how data files are
 * written, read and deleted there, and how logs are kept. Each test gets its own instance and so
 * its own folder. Dispose closes the theatre before the folder under it is deleted.
 */
namespace Mossmere.Stage.Tests;

public sealed class DataFilesTests : IDisposable
{
    readonly string _folder = Directory.CreateTempSubdirectory("data").FullName;

    public DataFilesTests() => Theatre.Open(new("", Path.Combine(_folder, "data")));

    public void Dispose()
    {
        Theatre.Close();
        Directory.Delete(_folder, recursive: true);
    }

    [Fact]
    public void Files_are_replaced_and_stay_below_the_data_folder()
    {
        Assert.True(DataFiles.Write("paintings/1.png", [1]));
        Assert.True(DataFiles.Write("paintings/1.png", [2, 3]));
        Assert.Equal([2, 3], DataFiles.Read("paintings/1.png")!);
        // This path would lead into _folder, beside the data folder; the last assertion searches
        // all of _folder, so a file written there would be found.
        Assert.False(DataFiles.Write("../outside.png", [1]));
        Assert.Null(DataFiles.Read("paintings/2.png"));
        DataFiles.Delete("paintings/1.png");
        Assert.Empty(Directory.GetFiles(_folder, "*", SearchOption.AllDirectories));
    }

    [Fact]
    public void Each_start_has_its_log_and_only_the_last_ones_are_kept()
    {
        var logs = Path.Combine(_folder, "log");
        Directory.CreateDirectory(logs);
        for (var old = 10; old < 30; old++) File.WriteAllText(Path.Combine(logs, $"2001-01-{old}.log"), "");
        using (new LogFile(logs)) Log.Warn("a leaf fell", "tree");
        Log.Warn("too late");
        // Twenty old logs and the new one make 21, of which ten stay. The names sort by date, so
        // files[^1] is the new one, and its single line shows that `too late`, said after the
        // using, went nowhere.
        var files = Directory.GetFiles(logs).Order().ToArray();
        Assert.Equal(10, files.Length);
        Assert.EndsWith("Warning tree: a leaf fell", Assert.Single(File.ReadAllLines(files[^1])));
        // A folder cannot be made below files[0], which is a file: a log that cannot be opened
        // must not throw.
        using (new LogFile(Path.Combine(files[0], "in a file"))) Log.Warn("nobody hears");
    }
}
