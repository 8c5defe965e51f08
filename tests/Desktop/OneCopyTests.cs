/*
 * Checks how two copies of the game on one folder settle which of them plays. A copy holds the
 * file "running"; a second one leaves "called" and waits. If the first answers through WasCalled,
 * the second gets null, and if the first is disposed, the second takes its place.
 */
namespace Mossmere.Desktop.Tests;

public class OneCopyTests
{
    /// The first shows itself, or it was just ending.
    [Theory]
    [InlineData(true), InlineData(false)]
    public async Task A_second_copy_on_the_same_folder_plays_only_if_the_first_ends(bool shows)
    {
        var folder = Directory.CreateTempSubdirectory("one-copy").FullName;
        using var first = OneCopy.In(folder)!;
        Assert.False(OneCopy.WasCalled(folder));
        var start = Task.Run(() => OneCopy.In(folder));
        // The second must be waiting before the first answers or ends, or the test would show
        // nothing about the waiting.
        Assert.True(SpinWait.SpinUntil(() => File.Exists(Path.Combine(folder, "called")), 5000));
        if (shows) Assert.True(OneCopy.WasCalled(folder));
        else first.Dispose();
        using var second = await start;
        Assert.Equal(!shows, second is not null);
        Directory.Delete(folder, recursive: true);
    }

    [Fact]
    public void A_folder_copied_from_a_disc_is_played_in()
    {
        var folder = Directory.CreateTempSubdirectory("one-copy").FullName;
        OneCopy.In(folder)!.Dispose();
        var running = new FileInfo(Path.Combine(folder, "running")) { IsReadOnly = true };
        using var copy = OneCopy.In(folder);
        // FileInfo keeps the attributes it has read, so without this it would still say read-only.
        running.Refresh();
        Assert.False(running.IsReadOnly);
        Directory.Delete(folder, recursive: true);
    }

    [Fact]
    public void It_starts_where_nobody_may_open_its_mark()
    {
        var folder = Directory.CreateTempSubdirectory("one-copy").FullName;
        // A folder under the mark's name cannot be opened as a file.
        Directory.CreateDirectory(Path.Combine(folder, "running"));
        OneCopy.In(folder)!.Dispose();
        Directory.Delete(folder, recursive: true);
    }

    [Fact]
    public void Where_nothing_can_be_written_the_game_starts_all_the_same() => OneCopy.In("/dev/null/mossmere")!.Dispose();
}
