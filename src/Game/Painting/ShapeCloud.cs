using System.Numerics;

namespace Mossmere.Game;

/// A point of a drawing, y down, and the number of the stroke it belongs to.
public readonly record struct DrawnPoint(float X, float Y, int Stroke);

/// A drawing as a cloud of points, whatever its strokes, their order and direction: its larger side is 1, its middle lies at 0.
/// Each point knows which way the line runs there, so that a scribble which covers everything is like nothing.
public sealed class ShapeCloud
{
    const int Count = 32;
    /// How much a line that runs across weighs against one that lies in the wrong place.
    const float WayWeight = 0.12f;
    /// Makes the distance of a clumsy drawing a little less than 0.4, and that of another shape more.
    const float Strictness = 3.4f;
    /// By how much a child's hand may be off: degrees, and width for height.
    static readonly float[] _turns = [0, -10, 10, -20, 20], _stretches = [1, 0.8f, 1.25f];

    /// X and Y are the place; Z and W the way, alike for both directions of a line.
    readonly Vector4[] _points;

    ShapeCloud(Vector4[] points) => _points = points;

    /// None for a drawing that covers nothing.
    public static ShapeCloud? Of(IEnumerable<DrawnPoint> drawing)
    {
        var strokes = drawing.GroupBy(static point => point.Stroke, static point => new Vector2(point.X, point.Y)).Select(static stroke => stroke.ToArray()).ToList();
        var length = strokes.Sum(Length);
        if (!(length > 0) || !float.IsFinite(length)) return null;
        var (points, step, passed) = (new Vector4[Count], length / Count, 0f);
        var i = 0;
        foreach (var stroke in strokes)
        {
            var end = passed + Length(stroke);
            for (; i < Count && ((i + 0.5f) * step <= end || stroke == strokes[^1]); i++) points[i] = Sample(stroke, (i + 0.5f) * step - passed, step);
            passed = end;
        }
        return new(Normal(points));
    }

    /// How like the other it is, 0 to 1; 1 is the very same.
    public float Likeness(ShapeCloud other)
    {
        var least = float.MaxValue;
        foreach (var turn in _turns)
            foreach (var stretch in _stretches)
                least = Math.Min(least, Distance(Bent(turn, stretch), other._points));
        return Math.Max(0, 1 - least / 2);
    }

    static float Length(Vector2[] stroke)
    {
        var length = 0f;
        for (var i = 1; i < stroke.Length; i++) length += Vector2.Distance(stroke[i - 1], stroke[i]);
        return length;
    }

    static Vector4 Sample(Vector2[] stroke, float at, float step)
    {
        var (place, way) = (At(stroke, at), At(stroke, at + step / 2) - At(stroke, at - step / 2));
        var angle = 2 * MathF.Atan2(way.Y, way.X);
        return new(place, MathF.Cos(angle), MathF.Sin(angle));
    }

    static Vector2 At(Vector2[] stroke, float distance)
    {
        for (var i = 1; i < stroke.Length; i++)
        {
            var piece = Vector2.Distance(stroke[i - 1], stroke[i]);
            if (piece > 0 && distance <= piece) return Vector2.Lerp(stroke[i - 1], stroke[i], Math.Max(0, distance / piece));
            distance -= piece;
        }
        return stroke[^1];
    }

    static Vector4[] Normal(Vector4[] points)
    {
        var (min, max, middle) = (points[0], points[0], Vector4.Zero);
        foreach (var point in points) (min, max, middle) = (Vector4.Min(min, point), Vector4.Max(max, point), middle + point / Count);
        var size = Math.Max(max.X - min.X, max.Y - min.Y);
        return Array.ConvertAll(points, point => new Vector4((point.X - middle.X) / size, (point.Y - middle.Y) / size, point.Z, point.W));
    }

    Vector4[] Bent(float degrees, float stretch)
    {
        var (sin, cos) = MathF.SinCos(float.DegreesToRadians(degrees));
        var (sin2, cos2) = (2 * sin * cos, cos * cos - sin * sin);
        return Normal(Array.ConvertAll(_points, point => new Vector4(
            (point.X * cos - point.Y * sin) * stretch, point.X * sin + point.Y * cos,
            point.Z * cos2 - point.W * sin2, point.Z * sin2 + point.W * cos2)));
    }

    /// Every point takes the nearest one of the other cloud, both ways. Before that the cloud moves to where it lies best.
    static float Distance(Vector4[] cloud, Vector4[] other)
    {
        for (var round = 0; round < 2; round++)
        {
            var shift = Vector4.Zero;
            foreach (var point in cloud) shift += Nearest(point, other) - point;
            foreach (var point in other) shift += point - Nearest(point, cloud);
            shift = new(shift.X, shift.Y, 0, 0);
            for (var i = 0; i < Count; i++) cloud[i] += shift / (2 * Count);
        }
        return Strictness * Math.Max(Apart(cloud, other), Apart(other, cloud));
    }

    /// The farther half counts twice: a missing part must not drown in what fits.
    static float Apart(Vector4[] from, Vector4[] to)
    {
        var distances = Array.ConvertAll(from, point => Measure(point, Nearest(point, to)));
        Array.Sort(distances);
        return (distances.Sum() + distances[(Count / 2)..].Sum()) / (1.5f * Count);
    }

    static Vector4 Nearest(Vector4 point, Vector4[] cloud)
    {
        var (nearest, least) = (cloud[0], float.MaxValue);
        foreach (var other in cloud)
            if (Measure(point, other) is var distance && distance < least) (nearest, least) = (other, distance);
        return nearest;
    }

    static float Measure(Vector4 one, Vector4 other) => ((one - other) * new Vector4(1, 1, WayWeight, WayWeight)).Length();
}
