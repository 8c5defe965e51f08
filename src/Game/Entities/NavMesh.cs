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
}
