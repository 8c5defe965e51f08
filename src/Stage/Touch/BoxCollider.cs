using System.Numerics;

namespace Mossmere.Stage;

/// A box in the object's own units. Without a size it takes that of the object's picture when it is made.
public sealed class BoxCollider : Collider
{
    public Vector2 Size { get; set; }
    public Vector2 Offset { get; set; }

    protected override int CornerCount => 4;
    protected override Vector2 Corner(int index) => Offset + new Vector2(index is 1 or 2 ? Size.X : -Size.X, index > 1 ? Size.Y : -Size.Y) / 2;

    protected override bool Holds(Vector2 local) => Bounds.Around(Offset, Size).Contains(local);

    protected internal override void OnCreated()
    {
        if (Size != default || Node.Get<Drawable>() is not { } drawable) return;
        if (!Matrix3x2.Invert(Node.WorldPose.Plane, out var inverse)) return;
        var box = drawable.Bounds.Through(inverse);
        (Offset, Size) = (box.Centre, box.Size);
    }
}
