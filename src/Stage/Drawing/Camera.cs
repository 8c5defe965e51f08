using System.Numerics;

namespace Mossmere.Stage;

/// Looks at the scene. The logical screen is 1920x1080 pixels, whatever the window's size.
public sealed class Camera : Component
{
    public const float ScreenWidth = 1920, ScreenHeight = 1080;

    /// The first active camera that is not told otherwise.
    public static Camera Main => throw new NotImplementedException();

    /// Half the visible height in units; half the width is 9.6 when this is 5.4.
    public float HalfHeight { get; set; } = 5.4f;
    public float HalfWidth => HalfHeight * ScreenWidth / ScreenHeight;
    /// Cameras with a higher depth draw later, in front.
    public int Depth { get; set; }
    /// One bit a layer.
    public int LayerMask { get; set; } = -1;
    /// Part of the screen, 0 to 1.
    public Bounds Viewport { get; set; } = new(Vector2.Zero, Vector2.One);
    /// Draws into a round picture shown by the object instead of the screen; null = the screen.
    public Lens? Lens { get; set; }

    public Vector2 ScreenToWorld(Vector2 screen) => throw new NotImplementedException();
    public Vector2 WorldToScreen(Vector2 world) => throw new NotImplementedException();
}

/// A round picture of what another camera sees.
public sealed class Lens : Drawable
{
    public float Radius { get; set; } = 1;
    public override Bounds Bounds => Bounds.Around(Node.Position.Flat(), new(2 * Radius, 2 * Radius));
    protected internal override void Draw(Brush brush) => throw new NotImplementedException();
}
