using System.Numerics;

namespace Mossmere.Stage;

/// A window on a larger content that a finger pulls along. It clips what hangs below it.
public sealed class ScrollView : Component
{
    public Node? Content { get; set; }
    public bool Horizontal { get; set; } = true;
    public bool Vertical { get; set; }
    /// Where the content stands. May be set inside Changed, which is not called again for it.
    public Vector2 Offset { get => throw new NotImplementedException(); set => throw new NotImplementedException(); }
    public Action<Vector2>? Changed;
}
