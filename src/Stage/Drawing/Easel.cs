/*
 * Replays a run of the dabs a brush collected onto a Skia canvas, in list order, so that later
 * ones cover earlier ones. Plain dabs go straight onto the canvas, while runs that are masked or
 * fade as one are gathered in a layer first. A dab's view and cut become clips, which stay in
 * force while the next dab shares them. The save count in _uncut marks how far clips may be
 * undone, so whoever opens or closes a layer has to call StartUncut afterwards.
 */
using System.Numerics;
using System.Runtime.InteropServices;
using SkiaSharp;

namespace Mossmere.Stage;

/// Puts what a brush noted onto a canvas: cut, masked, tinted, back to front.
sealed class Easel(Brush brush)
{
    static readonly SKSamplingOptions _smooth = new(SKFilterMode.Linear);

    readonly SKPaint _paint = new();
    /// <summary>
    /// Only its alpha matters: how strongly a finished layer is laid onto the canvas.
    /// </summary>
    readonly SKPaint _layer = new();
    /// <summary>
    /// Keeps of the layer beneath only what the masks cover; _outside keeps only what they leave
    /// free.
    /// </summary>
    readonly SKPaint _inside = new() { BlendMode = SKBlendMode.DstIn };
    readonly SKPaint _outside = new() { BlendMode = SKBlendMode.DstOut };
    readonly WetPaint _wet = new();
    readonly LitWash _wash = new();
    readonly Dictionary<(SKColor, SKBlendMode), SKColorFilter> _tints = [];
    SKCanvas _canvas = null!;
    /// Where the canvas is restored to before it is cut anew, and how it is cut now.
    int _uncut;
    (int View, int Cut) _now;

    public void Paint(SKCanvas canvas, int first, int count)
    {
        _canvas = canvas;
        StartUncut();
        var dabs = CollectionsMarshal.AsSpan(brush.Dabs).Slice(first, count);
        for (var i = 0; i < dabs.Length; i++)
            if (dabs[i] is { MaskUse: MaskUse.None, Faded: null }) Paint(dabs[i]);
            else i = PaintTogether(dabs, i);
        canvas.RestoreToCount(_uncut);
    }

    void StartUncut()
    {
        _uncut = _canvas.SaveCount;
        // View -1 stands for no clips, so the next dab in a real view is cut anew.
        _now = (-1, -1);
    }

    /// Paints all that follow and are masked alike or fade as one, in a layer of their own; gives the last one's place.
    int PaintTogether(Span<Dab> dabs, int first)
    {
        var (use, view, faded) = (dabs[first].MaskUse, dabs[first].View, dabs[first].Faded);
        var last = first;
        while (last + 1 < dabs.Length && dabs[last + 1].MaskUse == use && dabs[last + 1].View == view && dabs[last + 1].Faded == faded) last++;
        var together = dabs[first..(last + 1)];
        var (before, reach) = (_uncut, Reach(together));
        // Takes back the last dab's clips, which must not cut the layer, and the matrix, as reach
        // is in canvas pixels.
        _canvas.RestoreToCount(_uncut);
        _canvas.ResetMatrix();
        _layer.Color = SKColors.Black.WithAlpha((faded?.Tint ?? Color.White).ToSkia().Alpha);
        _canvas.SaveLayer(reach, _layer);
        // Raises _uncut to the open layer, so that CutTo within it undoes clips but not the layer
        // itself.
        StartUncut();
        foreach (ref readonly var dab in together) Paint(dab);
        _canvas.RestoreToCount(_uncut);
        if (use != MaskUse.None) Mask(view, reach, use == MaskUse.Inside ? _inside : _outside);
        // Closes the mask layer, if there is one, which trims the dabs, and then the dabs' layer,
        // which goes onto the canvas with its alpha.
        _canvas.RestoreToCount(before);
        StartUncut();
        return last;
    }

