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
    public Vector3 RandomPoint(Random random)
    {
        if (triangles.Count < 3) return Node.Position;
        var pieces = triangles.Select(corner => Node.ToWorld(corners[corner].At(0))).Chunk(3).ToList();
        var left = random.NextSingle() * pieces.Sum(Area);
        var piece = pieces.Find(piece => (left -= Area(piece)) <= 0) ?? pieces[^1];
        var across = Vector3.Lerp(piece[0], piece[1], random.NextSingle());
        return Vector3.Lerp(piece[2], across, MathF.Sqrt(random.NextSingle()));
    }

    static float Area(Vector3[] piece)
    {
        var (one, other) = (piece[1] - piece[0], piece[2] - piece[0]);
        return MathF.Abs(one.X * other.Y - one.Y * other.X) / 2;
    }
}
