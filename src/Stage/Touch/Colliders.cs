using System.Numerics;

namespace Mossmere.Stage;

/// Where an object can be touched or measured. Valid under any pose, also while off or inactive.
public abstract class Collider : Component
{
    /// The upright box around its present place in the world.
    public abstract Bounds Bounds { get; }
    public abstract bool Contains(Vector2 world);
}

/// A box in the object's own units. Without a size it takes that of the object's picture when it is made.
public sealed class BoxCollider : Collider
{
    public Vector2 Size { get; set; }
    public Vector2 Offset { get; set; }
    public override Bounds Bounds => throw new NotImplementedException();
    public override bool Contains(Vector2 world) => throw new NotImplementedException();
}

/// Any outline in the object's own units.
public sealed class ShapeCollider : Collider
{
    public List<Vector2> Points { get; set; } = [];
    public override Bounds Bounds => throw new NotImplementedException();
    public override bool Contains(Vector2 world) => throw new NotImplementedException();
}