    /// <summary>
    /// Leaves its layer open: it takes effect when the caller restores the canvas. Where the view
    /// has no masks, Inside leaves nothing of the dabs and Outside leaves them whole.
    /// </summary>
    void Mask(int view, SKRect reach, SKPaint use)
    {
        _canvas.ResetMatrix();
        _canvas.SaveLayer(reach, use);
        StartUncut();
        foreach (ref readonly var mask in CollectionsMarshal.AsSpan(brush.Masks))
            if (mask.View == view) Paint(mask);
    }

    /// What dabs cover on the canvas, with some room for paintings that reach over their box.
    SKRect Reach(Span<Dab> dabs)
    {
        var whole = (SKRect)_canvas.DeviceClipBounds;
        var reach = SKRect.Empty;
        foreach (ref readonly var dab in dabs)
        {
            // Neither has a box to measure by, so a single one makes the layer as large as the
            // clip.
            if (dab.Own is not null || dab.IsWash) return whole;
            var room = Raster.Overhang;
            var box = Skia(dab.Place).MapRect(SKRect.Inflate(dab.Part, room, room));
            reach = reach.IsEmpty ? box : SKRect.Union(reach, box);
        }
        return SKRect.Intersect(reach, whole);
    }

    void Paint(in Dab dab)
    {
        // Cutting changes the matrix, so it has to come before the branches set theirs.
        CutTo(dab.View, dab.Cut);
        if (dab.Own is { } own)
        {
            _canvas.SetMatrix(Skia(dab.Place));
            own.Paint(_canvas);
        }
        else if (dab.IsWash) PaintWash(dab);
        else if (dab.Picture is null)
        {
            _canvas.SetMatrix(Skia(dab.Place));
            _paint.Color = dab.Tint.ToSkia();
            _paint.ColorFilter = null;
            _canvas.DrawRect(dab.Part, _paint);
        }
        else if (dab.Raster?.Page is not null) PaintPicture(dab, dab.Raster);
    }

    /// <summary>
    /// Multiplies what is already painted within the clip, so dabs that come later keep their
    /// colours. A channel of 0.8 under a tint of 0.5 becomes 0.4.
    /// </summary>
    void PaintWash(in Dab dab)
    {
        var view = dab.View;
        if (brush.Gleams.FindAll(gleam => gleam.View == view) is { Count: > 0 } gleams) _wash.Paint(_canvas, dab.Tint, gleams);
        else _canvas.DrawColor(dab.Tint.ToSkia(), SKBlendMode.Modulate);
    }

    void PaintPicture(in Dab dab, Raster raster)
    {
        var whole = SKRect.Create(raster.Corner.X, raster.Corner.Y, raster.Size.Width, raster.Size.Height);
        var shown = whole;
        if (dab.Part != dab.Picture!.Box)
        {
            var part = dab.Part;
            shown.Intersect(new(part.Left * raster.Scale, part.Top * raster.Scale, part.Right * raster.Scale, part.Bottom * raster.Scale));
            if (shown.IsEmpty) return;
        }
        // The same piece on the raster's page: with whole.Left 10, shown.Left 14 and Spot.X 200 it
        // starts at 204.
        var from = SKRect.Create(raster.Spot.X + shown.Left - whole.Left, raster.Spot.Y + shown.Top - whole.Top, shown.Width, shown.Height);
        _paint.Color = SKColors.White.WithAlpha(dab.Tint.ToSkia().Alpha);
        // Alpha travels in the paint's colour, the hue in the filter. SrcIn replaces the picture's
        // colours and keeps its shape, Modulate multiplies them.
        _paint.ColorFilter = Filter(dab.Tint, dab.IsSilhouette ? SKBlendMode.SrcIn : SKBlendMode.Modulate);
        var isUprightLayer = dab.Picture.IsLayer && dab.Place is { M12: 0, M21: 0, M11: > 0, M22: > 0 };
        _canvas.SetMatrix(Skia(isUprightLayer ? ToWholePixels(dab.Picture.Box, raster.Scale, dab.Place) : Matrix3x2.CreateScale(1 / raster.Scale) * dab.Place));
        if (dab is { Water: { } water, IsSilhouette: false } && Matrix3x2.Invert(brush.Views[dab.View].ToCanvas, out var toWorld))
        {
            var box = Skia(dab.Place * toWorld).MapRect(dab.Part);
            // Compares heights in the world. With Height 2 and Wave 0.1, a box from 1 to 1.5 is
            // below, one from 1 to 3 is wet in part, and one from 2.2 to 3 stays dry.
            var (isWet, isBelow) = (box.Top < water.Height + water.Wave, box.Bottom < water.Height - water.Wave);
            if (isBelow && water.Cuts) return;
            if (isBelow) _paint.ColorFilter = _wet.Below(water, dab.Tint);
            else if (isWet)
            {
                _wet.Paint(_canvas, raster.Page!.Image, from.Location, shown, _smooth, dab.Tint, water, Matrix3x2.CreateScale(1 / raster.Scale) * dab.Place * toWorld);
                return;
            }
        }
        _canvas.DrawImage(raster.Page!.Image, from, shown, _smooth, _paint);
    }

