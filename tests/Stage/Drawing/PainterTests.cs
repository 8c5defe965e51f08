/*
 * Draws scenes through Painter and checks the pixels that come out. One test compares a whole room
 * with a stored painting; most others place a few coloured squares and look at single points to
 * check bars, clips, masks, fading, lenses, washes and lights. The rest cover what is kept from
 * frame to frame, a missing picture, the way between screen and world, and the memory a frame
 * allocates. Scene, camera, Square, Seen and Errors come from DrawnScene, and PaintedRoom builds
 * the room for two of the tests.
 */
using System.Numerics;
using SkiaSharp;

namespace Mossmere.Stage.Tests;

public sealed class PainterTests : DrawnScene
{
    /// <summary>
    /// Goes from the shipped assets two folders up and into the sources, so the reference files are
    /// read where they lie and need no copying.
    /// </summary>
    static string FileBesideThis(string name) => Path.Combine(Assets.ShippedFolder, "../../tests/Stage/Drawing", name);

    /// A line is: picture x y [scale] [degrees], in pixels from the upper left corner of the screen, later ones in front.
    static void PaintedRoom()
    {
        foreach (var line in File.ReadLines(FileBesideThis("home.txt")))
        {
            var words = line.Split(' ');
            // Words left out at the end of a line take the fallback, so a line may stop after y,
            // or after the scale.
            float Number(int place, float otherwise) => words.Length > place ? Templates.Number(words[place]) : otherwise;
            var scale = Number(3, 1);
            // The screen is 1920 by 1080 with 100 pixels to a unit and the world's zero in its
            // middle, so pixel (0, 0) becomes (-9.6, 5.4). The height and the turn change sign
            // because the file counts down and turns the other way.
            var node = new Node(words[0])
            {
                Position = new((Number(1, 0) - 960) / 100, (540 - Number(2, 0)) / 100, 0),
                LocalTurn = -Number(4, 0),
                LocalScale = new(scale, scale, 1),
            };
            node.Add<Sprite>().Picture = Path.ChangeExtension(words[0], null);
        }
    }

    [Fact]
    public void The_room_looks_as_it_was_painted()
    {
        PaintedRoom();
        using var drawn = SKBitmap.FromImage(Painter.Take(960, 540));
        // Decoded into the layout of the drawn picture, so that equal indices below mean the same
        // part of the same pixel.
        using var painted = SKBitmap.Decode(FileBesideThis("home.webp"), drawn.Info);
        // Two measures are needed: the mean catches a slight change over the whole picture, while
        // far catches a small thing that is missing or misplaced, which the mean would swallow.
        var (far, sum) = (0, 0);
        for (var i = 0; i < drawn.ByteCount; i++)
        {
            var difference = Math.Abs(drawn.GetPixelSpan()[i] - painted.GetPixelSpan()[i]);
            sum += difference;
            if (difference > 50) far++;
        }
        Assert.InRange((double)sum / drawn.ByteCount, 0, 2.5);
        // Of 960 × 540 pixels at four bytes each, about 4,100 bytes may be off by more than 50.
        Assert.InRange((double)far / drawn.ByteCount, 0, 0.002);
        Assert.Empty(Errors);
    }

    [Fact]
    public void Any_canvas_is_letterboxed()
    {
        Square(Red, size: 30);
        using var wide = SKBitmap.FromImage(Painter.Take(400, 180));
        using var high = SKBitmap.FromImage(Painter.Take(320, 400));
        // A picture of 16 to 9 is 320 wide at a height of 180, which leaves bars of 40 on each
        // side of 400. In the high one it is 180 high, with bars of 110.
        Assert.Equal(["#ff000000", "#ffff0000", "#ffff0000", "#ff000000"], new[] { 39, 41, 358, 361 }.Select(x => wide.GetPixel(x, 90).ToString()));
        Assert.Equal(["#ff000000", "#ffff0000", "#ffff0000", "#ff000000"], new[] { 109, 111, 288, 291 }.Select(y => high.GetPixel(160, y).ToString()));
    }

