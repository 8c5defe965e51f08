/*
 * Checks LivePicture, a picture whose pixels are painted while it is shown, in two ways. Some
 * tests put it on a Sprite with Show and look at colours in the drawn scene through Seen and
 * SeenAt; others read its pixels directly with Row, which needs no drawing. A hundred pixels make
 * one unit of the world, and rows count upwards from the lower edge. The remaining tests cover
 * files, which must come back unchanged or be refused, and pictures taken by a camera.
 */
using SkiaSharp;

namespace Mossmere.Stage.Tests;

public sealed class LivePictureTests : DrawnScene
{
    static readonly Pixel _red = new(255, 0, 0);

    static Sprite Show(LivePicture picture, float x = 0)
    {
        var sprite = new Node("live") { Position = new(x, 0, 0) }.Add<Sprite>();
        sprite.Live = picture;
        return sprite;
    }

    [Fact]
    public void What_is_painted_shows_at_once_there_and_nowhere_else()
    {
        var picture = new LivePicture(400, 200);
        var sprite = Show(picture);
        // 400 by 200 pixels are 4 by 2 units around a pivot in the middle, so pixel (x, y) is seen
        // at (x / 100 - 2, y / 100 - 1).
        Assert.Equal(new Bounds(new(-2, -1), new(2, 1)), sprite.Bounds);
        // Draws the empty picture once, so that the disc below changes something already shown.
        Assert.Equal(Black, Seen(0, 0));
        picture.Disc(300, 50, 30, _red);
        // The disc's centre (300, 50) is seen at (1, -0.5). The other points are its mirror images
        // above and to the left, and one 50 pixels aside, beyond the radius of 30.
        Assert.Equal([Red, Black, Black, Black], SeenAt(new(1, -0.5f), new(1, 0.5f), new(-1, -0.5f), new(1.5f, -0.5f)));
        // A clear colour replaces the paint instead of being mixed with it, so this rubs the red
        // out.
        picture.Disc(300, 50, 30, default);
        picture.Disc(390, 190, 30, new(0, 0, 255));
        Assert.Equal([Black, Blue], SeenAt(new(1, -0.5f), new(1.9f, 0.9f)));
        // Half clear is mixed with what lies behind, and a picture that lay still for long changes too.
        Square(Green).Order = -1;
        for (var i = 0; i < 50; i++) Seen(0, 0);
        picture.Fill(new(255, 0, 0, 128));
        Assert.Equal([0.5f, 0.5f, 0], [.. new[] { Seen(0, 0) }.SelectMany(seen => new[] { seen.R, seen.G, seen.B }).Select(part => MathF.Round(part, 1))]);
        // What the Painter holds is let go, and the next draw must bring the picture back with its
        // paint.
        Painter.Release();
        Assert.Equal(0.5f, Seen(0, 0).R, 0.01f);
        var likeness = sprite.Node.Likeness();
        likeness.Position = new(6, 0, 0);
        Assert.Equal(0.5f, Seen(6, 0).R, 0.01f);
    }

    [Fact]
    public void What_is_seen_later_is_seen_whole()
    {
        var picture = new LivePicture(400, 200);
        Show(picture);
        Assert.Equal(Black, Seen(0, 0));
        picture.IsSeenLater = true;
        picture.Disc(100, 100, 30, _red);
        // The two discs lie far apart, so both changes must be kept until the flag is cleared, not
        // just the latest.
        picture.Disc(300, 100, 30, _red);
        Assert.Equal([Black, Black], SeenAt(new(-1, 0), new(1, 0)));
        picture.IsSeenLater = false;
        Assert.Equal([Red, Red], SeenAt(new(-1, 0), new(1, 0)));
    }

    [Fact]
    public void A_stroke_that_leaves_the_picture_does_not_stop_the_drawing()
    {
        var picture = new LivePicture(400, 200);
        Show(picture);
        // The centre runs from 350 to 449 and crosses the right edge at 400, so discs are cut
        // there and the last ones miss the picture.
        for (var x = 350; x < 450; x++) picture.Disc(x, 100, 12, _red);
        Assert.Equal(Red, Seen(1.9f, 0));
        // This disc and the next just touch the picture from outside: 212 - 12 = 200 and -12 + 12
        // = 0.
        picture.Disc(200, 212, 12, _red);
        picture.Disc(-12, 100, 12, _red);
        Assert.Equal([Red, Black], SeenAt(new(1.9f, 0), default));
    }

