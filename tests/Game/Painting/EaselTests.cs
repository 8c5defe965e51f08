/*
 * Paints on the easel's sheet with one or two fingers and reads the pixels of its texture to see
 * what came of it. Places on the sheet run from -1 to 1 both for the finger, through Place, and
 * for reading, through At. Stroke leaves its finger down, so that a test can act in the middle of
 * a stroke; the test has to release it. An alpha of 0 is bare sheet, and MoveCam's canUse tells
 * whether the view may be moved.
 */
using System.Numerics;
using Mossmere.Stage;

namespace Mossmere.Game.Tests;

/// The easel on the beach.
public sealed class EaselTests() : ShippedRoom("MermaidBeach")
{
    /// <summary>
    /// Looked up at each use, so that it is still right after the room was left or started again.
    /// </summary>
    static Paint_SR Sheet => The<Paint_SR>();
    static Node Easel => The<MyPainter_SR>().Node;

    static Pixel ColorOf(string brush) => Easel.Child(brush)!.Get<Brush>()!.color;

    /// On the screen, from -1 to 1 of the sheet.
    static Vector2 Place(float x, float y) => Camera.Main.WorldToScreen(Sheet.this_Coll2D!.Bounds.Centre + Sheet.this_Coll2D.Bounds.Extents * new Vector2(x, y));

    /// <summary>
    /// Maps -1 to the first row or column and 1 to the last: in a texture 101 wide, x 0 is column
    /// 50. Rows count upwards, as y does.
    /// </summary>
    static Pixel At(float x, float y) => Sheet.drawingTexture.Row((int)((y + 1) / 2 * (Sheet.drawingTexture.Height - 1)))[(int)((x + 1) / 2 * (Sheet.drawingTexture.Width - 1))];

    /// In one frame from one side to the other; the finger stays down.
    static void Stroke(int finger = 0, float y = 0)
    {
        Show(Sheet.Node);
        Fingers.Press(finger, Place(-0.8f, y));
        Theatre.Step();
        // One long move, so the pixels in between are there only if the brush joins the two
        // places.
        Fingers.Move(finger, Place(0.8f, y));
        Theatre.Step();
    }

