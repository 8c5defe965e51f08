/*
 * Keeps a box as two corners and works out all else from them; nothing sorts the corners, so
 * callers of the constructor or Around must keep Min at or below Max.
 */
using System.Numerics;

namespace Mossmere.Stage;

/// An upright box in the plane. Depth never counts; edges belong to it.
public readonly record struct Bounds(Vector2 Min, Vector2 Max)
{
    public static Bounds Around(Vector2 centre, Vector2 size) => new(centre - size / 2, centre + size / 2);

    public static Bounds Of(ReadOnlySpan<Vector2> points)
    {
        // No points give a box of zero size at the origin, which Join would still stretch towards.
        if (points.IsEmpty) return default;
        // Starting at a point keeps the origin out: (2, 5) and (4, 3) give Min (2, 3), Max (4, 5).
        var (min, max) = (points[0], points[0]);
        foreach (var point in points) (min, max) = (Vector2.Min(min, point), Vector2.Max(max, point));
        return new(min, max);
    }

    public Vector2 Centre => (Min + Max) / 2;
    public Vector2 Size => Max - Min;
    public Vector2 Extents => Size / 2;

    public bool Contains(Vector2 point) => point.X >= Min.X && point.X <= Max.X && point.Y >= Min.Y && point.Y <= Max.Y;
    public bool Overlaps(Bounds other) => Min.X <= other.Max.X && Max.X >= other.Min.X && Min.Y <= other.Max.Y && Max.Y >= other.Min.Y;
    public Bounds MovedBy(Vector2 way) => new(Min + way, Max + way);
    /// <summary>
    /// Also covers any gap between the two.
    /// </summary>
    public Bounds Join(Bounds other) => new(Vector2.Min(Min, other.Min), Vector2.Max(Max, other.Max));

    /// The upright box around this one after a transformation.
    public Bounds Through(Matrix3x2 plane) => Of([
        Vector2.Transform(Min, plane), Vector2.Transform(new(Max.X, Min.Y), plane),
        Vector2.Transform(Max, plane), Vector2.Transform(new(Min.X, Max.Y), plane)]);
}