    [Fact]
    public void A_disc_has_the_size_asked_for_and_may_only_deepen_the_paint()
    {
        var picture = new LivePicture(20, 10);
        picture.Disc(5, 5, 1, _red);
        // A radius of 1 has an area of about 3.14, and three pixels are painted.
        Assert.Equal(3, Enumerable.Range(0, 10).Sum(y => picture.Row(y).ToArray().Count(pixel => pixel == _red)));
        picture.Disc(5, 5, 3, new(0, 0, 255), 0.1f);
        // At a strength of 0.1 a clear pixel gets an alpha of 25, a tenth of 255 cut to a whole
        // number. The pixel already at 255 keeps its alpha and takes the new hue.
        Assert.Equal([new Pixel(0, 0, 255), new Pixel(0, 0, 255, 25)], picture.Row(5)[5..7].ToArray());
        // The centre is far outside, yet the disc reaches to -900 + 999 = 99 and so across the
        // whole width of 20.
        picture.Disc(-900, 4, 999, _red);
        Assert.Equal(_red, picture.Row(4)[0]);
    }

    [Fact]
    public void A_painting_comes_back_from_its_file_as_it_was()
    {
        var picture = new LivePicture(30, 20, new(0, 0));
        // A nearly clear colour shows losses best: multiplied by its alpha and rounded, 10 would
        // become 2 and come back as 13.
        picture.Disc(3, 15, 3, new(10, 20, 30, 40));
        var read = LivePicture.Read(picture.ToPng(), new(0, 0))!;
        for (var y = 0; y < 20; y++) Assert.Equal(picture.Row(y).ToArray(), read.Row(y).ToArray());
        var resized = read.Resized(60, 40);
        // Twice the size takes row 15, column 3 to row 30, column 6. The pivot in the corner is
        // kept too, as the bounds below start at zero.
        Assert.Equal(new Pixel(10, 20, 30, 40), resized.Row(30)[6]);
        Assert.Equal(new Bounds(default, new(0.6f, 0.4f)), Show(resized).Bounds);
    }

    [Fact]
    public void Only_whole_pictures_are_read()
    {
        using var bitmap = new SKBitmap(64, 64);
        // Few pixels in all, 40,000, but 5000 in a row.
        using var blank = new SKBitmap(5000, 8);
        byte[] Encoded(SKBitmap of, SKEncodedImageFormat format) => of.Encode(format, 90).ToArray();
        var (png, jpeg) = (Encoded(bitmap, SKEncodedImageFormat.Png), Encoded(bitmap, SKEncodedImageFormat.Jpeg));
        Assert.Equal(64, LivePicture.Read(png)!.Width);
        Assert.Equal(64, LivePicture.Read(jpeg)!.Width);
        // The cut of 20 bytes ends inside the PNG header, after the width and before the height.
        // WebP is a whole picture, but of a kind not taken. Each of the seven must give null and
        // one logged error.
        byte[][] unfit =
        [
            [], "<html>not found</html>"u8.ToArray(), png[..(png.Length / 2)], jpeg[..(jpeg.Length / 2)], png[..20],
            Encoded(blank, SKEncodedImageFormat.Png), Encoded(bitmap, SKEncodedImageFormat.Webp),
        ];
        foreach (var bad in unfit)
            Assert.Null(LivePicture.Read(bad));
        Assert.Equal(7, Errors.Count);
    }

    [Fact]
    public void A_camera_that_is_off_takes_a_picture_of_what_it_looks_at()
    {
        Square(Red, x: 40);
        Square(Blue);
        var photographer = new Node("photo") { Position = new(40, 0, 0) }.Add<Camera>();
        (photographer.HalfHeight, photographer.IsOn) = (2, false);
        var photo = LivePicture.Of(photographer, 300, 200);
        // A half height of 2 makes 200 rows 4 units, so 50 pixels are one unit. Column 150 is the
        // middle of the red square; column 10 is 2.8 units to its left, where nothing is, and
        // stays clear instead of black.
        Assert.Equal([_red, new Pixel(0, 0, 0, 0)], [photo.Row(100)[150], photo.Row(100)[10]]);
        Assert.Equal(Blue, Seen(0, 0));
        var icon = LivePicture.Of("ui/apps/cloud_baker", 256, 256)!;
        Assert.Equal(255, icon.Row(128)[128].A);
        Assert.Null(LivePicture.Of("ui/apps/none", 256, 256));
    }
}