    /// With the second finger.
    static void TapMeanwhile(string part)
    {
        // Finger 0 stays where it is. The tap aims at the part's collider and does not bring the
        // part into view first.
        Fingers.Press(1, Camera.Main.WorldToScreen(Easel.Part<Collider>(part).Bounds.Centre));
        Theatre.Step();
        Fingers.Release(1);
        Theatre.Step();
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void What_is_painted_is_still_there_when_the_child_is_called_away_in_the_middle_of_a_stroke(bool closes)
    {
        Tap(Easel.Child("crayon4")!);
        Stroke();
        // The finger is still down at this moment and is lifted only in the room that was entered
        // anew.
        if (closes) Restart();
        else LeaveAndComeBack();
        Fingers.Release(0);
        Theatre.Step();
        // Looks closely along the whole stroke, so a gap at the place where it was cut off would
        // show.
        for (var x = -0.8f; x < 0.8f; x += 0.01f) Assert.Equal(ColorOf("crayon4"), At(x, 0));
        Assert.Equal(0, At(0, 0.5f).A);
        Assert.True(MoveCam.Instance.canUse);
    }

    [Fact]
    public void A_second_finger_neither_moves_the_view_nor_breaks_the_stroke_and_can_put_the_brush_away()
    {
        Stroke();
        var camera = Camera.Main.Node.Position;
        // The second finger's stroke would drag the view if the sheet left it to the camera.
        Stroke(1, 0.5f);
        Assert.Equal(camera, Camera.Main.Node.Position);
        Fingers.Release(1);
        Theatre.Step();
        Assert.False(MoveCam.Instance.canUse);
        // The crayon in use is tapped again and thereby put away. The view is free at once, and
        // finger 0, still down, no longer paints.
        TapMeanwhile("crayon1");
        Assert.True(MoveCam.Instance.canUse);
        Fingers.Move(0, Place(0, -0.6f));
        Theatre.Step();
        Assert.Equal(0, At(0, -0.6f).A);
    }

    [Fact]
    public void The_pail_and_the_stamp_use_the_last_colour_the_sponge_wipes_and_the_roll_gives_a_new_sheet()
    {
        Tap(Easel.Child("crayon2")!);
        Tap(Easel.Child("pail")!);
        Show(Sheet.Node);
        RoomFinger.Tap(Place(0, 0));
        // The collider is as large as the picture, so -1 and 1 are its very corners and the next
        // line sees the whole sheet filled.
        Assert.Equal(0, Vector2.Distance(Sheet.this_Coll2D!.Bounds.Size, Sheet.Node.Get<Sprite>()!.Bounds.Size), 0.01f);
        Assert.Equal((ColorOf("crayon2"), ColorOf("crayon2")), (At(-1, -1), At(1, 1)));
        Tap(Easel.Child("crayon5")!);
        Tap(Easel.Child("stamp")!);
        Show(Sheet.Node);
        RoomFinger.Tap(Place(0, 0));
        // The stamp has the colour of the crayon chosen last, and 0.2 beside the middle the pail's
        // colour is left.
        Assert.Equal((ColorOf("crayon5"), ColorOf("crayon2")), (At(0, 0), At(0.2f, 0)));
        Tap(Easel.Child("sponge")!);
        Stroke();
        Fingers.Release(0);
        Theatre.Step();
        // The sponge clears its own track down to the bare sheet and leaves what lies above it.
        Assert.Equal((0, 255), (At(0, 0).A, At(0, 0.9f).A));
        Tap(Easel.Child("roll")!);
        Assert.Equal(0, At(0, 0.9f).A);
    }

    /// A crayon draws from the edge of the sheet on, stamp and pail are used where they are let go.
    [Fact]
    public void What_is_dragged_from_the_tray_onto_the_sheet_is_used_at_once_and_the_view_stands_still()
    {
        void Drag(string brush, Vector2 to)
        {
            Fingers.Press(0, Camera.Main.WorldToScreen(Easel.Part<Collider>(brush).Bounds.Centre));
            Theatre.Step();
            // Two places on the lower part of the sheet come first, so a tool has been over the
            // sheet for some frames before it reaches its goal.
            foreach (var place in new[] { new(0, -0.6f), new(0, -0.5f), to })
            {
                Fingers.Move(0, Place(place.X, place.Y));
                Theatre.Step();
            }
            Fingers.Release(0);
            Theatre.Step();
        }
        Show(Sheet.Node);
        var camera = Camera.Main.Node.Position;
        Drag("crayon4", new(0.5f, -0.5f));
        Assert.Equal((ColorOf("crayon4"), 0), (At(0.3f, -0.5f), At(0, 0.5f).A));
        Drag("stamp", new(0, 0.5f));
        // The stamp came past (0, -0.3) on its way and left nothing there. It takes its colour
        // from crayon4, used last.
        Assert.Equal((ColorOf("crayon4"), 0), (At(0, 0.5f), At(0, -0.3f).A));
        Tap(Easel.Child("crayon2")!);
        Show(Sheet.Node);
        Drag("pail", new(0, 0.5f));
        // The pail is let go on the stamp's print and recolours that, while the bare corner stays
        // bare: it fills the patch it meets, not the sheet.
        Assert.Equal((ColorOf("crayon2"), 0), (At(0, 0.5f), At(-0.9f, 0.9f).A));
        Assert.Equal((camera, true), (Camera.Main.Node.Position, MoveCam.Instance.canUse));
    }

    [Fact]
    public void A_stroke_and_a_new_sheet_are_taken_back()
    {
        Tap(Easel.Child("crayon4")!);
        Stroke();
        Fingers.Release(0);
        Theatre.Step();
        Stroke(y: 0.5f);
        Fingers.Release(0);
        Theatre.Step();
        (int, int) Painted() => (At(0, 0).A, At(0, 0.5f).A);
        // Twelve taps on the roll in a row count as one new sheet: the first undo brings back both
        // strokes.
        for (var taps = 0; taps < 12; taps++) Tap(Easel.Child("roll")!);
        Assert.Equal((0, 0), Painted());
        // The sheet comes back, then the second stroke goes, then the first. The last round finds
        // nothing more to take back and must leave the sheet as it is.
        foreach (var expected in new[] { (255, 255), (255, 0), (0, 0), (0, 0) })
        {
            // Who taps on and on does not lose one stroke after the other, but each calm tap counts.
            for (var taps = 0; taps < 5; taps++) Tap(Easel.Child("undo")!);
            Assert.Equal(expected, Painted());
            Theatre.Play(0.2f);
        }
    }

    [Fact]
    public void The_disc_takes_back_only_what_was_painted_until_then()
    {
        Stroke();
        Fingers.Release(0);
        Theatre.Step();
        Stroke(y: 0.5f);
        // Takes back the second stroke while its finger is still down. What that finger paints
        // from then on is a piece of its own.
        TapMeanwhile("undo");
        Fingers.Move(0, Place(0.8f, -0.5f));
        Theatre.Step();
        Fingers.Release(0);
        Theatre.Play(0.5f);
        // This undo takes the piece painted after the first one. Had that not been kept apart, the
        // finished stroke at y 0 would go instead.
        Tap(Easel.Child("undo")!);
        Assert.Equal((255, 0, 0), (At(0, 0).A, At(0, 0.5f).A, At(0.8f, -0.5f).A));
    }

    [Fact]
    public void A_second_childs_crayon_waits_until_the_sheet_is_free()
    {
        Stroke();
        Fingers.Press(1, Camera.Main.WorldToScreen(Easel.Part<Collider>("crayon4").Bounds.Centre));
        Theatre.Step();
        // The crayon is over the sheet already, but finger 0 is still painting and keeps its own
        // colour.
        Fingers.Move(1, Place(0, -0.5f));
        Theatre.Step();
        Fingers.Move(0, Place(0.8f, 0.5f));
        Theatre.Step();
        Assert.Equal(ColorOf("crayon1"), At(0.8f, 0.3f));
        Fingers.Release(0);
        Theatre.Step();
        // With the sheet free the waiting crayon may begin. The stretch from 0.5 to 0.7 is then
        // checked at its middle.
        Fingers.Move(1, Place(0.5f, -0.5f));
        Theatre.Step();
        Fingers.Move(1, Place(0.7f, -0.5f));
        Theatre.Step();
        Assert.Equal(ColorOf("crayon4"), At(0.6f, -0.5f));
    }
}
