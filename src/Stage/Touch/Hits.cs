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
    public static List<Hit> Along(Vector2 origin, Vector2 direction, float length = float.PositiveInfinity)
    {
        var hits = new List<Hit>();
        Along(origin, direction, hits, length);
        return hits;
    }

    /// For whoever asks in every frame: the same into a list of its own.
    public static void Along(Vector2 origin, Vector2 direction, List<Hit> hits, float length = float.PositiveInfinity)
    {
        hits.Clear();
        if (direction != default) direction = Vector2.Normalize(direction);
        foreach (var collider in Collider.Active)
            if (collider.DistanceAlong(origin, direction) is { } distance && distance <= length)
                Add(hits, new(collider, origin + distance * direction, distance));
    }

    static void Add(List<Hit> hits, Hit hit)
    {
        if (!Clip.Shows(hit.Node, hit.Point)) return;
        var place = hits.Count;
        while (place > 0 && Comes(hit, hits[place - 1])) place--;
        hits.Insert(place, hit);
    }

    static bool Comes(Hit hit, Hit before) =>
        hit.Distance < before.Distance || hit.Distance == before.Distance && DrawOrder.Compare(hit.Node, before.Node) > 0;
}
