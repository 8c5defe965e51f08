using System.Numerics;

namespace Mossmere.Stage;

public enum MaskUse { None, Inside, Outside }

/// Whatever can be seen. One draw list holds them all: camera, layer, groups, order, depth (smaller z in front), place in the tree.
public abstract class Drawable : Component
{
    /// Among its siblings within the nearest SortGroup above; higher is in front.
    public int Order { get; set; }
    public Color Tint { get; set; } = Color.White;
    public MaskUse MaskUse { get; set; }
    /// Only its shape, filled with the tint.
    public bool IsSilhouette { get; set; }

    public float Alpha
    {
        get => Tint.A;
        set => Tint = Tint.Fade(value);
    }

    /// Where a flat picture lies: 100 of its pixels are a unit, but one where the object has a Frame, which counts in pixels.
    protected Matrix3x2 Lying => Node.Get<Frame>() is null ? Node.WorldPose.Plane : Matrix3x2.CreateScale(100) * Node.WorldPose.Plane;

    /// The upright box it covers in the world.
    public abstract Bounds Bounds { get; }

    /// Whether a point of the world is painted by one of its pictures so that nothing is seen behind.
    public bool IsPaintedAt(Vector2 world) => AlphaAt(world) > 0.5f;

    /// From 0, where its pictures paint nothing, by way of glass to 1.
    public virtual float AlphaAt(Vector2 world) => 0;

    private protected static float AlphaAt(Vector2 world, string picture, Matrix3x2 place) =>
        Matrix3x2.Invert(place, out var back) ? Pictures.Find(picture)?.Silhouette?.AlphaAt(Vector2.Transform(world, back)) ?? 0 : 0;

    /// Addresses of all pictures it may show.
    protected internal virtual IEnumerable<string> PicturesUsed => [];

    /// Made of pictures that lie over each other, none of which may show through when it fades.
    protected internal virtual bool FadesAsOne => false;

    /// Draws itself, at its object's WorldPose and in its Tint. Called while it is active and in view; changes nothing in the scene.
    protected internal abstract void Draw(Brush brush);

    /// For what is not made of pictures, when it asked the brush for it: paints itself on a canvas that was brought to the place it gave.
    internal virtual void Paint(SkiaSharp.SKCanvas canvas) { }
}
