/*
 * Makes postcards in the HunterStore room with simulated fingers: sticking, painting, erasing,
 * turning the colour wheel and keeping the finished card. Open must come first in the tests that
 * use the panel, because Panel and its parts are looked up in the opened UI. Drag and Press work
 * in screen points, and At reads single pixels of the drawing or of the finished card. One screen
 * unit matches one pixel here: the card's middle is pixel 432, 336, and rows count down as screen
 * y goes up.
 */
using System.Numerics;
using Mossmere.Stage;

namespace Mossmere.Game.Tests;

/// The table on which postcards are made.
public sealed class PostCardTests() : ShippedRoom("HunterStore")
{
    static UI_PostCard Panel => The<UI_PostCard>();

    /// <summary>
    /// Step 0 moves the finger to where it already is, so the stroke has 21 frames and touches both
    /// ends. The wait afterwards lets whatever was dropped come to rest.
    /// </summary>
    static void Drag(Vector2 from, Vector2 to)
    {
        Fingers.Press(0, from);
        for (var step = 0; step <= 20; step++)
        {
            Fingers.Move(0, Vector2.Lerp(from, to, step / 20f));
            Theatre.Step();
        }
        Fingers.Release(0);
        Theatre.Play(0.6f);
    }

    /// <summary>
    /// Names ending in Btn are tapped at their own place, tools such as the sponge 60 further along
    /// y.
    /// </summary>
    static void Press(string name) => RoomFinger.Tap(RoomFinger.PlaceOf(Panel.Node.FindChild(name)!) + (name.EndsWith("Btn") ? default : new Vector2(0, 60)));

    static Pixel At(LivePicture picture, int x, int y) => picture.Row(y)[x];

    void Open()
    {
        The<HS_PostCardBtn>().OpenPostCardUI();
        Theatre.Play(1);
    }

    [Fact]
    public void A_card_shows_what_was_stuck_and_painted_on_it_also_after_a_restart()
    {
        Open();
        var middle = RoomFinger.PlaceOf(Panel.cardTf);
        Drag(RoomFinger.PlaceOf(Panel.Node.FindChild("rabbit")!), middle + new Vector2(0, -200));
        // The fox is let go away from the card and must vanish, which is why a single sticker is
        // expected later.
        Drag(RoomFinger.PlaceOf(Panel.Node.FindChild("fox")!), new(100, 800));
        Press("sponge");
        Drag(middle, middle + new Vector2(200, 0));
        var colour = At(Panel.paintImg.drawingTexture, 432, 336);
        Assert.Equal(255, colour.A);
        Press("eraser");
        // The eraser crosses the end of the stroke, 200 right of the middle, which is pixel 432 +
        // 200 = 632.
        Drag(middle + new Vector2(200, -60), middle + new Vector2(200, 60));
        Assert.Equal(0, At(Panel.paintImg.drawingTexture, 632, 336).A);
        Theatre.Play(2);
        Assert.Single(Panel.cardTf.GetAllBelow<HS_PC_CardSticker>());
        Press("confirmBtn");

        // The show of the new card is cut short.
        var before = All(MyConst.HS_postCardCard).OfType<HS_PostCardCard>().Single(card => card.tex2D is not null);
        // The id and the PNG bytes are kept because the card is another object after the restart;
        // the picture is therefore compared by content.
        var (id, png) = (before.saveEntity.id.insId, before.tex2D!.ToPng());
        Assert.Equal(colour, At(before.tex2D, 432, 336));
        LeaveAndComeBack();
        Restart();
        var card = All(MyConst.HS_postCardCard).OfType<HS_PostCardCard>().Single(card => card.saveEntity.id.insId == id);
        Assert.Equal(png, card.tex2D!.ToPng());
        Assert.NotNull(RoomFinger.PointOn(card.Node));
    }

    [Fact]
    public void A_bare_finger_paints_on_the_card_and_still_moves_what_is_stuck_on_it()
    {
        Open();
        var middle = RoomFinger.PlaceOf(Panel.cardTf);
        // A tap without movement leaves the drawing clear; painting needs a drag.
        RoomFinger.Tap(middle);
        Assert.True(Panel.paintImg.drawingTexture.IsClear);
        Drag(middle, middle + new Vector2(100, 0));
        Assert.Equal(255, At(Panel.paintImg.drawingTexture, 434, 336).A);
        Drag(RoomFinger.PlaceOf(Panel.Node.FindChild("rabbit")!), middle + new Vector2(0, 200));
        Drag(middle + new Vector2(0, 200), middle + new Vector2(200, 200));
        Assert.Equal(0, Vector2.Distance(middle + new Vector2(200, 200), RoomFinger.PlaceOf(The<HS_PC_CardSticker>().Node)), 1f);
        // Halfway along the sticker's path is 100 right and 200 up, pixel 532, 136. It must be
        // empty, or the finger would have painted while it moved the sticker.
        Assert.Equal(0, At(Panel.paintImg.drawingTexture, 532, 136).A);
    }

