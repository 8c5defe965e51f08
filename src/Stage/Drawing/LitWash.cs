/*
 * Multiplies what is on a canvas by one colour, and by a brighter one where gleams fall. `Paint`
 * washes the four strips around the gleams' common box directly, then lays a small picture of the
 * gleams over the box. That picture starts in the wash's colour, so box and strips meet without a
 * seam.
 */
using SkiaSharp;

namespace Mossmere.Stage;

/// Colours a canvas all over but where lights shine.
sealed class LitWash
{
    /// Light is soft, so it is worked out on a small picture.
    const int Coarse = 16;

    static readonly SKSamplingOptions _smooth = new(SKFilterMode.Linear);

    readonly SKPaint _light = new() { BlendMode = SKBlendMode.Screen };
    readonly SKPaint _wash = new() { BlendMode = SKBlendMode.Modulate };

    public void Paint(SKCanvas canvas, Color color, List<Gleam> gleams)
    {
        var whole = canvas.DeviceClipBounds;
        var lit = SKRectI.Intersect(whole, Around(gleams));
        _wash.Color = color.ToSkia();
        // Boxes and gleams are in device pixels from here on; the matrix stays reset for the
        // caller.
        canvas.ResetMatrix();
        canvas.DrawRect(new(whole.Left, whole.Top, whole.Right, lit.Top), _wash);
        canvas.DrawRect(new(whole.Left, lit.Bottom, whole.Right, whole.Bottom), _wash);
        canvas.DrawRect(new(whole.Left, lit.Top, lit.Left, lit.Bottom), _wash);
        canvas.DrawRect(new(lit.Right, lit.Top, whole.Right, lit.Bottom), _wash);
        // With no gleam in view the strips have covered the whole clip already.
        if (lit.Width <= 0 || lit.Height <= 0) return;
        using var surface = SKSurface.Create(new SKImageInfo((lit.Width + Coarse - 1) / Coarse, (lit.Height + Coarse - 1) / Coarse));
        surface.Canvas.Clear(color.ToSkia());
        surface.Canvas.Scale(1f / Coarse);
        surface.Canvas.Translate(-lit.Left, -lit.Top);
        foreach (var gleam in gleams) Paint(surface.Canvas, gleam);
        using var image = surface.Snapshot();
        // White multiplies by one, so the picture keeps its own colours.
        _wash.Color = SKColors.White;
        // The surface's size was rounded up, the source box is not: 100 lit pixels make 7 coarse
        // ones, of which 6.25 are drawn. Otherwise the light would be squeezed.
        canvas.DrawImage(image, new SKRect(0, 0, (float)lit.Width / Coarse, (float)lit.Height / Coarse), lit, _smooth, _wash);
    }

    static SKRectI Around(List<Gleam> gleams)
    {
        var all = SKRect.Empty;
        foreach (var (_, centre, radius, _) in gleams)
        {
            var box = new SKRect(centre.X - radius, centre.Y - radius, centre.X + radius, centre.Y + radius);
            all = all.IsEmpty ? box : SKRect.Union(all, box);
        }
        return SKRectI.Ceiling(all, outwards: true);
    }

    void Paint(SKCanvas canvas, in Gleam gleam)
    {
        var centre = new SKPoint(gleam.Centre.X, gleam.Centre.Y);
        var bright = gleam.Tint.ToSkia();
        // An alpha of 200 stays whole up to 0.15 of the radius, is 110 at half and 0 at the rim.
        using var fading = SKShader.CreateRadialGradient(centre, gleam.Radius, [bright, bright.WithAlpha((byte)(bright.Alpha * 0.55f)), bright.WithAlpha(0)], [0.15f, 0.5f, 1], SKShaderTileMode.Clamp);
        _light.Shader = fading;
        canvas.DrawCircle(centre, gleam.Radius, _light);
    }
}
