using System.Numerics;

namespace Mossmere.Stage;

/// A rectangle, in units around an offset, outside which nothing below is drawn or touched.
public sealed class Clip : Component
{
    public Vector2 Size { get; set; }
    public Vector2 Offset { get; set; }
}
