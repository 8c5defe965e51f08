using SkiaSharp;

namespace Mossmere.Stage;

/// A big image that holds many rasters, so that the drawing library draws them in one go; or one big raster by itself.
/// What may change is put together in main memory and brought to the graphics card as a whole: some drivers wait, at every use, for an image that was drawn there.
sealed class Page : IDisposable
{
    static readonly SKPaint _replacing = new() { BlendMode = SKBlendMode.Src };

    readonly SKSurface? _surface;
    readonly SKSizeI _size;
    /// How far down the page is filled, from left to right: each from its own place to that of the next.
    readonly List<(int Left, int Bottom)> _filled = [(0, 0)];
    SKImage? _image;

    /// To be shared.
    public Page() => (_size, _surface) = (PageMemory.Size, PageMemory.Take());

    public Page(Raster alone)
    {
        _size = alone.Size;
        if (alone.Live is null) _image = Atlas.OnCard(alone.Fresh!);
        else _surface = PageMemory.New(_size);
        Take(alone, default);
    }

    public List<Raster> Rasters { get; } = [];
    public bool IsShared => _surface is not null && Rasters is not [{ Live: not null }];
    /// Takes nothing more, and is about to be emptied.
    public bool IsClosed { get; set; }
    public long Bytes => 4L * _size.Width * _size.Height;
    public long LastShown { get; set; }
    public SKImage Image
    {
        get
        {
            Bring();
            return _image!;
        }
    }

    /// Brings it to the graphics card unless it lies there as it is, and tells whether it did.
    public bool Bring()
    {
        if (_image is not null) return false;
        _image = Atlas.OnCard(_surface!.Snapshot());
        return true;
    }

    /// Takes a fresh raster, or one from another page, if there is room.
    public bool TryPut(Raster raster)
    {
        if (!IsShared || IsClosed || FindSpot(raster.Size) is not { } spot) return false;
        _image?.Dispose();
        _image = null;
        var (pixels, from) = raster.Page is { } page ? (page._surface!.Snapshot(), raster.Spot) : (raster.Fresh!, default);
        using (pixels) _surface!.Canvas.DrawImage(pixels, SKRect.Create(from, raster.Size), SKRect.Create(spot, raster.Size), default(SKSamplingOptions), _replacing);
        Take(raster, spot);
        return true;
    }

    /// Other pixels for a part of a live picture.
    public void Replace(SKImage part, SKPointI at)
    {
        _image?.Dispose();
        _image = null;
        _surface!.Canvas.DrawImage(part, at.X, at.Y, default(SKSamplingOptions), _replacing);
    }

    void Take(Raster raster, SKPointI spot)
    {
        (raster.Spot, raster.Page) = (spot, this);
        raster.Fresh = null;
        Rasters.Add(raster);
    }

    /// The highest there is, with a clear line beside it and below: a picture that is drawn smaller takes in a little of what lies next to it.
    SKPointI? FindSpot(SKSizeI size)
    {
        size += new SKSizeI(1, 1);
        SKPointI? best = null;
        for (var i = 0; i < _filled.Count && _filled[i].Left + size.Width <= _size.Width; i++)
        {
            var (left, top) = _filled[i];
            for (var next = i + 1; next < _filled.Count && _filled[next].Left < left + size.Width; next++) top = Math.Max(top, _filled[next].Bottom);
            if (top + size.Height <= _size.Height && (best is null || top < best.Value.Y)) best = new(left, top);
        }
        if (best is { } spot) Fill(spot.X, spot.X + size.Width, spot.Y + size.Height);
        return best;
    }

    void Fill(int left, int right, int bottom)
    {
        var first = _filled.FindIndex(place => place.Left == left);
        var last = _filled.FindLastIndex(place => place.Left <= right);
        var beyond = _filled[last].Bottom;
        _filled.RemoveRange(first, last - first + 1);
        _filled.InsertRange(first, right < _size.Width ? [(left, bottom), (right, beyond)] : [(left, bottom)]);
    }

    public void Dispose()
    {
        foreach (var raster in Rasters)
            if (raster.Page == this) raster.Page = null;
        if (IsShared) PageMemory.Return(_surface!, _image);
        else
        {
            _image?.Dispose();
            _surface?.Dispose();
        }
    }
}
