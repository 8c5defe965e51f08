namespace Mossmere.Desktop.Tests;

public class OneCopyTests
{
    [Fact]
    public void A_second_copy_on_the_same_folder_is_refused_until_the_first_ends_and_calls_that()
    {
        var folder = Directory.CreateTempSubdirectory("one-copy").FullName;
        using (var first = OneCopy.In(folder))
        {
            Assert.NotNull(first);
            Assert.False(OneCopy.WasCalled(folder));
            Assert.Null(OneCopy.In(folder));
            Assert.True(OneCopy.WasCalled(folder));
            Assert.False(OneCopy.WasCalled(folder));
        }
        OneCopy.In(folder)!.Dispose();
        Directory.Delete(folder, recursive: true);
    }

    [Fact]
    public void Where_nothing_can_be_written_the_game_starts_all_the_same() => OneCopy.In("/dev/null/mossmere")!.Dispose();
}
