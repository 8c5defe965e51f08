using System.Numerics;

namespace Mossmere.Stage;

/// A rectangle of the interface, in pixels: it sets the object's place from its parent's frame.
public sealed class Frame : Component
{
    /// Where in the parent's rectangle it is tied, 0 0 = lower left, 1 1 = upper right; apart = it stretches.
    public Vector2 AnchorMin { get; set; } = new(0.5f, 0.5f);
    public Vector2 AnchorMax { get; set; } = new(0.5f, 0.5f);
    public Vector2 Anchored { get; set; }
    public Vector2 Size { get; set; } = new(100, 100);
    public Vector2 Pivot { get; set; } = new(0.5f, 0.5f);
    /// In the world.
    public Bounds Bounds => throw new NotImplementedException();
}
