/*
 * Takes a pen on a room page of the book, paints one stroke across it and checks whether the paint
 * is there after the page, the book, the room or the whole game was left. Open, Take and Paint
 * build on each other in that order, and Paint leaves the finger down so that a test can break off
 * the stroke. IsPainted then looks at one pixel halfway along it, on whichever page is open. Other
 * tests put a file in the place of the first room's painting before the book opens, or check that
 * a pen in hand keeps the finger from everything else.
 */
using System.Numerics;
using System.Text;
using Mossmere.Stage;
using Mossmere.Workshop;

namespace Mossmere.Game.Tests;

/// Painting on the room pages of the collection book.
public sealed class PaintingTests : IDisposable
{
    /// <summary>
    /// Screen pixels. Middle lies halfway between the other two, where paint appears only if the
    /// stroke was joined between its ends.
    /// </summary>
    static readonly Vector2 From = new(300, 300), To = new(800, 300), Middle = new(550, 300);

    readonly Visit _visit = new();

    public PaintingTests() => _visit.Start("Home");

    public void Dispose()
    {
        Assert.Empty(_visit.Errors);
        _visit.Dispose();
    }

    static UI_HandBook Book => UI_HandBook.Instance!;
    /// <summary>
    /// Found even while it is switched off, so the pens can be asked for on any page.
    /// </summary>
    static PenPanel Pens => Book.Node.GetAllBelow<PenPanel>(inactiveToo: true).Single();
    static HB_PaintImg Sheet => Pens.imgPaint;

    static void Open()
    {
        GameUI.Instance.ShowUI(UIPanelEnum.UI_HandBook);
        Book.titleItems[(int)TitleType.room].SwitchTitle();
        Theatre.Play(0.5f);
    }

    /// <summary>
    /// Works as a switch: taking the pen that is already in hand puts it away.
    /// </summary>
    static void Take(string pen) => Pens.OnPenClick(Pens.banTf.Child(pen)!.Get<PP_Pen>()!);

    /// The finger is still down.
    static void Paint()
    {
        Fingers.Press(0, From);
        Theatre.Step();
        Fingers.Move(0, To);
        Theatre.Step();
    }

    static Pixel At(Vector2 screen)
    {
        // From the screen to the world, into the sheet's own space, and then counted from the
        // lower left corner of its frame. One unit there is one pixel; the point must lie on the
        // sheet, or the row or column does not exist.
        var place = Sheet.Node.ToLocal(SceneProperty.Instance.uiCam.ScreenToWorld(screen).At(0)).Flat() - Sheet.Node.Get<Frame>()!.Local.Min;
        return Sheet.drawingTexture.Row((int)place.Y)[(int)place.X];
    }

    /// <summary>
    /// The stroke is fully opaque, and a clean page is not at this place.
    /// </summary>
    static bool IsPainted => At(Middle).A == 255;

    static void Turn(int pages)
    {
        Book.eBook!.DoFlip(pages);
        Theatre.Play(0.7f);
    }

    /// However the page is left, the finger still paints.
    [Theory]
    [InlineData("page")]
    [InlineData("tab")]
    [InlineData("same tab")]
    [InlineData("book")]
    [InlineData("room")]
    [InlineData("window")]
    public void A_page_left_in_the_middle_of_a_stroke_is_there_again_and_the_next_one_is_clean(string left)
    {
        Open();
        Take("felt");
        Paint();
        Assert.True(IsPainted);
        // "same tab" has no branch of its own here: it only chooses the room tab again below,
        // while the stroke is unfinished.
        if (left == "page") Turn(1);
        else if (left == "tab") Book.titleItems[(int)TitleType.food].SwitchTitle();
        else if (left == "book") Fingers.PressBack();
        else if (left == "room") _visit.Go("Castle");
        else if (left == "window") _visit.Restart();
        if (left is "book" or "room" or "window") Open();
        else if (left != "page") Book.titleItems[(int)TitleType.room].SwitchTitle();
        // In the case "page" the next page is open already; all others come back to the painted
        // one and turn from there.
        if (left != "page") Turn(1);
        // The finger has been down since Paint and now sweeps back over Middle, but its old stroke
        // must not go on upon the new page.
        Fingers.Move(0, From);
        Theatre.Step();
        Assert.False(IsPainted);
        Fingers.Release(0);
        Turn(-1);
        Assert.True(IsPainted);
    }

