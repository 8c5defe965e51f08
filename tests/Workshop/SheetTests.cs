/*
 * Draws sheets into a temporary file and checks what Faults.Tell counts: one fault for a misspelt
 * name, none for the right one.
 */
namespace Mossmere.Workshop.Tests;

public class SheetTests
{
    /// However often it is on the sheet.
    [Fact]
    public void What_is_wrong_on_a_sheet_is_told_once()
    {
        var file = Path.GetTempFileName();
        Assert.Equal(1, Faults.Tell(() => RigSheet.Draw("rigs/figures/animal_tuzi", "mroen", file)));
        Assert.Equal(1, Faults.Tell(() => Sheet.Draw("fod", file)));
        Assert.Equal(0, Faults.Tell(() => RigSheet.Draw("rigs/figures/animal_tuzi", "moren", file)));
        File.Delete(file);
    }
}
