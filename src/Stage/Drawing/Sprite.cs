using System.Numerics;

namespace Mossmere.Stage;

/// A picture. Its pivot lies on the object's place; 100 pixels are one unit.
public sealed class Sprite : Drawable
{
    /// Address below the asset root without ending, "food/apple", or in another hue, "food/apple@berry". Empty = nothing.
    public string Picture { get; set; } = "";
    public bool FlipX { get; set; }
    /// In pixels; none = the picture's own size.
    public Vector2? Size { get; set; }
    /// Shows only the left part, 0 to 1.
    public float Fill { get; set; } = 1;

    /// In pixels, as painted.
    public Vector2 NativeSize => throw new NotImplementedException();
    public override Bounds Bounds => throw new NotImplementedException();
    protected internal override void Draw(Brush brush) => throw new NotImplementedException();
}
