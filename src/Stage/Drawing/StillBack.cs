using System.Runtime.InteropServices;
using SkiaSharp;

namespace Mossmere.Stage;

/// What stands still at the back of a room, several layers as a rule, is kept as one picture after a while.
sealed class StillBack(Easel easel)
{
    /// Frames without a change before it is worth keeping.
    const int Patience = 20;

    /// Nothing shines through, so what lies below need not be read.
    public static readonly SKPaint Covering = new() { BlendMode = SKBlendMode.Src };

    readonly List<Dab> _before = [];
    View _viewBefore;
    SKSizeI _size;
    /// A new one each time would take longer than the painting.
    SKSurface? _surface;
    SKImage? _image;
    int _kept, _least = int.MaxValue, _frames;

    /// Paints the kept part, if any, and gives how many dabs that were.
    public int Paint(SKCanvas canvas, SKSizeI size, Brush brush)
    {
        if (size != _size) Release();
        _size = size;
        var same = CountSame(brush);
        if (same < _kept) Forget();
        _least = Math.Min(_least, same);
        if (++_frames >= Patience && !Atlas.HasGrown) KeepMore(brush);
        if (_image is null) return 0;
        canvas.DrawImage(_image, 0, 0, default(SKSamplingOptions), Covering);
        return _kept;
    }

    void KeepMore(Brush brush)
    {
        if (_least > _kept && HasLayers(brush.Dabs, _least))
        {
            if (_surface is null)
            {
                _surface = Atlas.NewSurface(_size);
                // That was enough for one frame.
                return;
            }
            Keep(_least, _surface);
        }
        (_least, _frames) = (int.MaxValue, 0);
    }

    void Keep(int count, SKSurface surface)
    {
        Forget();
        surface.Canvas.Clear(SKColors.Black);
        easel.Paint(surface.Canvas, 0, count);
        _image = surface.Snapshot();
        _kept = count;
    }

    void Forget()
    {
        _image?.Dispose();
        (_image, _kept) = (null, 0);
    }

    public void Release()
    {
        Forget();
        _surface?.Dispose();
        _surface = null;
    }

    /// How many dabs from the back on are as they were in the last frame.
    int CountSame(Brush brush)
    {
        var now = CollectionsMarshal.AsSpan(brush.Dabs);
        var before = CollectionsMarshal.AsSpan(_before);
        var same = 0;
        if (brush.Views.Count > 0 && brush.Views[0] == _viewBefore)
            while (same < now.Length && same < before.Length && now[same].IsStill && now[same].Equals(before[same])) same++;
        _viewBefore = brush.Views.Count > 0 ? brush.Views[0] : default;
        CollectionsMarshal.SetCount(_before, now.Length);
        now.CopyTo(CollectionsMarshal.AsSpan(_before));
        return same;
    }

    static bool HasLayers(List<Dab> dabs, int count)
    {
        var layers = 0;
        for (var i = 0; i < count; i++)
            if (dabs[i].Picture is { IsLayer: true }) layers++;
        return layers > 1;
    }
}