    /// The disk is slower than a child that turns the page.
    [Fact]
    public void A_painting_is_there_again_however_quickly_the_page_is_turned_and_turned_back()
    {
        _visit.Seed = null;
        _visit.Restart();
        Open();
        Take("felt");
        Paint();
        Fingers.Release(0);
        // No time is played within the loop, so each page has to be right at once, whatever is
        // still being written or read.
        for (var left = 10; left > 0; left--)
        {
            Book.nowCategory.SwitchAddPage(1);
            Assert.False(IsPainted);
            Book.nowCategory.SwitchAddPage(-1);
            Book.titleItems[(int)TitleType.room].SwitchTitle();
            Assert.True(IsPainted);
        }
        _visit.Restart();
        Open();
        Assert.True(IsPainted);
    }

    /// The chosen one leans over to the next. A quick second tap does not put it away.
    [Fact]
    public void Each_pen_can_be_taken_beside_the_one_in_use()
    {
        Open();
        foreach (var pen in Enumerable.Reverse(Pens.banTf.GetAllBelow<PP_Pen>()))
        {
            for (var taps = 2; taps > 0; taps--) RoomFinger.Tap(SceneProperty.Instance.uiCam.WorldToScreen(pen.Node.Get<Frame>()!.Bounds.Centre));
            // Keeps the first tap on the next pen from following too quickly on the last.
            Theatre.Play(0.3f);
            Assert.Equal(pen, Pens.selePen);
        }
    }

    [Fact]
    public void With_a_pen_in_hand_a_finger_neither_turns_the_page_nor_takes_a_piece()
    {
        SaveManager.Instance.DataInfo.collectRoomHBInfo.Add(new() { puzzleType = HBRoomPuzzleType.home_FenMoGu });
        Open();
        var piece = Book.Node.GetAllBelow<HB_RoomPuzzleItem>().Single();
        var point = SceneProperty.Instance.uiCam.WorldToScreen(piece.this_Coll2D!.Bounds.Centre);
        Take("felt");
        // The first drag starts on the piece, the second at the corner that would turn the page if
        // no pen were in hand.
        foreach (var (from, to) in new[] { (point, Middle), (new(1660, 130), new(960, 700)) })
        {
            var before = piece.pos;
            Fingers.Press(0, from);
            Theatre.Step();
            Fingers.Move(0, to);
            Theatre.Play(0.2f);
            Fingers.Release(0);
            Theatre.Play(1);
            Assert.Equal(before, piece.pos);
        }
        Assert.Equal(0, UI_HandBook.pageIndexDic[TitleType.room]);
        Take("felt");
        Assert.False(Pens.IsPainting);
        Fingers.Press(0, point);
        Theatre.Step();
        // With the pen put away, the same point takes hold of the piece, which shows that the
        // first drag really began on it.
        Assert.Equal(0, piece.FingerID);
        Fingers.Release(0);
    }

    [Theory]
    [InlineData("no picture at all")]
    [InlineData("\x89PNG\r\n\x1a\n cut off")]
    public void A_damaged_painting_is_set_aside_and_the_page_starts_empty(string content)
    {
        // Latin1 turns each character into one byte, so the 0x89 of the PNG signature stays a
        // single byte and the content can be compared unchanged below.
        DataFiles.Write("HB_room0.png", Encoding.Latin1.GetBytes(content));
        Open();
        Take("brush");
        Paint();
        Fingers.Release(0);
        Fingers.PressBack();
        Assert.Equal(content, Encoding.Latin1.GetString(DataFiles.Read("HB_room0.png.damaged")!));
        // The new painting was saved under the usual name, although a damaged file had stood
        // there.
        Open();
        Assert.True(IsPainted);
    }

    /// A picture of another size is fitted.
    [Fact]
    public void A_painting_of_another_size_fills_the_page()
    {
        var small = new LivePicture(70, 35);
        small.Fill(new(0, 200, 0));
        DataFiles.Write("HB_room0.png", small.ToPng());
        Open();
        // The small picture is half as high as wide and twenty times narrower than the page, yet
        // its green reaches Middle.
        Assert.Equal(new(0, 200, 0), At(Middle));
        Assert.Equal(1400, Sheet.drawingTexture.Width);
    }
}
