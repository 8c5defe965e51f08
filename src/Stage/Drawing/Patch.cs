using System.Numerics;

namespace Mossmere.Stage;

/// A plain rectangle in the colour of its tint, around the object's place.
public sealed class Patch : Drawable
{
    /// In pixels.
    public Vector2 Size { get; set; } = new(100, 100);

    Bounds Own => Bounds.Around(Vector2.Zero, Size / 100);

    public override Bounds Bounds => Own.Through(Lying);
    protected internal override void Draw(Brush brush) => brush.Box(Own, Lying, Tint);
}
