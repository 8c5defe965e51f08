using SkiaSharp;

namespace Mossmere.Stage;

/// What shared pages are drawn on. Fresh memory is slow, and a room's opening needs much of it: a few pages always lie ready, and the last room's serve again.
static class PageMemory
{
    const int Ready = 2, MostFree = 24;

    static readonly Stack<SKSurface> _free = [];

    /// Small enough that one is made within a frame and little of it lies idle, big enough that one screen needs few of them.
    public static SKSizeI Size { get; } = new(1024, 512);

    /// Clear.
    public static SKSurface Take()
    {
        if (!_free.TryPop(out var surface)) return Atlas.NewSurface(Size);
        surface.Canvas.Clear();
        return surface;
    }

    public static void Return(SKSurface surface)
    {
        if (_free.Count < (Camera.Main.IsCovered ? MostFree : Ready)) _free.Push(surface);
        else surface.Dispose();
    }

    /// Makes one unless enough are free, and tells whether it did: that is all the work a frame has time for.
    public static bool Add()
    {
        if (_free.Count >= Ready) return false;
        _free.Push(Atlas.NewSurface(Size));
        return true;
    }

    /// What an opening has left over.
    public static void GiveBack()
    {
        while (_free.Count > Ready) _free.Pop().Dispose();
    }

    public static void Clear()
    {
        while (_free.TryPop(out var surface)) surface.Dispose();
    }
}