    /// A sticker that fell off the table is none.
    [Theory, InlineData(null, "window", 0), InlineData(100, "window", 0), InlineData(800, "window", 1), InlineData(null, "way back", 0), InlineData(800, "way back", 1)]
    public void A_card_that_is_left_in_the_middle_is_there_if_anything_was_stuck_on_it(int? stickerAt, string left, int cards)
    {
        // Counted before the panel opens, so that cards already in the room do not matter.
        var before = All(MyConst.HS_postCardCard).Count;
        Open();
        if (stickerAt is { } x) Drag(RoomFinger.PlaceOf(Panel.Node.FindChild("rabbit")!), new(x, 700));
        if (left == "window") Restart();
        else Press("backBtn");
        Assert.Equal(cards, All(MyConst.HS_postCardCard).Count - before);
    }

    /// Its number was that of a card that was thrown away, whose file a backup still holds.
    [Fact]
    public void A_new_card_never_gets_the_picture_of_an_old_one()
    {
        // Single throws if two painted cards exist at once, so this also checks that the old one
        // is gone.
        static HS_PostCardCard Painted() => All(MyConst.HS_postCardCard).OfType<HS_PostCardCard>().Single(card => card.tex2D is not null);
        The<HS_PostCardBtn>().CreatScenePostCard(new(8, 8));
        LeaveAndComeBack();
        var file = Path.Combine(Theatre.Settings.DataFolder, Painted().GetImgSavePath());
        Painted().InTrash();
        var picture = new LivePicture(9, 9);
        // While the new card is made, its file is held open with FileShare.None, so it can be
        // neither read nor written. The lock ends with this statement, before time goes on.
        using (File.Open(file, FileMode.Open, FileAccess.ReadWrite, FileShare.None)) The<HS_PostCardBtn>().CreatScenePostCard(picture);
        Theatre.Play(1);
        // The equal path shows that the number really was used again; without that the test would
        // prove nothing about old pictures.
        Assert.Equal((file, picture), (Path.Combine(Theatre.Settings.DataFolder, Painted().GetImgSavePath()), Painted().tex2D));
    }

    [Fact]
    public void The_wheel_runs_on_and_comes_to_rest_with_a_colour_under_its_point()
    {
        Open();
        var ring = The<PickColorRing>();
        var first = ring.seleSector.colorIndex;
        var middle = RoomFinger.PlaceOf(ring.Node.Child("colorRing")!);
        Drag(middle + new Vector2(-100, 40), middle + new Vector2(0, 130));
        Theatre.Play(2);
        // The finger has gone by two.
        Assert.Equal(3, ring.seleSector.colorIndex - first);
        Assert.Equal(0, ring.AngleToPick(ring.seleSector), 1f);
        // The chosen colour goes to the tools marked isPen; others on the panel, such as an
        // eraser, are left out of the check.
        Assert.All(The<PenPanel>().banTf.GetAllBelow<PP_Pen>().Where(pen => pen.isPen), pen => Assert.Equal(ring.seleSector.GetColor(), pen.penColor));
    }

    [Fact]
    public void A_sticker_stays_with_the_first_of_two_fingers()
    {
        Open();
        var (middle, aside) = (RoomFinger.PlaceOf(Panel.cardTf), new Vector2(40, 0));
        Drag(RoomFinger.PlaceOf(Panel.Node.FindChild("rabbit")!), middle);
        Fingers.Press(0, middle);
        Theatre.Step();
        Fingers.Press(1, middle + aside);
        Theatre.Step();
        // The second finger comes and goes while the first holds still. The sticker must then
        // follow the first by the full 40.
        Fingers.Release(1);
        Fingers.Move(0, middle + aside);
        Theatre.Step();
        Assert.Equal(0, Vector2.Distance(middle + aside, RoomFinger.PlaceOf(The<HS_PC_CardSticker>().Node)), 1f);
    }

    [Fact]
    public void With_two_thumbs_on_the_wheel_it_turns_no_further_than_the_first_goes()
    {
        Open();
        var wheel = The<PickColorRing>().Node.Child("colorRing")!;
        var middle = RoomFinger.PlaceOf(wheel);
        Fingers.Press(0, middle + new Vector2(-110, 60));
        Fingers.Press(1, middle + new Vector2(110, 60));
        Theatre.Step();
        Fingers.Move(0, middle + new Vector2(-110, 80));
        Theatre.Step();
        // Seen from the middle, the first thumb goes from about 151.4 to 144.0 degrees, a turn of
        // about -7.4. The resting second thumb must add nothing to it.
        Assert.InRange(Angles.Difference(0, wheel.LocalTurn), -10, -5);
    }

    [Fact]
    public void Paint_covers_the_card_as_far_as_it_is_opaque()
    {
        var (card, drawing) = (new LivePicture(2, 1), new LivePicture(2, 1));
        card.Row(0)[0] = new(255, 255, 255);
        drawing.Fill(new(255, 0, 0, 128));
        UI_PostCard.MergeTexture(card, drawing);
        // Red with alpha 128 over white leaves 255 * (1 - 128/255) = 127 of green and blue, and
        // the card stays opaque.
        Assert.Equal(new Pixel(255, 127, 127), At(card, 0, 0));
        // This pixel of the card was never filled, and paint over it must not make it visible.
        Assert.Equal(0, At(card, 1, 0).A);
    }
}
