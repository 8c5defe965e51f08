using SkiaSharp;

namespace Mossmere.Stage;

/// What shared pages are drawn on. Fresh memory is slow, and a room's opening needs much of it: meanwhile, the pages of the last room serve again.
static class PageMemory
{
    const int MostFree = 12;

    static readonly Stack<SKSurface> _free = [];

    /// Small enough that little of a page lies idle, big enough that one screen needs few of them.
    public static SKSizeI Size { get; } = new(1024, 1024);

    /// Clear.
    public static SKSurface Take()
    {
        if (!_free.TryPop(out var surface)) return Atlas.NewSurface(Size);
        surface.Canvas.Clear();
        return surface;
    }

    public static void Return(SKSurface surface)
    {
        if (Camera.Main.IsCovered && _free.Count < MostFree) _free.Push(surface);
        else surface.Dispose();
    }

    /// Makes one if there is none, which is enough work for a frame.
    public static bool HasFree()
    {
        if (_free.Count > 0) return true;
        _free.Push(Atlas.NewSurface(Size));
        return false;
    }

    public static void Release()
    {
        while (_free.TryPop(out var surface)) surface.Dispose();
    }
}
