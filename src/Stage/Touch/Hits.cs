using System.Numerics;

namespace Mossmere.Stage;

public readonly record struct Hit(Collider Collider, Vector2 Point, float Distance)
{
    public Node Node => Collider.Node;
}

/// Asks what lies where, as the scene is at the call. Nothing hides anything; equal distances come front first.
public static class Hits
{
    /// All colliders at a point, front first.
    public static List<Hit> At(Vector2 world) => throw new NotImplementedException();
    /// All colliders along a ray, nearest first; one that holds the origin is hit at distance 0.
    public static List<Hit> Along(Vector2 origin, Vector2 direction, float length = float.PositiveInfinity) => throw new NotImplementedException();
}
