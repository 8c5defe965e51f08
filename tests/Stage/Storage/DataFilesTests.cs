/*
 * Checks how small files are written, replaced, read and deleted below the data folder, and what
 * happens when a write finds no room. Folders and a link to a full device stand in the way of the
 * names that a write goes through. DataFiles.Patience sets how long a write keeps trying, so the
 * tests change it to tell giving up from waiting.
 */
using System.Diagnostics;

namespace Mossmere.Stage.Tests;

public sealed class DataFilesTests : IDisposable
{
    readonly string _folder = Directory.CreateTempSubdirectory("data").FullName;
    /// <summary>
    /// Patience is static and outlives a test, so its value is kept here and put back in Dispose.
    /// </summary>
    readonly float _patience = DataFiles.Patience;

    /// Named as a shell completes it.
    public DataFilesTests() => Theatre.Open(new("", Path.Combine(_folder, "data/")));

    public void Dispose()
    {
        DataFiles.Patience = _patience;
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
        // Searches from above the data folder, so a file that had slipped out through `../` would
        // be found too.
        Assert.Empty(Directory.GetFiles(_folder, "*", SearchOption.AllDirectories));
    }

    /// A folder stands where the file should be, so the first content waits beside it. Then the disk is full at the first try.
    [Theory, InlineData(false), InlineData(true)]
    public void What_finds_no_room_takes_none_and_is_tried_again(bool isPatient)
    {
        Directory.CreateDirectory(Path.Combine(_folder, "data", "1.png"));
        DataFiles.Patience = 0;
        Assert.False(DataFiles.Write("1.png", [1]));
        // Writing to this device fails as on a full disk. Without patience the earlier [1] must
        // survive; with 0.3 seconds a later try succeeds and [2] takes its place. Either way the
        // half file is gone.
        File.CreateSymbolicLink(Path.Combine(_folder, "data", "1.png.new.half"), "/dev/full");
        if (isPatient) DataFiles.Patience = 0.3f;
        Assert.False(DataFiles.Write("1.png", [2]));
        Assert.Equal("1.png.new", Assert.Single(Directory.GetFiles(Path.Combine(_folder, "data")).Select(Path.GetFileName)));
        Assert.Equal([isPatient ? (byte)2 : (byte)1], DataFiles.Read(DataFiles.Latest("1.png", static _ => true))!);
    }

    /// A folder stands where each new file should be written.
    [Fact]
    public void A_disk_that_stays_full_is_waited_for_once()
    {
        foreach (var name in new[] { "1.png", "2.png", "3.png" }) Directory.CreateDirectory(Path.Combine(_folder, "data", name + ".new"));
        DataFiles.Patience = 0.5f;
        var watch = Stopwatch.StartNew();
        foreach (var name in new[] { "1.png", "2.png", "3.png" }) Assert.False(DataFiles.Write(name, [1]));
        // Three separate waits would take 1.5 seconds, so the later two writes must give up
        // without one.
        Assert.InRange(watch.Elapsed.TotalSeconds, 0.5, 0.9);
        Assert.True(DataFiles.Write("4.png", [1]));
    }
}
