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
        Assert.False(DataFiles.Write("../outside.png", [1]));
        Assert.Null(DataFiles.Read("paintings/2.png"));
        DataFiles.Delete("paintings/1.png");
        Assert.Empty(Directory.GetFiles(_folder, "*", SearchOption.AllDirectories));
    }

    [Fact]
    public void What_finds_no_room_takes_none()
    {
        Assert.True(DataFiles.Write("1.png", [1]));
        File.CreateSymbolicLink(Path.Combine(_folder, "data", "1.png.new"), "/dev/full");
        Assert.False(DataFiles.Write("1.png", [2]));
        Assert.Equal("1.png", Assert.Single(Directory.GetFiles(Path.Combine(_folder, "data")).Select(Path.GetFileName)));
        Assert.Equal([1], DataFiles.Read("1.png")!);
    }
}
