using SkiaSharp;

namespace Mossmere.Stage;

/// What a shape is painted with: one colour, or a gradient, usually across the shape's own box.
sealed record Ink(SKColor[] Colors, float[]? Stops = null)
{
    /// Ends of a straight gradient; of a round one the middle, and its radius.
    public SKPoint From { get; init; }
    public SKPoint To { get; init; } = new(0.7f, 1);
    public float Radius { get; init; }
    /// The points are pixels of the picture, not shares of the shape's box.
    public bool InPixels { get; init; }

    public static Ink Plain(SKColor color) => new([color]);

    public static Ink Round(SKColor[] colors, float[] stops, float x = 0.36f, float y = 0.3f, float radius = 0.8f) =>
        new(colors, stops) { From = new(x, y), Radius = radius };

    public void Fill(SKPaint paint, SKPath path, float opacity)
    {
        paint.Color = Stops is null ? Faded(Colors[0], opacity) : SKColors.Black.WithAlpha(Byte(opacity));
        paint.Shader = Stops is null ? null : Shader(path);
    }

    SKShader Shader(SKPath path)
    {
        var box = path.TightBounds;
        var across = InPixels ? SKMatrix.Identity : new SKMatrix(box.Width, 0, box.Left, 0, box.Height, box.Top, 0, 0, 1);
        return Radius > 0
            ? SKShader.CreateRadialGradient(From, Radius, Colors, Stops, SKShaderTileMode.Clamp, across)
            : SKShader.CreateLinearGradient(From, To, Colors, Stops, SKShaderTileMode.Clamp, across);
    }

    public static SKColor Faded(SKColor color, float opacity) => color.WithAlpha(Byte(color.Alpha / 255f * opacity));
    static byte Byte(float share) => (byte)MathF.Round(Math.Clamp(share, 0, 1) * 255);
}
