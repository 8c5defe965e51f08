using System.Numerics;
using System.Runtime.InteropServices;
using SkiaSharp;

namespace Mossmere.Stage;

/// A picture made of pixels that may change at any time: painted on, photographed, or read from a file. `Sprite.Live` shows it.
/// Only what has changed goes to the graphics card, before the next drawing. It needs no tidying up.
public sealed partial class LivePicture
{
    /// Pixels a side.
    public const int Largest = 4096;

    readonly byte[] _pixels;
    readonly List<LiveRaster> _rasters = [];
    SKRectI _unseen;

    /// Clear at first. The pivot is a part of the size, 0 0 = the lower left corner.
    public LivePicture(int width, int height, Vector2? pivot = null)
    {
        if (width is < 1 or > Largest || height is < 1 or > Largest) throw new ArgumentOutOfRangeException(nameof(width), $"{width}x{height} pixels");
        (Width, Height, _pixels) = (width, height, new byte[4 * width * height]);
        var (left, top) = ((pivot?.X ?? 0.5f) * width, (1 - (pivot?.Y ?? 0.5f)) * height);
        Picture = new(SKRect.Create(-left, -top, width, height), null);
    }

    public int Width { get; }
    public int Height { get; }

    internal Picture Picture { get; }
    /// Another one after every change.
    internal int Version { get; private set; }

    Vector2 Pivot => new(-Picture.Box.Left / Width, Picture.Box.Bottom / Height);

    SKImageInfo Info => new(Width, Height, SKColorType.Rgba8888, SKAlphaType.Unpremul);

    /// A row of pixels to read or write; 0 is the lowest. Whoever writes says so with `Change`.
    public Span<Pixel> Row(int y) => MemoryMarshal.Cast<byte, Pixel>(_pixels.AsSpan(4 * Width * (Height - 1 - y), 4 * Width));

    /// Pixels in this box were written; what lies outside the picture does not matter.
    public void Change(int x, int y, int width, int height)
    {
        var box = SKRectI.Intersect(new(x, Height - y - height, x + width, Height - y), new(0, 0, Width, Height));
        // Boxes that only touch have an intersection without pixels, which `IsEmpty` does not call empty.
        if (box.Width <= 0 || box.Height <= 0) return;
        if (IsSeenLater) _unseen = _unseen.IsEmpty ? box : SKRectI.Union(_unseen, box);
        else Tell(box);
    }

    void Tell(SKRectI box)
    {
        Version++;
        foreach (var raster in _rasters) raster.Change(box);
    }

    /// As long as it is so, changes gather; then they are seen together.
    public bool IsSeenLater
    {
        get;
        set
        {
            field = value;
            if (value || _unseen.IsEmpty) return;
            Tell(_unseen);
            _unseen = SKRectI.Empty;
        }
    }

    Span<Pixel> All => MemoryMarshal.Cast<byte, Pixel>(_pixels.AsSpan());

    /// Nothing is to be seen in it.
    public bool IsClear
    {
        get
        {
            foreach (var pixel in All)
                if (pixel.A > 0) return false;
            return true;
        }
    }

    public void Fill(Pixel color)
    {
        All.Fill(color);
        Change(0, 0, Width, Height);
    }

    public LivePicture Copy()
    {
        var copy = new LivePicture(Width, Height, Pivot);
        _pixels.CopyTo(copy._pixels, 0);
        return copy;
    }

    /// Clear where it reaches beyond this one.
    public LivePicture Part(int x, int y, int width, int height)
    {
        var part = new LivePicture(width, height);
        var (from, to) = (Math.Max(0, -x), Math.Min(width, Width - x));
        for (var row = Math.Max(0, -y); from < to && row < Math.Min(height, Height - y); row++) Row(y + row)[(x + from)..(x + to)].CopyTo(part.Row(row)[from..]);
        return part;
    }

    /// Paints a disc: all pixels no farther than the radius from the middle one, except the last column and row. The old paint is replaced;
    /// below 1, the share says how far it only becomes as opaque as the new one.
    public void Disc(int x, int y, int radius, Pixel color, float share = 1) => DiscOf(x, y, radius, (row, from, to) =>
    {
        var painted = Row(row)[from..to];
        if (share >= 1) painted.Fill(color);
        else foreach (ref var pixel in painted) pixel = color with { A = (byte)(pixel.A + (color.A - pixel.A) * share) };
    });

    /// The same with any paint: it is told each row of the disc, its first pixel and the one behind its last.
    public void DiscOf(int x, int y, int radius, Action<int, int, int> paint)
    {
        for (var row = Math.Max(0, y - radius); row < Math.Min(Height, y + radius); row++)
        {
            var half = (int)Math.Sqrt((double)radius * radius - (double)(row - y) * (row - y));
            var (from, to) = (Math.Max(0, x - half), Math.Min(Width, Math.Min(x + half + 1, x + radius)));
            if (from < to) paint(row, from, to);
        }
        Change(x - radius, y - radius, 2 * radius, 2 * radius);
    }

    /// What to show at a scale. Where it is small, a square of pixels becomes one: smoother, and less to bring to the graphics card.
    internal Raster At(float scale)
    {
        var square = 1;
        while (scale * square <= 0.5f && square < LiveRaster.LargestSquare) square *= 2;
        var raster = _rasters.Find(raster => raster.Square == square);
        if (raster is null) _rasters.Add(raster = new(this, square));
        return raster.Raster;
    }

    /// Pixels in a box, which is counted from the upper left corner, for the drawing library.
    internal SKImage Copy(SKRectI box)
    {
        using var all = Peek();
        using var part = all.Pixels.ExtractSubset(box)!;
        return SKImage.FromPixelCopy(part)!;
    }

    Held Peek() => new(_pixels, Info);

    /// The pixels for the drawing library, which must not move meanwhile.
    readonly struct Held : IDisposable
    {
        readonly GCHandle _handle;

        public Held(byte[] pixels, SKImageInfo info)
        {
            _handle = GCHandle.Alloc(pixels, GCHandleType.Pinned);
            Pixels = new(info, _handle.AddrOfPinnedObject());
        }

        public SKPixmap Pixels { get; }

        public void Dispose()
        {
            Pixels.Dispose();
            _handle.Free();
        }
    }
}
