/*
 * Paints on a sheet with a simulated finger, or by calling its drawing methods, and reads single
 * pixels back from its drawingTexture. The constructor lays a sheet with default settings, gives
 * it a white picture with a black line down the middle, sets the brush size and plays one step.
 * Tests of behaviour change settings on that sheet, while tests of size, brushes and grid lay one
 * of their own, with the settings made before Lay puts it on its node. Stroke and At share one
 * coordinate system, pixels counted from the lower left corner, so a place that was painted can be
 * asked for with the same numbers.
 */
using System.Numerics;
using Mossmere.Stage;
using Mossmere.Workshop;

namespace Mossmere.Game.Tests;

/// A sheet that stands in a room and is painted on: 400 x 200 pixels, as many as on the screen.
public sealed class CanvasTests : IDisposable
{
    const string Heart = "props/mermaidbeach/heart_print", Rainbow = "props/mermaidbeach/rainbow";
    /// <summary>
    /// No test chooses a colour: Red is what the sheet paints with by itself.
    /// </summary>
    static readonly Pixel Red = new(255, 0, 0), White = new(255, 255, 255), Black = new(0, 0, 0);

    readonly Visit _visit = new();
    readonly Daubix_TouchItem _sheet;

    public CanvasTests()
    {
        _visit.Start("Home");
        _sheet = Lay(new());
        _sheet.SetCanvasImage(Blank());
        _sheet.SetBrushSize(6);
        Theatre.Step();
    }

    /// In the middle of the view.
    static Daubix_TouchItem Lay(Daubix_TouchItem sheet)
    {
        // Needs an active room, so the visit must have started. Sprite and collider are on the
        // node before the sheet joins them; the tests read its shown size from the one and place
        // the finger by the other.
        var node = new Node("sheet", MyGlobal.Instance.activeRoom_Tf) { Position = Camera.Main.Node.Position.Flat().At(-9) };
        node.Add<Sprite>();
        node.Add<BoxCollider>().Size = new(4, 2);
        node.Add(sheet);
        return sheet;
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
        // One pixel wide, at column 200, so columns 0 to 199 lie left of it and 201 to 399 right
        // of it.
        for (var y = 0; y < 200; y++) picture.Row(y)[200] = Black;
        return picture;
    }

    Pixel At(int x, int y) => _sheet.drawingTexture.Row(y)[x];

    /// Between pixels of the sheet.
    void Stroke(Vector2 from, Vector2 to)
    {
        // 100 pixels make one world unit, so pixel 200 lies 2 units right of the collider's left
        // edge. This holds for the sheet of the constructor, not for one with another resolution.
        Vector2 Screen(Vector2 pixel) => Camera.Main.WorldToScreen(_sheet.this_Coll2D!.Bounds.Min + pixel / 100);
        Fingers.Press(0, Screen(from));
        // With one step each for press, move and release, the sheet sees the finger at the two
        // ends only; all between them it has to fill in itself.
        Theatre.Step();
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
        // Range takes a start and a count, so this checks columns 20 to 379.
        Assert.All(Enumerable.Range(20, 360), x => Assert.Equal(Red, At(x, 100)));
        _sheet.DoUndo();
        Assert.Equal((White, Black), (At(100, 100), At(200, 100)));
    }

    [Fact]
    public void What_is_locked_ends_at_the_line_and_tells_how_much_is_painted()
    {
        (_sheet.useLockArea, _sheet.getAreaSize) = (true, true);
        var told = (0, 0, 0f, Vector3.Zero);
        _sheet.AreaPaintedEvent += area => told = area;
        Stroke(new(20, 100), new(380, 100));
        Assert.Equal((Red, Black, White), (At(199, 100), At(200, 100), At(300, 100)));
        // The area is all that lies left of the line, 200 columns by 200 rows, whether painted or
        // not; the line itself does not count.
        Assert.Equal(200 * 200, told.Item1);
        // Taken as per cent of those 40000 pixels, this is 1600 to 2800, or about 9 to 15 pixels
        // of height along the 180 columns from 20 to 199.
        Assert.InRange(told.Item3, 4, 7);
        // The place told is where the stroke began, to within 0.02 units, which is two pixels.
        Assert.Equal(0, Vector2.Distance(_sheet.PixelToWorld(20, 100).Flat(), told.Item4.Flat()), 0.02f);
    }

