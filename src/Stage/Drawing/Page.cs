using SkiaSharp;

namespace Mossmere.Stage;

/// A big image that holds many rasters, so that the drawing library draws them in one go; or one big raster by itself.
sealed class Page : IDisposable
{
    static readonly SKPaint _replacing = new() { BlendMode = SKBlendMode.Src };

    readonly SKSurface? _surface;
    readonly SKSizeI _size;
    /// Rows of rasters of like height: where each begins, how high it is and how far it is filled.
    readonly List<(int Top, int Height, int Filled)> _rows = [];
    SKImage? _image;

    public Page(SKSizeI size) => (_size, _surface) = (size, Atlas.NewSurface(size));

    public Page(Raster alone)
    {
        _size = alone.Size;
        if (alone.Live is null) _image = Atlas.OnCard(alone.Fresh!);
        else _surface = Atlas.NewSurface(_size);
        Take(alone, default);
    }

    public List<Raster> Rasters { get; } = [];
    public bool IsShared => _surface is not null && Rasters is not [{ Live: not null }];
    /// Takes nothing more, and is about to be emptied.
    public bool IsClosed { get; set; }
    public long Bytes => 4L * _size.Width * _size.Height;
    public long LastShown { get; set; }
    public SKImage Image => _image ??= _surface!.Snapshot();

    /// Takes a fresh raster, or one from another page, if there is room.
    public bool TryPut(Raster raster)
    {
        if (!IsShared || IsClosed || FindSpot(raster.Size) is not { } spot) return false;
        _image?.Dispose();
        _image = null;
        var (image, from) = raster.Page is { } page ? (page.Image, raster.Spot) : (raster.Fresh!, default);
        _surface!.Canvas.DrawImage(image, SKRect.Create(from, raster.Size), SKRect.Create(spot, raster.Size), default(SKSamplingOptions));
        raster.Fresh?.Dispose();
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

    /// With a clear line beside it and below: a picture that is drawn smaller takes in a little of what lies next to it.
    SKPointI? FindSpot(SKSizeI size)
    {
        size += new SKSizeI(1, 1);
        var top = 0;
        for (var i = 0; i < _rows.Count; i++)
        {
            var row = _rows[i];
            top = row.Top + row.Height;
            if (size.Height > row.Height || size.Height < row.Height * 3 / 4 || row.Filled + size.Width > _size.Width) continue;
            _rows[i] = row with { Filled = row.Filled + size.Width };
            return new(row.Filled, row.Top);
        }
        if (top + size.Height > _size.Height || size.Width > _size.Width) return null;
        _rows.Add((top, size.Height, size.Width));
        return new(0, top);
    }

    public void Dispose()
    {
        foreach (var raster in Rasters)
            if (raster.Page == this) raster.Page = null;
        _image?.Dispose();
        _surface?.Dispose();
    }
}
