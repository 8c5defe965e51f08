using System.Numerics;

namespace Mossmere.Stage;

/// Cuts off what hangs below its object.
interface IClips
{
    /// What stays visible, in the object's own units.
    Bounds Opening { get; }
}

/// A rectangle, in units around an offset, outside which nothing below is drawn or touched.
public sealed class Clip : Component, IClips
{
    public Vector2 Size { get; set; }
    public Vector2 Offset { get; set; }

    Bounds IClips.Opening => Bounds.Around(Offset, Size);

    /// Whether an object's part at this point is neither clipped away by anything above it nor removed with it.
    public static bool Shows(Node node, Vector2 world)
    {
        for (var above = node; above is not null; above = above.Parent)
        {
            if (above.IsGone) return false;
            for (var i = 0; i < above.Components.Count; i++)
                if (above.Components[i] is IClips clip && above.Components[i].IsOn && !clip.Opening.Contains(above.ToLocal(world.At(0)).Flat())) return false;
        }
        return true;
    }
}
