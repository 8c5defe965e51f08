/*
 * Plays each written script with a temporary data folder of its own, and passes when Script.Play
 * returns no faults.
 */
using Mossmere.Stage;
using Mossmere.Workshop;

namespace Mossmere.Game.Tests;

/// Long play, written down as a child's fingers go.
public sealed class DayTests : IDisposable
{
    readonly string _folder = Directory.CreateTempSubdirectory("day").FullName;

    public void Dispose() => Directory.Delete(_folder, recursive: true);

    /// <summary>
    /// A name here is a file in tests/Workshop without its `.txt`, found by going two folders up
    /// from the shipped assets.
    /// </summary>
    [Theory]
    [InlineData("a_day_at_home")]
    [InlineData("a_trip_around_the_map")]
    [InlineData("the_castle_is_freed")]
    [InlineData("everything_in_its_place")]
    public void A_child_plays_all_day(string script) =>
        Assert.Empty(Script.Play(Path.Combine(Assets.ShippedFolder, "../../tests/Workshop", script + ".txt"), _folder));
}
