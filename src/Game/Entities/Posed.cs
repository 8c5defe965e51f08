/*
 * Setting a pose property moves the node at once and records the same pose as its end; setting an
 * end property alone moves nothing.
 */
using System.Numerics;
using Mossmere.Stage;

namespace Mossmere.Game;

/// A component that moves its object and remembers where it is going.
public abstract class Posed : Component, ITransform
{
    public Vector3 pos
    {
        get => Node.Position;
        // The world position goes in first, because the end is read back from the node relative to
        // its parent.
        set { Node.Position = value; endlocalPos = Node.LocalPosition; }
    }

    public Vector3 localPos
    {
        get => Node.LocalPosition;
        set => Node.LocalPosition = endlocalPos = value;
    }

    public Vector3 localAngle
    {
        get => Node.LocalAngles;
        set => Node.LocalAngles = endlocalAngle = value;
    }

    public Vector3 localScale
    {
        get => Node.LocalScale;
        set => Node.LocalScale = endlocalScale = value;
    }

    public Vector3 endlocalPos { get; set; }
    public Vector3 endlocalAngle { get; set; }
    /// <summary>
    /// Starts at one, not zero, and does not follow the node's scale until localScale is set.
    /// </summary>
    public Vector3 endlocalScale { get; set; } = Vector3.One;
}
