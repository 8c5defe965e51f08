using System.Collections.Concurrent;
using SkiaSharp;

namespace Mossmere.Stage;

/// Memory to paint a picture on. Fresh memory is slow, for all threads: it is used again until nothing has been painted for a while.
sealed class Sheet : IDisposable
{
    /// Bytes that most pictures have room on. Only what is painted on counts.
    const int Usual = 4 << 20;

    static readonly ConcurrentBag<SKBitmap> _free = [];

    readonly SKBitmap _memory;

    public Sheet(SKSizeI size)
    {
        var info = new SKImageInfo(size.Width, size.Height, Atlas.PixelOrder);
        _memory = _free.TryTake(out var free) && free.ByteCount >= info.BytesSize ? free : new(1024, Math.Max(Usual, info.BytesSize) / 4096 + 1);
        Pixels = new(info, _memory.GetPixels());
    }

    /// Of what was there before, until a canvas on them is cleared.
    public SKPixmap Pixels { get; }

    public void Dispose()
    {
        Pixels.Dispose();
        _free.Add(_memory);
    }

    public static void Release()
    {
        while (_free.TryTake(out var memory)) memory.Dispose();
    }
}
