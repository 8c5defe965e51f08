using System.Numerics;

namespace Mossmere.Stage;

/// Points, rays and outlines in the plane.
public static class Geometry
{
    /// By counting the edges on one side of the point.
    public static bool Contains(IReadOnlyList<Vector2> outline, Vector2 point)
    {
        var inside = false;
        for (int i = 0, last = outline.Count - 1; i < outline.Count; last = i++)
        {
            var (a, b) = (outline[i], outline[last]);
            if (a.Y > point.Y != b.Y > point.Y && point.X < (b.X - a.X) * (point.Y - a.Y) / (b.Y - a.Y) + a.X) inside = !inside;
        }
        return inside;
    }

    public static bool IsConvex(IReadOnlyList<Vector2> outline)
    {
        var turn = 0f;
        for (var i = 0; i < outline.Count; i++)
        {
            var (a, b, c) = (outline[i], outline[(i + 1) % outline.Count], outline[(i + 2) % outline.Count]);
            var here = Cross(b - a, c - b);
            if (here == 0) continue;
            if (turn * here < 0) return false;
            turn = here;
        }
        return true;
    }

    /// Where a segment first meets a convex outline, coming from its start; none when it does not.
    public static Vector2? Meet(Vector2 from, Vector2 to, IReadOnlyList<Vector2> outline)
    {
        float? nearest = null;
        for (int i = 0, last = outline.Count - 1; i < outline.Count; last = i++)
            if (RayToSegment(from, to - from, outline[last], outline[i]) is { } share && share <= 1 && !(share >= nearest)) nearest = share;
        return nearest is { } found ? Vector2.Lerp(from, to, found) : null;
    }

    /// In lengths of the direction; none when they do not meet.
    public static float? RayToSegment(Vector2 origin, Vector2 direction, Vector2 from, Vector2 to)
    {
        var edge = to - from;
        var cross = Cross(direction, edge);
        if (cross == 0) return null;
        var along = Cross(from - origin, edge) / cross;
        var across = Cross(from - origin, direction) / cross;
        return along >= 0 && across is >= 0 and <= 1 ? along : null;
    }

    /// In a triangulated area: a whole triangle by its size, then a point in it.
    public static Vector2 RandomPoint(IReadOnlyList<Vector2> corners, IReadOnlyList<int> triangles)
    {
        var pick = Chance.Between(0, Enumerable.Range(0, triangles.Count / 3).Sum(Area));
        var chosen = 0;
        while (chosen < triangles.Count / 3 - 1 && (pick -= Area(chosen)) > 0) chosen++;
        var (a, b, c) = Triangle(chosen);
        var (u, v) = (Chance.Between(0, 1), Chance.Between(0, 1));
        if (u + v > 1) (u, v) = (1 - u, 1 - v);
        return a + u * (b - a) + v * (c - a);

        (Vector2, Vector2, Vector2) Triangle(int i) => (corners[triangles[3 * i]], corners[triangles[3 * i + 1]], corners[triangles[3 * i + 2]]);
        float Area(int i)
        {
            var (p, q, r) = Triangle(i);
            return Math.Abs(Cross(q - p, r - p)) / 2;
        }
    }

    static float Cross(Vector2 a, Vector2 b) => a.X * b.Y - a.Y * b.X;
}
