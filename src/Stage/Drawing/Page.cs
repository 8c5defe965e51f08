using SkiaSharp;

namespace Mossmere.Stage;

/// A big image that holds many rasters, so that the drawing library draws them in one go; or one big raster by itself.
sealed class Page : IDisposable
{
    readonly SKSurface? _surface;
    readonly SKSizeI _size;
    /// Rows of rasters of like height: where each begins, how high it is and how far it is filled.
    readonly List<(int Top, int Height, int Filled)> _rows = [];
    SKImage? _image;

    public Page(SKSizeI size) => (_size, _surface) = (size, Atlas.NewSurface(size));

    public Page(Raster alone)
    {
        (_size, _image) = (alone.Size, Atlas.OnCard(alone.Fresh!));
        Take(alone, default);
    }

    public List<Raster> Rasters { get; } = [];
    public bool IsShared => _surface is not null;
    public long Bytes => 4L * _size.Width * _size.Height;
    public long LastShown { get; set; }
    public SKImage Image => _image ??= _surface!.Snapshot();

    /// Takes a fresh raster, or one from another page, if there is room.
    public bool TryPut(Raster raster)
    {
        if (_surface is null || FindSpot(raster.Size) is not { } spot) return false;
        _image?.Dispose();
        _image = null;
        var (image, from) = raster.Page is { } page ? (page.Image, raster.Spot) : (raster.Fresh!, default);
        _surface.Canvas.DrawImage(image, SKRect.Create(from, raster.Size), SKRect.Create(spot, raster.Size), default(SKSamplingOptions));
        raster.Fresh?.Dispose();
        Take(raster, spot);
        return true;
    }

    void Take(Raster raster, SKPointI spot)
    {
        (raster.Spot, raster.Page) = (spot, this);
        raster.Fresh = null;
        Rasters.Add(raster);
    }

    SKPointI? FindSpot(SKSizeI size)
    {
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