    [Fact]
    public void An_area_is_filled_up_to_its_edge_and_the_rubber_brings_back_what_was_there()
    {
        _sheet.SetDrawMode(DrawMode.FloodFill);
        Stroke(new(50, 50), new(60, 50));
        // The fill reaches the far corners of its half and stops at the black column; the first
        // pixel beyond stays white.
        Assert.Equal((Red, Red, Black, White), (At(0, 0), At(199, 199), At(200, 100), At(201, 100)));
        // Both coordinates lie outside the sheet; the call must neither throw nor change a pixel.
        _sheet.CallFloodFill(-1, 500);
        _sheet.eraserMode = EraserMode.Default;
        _sheet.SetDrawMode(DrawMode.Eraser);
        Stroke(new(100, 100), new(300, 100));
        // The eraser crosses the line and brings back white and black alike, each from the first
        // picture. Row 150 is 50 rows away from the stroke and keeps the fill.
        Assert.Equal((White, Black, Red), (At(150, 100), At(200, 100), At(150, 150)));
    }

    [Fact]
    public void A_straight_line_is_drawn_when_the_finger_is_lifted()
    {
        _sheet.SetDrawMode(DrawMode.Pattern);
        // This sheet has no custom patterns, and asking for that mode leaves it in the default
        // one.
        Assert.Equal(DrawMode.Default, _sheet.drawMode);
        _sheet.SetDrawMode(DrawMode.ShapeLines);
        Stroke(new(20, 20), new(380, 180));
        // The line rises 160 over 360 columns: at column 200 it passes row 100, at column 250
        // about row 122, so row 160 there stays white.
        Assert.Equal((Red, Red, White), (At(20, 20), At(200, 100), At(250, 160)));
    }

    [Fact]
    public void It_is_as_large_and_as_fine_as_it_is_asked_to_be()
    {
        var area = new Node("area", MyGlobal.Instance.activeRoom_Tf) { Position = Camera.Main.Node.Position.Flat().At(-9), LocalScale = new(0.01f) }.Add<Frame>();
        area.Size = new(300, 100);
        // Each row gives the settings, the expected pixels and the expected size in world units.
        // The scaler halves the pixels but not the size; the adjustment changes both and keeps 100
        // pixels to a unit; an overridden height of 2 comes out as 4. The area is 300 by 100 at a
        // scale of 0.01, hence 3 by 1 units. A mask gives its own pixels, and the sheet keeps its
        // size.
        foreach (var (asked, pixels, size) in new (Daubix_TouchItem, Vector2, Vector2)[]
        {
            (new(), new(400, 200), new(4, 2)),
            (new() { resolutionScaler = 0.5f }, new(200, 100), new(4, 2)),
            (new() { canvasSizeAdjust = new(16, 0) }, new(436, 200), new(4.36f, 2)),
            (new() { overrideResolution = true, overrideWidth = 64, overrideHeight = 2 }, new(64, 4), new(4, 2)),
            (new() { useTextureSize = true, overrideWidth = 300, overrideHeight = 100 }, new(300, 100), new(3, 1)),
            (new() { referenceArea = area }, new(300, 100), new(3, 1)),
            (new() { useMaskImage = true, maskTex = Heart }, Pictures.Box(Heart).Size * 100, new(4, 2)),
        })
        {
            var sheet = Lay(asked);
            Assert.Equal(pixels, new(sheet.drawingTexture.Width, sheet.drawingTexture.Height));
            Assert.Equal(0, Vector2.Distance(size, sheet.Node.Get<Sprite>()!.Bounds.Size), 0.01f);
        }
    }

