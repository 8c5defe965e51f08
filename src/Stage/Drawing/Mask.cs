using System.Numerics;

namespace Mossmere.Stage;

/// A shape that may move: drawables with a MaskUse show only inside, or only outside, all masks together.
public sealed class Mask : Component
{
    /// The shape of this picture; none = a rectangle.
    [Names(AssetKind.Picture)] public string Picture { get; set; } = "";
    /// The rectangle, in units around the object.
    public Vector2 Size { get; set; }

    internal void Draw(Brush brush)
    {
        if (Picture != "") brush.Picture(Picture, Node.WorldPose.Plane, Color.White);
        else brush.Box(Bounds.Around(Vector2.Zero, Size), Node.WorldPose.Plane, Color.White);
    }
}
