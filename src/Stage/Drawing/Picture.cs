using SkiaSharp;

namespace Mossmere.Stage;

/// Something to be painted, and its rasters at the sizes it is shown at. Rasters may be made beside the thread.
/// It is painted anew for every raster, which takes a millisecond, and gives nothing when that fails. Live pictures bring their own pixels.
sealed class Picture(SKRect box, Func<SKPicture?>? paint)
{
    /// From this width on a picture is a layer of a room: cut at its box, so that it meets its neighbour without a seam.
    const float LayerWidth = 1900;
    /// Pixels of the longer side. What is shown larger is a little soft; nobody sees what smaller ones lack.
    const float Largest = 2048, Smallest = 16;

    readonly Lock _making = new();
    readonly List<Raster> _rasters = [];
    int _improving;
    Silhouette? _silhouette;

    /// In pixels around the pivot, y down.
    public SKRect Box { get; } = box;
    /// The same in units, y up.
    public Bounds Units => new(new(Box.Left / 100, -Box.Bottom / 100), new(Box.Right / 100, -Box.Top / 100));
    public bool IsLayer { get; } = box.Width >= LayerWidth;

    /// There is nothing to make rasters of, or painting it failed.
    public bool IsBroken { get; private set; } = paint is null;

    /// What to show at a scale. None = nothing near enough has been made yet.
    public Raster? Find(float scale)
    {
        scale = Limited(scale);
        var best = Best(scale);
        if (best is null || best.Scale / scale < 0.33f) return null;
        if (!Fits(best, scale)) Improve(scale);
        return best;
    }

    /// Makes a raster for a scale unless there is a fitting one, and gives its size. Any thread may ask; all wait until it is there.
    public long Prepare(float scale)
    {
        scale = Limited(scale);
        lock (_making)
        {
            if (IsBroken || IsReady(scale)) return 0;
            using var painted = paint!();
            if (IsBroken = painted is null) return 0;
            // Now it costs little; when somebody looks for a free place, dozens would be wanted in one frame.
            _silhouette ??= new(painted!, Box);
            var raster = Raster.Of(painted!, Box, IsLayer || _rasters.Count == 0 ? scale : Step(scale), IsLayer);
            lock (_rasters)
            {
                _rasters.RemoveAll(static old => old.Page is not null && !Atlas.IsInUse(old));
                _rasters.Add(raster);
            }
            Atlas.Await(raster);
            return raster.Bytes;
        }
    }

    /// None for live pictures, and when painting it failed.
    public Silhouette? Silhouette
    {
        get
        {
            if (_silhouette is not null || IsBroken) return _silhouette;
            using var painted = paint!();
            if (IsBroken = painted is null) return null;
            return _silhouette = new(painted!, Box);
        }
    }

    public bool IsReady(float scale) => Best(Limited(scale)) is { } made && Fits(made, Limited(scale));

    /// Layers are never sharper than the screen, not even under a magnifying glass: they are large.
    float Limited(float scale)
    {
        var side = Math.Max(Box.Width, Box.Height);
        return IsLayer ? Math.Min(scale, Pictures.ScreenScale) : Math.Clamp(scale, Smallest / side, Largest / side);
    }

    Raster? Best(float scale)
    {
        lock (_rasters)
        {
            Raster? best = null;
            for (var i = _rasters.Count - 1; i >= 0; i--)
                if (_rasters[i].IsLost) _rasters.RemoveAt(i);
                else if (best is null || Misfit(_rasters[i], scale) < Misfit(best, scale)) best = _rasters[i];
            return best;
        }
    }

    /// Makes a fitting raster beside the thread: there is none, or what is shown meanwhile is too coarse or too fine.
    public void Improve(float scale)
    {
        if (Interlocked.Exchange(ref _improving, 1) == 1) return;
        Backstage.Run(() =>
        {
            Prepare(scale);
            _improving = 0;
        });
    }

    static bool Fits(Raster raster, float scale) => raster.Scale / scale is > 0.97f and < 1.3f;

    /// Coarse is worse than fine.
    static float Misfit(Raster raster, float scale) => raster.Scale < scale * 0.97f ? 3 * scale / raster.Scale : raster.Scale / scale;

    /// The next of a few sizes, the screen's own among them, so that a growing picture needs few rasters.
    static float Step(float scale)
    {
        var own = Pictures.ScreenScale;
        return own * MathF.Pow(2, MathF.Ceiling(MathF.Log2(scale / own) * 4 - 0.05f) / 4);
    }
}
