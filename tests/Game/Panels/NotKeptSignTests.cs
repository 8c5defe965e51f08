/*
 * Checks that the sign for parents shows in SelectRoom, but not in Castle, as long as a save or a
 * painting cannot be written, and goes once saving works again.
 */
using Mossmere.Workshop;

namespace Mossmere.Game.Tests;

public sealed class NotKeptSignTests
{
    /// What is in the way is a folder where the new file should be.
    [Fact]
    public void Parents_see_that_nothing_is_saved_until_it_is_again()
    {
        // Made here and not by the visit, so the test also deletes it, after the visit has ended.
        var folder = Directory.CreateTempSubdirectory("not-kept").FullName;
        var obstacle = Directory.CreateDirectory(Path.Combine(folder, "save.json.new"));
        using (var visit = new Visit(folder))
        {
            visit.Start("Castle");
            bool IsShown() => GameUI.Instance.Node.Child("notKept/sign")!.IsOn;
            visit.Go("SelectRoom");
            Assert.True(IsShown());
            visit.Go("Castle");
            Assert.False(IsShown());
            obstacle.Delete();
            visit.Go("SelectRoom");
            Assert.False(IsShown());
            // The save works again by now; a painting that finds no place has to bring the sign
            // back by itself.
            Directory.CreateDirectory(Path.Combine(folder, "painting.png.new"));
            PaintingFile.Write("painting.png", new(1, 1));
            visit.Step();
            Assert.True(IsShown());
        }
        Directory.Delete(folder, recursive: true);
    }
}
