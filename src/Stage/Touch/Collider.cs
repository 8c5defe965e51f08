using System.Numerics;

namespace Mossmere.Stage;

/// Where an object can be touched or measured. Valid under any pose, also while off or inactive.
public abstract class Collider : Component
{
    internal static readonly List<Collider> Active = [];

    /// Corners of the outline, in the object's own units.
    protected abstract int CornerCount { get; }
    protected abstract Vector2 Corner(int index);

    /// Its outline, in the object's own units.
    public IEnumerable<Vector2> Corners => Enumerable.Range(0, CornerCount).Select(Corner);

    /// The upright box around its present place in the world.
    public Bounds Bounds
    {
        get
        {
            if (CornerCount == 0) return Bounds.Around(Node.Position.Flat(), default);
            var plane = Node.WorldPose.Plane;
            var first = Vector2.Transform(Corner(0), plane);
            var box = new Bounds(first, first);
            for (var i = 1; i < CornerCount; i++)
            {
                var corner = Vector2.Transform(Corner(i), plane);
                box = new(Vector2.Min(box.Min, corner), Vector2.Max(box.Max, corner));
            }
            return box;
        }
    }

    public bool Contains(Vector2 world) => CornerCount > 0 && Bounds.Contains(world) && Holds(Node.ToLocal(world.At(0)).Flat());

    protected abstract bool Holds(Vector2 local);

    /// How far a ray runs until it meets the outline; none when it misses.
    internal float? DistanceAlong(Vector2 origin, Vector2 direction)
    {
        if (CornerCount == 0) return null;
        if (Contains(origin)) return 0;
        var plane = Node.WorldPose.Plane;
        float? nearest = null;
        var from = Vector2.Transform(Corner(CornerCount - 1), plane);
        for (var i = 0; i < CornerCount; i++)
        {
            var to = Vector2.Transform(Corner(i), plane);
            if (Geometry.RayToSegment(origin, direction, from, to) is { } distance && !(distance >= nearest)) nearest = distance;
            from = to;
        }
        return nearest;
    }

    protected internal override void OnEnabled() => Active.Add(this);
    protected internal override void OnDisabled() => Active.Remove(this);
}
