using System.Numerics;
using SkiaSharp;

namespace Mossmere.Stage;

/// Draws the scene as it stands: the logical screen, letterboxed into a canvas of any size.
public static class Painter
{
    static readonly Brush _brush = new();
    static readonly Supply _supply = new(_brush);
    static readonly Easel _easel = new(_brush);
    static readonly StillBack _back = new(_easel);

    /// How many were in view at the last drawing.
    public static int PicturesDrawn => _brush.Dabs.Count;
    /// How many came onto the graphics card during it.
    public static int PicturesNew => Atlas.New;

    public static void Draw(SKCanvas canvas, int width, int height) => Draw(canvas, width, height, isPatient: false);

    /// Tells how large the next drawings will be, so that nothing is made ready at a wrong size before the first one.
    public static float Measure(int width, int height) =>
        Pictures.ScreenScale = Math.Min(width / Camera.ScreenWidth, height / Camera.ScreenHeight);

    static void Draw(SKCanvas canvas, int width, int height, bool isPatient)
    {
        var scale = Measure(width, height);
        var (left, top) = (MathF.Round((width - Camera.ScreenWidth * scale) / 2), MathF.Round((height - Camera.ScreenHeight * scale) / 2));
        if (Atlas.BeginFrame(canvas.Context)) Rehearsal.Paint(canvas, _brush, _easel);
        _brush.Begin(Camera.All);
        for (var i = 0; i < Camera.All.Count; i++)
            if (Camera.All[i] is { Lens: null, IsActive: true } camera) _brush.Look(camera, ViewOf(camera, scale, left, top));
        _supply.Fetch(isPatient);
        canvas.Clear(SKColors.Black);
        var done = _back.Paint(canvas, new(width, height), _brush);
        _easel.Paint(canvas, done, _brush.Dabs.Count - done);
    }

    /// The scene as it stands in a file of its own; one named .jpg is small.
    public static void Save(string file, int width = (int)Camera.ScreenWidth, int height = (int)Camera.ScreenHeight)
    {
        using var image = Take(width, height);
        using var data = image.Encode(Path.GetExtension(file) == ".jpg" ? SKEncodedImageFormat.Jpeg : SKEncodedImageFormat.Png, 85);
        using var stream = File.Create(file);
        data.SaveTo(stream);
    }

    /// The scene as it stands, as pixels.
    public static SKImage Take(int width = (int)Camera.ScreenWidth, int height = (int)Camera.ScreenHeight)
    {
        using var surface = Atlas.NewSurface(new(width, height));
        Draw(surface.Canvas, width, height, isPatient: true);
        return PixelsOf(surface);
    }

    /// What one camera sees, as pixels, whether it is on or off. Its height is in the picture, and as much at the sides as there is room for.
    public static SKImage Take(Camera camera, int width, int height)
    {
        using var surface = Atlas.NewSurface(new(width, height));
        var scale = height / (2 * camera.HalfHeight);
        var eye = camera.Node.Position;
        var toCanvas = Matrix3x2.CreateTranslation(-eye.X, -eye.Y) * Matrix3x2.CreateScale(scale, -scale) * Matrix3x2.CreateTranslation(width / 2f, height / 2f);
        _brush.Begin([camera]);
        _brush.Look(camera, new(toCanvas, new(0, 0, width, height), false, -1, -1));
        _supply.Fetch(isPatient: true);
        _easel.Paint(surface.Canvas, 0, _brush.Dabs.Count);
        return PixelsOf(surface);
    }

    static SKImage PixelsOf(SKSurface surface)
    {
        var image = surface.Snapshot();
        if (!image.IsTextureBacked) return image;
        using (image) return image.ToRasterImage(true);
    }

    /// Gives back all that lives on the graphics card. To be called before the window's graphics end.
    public static void Release()
    {
        _back.Release();
        Atlas.Clear();
    }

    /// Nothing can be asked of the graphics card any more. What is still to be drawn, the processor draws.
    public static void GiveUpCard()
    {
        Atlas.GiveUpCard();
        Release();
    }

    /// The world moves by whole pixels under a camera, so that nothing shimmers when it pans.
    static View ViewOf(Camera camera, float scale, float left, float top)
    {
        var toCanvas = camera.ToScreen * new Matrix3x2(scale, 0, 0, -scale, left, top + Camera.ScreenHeight * scale);
        toCanvas.Translation = new(MathF.Round(toCanvas.M31), MathF.Round(toCanvas.M32));
        var (min, max) = (camera.Viewport.Min, camera.Viewport.Max);
        // Outwards to whole pixels: no dark line at the edge of a screen that is nearly 16 by 9.
        var frame = SKRectI.Ceiling(new SKRect(
            left + min.X * Camera.ScreenWidth * scale, top + (1 - max.Y) * Camera.ScreenHeight * scale,
            left + max.X * Camera.ScreenWidth * scale, top + (1 - min.Y) * Camera.ScreenHeight * scale), outwards: true);
        return new(toCanvas, frame, false, -1, -1);
    }
}
