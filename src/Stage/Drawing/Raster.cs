using System.Runtime.InteropServices;
using SkiaSharp;

namespace Mossmere.Stage;

/// The pixels of a picture at one scale: first an image of its own, then a spot on a page of the atlas.
sealed class Raster
{
    /// How far a painting may reach over its box, for glows and drops.
    public const float Overhang = 40;

    public float Scale { get; private init; }
    /// The upper left corner, seen from the pivot, in raster pixels.
    public SKPointI Corner { get; private init; }
    public SKSizeI Size { get; private init; }
    public long Bytes => 4L * Size.Width * Size.Height;
    public long LastShown { get; set; }

    /// Not yet on a page.
    public SKImage? Fresh { get; set; }
    public Page? Page { get; set; }
    public SKPointI Spot { get; set; }
    /// Its pixels are these, and go on changing. It has a page to itself.
    public LiveRaster? Live { get; private init; }
    public bool IsLost => Fresh is null && Page is null && Size.Width > 0;

    public static Raster Of(LiveRaster live, float scale, SKPointI corner, SKSizeI size) => new() { Scale = scale, Corner = corner, Size = size, Live = live };

    public static Raster Of(SKPicture painted, SKRect box, float scale, bool isLayer)
    {
        if (!isLayer) box.Inflate(Overhang, Overhang);
        var whole = WholePixels(box, scale);
        var corner = whole.Location;
        using var sheet = new Sheet(whole.Size);
        using (var surface = SKSurface.Create(sheet.Pixels))
        {
            var canvas = surface.Canvas;
            canvas.Clear();
            if (isLayer)
            {
                // Its edges fall between pixels, so that they are not half clear.
                canvas.Scale(whole.Width / box.Width, whole.Height / box.Height);
                canvas.Translate(-box.Left, -box.Top);
            }
            else
            {
                canvas.Translate(-corner.X, -corner.Y);
                canvas.Scale(scale);
            }
            canvas.DrawPicture(painted);
        }
        var used = Used(sheet.Pixels);
        using var kept = sheet.Pixels.ExtractSubset(used);
        return new()
        {
            Scale = scale,
            Corner = corner + new SKSizeI(used.Left, used.Top),
            Size = used.Size,
            Fresh = kept is null ? null : SKImage.FromPixelCopy(kept),
        };
    }

    /// The pixels that a box touches at a scale.
    public static SKRectI WholePixels(SKRect box, float scale)
    {
        var (left, top) = ((int)MathF.Floor(box.Left * scale + 0.01f), (int)MathF.Floor(box.Top * scale + 0.01f));
        var (right, bottom) = ((int)MathF.Ceiling(box.Right * scale - 0.01f), (int)MathF.Ceiling(box.Bottom * scale - 0.01f));
        return new(left, top, Math.Max(left + 1, right), Math.Max(top + 1, bottom));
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
