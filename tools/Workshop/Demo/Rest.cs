using System.Numerics;
using Mossmere.Stage;

namespace Mossmere.Workshop;

/// Where a thing comes to stand, and what it hangs under from then on.
public readonly record struct Spot(Node? Under, Vector3 Place);

/// Things can stand here: anywhere in its area, or on the upper edge of it when they fall from above.
public sealed class Rest : Component
{
    /// How far below its area a thing may be let go and still be meant for it.
    const float Reach = 0.5f;

    /// In the object's own units.
    public Bounds Area { get; set; }

    bool IsFloor => Area.Size.Y > 1;

    /// The highest spot below a thing's foot; the floor is for what no other takes.
    public static Spot? Below(Vector2 foot, Node thing) => Scene.FindAll<Rest>()
        .Where(rest => !rest.Node.IsInside(thing))
        .Select(rest => (rest.IsFloor, Spot: rest.SpotFor(foot)))
        .Where(found => found.Spot is not null)
        .OrderBy(found => found.IsFloor).ThenByDescending(found => found.Spot!.Value.Place.Y)
        .FirstOrDefault().Spot;

    Spot? SpotFor(Vector2 foot)
    {
        var area = Area.Through(Node.WorldPose.Plane);
        if (foot.X < area.Min.X || foot.X > area.Max.X || !IsFloor && foot.Y < area.Min.Y - Reach) return null;
        var place = Vector2.Clamp(foot, area.Min, area.Max);
        // What stands lower on a floor stands nearer; what stands on a thing stands just before it.
        return new(Node, place.At(IsFloor ? place.Y : Node.Position.Z - 0.01f));
    }
}
