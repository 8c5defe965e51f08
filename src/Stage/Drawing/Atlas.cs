using SkiaSharp;

namespace Mossmere.Stage;

/// A big image that holds many rasters, so that the drawing library draws them in one go.
sealed class Page : IDisposable
{
    readonly SKSurface _surface;
    readonly SKSizeI _size;
    /// Rows of rasters of like height: where each begins, how high it is and how far it is filled.
    readonly List<(int Top, int Height, int Filled)> _rows = [];
    readonly List<Raster> _rasters = [];
    SKImage? _image;

    public Page(SKSizeI size) => (_size, _surface) = (size, Atlas.NewSurface(size));

    public long Bytes => 4L * _size.Width * _size.Height;
    public long LastShown { get; set; }
    public SKImage Image => _image ??= _surface.Snapshot();

    public bool TryPut(Raster raster)
    {
        if (FindSpot(raster.Size) is not { } spot) return false;
        _image?.Dispose();
        _image = null;
        _surface.Canvas.DrawImage(raster.Fresh, spot.X, spot.Y, default(SKSamplingOptions));
        raster.Fresh!.Dispose();
        (raster.Fresh, raster.Page, raster.Spot) = (null, this, spot);
        _rasters.Add(raster);
        return true;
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
        foreach (var raster in _rasters) raster.Page = null;
        _image?.Dispose();
        _surface.Dispose();
    }
}

/// All pages. What has not been shown for longest makes room when they grow too many.
static class Atlas
{
    const int PageSize = 1024;
    /// What may be kept beyond what is shown.
    const long Spare = 32 << 20;
    /// What the drawing library may keep for itself on the graphics card.
    const long Scratch = 24 << 20;

    static readonly List<Page> _pages = [];
    static GRRecordingContext? _context;
    static long _bytes, _frame, _shown;

    /// Once a frame, before anything is shown.
    public static void BeginFrame(GRRecordingContext? context)
    {
        if (context?.Handle != _context?.Handle)
        {
            Painter.Release();
            _context = context;
            (context as GRContext)?.SetResourceCacheLimit(Scratch);
        }
        if (_bytes > 5 * _shown / 4 + Spare) MakeRoom(5 * _shown / 4 + Spare);
        _frame++;
        _shown = 0;
    }

    /// A clear image to draw on, on the graphics card if that is where the scene is drawn.
    public static SKSurface NewSurface(SKSizeI size)
    {
        var info = new SKImageInfo(size.Width, size.Height);
        var surface = (_context is null ? null : SKSurface.Create(_context, false, info)) ?? SKSurface.Create(info);
        surface.Canvas.Clear();
        return surface;
    }

    /// Puts a raster on a page unless it is on one.
    public static void Show(Raster raster)
    {
        if (raster.Page is null) Put(raster);
        if (raster.LastShown != _frame) _shown += 4L * raster.Size.Width * raster.Size.Height;
        raster.LastShown = raster.Page!.LastShown = _frame;
    }

    static void Put(Raster raster)
    {
        var isBig = raster.Size.Width > PageSize / 2 || raster.Size.Height > PageSize / 2;
        if (!isBig)
            for (var i = _pages.Count - 1; i >= 0; i--)
                if (_pages[i].TryPut(raster)) return;
        var page = new Page(isBig ? raster.Size : new(PageSize, PageSize));
        _pages.Add(page);
        _bytes += page.Bytes;
        page.TryPut(raster);
    }

    /// Pages out of sight go first. When all are in use but half empty of what is shown, all go, and what is shown comes back.
    static void MakeRoom(long most)
    {
        foreach (var page in _pages.OrderBy(page => page.LastShown).ToList())
        {
            if (_bytes <= most || page.LastShown == _frame) break;
            _pages.Remove(page);
            Drop(page);
        }
        if (_bytes <= most) return;
        foreach (var page in _pages) Drop(page);
        _pages.Clear();
    }

    public static void Clear()
    {
        foreach (var page in _pages) Drop(page);
        _pages.Clear();
        _context = null;
    }

    static void Drop(Page page)
    {
        _bytes -= page.Bytes;
        page.Dispose();
    }
}
