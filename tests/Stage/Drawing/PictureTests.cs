/*
 * Checks pictures read from SVG files: how mistakes are reported, what box and hue a picture has,
 * and when it is made ready. The constructor opens Theatre on a temporary folder, and the tests
 * write files into its art subfolder and name them without folder or ending. Each test that draws
 * makes its own Camera, and Painter.Take then draws one frame. Where waiting is tested, frames are
 * drawn until the pictures have come, and PicturesDrawn and PicturesNew tell how many the last
 * frame showed and had to make.
 */
using System.Numerics;

namespace Mossmere.Stage.Tests;

public sealed class PictureTests : IDisposable
{
    readonly string _folder = Directory.CreateTempSubdirectory("pictures").FullName;
    readonly LogLines _errors = new();

    public PictureTests()
    {
        Directory.CreateDirectory(Path.Combine(_folder, "art"));
        Theatre.Open(new(_folder, _folder));
    }

    public void Dispose()
    {
        _errors.Dispose();
        Theatre.Close();
        Directory.Delete(_folder, recursive: true);
    }

    void Write(string inside) => File.WriteAllText(Path.Combine(_folder, "art/thing.svg"), $"<svg viewBox=\"-50 -80 100 80\">\n{inside}\n</svg>");

    [Theory]
    [InlineData("<papr d=\"M0 0h9v9Z\"/>", ":2: <papr> is no word of ours; did you mean `paper`?")]
    [InlineData("<g>\n<paper d=\"M0 0h9v9Z\" hue=\"bery\"/></g>", ":3: <paper> unknown hue `bery`; did you mean `berry`?")]
    [InlineData("<paper d=\"M0 0h9v9Z\" color=\"berry\"/>", ":2: <paper> has no attribute `color`")]
    [InlineData("<paper d=\"M0 0h9v9Z\" e=\"0 0 9\"/>", ":2: <paper> needs exactly one of d, e and r")]
    [InlineData("<pen d=\"M0 0 R 7\"/>", ":2: <pen> path is broken")]
    [InlineData("<path d=\"M0 0h9v9Z\" fill=\"url(#sky)\"/>", ":2: <path> finds no linearGradient for `url(#sky)`")]
    [InlineData("<g><paper></g>", ":2: ")]
    [InlineData("<g id=\"a\"><copy of=\"a\"/></g>", ":2: <copy> copies itself")]
    public void A_mistake_is_named_with_its_line(string inside, string fault)
    {
        Write(inside);
        Assert.StartsWith("art/thing.svg" + fault, Pictures.Fault("thing"));
        new Node("Camera").Add<Camera>();
        new Node("thing").Add<Sprite>().Picture = "thing";
        // The broken picture is drawn three times, and its fault was asked for before, yet a
        // single line may be logged.
        for (var i = 0; i < 3; i++) Painter.Take(192, 108).Dispose();
        Assert.StartsWith("art/thing.svg" + fault, Assert.Single(_errors));
    }

    [Fact]
    public void A_picture_has_its_box_around_the_pivot_and_takes_another_hue_in_place_of_mere()
    {
        Write("<path d=\"M-50-80h100v80h-100Z\" fill=\"mere\"/>");
        // A hundred units of the file are one of the world, and heights change sign: -80 to 0
        // becomes 0 to 0.8.
        Assert.Equal(new Bounds(new(-0.5f, 0), new(0.5f, 0.8f)), Pictures.Box("thing"));
        Assert.True(Pictures.Exists("thing@berry"));
        Assert.False(Pictures.Exists("thing@bery"));
        new Node("Camera").Add<Camera>();
        var sprite = new Node("thing").Add<Sprite>();
        sprite.Picture = "thing@berry";
        using var image = SkiaSharp.SKBitmap.FromImage(Painter.Take(960, 540));
        // Taken a little above the middle, as the picture stands on its pivot and has nothing
        // below.
        Assert.Equal("#ffdb566c", image.GetPixel(480, 255).ToString());
        Assert.Equal(new Vector2(100, 80), sprite.NativeSize);
        (sprite.Size, sprite.Node.LocalTurn) = (new(200, 80), 90);
        Assert.Equal(0.8f, sprite.Bounds.Size.X, 0.001f);
        Assert.Equal(2, sprite.Bounds.Size.Y, 0.001f);
    }

    /// The title asks for the loading screen's pictures, and so does a hasty child who taps play.
    [Fact]
    public void All_who_ask_for_a_picture_at_once_get_it()
    {
        Write("<path d=\"M0 0h9v9Z\"/>");
        // Keeps the folders and changes the seed alone; with null the pictures come in their own
        // time, so the test must wait for them.
        Theatre.Open(Theatre.Settings with { Seed = null });
        new Node("Camera").Add<Camera>();
        // ToArray makes all eight requests now, before any frame is drawn. Left lazy, the query
        // would ask again at each look.
        var asked = Enumerable.Range(0, 8).Select(_ => Pictures.Bring(["thing"])).ToArray();
        // Draws a frame at each try while it waits, for at most ten seconds.
        Assert.True(SpinWait.SpinUntil(() =>
        {
            Painter.Take(192, 108).Dispose();
            return Array.TrueForAll(asked, static coming => coming.IsCompleted);
        }, 10_000));
    }

