/*
 * Paints on a sheet with a simulated finger and reads single pixels back, to check strokes,
 * locking, filling, erasing and straight lines. The constructor opens a room and puts a sheet of 4
 * x 2 units before the camera; the tests start from its white picture with the black line. Stroke
 * goes through the game's input, and At reads what came of it. Dispose fails a test whose visit
 * noted errors.
 */
using System.Numerics;
using Mossmere.Stage;
using Mossmere.Workshop;

namespace Mossmere.Game.Tests;

/// A sheet that stands in a room and is painted on: 400 x 200 pixels, as many as on the screen.
public sealed class CanvasTests : IDisposable
{
    static readonly Pixel Red = new(255, 0, 0), White = new(255, 255, 255), Black = new(0, 0, 0);

    readonly Visit _visit = new();
    readonly Daubix_TouchItem _sheet;

    public CanvasTests()
    {
        _visit.Start("Home");
        var node = new Node("sheet", MyGlobal.Instance.activeRoom_Tf) { Position = Camera.Main.Node.Position.Flat().At(-9) };
        node.Add<Sprite>();
        node.Add<BoxCollider>().Size = new(4, 2);
        _sheet = node.Add<Daubix_TouchItem>();
        _sheet.SetCanvasImage(Blank());
        _sheet.SetBrushSize(6);
        Theatre.Step();
    }

    public void Dispose()
    {
        Assert.Empty(_visit.Errors);
        _visit.Dispose();
    }

    /// White, with a black line from top to bottom.
    static LivePicture Blank()
    {
        var picture = new LivePicture(400, 200);
        picture.Fill(White);
        for (var y = 0; y < 200; y++) picture.Row(y)[200] = Black;
        return picture;
    }

    Pixel At(int x, int y) => _sheet.drawingTexture.Row(y)[x];

    /// Between pixels of the sheet.
    void Stroke(Vector2 from, Vector2 to)
    {
        // 400 pixels lie on 4 units, so pixel 20, 100 is 0.2 and 1 units from the lower left
        // corner.
        Vector2 Screen(Vector2 pixel) => Camera.Main.WorldToScreen(_sheet.this_Coll2D!.Bounds.Min + pixel / 100);
        Fingers.Press(0, Screen(from));
        Theatre.Step();
        // The whole way is one move between two steps, so the sheet itself has to fill in what
        // lies between.
        Fingers.Move(0, Screen(to));
        Theatre.Step();
        Fingers.Release(0);
        Theatre.Step();
    }

    [Fact]
    public void A_quick_stroke_has_no_gap_and_can_be_taken_back()
    {
        _sheet.undoEnabled = true;
        Stroke(new(20, 100), new(380, 100));
        Assert.All(Enumerable.Range(20, 360), x => Assert.Equal(Red, At(x, 100)));
        _sheet.DoUndo();
        Assert.Equal((White, Black), (At(100, 100), At(200, 100)));
    }

    [Fact]
    public void What_is_locked_ends_at_the_line_and_tells_how_much_is_painted()
    {
        (_sheet.useLockArea, _sheet.getAreaSize) = (true, true);
        var told = (0, 0, 0f);
        _sheet.AreaPaintedEvent += area => told = area;
        Stroke(new(20, 100), new(380, 100));
        Assert.Equal((Red, Black, White), (At(199, 100), At(200, 100), At(300, 100)));
        Assert.Equal(200 * 200, told.Item1);
        // The stroke covers 180 of the locked columns: a band 12 high is 5.4 percent of 40000
        // pixels, one of 6 only 2.7.
        Assert.InRange(told.Item3, 4, 7);
    }

    [Fact]
    public void An_area_is_filled_up_to_its_edge_and_the_rubber_brings_back_what_was_there()
    {
        _sheet.SetDrawMode(DrawMode.FloodFill);
        Stroke(new(50, 50), new(60, 50));
        Assert.Equal((Red, Red, Black, White), (At(0, 0), At(199, 199), At(200, 100), At(201, 100)));
        // Outside the sheet; it must not throw.
        _sheet.CallFloodFill(-1, 500);
        _sheet.eraserMode = EraserMode.Default;
        _sheet.SetDrawMode(DrawMode.Eraser);
        Stroke(new(100, 100), new(300, 100));
        Assert.Equal((White, Black, Red), (At(150, 100), At(200, 100), At(150, 150)));
    }

    [Fact]
    public void A_straight_line_is_drawn_when_the_finger_is_lifted()
    {
        _sheet.SetDrawMode(DrawMode.Pattern);
        Assert.Equal(DrawMode.Default, _sheet.drawMode);
        _sheet.SetDrawMode(DrawMode.ShapeLines);
        Stroke(new(20, 20), new(380, 180));
        // The line climbs 160 rows in 360 columns, so at column 200 it is at row 20 + 180 * 160 /
        // 360 = 100.
        Assert.Equal((Red, Red, White), (At(20, 20), At(200, 100), At(250, 160)));
    }
}
