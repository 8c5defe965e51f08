using SkiaSharp;

namespace Mossmere.Stage;

/// What shared pages are put together on, in main memory.
/// Fresh memory is slow, there and on the graphics card, and a room's opening needs much of it: a few pages always lie ready, and the last room's serve again.
static class PageMemory
{
    const int Ready = 2, MostFree = 24;

    /// Each with its last image on the card. That is let go when the page is taken: the next one comes into its place.
    static readonly Stack<(SKSurface Surface, SKImage? Image)> _free = [];

    /// Small enough to be brought to the card within a frame, and that little of it lies idle; big enough that one screen needs few of them.
    public static SKSizeI Size { get; } = new(1024, 512);

    /// Clear.
    public static SKSurface Take()
    {
        if (!_free.TryPop(out var free)) return New(Size);
        free.Image?.Dispose();
        free.Surface.Canvas.Clear();
        return free.Surface;
    }

    public static SKSurface New(SKSizeI size)
    {
        var surface = SKSurface.Create(new SKImageInfo(size.Width, size.Height, Atlas.PixelOrder));
        surface.Canvas.Clear();
        return surface;
    }

    public static void Return(SKSurface surface, SKImage? image)
    {
        _free.Push((surface, image));
        GiveBack(Camera.Main.IsCovered ? MostFree : Ready);
    }

    /// Makes one unless enough are free, first in main memory, then on the card, and tells whether it did: that is all the work a frame has time for.
    public static bool Add()
    {
        if (_free.TryPeek(out var free) && free.Image is null) _free.Push((_free.Pop().Surface, Atlas.OnCard(free.Surface.Snapshot())));
        else if (_free.Count < Ready) _free.Push((New(Size), null));
        else return false;
        return true;
    }

    /// What an opening has left over.
    public static void GiveBack(int kept = Ready)
    {
        while (_free.Count > kept && _free.TryPop(out var free))
        {
            free.Image?.Dispose();
            free.Surface.Dispose();
        }
    }

    public static void Clear() => GiveBack(0);
}