    /// The first frame of a night shows them all at once.
    [Fact]
    public void Whatever_is_brought_is_there_also_when_not_all_of_it_can_wait_at_once()
    {
        Theatre.Open(Theatre.Settings with { Seed = null });
        new Node("Camera").Add<Camera>();
        var layers = Enumerable.Range(0, 12).Select(static i => $"layer{i}").ToList();
        // Each layer fills the whole 1920 by 1080 view around its middle, so the twelve together
        // are large.
        foreach (var layer in layers)
            File.WriteAllText(Path.Combine(_folder, $"art/{layer}.svg"), "<svg viewBox=\"-960 -540 1920 1080\"><rect x=\"-960\" y=\"-540\" width=\"1920\" height=\"1080\" fill=\"berry\"/></svg>");
        // As in the program, no context of the thread delays what is told.
        SynchronizationContext.SetSynchronizationContext(null);
        Draw();
        var coming = Pictures.Bring(layers);
        Assert.True(SpinWait.SpinUntil(() =>
        {
            Draw();
            return coming.IsCompleted;
        }, 10_000));
        // The sprites are made after the wait, so the frame below is the first to show the layers;
        // it must draw all twelve and make none.
        layers.ForEach(static layer => new Node(layer).Add<Sprite>().Picture = layer);
        Draw();
        Assert.Equal((layers.Count, 0), (Painter.PicturesDrawn, Painter.PicturesNew));

        static void Draw() => Painter.Take(192, 108).Dispose();
    }

    [Theory]
    [InlineData(1366, 768)]
    [InlineData(1111, 700)]
    public void A_room_cut_into_tiles_shows_no_seam(int width, int height)
    {
        new Node("Camera").Add<Camera>();
        foreach (var left in new[] { 0, 1920 })
        {
            File.WriteAllText(Path.Combine(_folder, $"art/tile{left}.svg"),
                $"<svg viewBox=\"{left} 0 1920 1080\">"
                + $"<clipPath id=\"tile\"><rect x=\"{left}\" width=\"1920\" height=\"1080\"/></clipPath><rect width=\"3840\" height=\"1080\" fill=\"berry\" clip-path=\"url(#tile)\"/></svg>");
            // Both tiles get the same place, since the second file's view box starts at 1920 and
            // so lies 19.2 units further right. The seam is at -12.34 + 19.2 = 6.86, within the
            // view, and an edge blended with the background there would change the colour.
            new Node("tile") { Position = new(-12.34f, 5.4f, 0) }.Add<Sprite>().Picture = $"tile{left}";
        }
        using var image = SkiaSharp.SKBitmap.FromImage(Painter.Take(width, height));
        Assert.All(Enumerable.Range(0, width), x => Assert.Equal("#ffdb566c", image.GetPixel(x, height / 2).ToString()));
    }

    [Fact]
    public void The_next_view_is_there_before_the_camera()
    {
        Write("<path d=\"M0 0h9v9Z\"/>");
        var camera = new Node("Camera").Add<Camera>();
        new Node("thing") { Position = new(12, 0, 0) }.Add<Sprite>().Picture = "thing";
        // The thing at 12 is out of view all this time, so it must be made ready without having
        // been drawn.
        for (var frame = 0; frame < 600; frame++) Draw();
        camera.Node.Position = new(12, 0, 0);
        Draw();
        // The first frame at the new place shows the picture and makes nothing new.
        Assert.Equal((1, 0), (Painter.PicturesDrawn, Painter.PicturesNew));

        // Draws inside Theatre.Step, so that the Theatre's time goes on with the frames.
        static void Draw() => Theatre.Step(static () => Painter.Take(192, 108).Dispose());
    }

    /// There is more just out of view than can be kept for later.
    [Fact]
    public void While_nothing_moves_nothing_is_painted_anew()
    {
        new Node("Camera").Add<Camera>();
        for (var number = 0; number < 10; number++)
        {
            File.WriteAllText(Path.Combine(_folder, $"art/layer{number}.svg"), "<svg viewBox=\"0 0 1920 1080\"><rect width=\"1920\" height=\"1080\" fill=\"berry\"/></svg>");
            new Node("layer") { Position = new(12, 5.4f, 0) }.Add<Sprite>().Picture = $"layer{number}";
        }
        Rest();
        // With the files gone, a picture read again in the second rest would fail and leave a line
        // in the log, so an empty log shows that none was.
        Directory.Delete(Path.Combine(_folder, "art"), recursive: true);
        Rest();
        Assert.Empty(_errors);

        static void Rest()
        {
            for (var frame = 0; frame < 200; frame++) Painter.Take(192, 108).Dispose();
        }
    }
}
