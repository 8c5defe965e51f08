using System.Runtime.InteropServices;
using SkiaSharp;

namespace Mossmere.Stage;

/// The pixels of a picture at one scale: first an image of its own, then a spot on a page of the atlas.
sealed class Raster
{
    /// How far a painting may reach over its box, for glows and drops.
    const float Overhang = 40;

    public float Scale { get; private init; }
    /// The upper left corner, seen from the pivot, in raster pixels.
    public SKPointI Corner { get; private init; }
    public SKSizeI Size { get; private init; }
    public long LastShown { get; set; }

    /// Not yet on a page.
    public SKImage? Fresh { get; set; }
    public Page? Page { get; set; }
    public SKPointI Spot { get; set; }
    public bool IsLost => Fresh is null && Page is null && Size.Width > 0;

    public static Raster Of(SKPicture painted, SKRect box, float scale, bool isLayer)
    {
        if (!isLayer) box.Inflate(Overhang, Overhang);
        var corner = new SKPointI((int)MathF.Floor(box.Left * scale), (int)MathF.Floor(box.Top * scale));
        var info = new SKImageInfo(
            Math.Max(1, (int)MathF.Ceiling(box.Right * scale - 0.01f) - corner.X), Math.Max(1, (int)MathF.Ceiling(box.Bottom * scale - 0.01f) - corner.Y));
        using var bitmap = new SKBitmap(info);
        using (var canvas = new SKCanvas(bitmap))
        {
            canvas.Clear();
            canvas.Translate(-corner.X, -corner.Y);
            canvas.Scale(scale);
            canvas.DrawPicture(painted);
        }
        using var pixels = bitmap.PeekPixels();
        var used = isLayer ? info.Rect : Used(pixels);
        using var kept = pixels.ExtractSubset(used);
        return new()
        {
            Scale = scale,
            Corner = corner + new SKSizeI(used.Left, used.Top),
            Size = used.Size,
            Fresh = kept is null ? null : SKImage.FromPixelCopy(kept),
        };
    }

    /// The box around all that is painted, with a clear edge of one pixel so that turned pictures have smooth sides.
    static SKRectI Used(SKPixmap pixels)
    {
        var (left, top, right, bottom) = (pixels.Width, pixels.Height, -1, -1);
        for (var y = 0; y < pixels.Height; y++)
        {
            var row = MemoryMarshal.Cast<byte, uint>(pixels.GetPixelSpan().Slice(y * pixels.RowBytes, pixels.Width * 4));
            var first = row.IndexOfAnyExcept(0u);
            if (first < 0) continue;
            (left, right) = (Math.Min(left, first), Math.Max(right, row.LastIndexOfAnyExcept(0u)));
            (top, bottom) = (Math.Min(top, y), y);
        }
        return right < 0 ? SKRectI.Empty
            : new(Math.Max(0, left - 1), Math.Max(0, top - 1), Math.Min(pixels.Width, right + 2), Math.Min(pixels.Height, bottom + 2));
    }
}
