using System.Numerics;

namespace Mossmere.Stage;

/// A round glass that shows what another camera sees, live.
public sealed class Lens : Drawable
{
    public float Radius { get; set; } = 1;

    public override Bounds Bounds => Bounds.Around(Node.Position.Flat(), new Vector2(2 * Radius * MathF.Abs(Node.WorldScale.X)));

    protected internal override void Draw(Brush brush)
    {
        foreach (var camera in Camera.All)
            if (camera.Lens == this) brush.Through(camera, Bounds);
    }
}
