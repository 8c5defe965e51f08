using System.Numerics;

namespace Mossmere.Stage;

/// A lamp or a fire: a Wash that is drawn after it leaves what is near bright, in the light's Tint. Where there is no Wash it does nothing.
public sealed class Light : Drawable
{
    /// Where its last gleam ends, in units.
    public float Radius { get; set; } = 4;
    /// Of its middle from the object.
    public Vector2 Offset { get; set; }

    Matrix3x2 Place => Matrix3x2.CreateTranslation(Offset) * Node.WorldPose.Plane;

    public override Bounds Bounds => Bounds.Around(Vector2.Zero, new Vector2(2 * Radius)).Through(Place);

    protected internal override void Draw(Brush brush) => brush.Light(Place, Radius, Tint);
}

/// A light as one camera sees it, in pixels of the canvas.
readonly record struct Gleam(int View, Vector2 Centre, float Radius, Color Tint);
