using System.Collections.Concurrent;
using SkiaSharp;

namespace Mossmere.Stage;

/// All pages, and the rasters that wait to come onto one. What has not been shown for longest makes room.
static class Atlas
{
    /// As graphics cards keep them: others are turned round on their way there, which takes five times as long.
    public const SKColorType PixelOrder = SKColorType.Rgba8888;
    /// What the drawing library may keep for itself on the graphics card.
    const long Scratch = 24 << 20;
    /// In bytes.
    const long BigPage = 1 << 20;
    /// Bytes that move from one page to another in a frame.
    const long MostMoving = 1 << 20;
    /// Frames after which a picture counts as out of use, and between two times of packing.
    const int InUse = 60, BetweenPacking = 300;

    static readonly ConcurrentQueue<Raster> _waiting = [];
    static readonly List<Page> _pages = [];
    static GRRecordingContext? _context;
    static long _waitingBytes, _bytes, _shown, _frame, _painted, _packed, _grown;

    /// How many rasters came onto pages in this frame.
    public static int New { get; private set; }

    /// What may be made ready ahead of time.
    public static long MostWaiting => OnThisScreen(40 << 20);
    /// What pages may hold beyond what is shown.
    static long Spare => OnThisScreen(8 << 20);

    /// No more should be made ready ahead of time. Behind a loading screen, what the last room left does not count.
    public static bool IsFull => Interlocked.Read(ref _waitingBytes) > (Camera.Main.IsCovered ? 3 : 2) * MostWaiting / 2;

    /// A big page or any surface was made in this frame, or a page was emptied onto another. Fresh memory is slow: what can wait should leave the next one to another frame.
    public static bool HasGrown => _grown == _frame;

    public static bool IsInUse(Raster raster) => raster.LastShown > _frame - InUse;

    /// A new raster, from any thread.
    public static void Await(Raster raster)
    {
        _painted = _frame;
        _waiting.Enqueue(raster);
        Interlocked.Add(ref _waitingBytes, raster.Bytes);
    }

    /// Once a frame, before anything is shown. Tells whether it goes onto a graphics card that has shown nothing yet.
    public static bool BeginFrame(GRRecordingContext? context)
    {
        var isNew = context?.Handle != _context?.Handle;
        if (isNew)
        {
            Painter.Release();
            _context = context;
            (context as GRContext)?.SetResourceCacheLimit(Scratch);
        }
        _frame++;
        New = 0;
        ForgetWaiting();
        MakeRoom();
        if (_frame % 60 == 0) ClearUp(context as GRContext);
        _shown = 0;
        return isNew && context is not null;
    }

    /// Once a second.
    static void ClearUp(GRContext? card)
    {
        card?.PurgeUnusedResources(1000);
        if (Camera.Main.IsCovered) return;
        PageMemory.GiveBack();
        if (_painted < _frame - 60) Sheet.Release();
    }

    /// A clear image to draw on, on the graphics card if that is where the scene is drawn.
    public static SKSurface NewSurface(SKSizeI size)
    {
        var info = new SKImageInfo(size.Width, size.Height, PixelOrder);
        var surface = (_context is null ? null : SKSurface.Create(_context, false, info, 0, GRSurfaceOrigin.TopLeft, null, false)) ?? SKSurface.Create(info);
        surface.Canvas.Clear();
        _grown = _frame;
        return surface;
    }

    /// The same image on the graphics card, if that is where the scene is drawn; the given one is used up.
    public static SKImage OnCard(SKImage image)
    {
        if (_context is not GRContext card || image.ToTextureImage(card, false, false) is not { } copy) return image;
        image.Dispose();
        return copy;
    }

    /// Puts a raster on a page unless it is on one.
    public static void Show(Raster raster)
    {
        var isNew = raster.Page is null;
        if (isNew)
        {
            if (raster.Live is null) Interlocked.Add(ref _waitingBytes, -raster.Bytes);
            Put(raster);
            New++;
        }
        raster.Live?.BringOnto(raster.Page!, isNew);
        if (raster.LastShown != _frame) _shown += raster.Bytes;
        raster.LastShown = raster.Page!.LastShown = _frame;
    }

    public static void GiveUpCard() => (_context as GRContext)?.AbandonContext();

    public static void Clear()
    {
        while (_pages.Count > 0) Drop(_pages[^1]);
        PageMemory.Clear();
        _context = null;
    }

    static void Put(Raster raster)
    {
        var isBig = raster.Live is not null || raster.Size.Width > PageMemory.Size.Width / 2 || raster.Size.Height >= PageMemory.Size.Height;
        if (!isBig)
            for (var i = _pages.Count - 1; i >= 0; i--)
                if (_pages[i].TryPut(raster)) return;
        var page = isBig ? new Page(raster) : new Page();
        if (isBig && page.Bytes > BigPage) _grown = _frame;
        _pages.Add(page);
        _bytes += page.Bytes;
        if (!isBig) page.TryPut(raster);
    }

    /// Bytes meant for the logical screen's size: pictures take less room on a smaller one.
    static long OnThisScreen(long bytes) => (long)(bytes * Pictures.ScreenScale * Pictures.ScreenScale);

    /// Those that wait longest without being shown go first.
    static void ForgetWaiting()
    {
        while (_waiting.TryPeek(out var oldest) && (IsFull || oldest.Fresh is null) && _waiting.TryDequeue(out _))
            if (oldest.Fresh is { } fresh)
            {
                Interlocked.Add(ref _waitingBytes, -oldest.Bytes);
                fresh.Dispose();
                oldest.Fresh = null;
            }
    }

    /// Pages out of sight go first. When all are in sight, but with little on them, what is in use moves together, from one page after another.
    static void MakeRoom()
    {
        var most = 5 * _shown / 4 + Spare;
        while (_bytes > most && FindUnseen() is { } unseen) Drop(unseen);
        if (_pages.Find(static page => page.IsClosed) is { } closed) Empty(closed);
        else if (_bytes > most && _frame > _packed + BetweenPacking) BeginPacking();
    }

    static Page? FindUnseen()
    {
        Page? oldest = null;
        foreach (var page in _pages)
            if (page.LastShown < _frame - 1 && (oldest is null || page.LastShown < oldest.LastShown)) oldest = page;
        return oldest;
    }

    static void BeginPacking()
    {
        _packed = _frame;
        foreach (var page in _pages) page.IsClosed = page.IsShared;
    }

    /// Onto one other page in a frame: whichever changes is brought to the card anew.
    static void Empty(Page page)
    {
        var (left, isEmpty) = (MostMoving, true);
        Page? onto = null;
        foreach (var raster in page.Rasters)
        {
            if (raster.Page != page || !IsInUse(raster)) continue;
            if (left <= 0) return;
            if (onto is null) Put(raster);
            else if (!onto.TryPut(raster))
            {
                isEmpty = false;
                continue;
            }
            onto = raster.Page;
            left -= raster.Bytes;
            _grown = _frame;
        }
        if (isEmpty) Drop(page);
    }

    static void Drop(Page page)
    {
        _pages.Remove(page);
        _bytes -= page.Bytes;
        page.Dispose();
    }
}
