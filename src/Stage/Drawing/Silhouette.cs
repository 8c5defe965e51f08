using System.Numerics;
using SkiaSharp;

namespace Mossmere.Stage;

/// Where a picture is painted, for touches, for what hides another, and for things that start from its shape.
sealed class Silhouette
{
    /// Spots along the longer side.
    const int Fineness = 40;
    const byte Half = 127;

    /// How much is painted on each spot, row by row from the top.
    readonly byte[] _alphas;
    readonly int _width, _solid;
    readonly Vector2 _corner;
    /// Of one spot, in units.
    readonly float _side;

    public Silhouette(SKPicture painted, SKRect box)
    {
        var scale = Fineness / Math.Max(box.Width, box.Height);
        (_side, _corner) = (0.01f / scale, new Vector2(box.Left, -box.Top) / 100);
        using var bitmap = new SKBitmap((int)MathF.Ceiling(box.Width * scale), (int)MathF.Ceiling(box.Height * scale));
        using var canvas = new SKCanvas(bitmap);
        canvas.Clear();
        canvas.Scale(scale);
        canvas.Translate(-box.Left, -box.Top);
        canvas.DrawPicture(painted);
        canvas.Flush();
        (_width, _alphas) = (bitmap.Width, new byte[bitmap.Width * bitmap.Height]);
        var pixels = bitmap.GetPixelSpan();
        for (var i = 0; i < _alphas.Length; i++) _alphas[i] = pixels[4 * i + 3];
        _solid = _alphas.Count(static alpha => alpha > Half);
    }

    /// From 0, nothing, to 1 at a point in units around the pivot, y up.
    public float AlphaAt(Vector2 point)
    {
        var spot = (point - _corner) / _side;
        var (x, y) = ((int)MathF.Floor(spot.X), (int)MathF.Floor(-spot.Y));
        return x >= 0 && x < _width && y >= 0 && y < _alphas.Length / _width ? _alphas[y * _width + x] / 255f : 0;
    }

    /// Any painted point, in units around the pivot, y up; the pivot where nothing is painted.
    public Vector2 AnyPoint()
    {
        if (_solid == 0) return default;
        var (spot, left) = (-1, Chance.Below(_solid));
        while (left >= 0)
            if (_alphas[++spot] > Half) left--;
        return new Vector2(spot % _width + Chance.Between(0, 1), -(spot / _width) - Chance.Between(0, 1)) * _side + _corner;
    }
}
