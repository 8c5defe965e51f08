using System.Numerics;
using Mossmere.Stage;

namespace Mossmere.Game;

/// Plane geometry on outlines: lists of points taken as closed. Where nothing is found the answer is Far or -Far.
public static class MyHelper
{
    public const float Far = float.MaxValue;

    /// Inside by the even-odd rule; the upper and right edges belong to it.
    public static bool IsInPolygon(Vector3 checkPoint, IReadOnlyList<Vector2> polygonPoints)
    {
        var (x, y) = (checkPoint.X, checkPoint.Y);
        var isInside = false;
        foreach (var (a, b) in Edges(polygonPoints))
            if (CrossesHeight(a, b, y) && x <= MathF.Max(a.X, b.X) && x <= XAt(a, b, y)) isInside = !isInside;
        return isInside;
    }

    /// The outline's ground below a point. isUp = nothing of the outline lies above the point or at it; only then hitPoint counts.
    public static void IsInPolygon(Vector3 checkPoint, IReadOnlyList<Vector3> polygonPoints, out bool isUp, out Vector3 hitPoint)
    {
        (isUp, hitPoint) = (true, new(-Far));
        foreach (var (a, b) in Edges(polygonPoints))
        {
            if (!(MathF.Min(a.X, b.X) < checkPoint.X && checkPoint.X <= MathF.Max(a.X, b.X))) continue;
            var height = a.Y + (checkPoint.X - a.X) * (b.Y - a.Y) / (b.X - a.X);
            if (checkPoint.Y >= height && height > hitPoint.Y) hitPoint = new(checkPoint.X, height, checkPoint.Z);
            if (checkPoint.Y <= height) isUp = false;
        }
    }

    /// How far the outline reaches left and right at the point's height, which is first moved inside it.
    public static void FindGroundX(Vector3 checkPoint, IReadOnlyList<Vector3> polygonPoints, out float minX, out float maxX)
    {
        const float inside = 0.01f;
        var height = MathF.Min(checkPoint.Y, polygonPoints.Max(point => point.Y) - inside);
        height = checkPoint.Y < polygonPoints.Min(point => point.Y) + inside ? polygonPoints.Min(point => point.Y) + inside : height;
        var crossings = Edges(polygonPoints).Select(edge => (A: edge.A.Flat(), B: edge.B.Flat()))
            .Where(edge => CrossesHeight(edge.A, edge.B, height)).Select(edge => XAt(edge.A, edge.B, height)).ToList();
        (minX, maxX) = (crossings.Min(), crossings.Max() - inside);
    }

    /// The point of a segment nearest to p.
    public static Vector2 pointToLineDist_Point(Vector2 p, Vector2 a, Vector2 b)
    {
        var length = Vector2.DistanceSquared(a, b);
        return length == 0 ? a : Vector2.Lerp(a, b, Math.Clamp(Vector2.Dot(p - a, b - a) / length, 0, 1));
    }

    public static float pointToLineDist(Vector2 p, Vector2 a, Vector2 b) => Vector2.Distance(pointToLineDist_Point(p, a, b), p);

    /// The point of an outline nearest to a point.
    public static Vector2 pintoToPolygonMinDist(Vector2 point, IReadOnlyList<Vector2> points)
    {
        var (least, nearest) = (Far, new Vector2(Far));
        for (var i = 0; i < points.Count; i++)
        {
            var candidate = pointToLineDist_Point(point, points[i], points[(i + points.Count - 1) % points.Count]);
            if (Vector2.Distance(point, candidate) is var distance && distance < least) (least, nearest) = (distance, candidate);
        }
        return nearest;
    }

    /// The height of a line that runs from left to right; before and behind it that of its end.
    public static float HeightAt(float x, IReadOnlyList<Vector2> line)
    {
        for (var next = 1; next < line.Count; next++)
            if (line[next].X >= x)
            {
                var (from, to) = (line[next - 1], line[next]);
                return to.X == from.X ? from.Y : float.Lerp(from.Y, to.Y, MathF.Max(0, x - from.X) / (to.X - from.X));
            }
        return line[^1].Y;
    }

    /// How far the outline reaches left and right at a height; Far and -Far where it does not reach that height.
    public static void FindMinMaxX(Vector2 hitPos, IReadOnlyList<Vector2> points, out float minX, out float maxX)
    {
        (minX, maxX) = (Far, -Far);
        foreach (var (a, b) in Edges(points))
        {
            if (hitPos.Y < MathF.Min(a.Y, b.Y) || hitPos.Y > MathF.Max(a.Y, b.Y)) continue;
            var (from, to) = a.Y == b.Y ? (a.X, b.X) : (XAt(a, b, hitPos.Y), XAt(a, b, hitPos.Y));
            (minX, maxX) = (MathF.Min(minX, MathF.Min(from, to)), MathF.Max(maxX, MathF.Max(from, to)));
        }
    }

    /// A point turned about a centre, clockwise for positive degrees, at the centre's depth.
    public static Vector3 PointRotate(Vector3 center, Vector3 p1, float eulerAngleZ) =>
        new(Angles.Around(p1.Flat(), center.Flat(), -eulerAngleZ), center.Z);

    static IEnumerable<(P A, P B)> Edges<P>(IReadOnlyList<P> points)
    {
        for (var i = 0; i < points.Count; i++) yield return (points[i], points[(i + 1) % points.Count]);
    }

    /// An edge's lower end does not belong to it.
    static bool CrossesHeight(Vector2 a, Vector2 b, float y) => MathF.Min(a.Y, b.Y) < y && y <= MathF.Max(a.Y, b.Y);
    static float XAt(Vector2 a, Vector2 b, float y) => a.X + (y - a.Y) * (b.X - a.X) / (b.Y - a.Y);
}