    [Fact]
    public void A_turned_clip_cuts_off_what_is_outside_and_what_it_holds_further_down()
    {
        var clip = new Node("clip") { LocalTurn = 45 };
        clip.Add<Clip>().Size = new(2, 2);
        // The turn back makes the inner clip upright again: 4 wide and 1 high inside a square
        // standing on its corner.
        var inner = new Node("inner", clip) { LocalTurn = -45 };
        inner.Add<Clip>().Size = new(4, 1);
        Square(Red, size: 8, parent: inner);
        // The outer clip shows what has |x| + |y| below about 1.41, the inner one what has |y|
        // below 0.5. The third point sums to 1.6, the fourth is too high for the inner clip, and
        // the last is beyond the outer corner.
        Vector2[] points = [new(0, 0), new(1.2f, 0), new(1.2f, 0.4f), new(0, 0.7f), new(1.6f, 0)];
        Assert.Equal([Red, Red, Black, Black, Black], SeenAt(points));
        // Clip.Shows must give the same answer as the drawing for each point.
        Assert.Equal([true, true, false, false, false], points.Select(point => Clip.Shows(inner, point)));
    }

    [Theory]
    [InlineData(MaskUse.Inside)]
    [InlineData(MaskUse.Outside)]
    public void Masks_show_what_is_inside_or_outside_all_of_them(MaskUse use)
    {
        var (left, right) = (new Node("left") { Position = new(-1, 0, 0) }, new Node("right") { Position = new(1, 0, 0) });
        // The masks span -2.5 to 0.5 and -0.5 to 2.5, so the three points at height 0 lie in the
        // left one, in both and in the right one. They act as one area: the overlap counts as
        // inside.
        left.Add<Mask>().Size = new(3, 1);
        right.Add<Mask>().Size = new(3, 1);
        Square(Green, size: 8);
        Square(Red, size: 8).MaskUse = use;
        // Has no MaskUse set and lies outside both masks, so it must be seen in either case.
        Square(Blue, x: 3.5f, size: 0.4f);
        var (within, beyond) = use == MaskUse.Inside ? (Red, Green) : (Green, Red);
        Assert.Equal([within, within, within, beyond, Blue], SeenAt(new(-2, 0), new(0, 0), new(2, 0), new(0, 1), new(3.5f, 0)));
    }

    [Fact]
    public void A_figure_of_several_pictures_fades_as_one()
    {
        Square(Color.White, size: 8);
        var pair = new Node("pair").Add<Pair>();
        Assert.Equal(Blue, Seen(0, 0));
        pair.Alpha = 0.6f;
        // Over white at 0.6, the blue centre gives R 0.4 and B 1. Were the squares faded one by
        // one, red would shine through and B would be 0.4 × 0.4 + 0.6 = 0.76.
        Assert.Equal([(0.4f, 1), (1, 0.4f), (1, 1)], SeenAt(new(0, 0), new(0.8f, 0.8f), new(1.2f, 0)).Select(color => (MathF.Round(color.R, 1), MathF.Round(color.B, 1))));
    }

    /// A blue square on a larger red one.
    sealed class Pair : Drawable
    {
        public override Bounds Bounds => new(new(-1, -1), new(1, 1));
        protected override bool FadesAsOne => true;

        protected override void Draw(Brush brush)
        {
            brush.Box(Bounds, Matrix3x2.Identity, Red.Fade(Alpha));
            // Half the size of the red box, so the point (0.8, 0.8) in the test meets red alone.
            brush.Box(Bounds, Matrix3x2.CreateScale(0.5f), Blue.Fade(Alpha));
        }
    }

    [Fact]
    public void A_lens_shows_what_its_camera_sees_but_not_the_glass_itself()
    {
        Square(Red, x: -5, size: 0.4f);
        var glass = new Node("glass") { Position = new(4, 0, 0) };
        Square(Blue, size: 3, parent: glass);
        var lens = new Node("lens", glass).Add<Lens>();
        // The camera hangs below the glass at 4, but its place in the world is set to that of the
        // red square, -5.
        var film = new Node("film", glass).Add<Camera>();
        (film.Lens, film.HalfHeight, film.Node.Position) = (lens, 0.5f, new(-5, 0, 0));
        // The square's half width of .2 in a half height of .5 becomes .4 of the radius.
        Assert.Equal([Red, Red, Blue, Blue], SeenAt(new(4, 0), new(4.3f, 0.3f), new(4.6f, 0), new(5.2f, 1.2f)));
    }

