using System.Numerics;

namespace Mossmere.Stage;

/// What a finger did to an element of the interface.
public sealed class Pointer
{
    public int Finger { get; internal set; }
    /// Logical screen pixels.
    public Vector2 Point { get; internal set; }
    public Vector2 PressPoint { get; internal set; }
    public Camera? Camera { get; internal set; }
}

/// An element that takes fingers, in its Frame's rectangle or its picture's box, however transparent it is.
public class TouchArea : Component
{
    public Action<Pointer>? Down, Drag, DragEnd, Up, Click;
}

/// Can be clicked while Clickable; shrinks a little while pressed.
public sealed class Button : TouchArea
{
    public bool Clickable { get; set; } = true;
    /// Called with every click that counts.
    public Action? Clicked;
}
