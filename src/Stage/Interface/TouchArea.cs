using System.Numerics;

namespace Mossmere.Stage;

/// What a finger does to an element.
public sealed class Pointer
{
    public required int Finger { get; init; }
    /// Logical screen pixels.
    public Vector2 Point { get; internal set; }
    public required Vector2 PressPoint { get; init; }
    public required Camera Camera { get; init; }
    /// The finger has left the press point.
    public bool IsDrag { get; internal set; }
}

/// An element that takes fingers, in its Frame's rectangle, its collider or its picture's box, however transparent it is.
/// The press goes to the frontmost; drag and release go to what was pressed, wherever the finger is by then.
public class TouchArea : Component
{
    internal static readonly List<TouchArea> Active = [];

    public Action<Pointer>? Down, Drag, DragEnd, Up, Click;

    internal bool Holds(Vector2 world) =>
        Node.Get<Frame>() is { } frame ? frame.Local.Contains(Node.ToLocal(world.At(0)).Flat()) && frame.Bounds.Contains(world)
        : Node.Get<Collider>() is { } collider ? collider.IsOn && collider.Contains(world)
        : Node.Get<Drawable>()?.Bounds.Contains(world) ?? false;

    protected internal override void OnEnabled() => Active.Add(this);
    protected internal override void OnDisabled() => Active.Remove(this);
}
