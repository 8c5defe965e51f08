/*
 * Checks that paintings outlast a disk that refuses, holds or breaks off their files. The
 * constructor opens the theatre on a temporary folder, and a further call of Open stands for a new
 * start of the game. What Kept reads before such a start may come from memory; what it reads
 * afterwards has to come from the folder. The tests put folders, held files or half a picture in
 * the way and then compare shades.
 */
using Mossmere.Stage;

namespace Mossmere.Game.Tests;

/// What is painted meets a disk that is slow, full or in use.
public sealed class PaintingFileTests : IDisposable
{
    const string Page = "page.png";

    readonly string _data = Directory.CreateTempSubdirectory("paintings").FullName;

    public PaintingFileTests() => Open();

    public void Dispose()
    {
        Theatre.Close();
        Directory.Delete(_data, recursive: true);
    }

    void Open() => Theatre.Open(new(Assets.ShippedFolder, _data, Seed: null));

    /// <summary>
    /// Red, green and blue all get the shade, so that one number is enough to tell the paintings
    /// apart.
    /// </summary>
    static LivePicture Painted(byte shade)
    {
        var painting = new LivePicture(4, 4);
        painting.Fill(new(shade, shade, shade));
        return painting;
    }

    /// <summary>
    /// Looks at the red of the first pixel in row 0; null means that Read found no painting.
    /// </summary>
    static int? Kept(string name) => PaintingFile.Read(name)?.Row(0)[0].R;

    [Fact]
    public void What_finds_no_room_on_the_disk_stays_in_the_game_and_is_written_with_the_next_one()
    {
        // A folder with the name of the new file keeps that file from being created, as a full
        // disk would.
        var inTheWay = Directory.CreateDirectory(Path.Combine(_data, Page + ".new"));
        PaintingFile.Write(Page, Painted(1));
        PaintingFile.Write(Page, Painted(2));
        Assert.Equal(2, Kept(Page));
        inTheWay.Delete();
        // Page is not written again here: this write has to carry the waiting painting 2 to the
        // disk along with its own.
        PaintingFile.Write("other.png", Painted(3));
        Open();
        Assert.Equal((2, 3), (Kept(Page), Kept("other.png")));
    }

    [Theory]
    [InlineData(false), InlineData(true)]
    public void A_painting_that_another_program_holds_is_not_replaced_by_an_empty_sheet(bool isPaintedOn)
    {
        PaintingFile.Write(Page, Painted(1));
        Open();
        using (new FileStream(Path.Combine(_data, Page), FileMode.Open, FileAccess.ReadWrite, FileShare.None))
        {
            Assert.Null(Kept(Page));
            PaintingFile.Write(Page, isPaintedOn ? Painted(2) : new(4, 4));
        }
        Open();
        // If painted on, the held painting 1 is set aside as .damaged and 2 takes its name; a
        // blank sheet leaves 1 where it was and sets nothing aside.
        Assert.Equal((isPaintedOn ? 2 : 1, isPaintedOn ? 1 : null), (Kept(Page), Kept(Page + ".damaged")));
    }

    /// The program was ended while it waited for another one, or while it wrote.
    [Theory, InlineData(true, 2), InlineData(false, 1)]
    public void What_could_not_take_its_place_does_so_at_the_next_start_if_it_is_whole(bool isWhole, int expected)
    {
        PaintingFile.Write(Page, Painted(1));
        Open();
        var png = Painted(2).ToPng();
        // Half a PNG has to lose against painting 1, a whole one replaces it.
        File.WriteAllBytes(Path.Combine(_data, Page + ".new"), isWhole ? png : png[..(png.Length / 2)]);
        Open();
        Assert.Equal(expected, Kept(Page));
    }

    /// A virus scanner holds a file, and then takes it away.
    [Fact]
    public void A_painting_is_written_where_the_one_before_was_held_and_is_gone()
    {
        PaintingFile.Write(Page, Painted(1));
        Open();
        using (new FileStream(Path.Combine(_data, Page), FileMode.Open, FileAccess.ReadWrite, FileShare.None)) Assert.Null(Kept(Page));
        File.Delete(Path.Combine(_data, Page));
        PaintingFile.Write(Page, Painted(2));
        Open();
        Assert.Equal(2, Kept(Page));
    }

    /// It knows nothing of the earlier paintings, and may give a new one the name of one of them.
    [Fact]
    public void A_play_that_begins_without_the_save_keeps_no_painting()
    {
        SaveManager.Instance.SaveMyDataInfo();
        PaintingFile.Write(Page, Painted(1));
        Open();
        // Patience is static and would reach into later tests if it were not put back.
        var patience = DataFiles.Patience;
        DataFiles.Patience = 0;
        using (new FileStream(Path.Combine(_data, "save.json"), FileMode.Open, FileAccess.ReadWrite, FileShare.None)) Assert.False(SaveManager.Instance.IsKept);
        DataFiles.Patience = patience;
        PaintingFile.Write(Page, Painted(2));
        Assert.Equal(2, Kept(Page));
        Open();
        Assert.Equal(1, Kept(Page));
    }

    /// Where it should be set aside, a folder is in the way.
    [Fact]
    public void What_nobody_could_look_into_is_never_written_over()
    {
        PaintingFile.Write(Page, Painted(1));
        Open();
        Directory.CreateDirectory(Path.Combine(_data, Page + ".damaged"));
        using (new FileStream(Path.Combine(_data, Page), FileMode.Open, FileAccess.ReadWrite, FileShare.None)) Assert.Null(Kept(Page));
        PaintingFile.Write(Page, Painted(2));
        // The game goes on with painting 2, but the disk still has 1 after the restart, as it
        // could not be set aside first.
        Assert.Equal(2, Kept(Page));
        Open();
        Assert.Equal(1, Kept(Page));
    }
}
