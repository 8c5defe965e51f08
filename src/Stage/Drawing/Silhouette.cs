using System.Numerics;
using SkiaSharp;

namespace Mossmere.Stage;

/// Where a picture is painted, so that other things can start from its shape.
sealed class Silhouette
{
    /// Spots along the longer side.
    const int Fineness = 40;

    readonly List<Vector2> _spots = [];
    readonly Dictionary<(int X, int Y), byte> _alphas = [];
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
        for (var y = 0; y < bitmap.Height; y++)
            for (var x = 0; x < bitmap.Width; x++)
                if (bitmap.GetPixel(x, y).Alpha is > 0 and var alpha)
                {
                    _alphas[(x, y)] = alpha;
                    if (alpha > 127) _spots.Add(new Vector2(x, -y) * _side + _corner);
                }
    }

    /// From 0, nothing, to 1 at a point in units around the pivot, y up.
    public float AlphaAt(Vector2 point)
    {
        var spot = (point - _corner) / _side;
        return _alphas.GetValueOrDefault(((int)MathF.Floor(spot.X), (int)MathF.Floor(-spot.Y))) / 255f;
    }

    /// Any painted point, in units around the pivot, y up; the pivot where nothing is painted.
    public Vector2 AnyPoint() => _spots.Count == 0 ? default
        : Chance.AnyOf(_spots) + new Vector2(Chance.Between(0, 1), -Chance.Between(0, 1)) * _side;
}
