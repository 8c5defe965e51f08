/*
 * Turns short texts of finger steps into script files and plays them in the demo room. Play
 * returns the faults, so an empty list means that every expectation in the text held.
 */
namespace Mossmere.Workshop.Tests;

/// The demo room, played by a finger as a maker would.
public sealed class DemoTests : IDisposable
{
    readonly string _folder = Directory.CreateTempSubdirectory("demo").FullName;

    public void Dispose() => Directory.Delete(_folder, recursive: true);

    /// <summary>
    /// Puts `room Demo` before the steps. Semicolons become line breaks, so that a script fits on
    /// one line; no step may therefore contain one.
    /// </summary>
    IReadOnlyList<string> Play(string steps)
    {
        var file = Path.Combine(_folder, "steps");
        File.WriteAllText(file, "room Demo\n" + steps.Replace(';', '\n'));
        return Script.Play(file, _folder);
    }

    [Theory]
    [InlineData("teapot", "610 650", "table")]
    [InlineData("strawberry", "1016 380", "shelf")]
    [InlineData("strawberry", "430 1000", "floor")]
    [InlineData("bread", "1087 790", "hand")]
    [InlineData("rabbit", "400 600", "chair")]
    [InlineData("books", "1800 300", "cupboard")]
    public void Things_come_to_rest_where_they_are_let_go(string thing, string to, string place) =>
        Assert.Empty(Play($"drag @{thing} to {to}; wait 1; expect @{thing} in @{place}; tap @back; wait 1; expect no errors"));

    [Fact]
    public void What_is_held_by_a_figure_goes_along_and_everything_comes_back() => Assert.Empty(Play("""
        expect @strawberry in @tavi
        press @tavi; move 400 850 in 0.3
        finger 2; drag @strawberry to 650 650; finger 0; release
        wait 1
        expect @strawberry in @table
        tap @back; wait 1
        expect @strawberry in @hand
        """));

    /// <summary>
    /// Both drags end at 300 900. The one made with the panel open must leave the lantern on its
    /// shelf, the one after closing must bring it to the floor.
    /// </summary>
    [Fact]
    public void A_panel_covers_what_is_behind_it_until_it_is_closed() => Assert.Empty(Play("""
        tap @book; wait 0.5
        drag 960 300 to 300 900; wait 0.5
        expect @lantern in @shelf
        tap @close; wait 0.5
        drag 1016 400 to 300 900; wait 0.5
        expect @lantern in @floor
        """));

    /// <summary>
    /// A false expectation, an unknown name, an unknown step and a step without its number must
    /// each give exactly one fault.
    /// </summary>
    [Theory]
    [InlineData("expect @teapot in @table")]
    [InlineData("tap @taepot")]
    [InlineData("jump")]
    [InlineData("wait")]
    public void A_step_that_fails_fails_the_script(string step) => Assert.Single(Play(step));
}