    /// From a layer's raster to the canvas. Neighbouring layers meet at the same pixel, whatever the scale.
    static Matrix3x2 ToWholePixels(SKRect box, float scale, in Matrix3x2 place)
    {
        static Vector2 Round(Vector2 point) => new(MathF.Round(point.X), MathF.Round(point.Y));
        var (min, max) = (Round(Vector2.Transform(new(box.Left, box.Top), place)), Round(Vector2.Transform(new(box.Right, box.Bottom), place)));
        var raster = Raster.WholePixels(box, scale);
        // Fits the raster between the rounded corners: 50 pixels that should span 10.3 to 43.4 get
        // 10 to 43, a stretch of 0.66. A neighbour sharing the edge rounds it alike, so no seam
        // opens.
        var stretch = (max - min) / new Vector2(raster.Width, raster.Height);
        return Matrix3x2.CreateTranslation(-raster.Left, -raster.Top) * Matrix3x2.CreateScale(stretch) * Matrix3x2.CreateTranslation(min);
    }

    SKColorFilter? Filter(Color tint, SKBlendMode how)
    {
        // The key leaves out alpha, so a picture that merely fades keeps using one filter.
        var color = tint.Fade(1).ToSkia();
        if (color == SKColors.White && how == SKBlendMode.Modulate) return null;
        if (_tints.TryGetValue((color, how), out var known)) return known;
        // Keeps tints that change all the time from piling up; at most 501 filters are held.
        if (_tints.Count > 500) _tints.Clear();
        return _tints[(color, how)] = SKColorFilter.CreateBlendMode(color, how);
    }

    void CutTo(int view, int cut)
    {
        if (_now == (view, cut)) return;
        _now = (view, cut);
        // Clips can only narrow, so the old ones are undone before new ones are set.
        _canvas.RestoreToCount(_uncut);
        _canvas.Save();
        Cut(view, cut);
    }

    /// <summary>
    /// Clips from the outside in by calling itself first: a view without a cut goes on to its outer
    /// view and that one's cut, a cut to the one above it. It ends at a negative view.
    /// </summary>
    void Cut(int view, int cut)
    {
        if (view < 0) return;
        var seen = brush.Views[view];
        if (cut >= 0)
        {
            var opening = brush.List.Cuts[cut];
            Cut(view, opening.Above);
            _canvas.SetMatrix(Skia(opening.Plane * seen.ToCanvas));
            _canvas.ClipRect(new(opening.Opening.Min.X, opening.Opening.Min.Y, opening.Opening.Max.X, opening.Opening.Max.Y), antialias: true);
            return;
        }
        Cut(seen.Outer, seen.OuterCut);
        _canvas.ResetMatrix();
        if (!seen.IsRound) _canvas.ClipRect(seen.Frame);
        else using (var round = new SKRoundRect(seen.Frame, seen.Frame.Width / 2)) _canvas.ClipRoundRect(round, antialias: true);
    }

    /// <summary>
    /// Numerics multiplies row vectors and Skia column vectors, so M12 and M21 change places.
    /// </summary>
    static SKMatrix Skia(in Matrix3x2 m) => new(m.M11, m.M21, m.M31, m.M12, m.M22, m.M32, 0, 0, 1);
}
