/*
 * Builds a node with a collider and its points, adds the vessel, and calls InitAll last, when
 * everything is in place. The second overload only sets the title first, so the caller's own
 * action can still change it.
 */
using System.Numerics;
using Mossmere.Stage;

namespace Mossmere.Game.Tests;

/// Plain containers for a playroom.
static class Furniture
{
    /// A box in which things come to lie on the points.
    public static V Place<V>(this Playroom room, string name, Vector2 at, Vector2 size, Vector2[] points, Action<V>? with = null, Node? parent = null) where V : Vessel, new()
    {
        var node = new Node(name, parent ?? room.Room);
        // The height serves as depth, too, as for things made by the playroom.
        node.Position = at.At(at.Y);
        node.Add(new BoxCollider { Size = size });
        foreach (var point in points) new Node("point", node) { LocalPosition = point.At(0) };
        var vessel = node.Add<V>();
        vessel.pointCount = points.Length;
        // Runs after pointCount is set and before InitAll, so it may replace the count.
        with?.Invoke(vessel);
        vessel.InitAll();
        return vessel;
    }

    public static Vessel Place(this Playroom room, string name, _MyTitleEnum kind, Vector2 at, Vector2 size, Vector2[] points, Action<Vessel>? with = null, Node? parent = null) =>
        room.Place<Vessel>(name, at, size, points, vessel =>
        {
            vessel.Mytitle = kind;
            with?.Invoke(vessel);
        }, parent);
}