    [Fact]
    public void What_the_brushes_do_can_be_asked_for_one_by_one()
    {
        // The index counts from zero, so the selected brush is Heart.
        var sheet = Lay(new() { useCustomBrushes = true, customBrushes = [Rainbow, Heart], selectedBrush = 1, useCustomPatterns = true, customPatterns = [Rainbow], hiQualityBrush = true });
        var (from, to, blue) = (new Vector2(50, 100), new Vector2(150, 100), new Pixel(0, 0, 255));
        // Null stands for a colour that depends on the brush or pattern picture; there the pixel
        // only has to differ from blue and not be fully transparent.
        foreach (var (draw, color) in new (Action, Pixel?)[]
        {
            (() => sheet.DrawPoint(100, 100), Red),
            (() => sheet.DrawLine(from, to), Red),
            (() => sheet.DrawLineWithPattern(from, to), null),
            (() => sheet.DrawLineWithBrush(from, to), null),
            (() => sheet.EraseWithBackgroundColorLine(from, to), White),
            (() => sheet.EraseWithImageLine(from, to), blue),
            (() => sheet.FloodFill(0, 0), Red),
        })
        {
            // Filled anew before each call, so that no case can pass on what the one before has
            // painted.
            sheet.drawingTexture.Fill(blue);
            draw();
            var painted = sheet.drawingTexture.Row(100)[100];
            Assert.True(color is null ? painted != blue && painted.A > 0 : painted == color);
        }
        // Pattern mode is reached here because this sheet was given customPatterns.
        foreach (var (choose, mode) in new (Action, DrawMode)[]
        {
            (sheet.SetDrawModeShapes, DrawMode.CustomBrush), (sheet.SetDrawModeFill, DrawMode.FloodFill), (sheet.SetDrawModePattern, DrawMode.Pattern),
            (sheet.SetDrawModeLine, DrawMode.ShapeLines), (sheet.SetDrawModeEraser, DrawMode.Eraser), (sheet.SetDrawModeBrush, DrawMode.Default),
        })
        {
            choose();
            Assert.Equal(mode, sheet.drawMode);
        }
    }

    [Fact]
    public void Without_joined_strokes_the_brush_leaves_only_where_the_finger_was_seen()
    {
        _sheet.connectBrushStokes = false;
        Stroke(new(20, 100), new(380, 100));
        // The finger was seen at columns 20 and 380 only, so column 100 between them stays white.
        Assert.Equal((White, Red), (At(100, 100), At(380, 100)));
    }

    [Fact]
    public void The_interface_around_it_disappears_while_a_finger_paints_and_from_its_picture()
    {
        (_sheet.userInterface, _sheet.hideUIWhilePainting) = (new Node("bar", MyGlobal.Instance.activeRoom_Tf), true);
        // Starts as true, so the test also fails if the drag never raises its event.
        var wasOn = true;
        _sheet.MyOnTouchDrag += () => wasOn = _sheet.userInterface.IsOn;
        Stroke(new(20, 100), new(180, 100));
        Assert.Equal((false, true), (wasOn, _sheet.userInterface.IsOn));
        var picture = _sheet.GetScreenshot();
        Assert.Equal((400, 200, Red, White), (picture.Width, picture.Height, picture.Row(100)[100], picture.Row(50)[100]));
    }

    [Fact]
    public void What_is_painted_can_be_shown_later()
    {
        // Each call plays one step before it looks, so asking also moves time on.
        bool IsSeenLater()
        {
            Theatre.Step();
            return _sheet.drawingTexture.IsSeenLater;
        }
        Assert.False(IsSeenLater());
        _sheet.SetPanZoomMode(true);
        Assert.True(IsSeenLater());
        _sheet.SetPanZoomMode(false);
        (_sheet.realTimeTexUpdate, _sheet.textureUpdateSpeed) = (false, 0.5f);
        // Count plays 60 steps, and in exactly two of them the picture is not put off.
        Assert.Equal(2, Enumerable.Range(0, 60).Count(_ => !IsSeenLater()));
    }

    [Fact]
    public void A_straight_line_is_shown_with_its_ends_and_keeps_to_the_grid()
    {
        // The mark itself is switched off and serves as a pattern; Marks below counts only the
        // children of the sheet that are active.
        var mark = new Node("mark", MyGlobal.Instance.activeRoom_Tf) { IsOn = false };
        mark.Add<Sprite>();
        var sheet = Lay(new() { drawMode = DrawMode.ShapeLines, previewLineCircle = mark, snapLinesToGrid = true, gridResolution = 4 });
        Node[] Marks() => [.. sheet.Node.Children.Where(child => child.IsActive)];
        sheet.DrawShapeLinePreview(120, 20);
        sheet.DrawShapeLinePreview(290, 180);
        // A grid of 4 on 400 pixels has steps of 100, and points go down to the step below, not to
        // the nearest: (120, 20) becomes (100, 0) and (290, 180) becomes (200, 100).
        Assert.Equal([sheet.PixelToWorld(100, 0).Flat(), sheet.PixelToWorld(200, 100).Flat()], Marks().Select(end => end.Position.Flat()));
        Assert.All(Marks(), end => Assert.Equal(new(1, 0, 0), end.Get<Sprite>()!.Tint));
    }
}
