using System.Numerics;
using Mossmere.Stage;

namespace Mossmere.Game;

/// Where small creatures walk or swim, as triangles.
public sealed class NavMesh : Component
{
    /// In the object's own units.
    public List<Vector2> corners = [];
    /// Three corners a triangle.
    public List<int> triangles = [];

    /// Any point of it in the world, each part as likely as it is large; its object's place when it has no triangle.
    public Vector3 RandomPoint() => triangles.Count < 3 ? Node.Position : Node.ToWorld(Geometry.RandomPoint(corners, triangles).At(0));

    /// The point itself if it is in it, else the nearest one that is.
    public Vector2 Nearest(Vector2 point)
    {
        var pieces = triangles.Select(corner => Node.ToWorld(corners[corner].At(0)).Flat()).Chunk(3).ToList();
        return pieces.Count == 0 || pieces.Exists(piece => MyHelper.IsInPolygon(point.At(0), piece)) ? point
            : pieces.ConvertAll(piece => MyHelper.pintoToPolygonMinDist(point, piece)).MinBy(edge => Vector2.DistanceSquared(edge, point));
    }
}
