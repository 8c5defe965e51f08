using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using SkiaSharp;

namespace Mossmere.Stage;

/// A live picture as it is shown at one size: each of its pixels is the mean of a square of the picture's.
sealed class LiveRaster
{
    public const int LargestSquare = 8;

    /// Pixels that go onto the page at a time. Memory for so few lies ready; more would need fresh memory, which is slow.
    const int AtATime = 1 << 15;

    /// Fingers in different corners do not make everything between them change. This many can be told apart.
    const int MostPlaces = 8;

    readonly LivePicture _live;
    readonly List<SKRectI> _changed = [];

    public LiveRaster(LivePicture live, int square)
    {
        (_live, Square) = (live, square);
        var corner = live.Picture.Box.Location;
        Raster = Raster.Of(this, 1f / square, new((int)MathF.Round(corner.X / square), (int)MathF.Round(corner.Y / square)), Shrunk(new(0, 0, live.Width, live.Height)).Size);
    }

    /// Pixels a side.
    public int Square { get; }
    public Raster Raster { get; }

    /// Pixels of the picture in this box are others now.
    public void Change(SKRectI box)
    {
        var place = _changed.Count - 1;
        while (place >= 0 && !_changed[place].IntersectsWith(box)) place--;
        if (place < 0 && _changed.Count < MostPlaces) _changed.Add(box);
        else _changed[Math.Max(0, place)] = SKRectI.Union(_changed[Math.Max(0, place)], box);
    }

    /// Brings onto the page what has changed, all of it when the page is new.
    public void BringOnto(Page page, bool isNew)
    {
        if (isNew) Change(new(0, 0, _live.Width, _live.Height));
        foreach (var place in _changed)
        {
            var shrunk = Shrunk(place);
            var rows = Math.Max(1, AtATime / shrunk.Width);
            for (var top = shrunk.Top; top < shrunk.Bottom; top += rows)
            {
                using var strip = Shrink(new(shrunk.Left, top, shrunk.Right, Math.Min(top + rows, shrunk.Bottom)));
                page.Replace(strip, new(shrunk.Left, top));
            }
        }
        _changed.Clear();
    }

    SKRectI Shrunk(SKRectI box) => new(box.Left / Square, box.Top / Square, (box.Right + Square - 1) / Square, (box.Bottom + Square - 1) / Square);

    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    SKImage Shrink(SKRectI box)
    {
        if (Square == 1) return _live.Copy(box);
        using var bitmap = new SKBitmap(new SKImageInfo(box.Width, box.Height, Atlas.PixelOrder));
        var means = MemoryMarshal.Cast<byte, Pixel>(bitmap.GetPixelSpan());
        for (var y = box.Top; y < box.Bottom; y++)
            for (var x = box.Left; x < box.Right; x++) means[(y - box.Top) * box.Width + x - box.Left] = Mean(x * Square, y * Square);
        // Or it would be copied.
        bitmap.SetImmutable();
        return SKImage.FromBitmap(bitmap);
    }

    /// Weighed by how opaque they are.
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    Pixel Mean(int left, int top)
    {
        var (r, g, b, a) = (0, 0, 0, 0);
        for (var y = top; y < Math.Min(_live.Height, top + Square); y++)
            foreach (var pixel in _live.Row(_live.Height - 1 - y)[left..Math.Min(_live.Width, left + Square)])
                (r, g, b, a) = (r + pixel.R * pixel.A, g + pixel.G * pixel.A, b + pixel.B * pixel.A, a + pixel.A);
        var count = Square * Square;
        return new((byte)(r / 255 / count), (byte)(g / 255 / count), (byte)(b / 255 / count), (byte)(a / count));
    }
}
