using Mossmere.Workshop;

namespace Mossmere.Game.Tests;

public sealed class HourTests : IDisposable
{
    readonly string _folder = Directory.CreateTempSubdirectory("hour").FullName;

    public void Dispose() => Directory.Delete(_folder, recursive: true);

    /// On a failure `Workshop hour FOLDER --short` shows what came when.
    [Fact]
    public void While_a_family_plays_all_surprises_come_and_none_too_often_and_the_diamonds_add_up() =>
        Assert.Equal(0, Hour.Play(_folder, isShort: true));
}