    [Fact]
    public void A_wash_colours_what_is_behind_it()
    {
        Square(Color.White, x: -2);
        var wash = new Node("night").Add<Wash>();
        (wash.Tint, wash.Alpha) = (Blue, 0.6f);
        // Made after the wash and so in front of it: this square stays white, while the earlier
        // one becomes 0.4 of white plus 0.6 of blue.
        Square(Color.White, x: 2);
        Assert.Equal([new(0.4f, 0.4f, 1), Color.White], SeenAt(new(-2, 0), new(2, 0)));
    }

    [Fact]
    public void A_light_keeps_a_wash_away()
    {
        foreach (var x in new[] { -4, 0, 4 }) Square(Color.White, x: x);
        (new Node("lamp").Add<Light>().Radius, var wash) = (3, new Node("night").Add<Wash>());
        (wash.Tint, wash.Alpha, wash.Order) = (Blue, 0.6f, 1);
        // The lamp at 0 reaches 3 to each side, so the middle square keeps its white and those at
        // -4 and 4 are washed.
        Assert.Equal([0.4f, 1, 0.4f], SeenAt(new(-4, 0), new(0, 0), new(4, 0)).Select(seen => MathF.Round(seen.R, 1)));
    }

    [Fact]
    public void What_moves_after_a_long_rest_is_seen_at_its_new_place()
    {
        foreach (var x in new[] { -9.6f, 0 })
        {
            var layer = new Node("layer") { Position = new(x, 5.4f, 0) };
            layer.Add<Sprite>().Picture = "rooms/home";
        }
        var square = Square(Red);
        // Fifty quiet frames, so that whatever the Painter keeps of a resting scene is in use when
        // the square moves.
        for (var i = 0; i < 50; i++) Seen(0, 0);
        square.Node.Position = new(4, 0, 0);
        Assert.NotEqual(Red, Seen(0, 0));
        Assert.Equal(Red, Seen(4, 0));
    }

    [Fact]
    public void A_missing_picture_is_told_once_and_everything_else_is_drawn()
    {
        new Node("apple").Add<Sprite>().Picture = "food/aple";
        Square(Red);
        for (var i = 0; i < 3; i++) Assert.Equal(Red, Seen(0, 0));
        Assert.Single(Errors);
        Assert.Contains("food/aple", Errors[0]);
    }

    [Fact]
    public void Points_lead_from_the_screen_to_the_world_and_back()
    {
        (Camera.HalfHeight, Camera.Node.Position) = (2.7f, new(10, -3, 0));
        static void Near(Vector2 expected, Vector2 actual) => Assert.InRange(Vector2.Distance(expected, actual), 0, 0.001f);
        Near(new(10, -3), Camera.ScreenToWorld(new(960, 540)));
        // A half height of 2.7 makes 1080 pixels 5.4 units, or 200 pixels a unit. The corner is
        // then 4.8 and 2.7 from the camera at (10, -3). Screen points count upwards here, unlike
        // the lines of home.txt.
        Near(new(14.8f, -0.3f), Camera.ScreenToWorld(new(1920, 1080)));
        Near(new(0, 1080), Camera.WorldToScreen(new(5.2f, -0.3f)));
        Assert.Same(Camera, Camera.Main);
    }

    [Fact]
    public void A_frame_allocates_next_to_nothing()
    {
        PaintedRoom();
        // The same picture in seven scales calls for several sizes of it at once.
        foreach (var scale in new[] { 0.3f, 0.6f, 1, 1.5f, 2.2f, 3.3f, 5 })
            new Node("apple") { LocalScale = new(scale, scale, 1) }.Add<Sprite>().Picture = "food/apple";
        using var bitmap = new SKBitmap(480, 270);
        using var canvas = new SKCanvas(bitmap);
        // Gives the mean bytes per frame over 60 frames. The counter covers the calling thread, so
        // work done on others is not charged to the frame.
        long AFrame()
        {
            var before = GC.GetAllocatedBytesForCurrentThread();
            for (var i = 0; i < 60; i++) Painter.Draw(canvas, 480, 270);
            return (GC.GetAllocatedBytesForCurrentThread() - before) / 60;
        }
        // Until the sizes that are made beside the thread have all come.
        for (var left = 100; left > 0 && AFrame() > 400; left--) Thread.Sleep(20);
        // What is cleared up once when a room is quiet may fall into one of them.
        Assert.InRange(Math.Min(AFrame(), AFrame()), 0, 400);
    }
}
