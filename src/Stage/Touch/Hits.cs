using System.Numerics;

namespace Mossmere.Stage;

public readonly record struct Hit(Collider Collider, Vector2 Point, float Distance)
{
    public Node Node => Collider.Node;
}

/// Asks what lies where, as the scene is at the call. Nothing hides anything; equal distances come front first, and what is clipped away is not there.
public static class Hits
{
    /// All colliders at a point, front first.
    public static List<Hit> At(Vector2 world) => Along(world, default);

    /// All colliders along a ray, nearest first; one that holds the origin is hit at distance 0. Without a direction it asks for the point.
    public static List<Hit> Along(Vector2 origin, Vector2 direction, float length = float.PositiveInfinity, Predicate<Node>? isMeant = null)
    {
        var hits = new List<Hit>();
        Along(origin, direction, hits, length, isMeant);
        return hits;
    }

    /// For whoever asks in every frame: the same into a list of its own.
    public static void Along(Vector2 origin, Vector2 direction, List<Hit> hits, float length = float.PositiveInfinity, Predicate<Node>? isMeant = null)
    {
        hits.Clear();
        if (direction != default) direction = Vector2.Normalize(direction);
        foreach (var collider in Collider.Active)
            if (isMeant?.Invoke(collider.Node) != false && collider.DistanceAlong(origin, direction) is { } distance && distance <= length
                && origin + distance * direction is var point && Clip.Shows(collider.Node, point)) hits.Add(new(collider, point, distance));
        hits.Sort(static (one, other) => one.Distance != other.Distance ? one.Distance.CompareTo(other.Distance) : DrawOrder.Compare(other.Node, one.Node));
    }
}
