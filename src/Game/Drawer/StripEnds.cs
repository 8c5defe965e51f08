using Mossmere.Stage;

namespace Mossmere.Game;

/// Shades an end of the drawer's strip while there is more to see that way.
public sealed class StripEnds : Component
{
    /// Units beyond the end at which its shade is full.
    const float Full = 0.6f;

    public ScrollView strip = null!;
    public Sprite left = null!, right = null!;

    protected override void OnFrame()
    {
        if (strip.Content?.Get<Frame>() is not { } content || strip.Node.Get<Frame>() is not { } window) return;
        left.Alpha = Math.Clamp((window.Bounds.Min.X - content.Bounds.Min.X) / Full, 0, 1);
        right.Alpha = Math.Clamp((content.Bounds.Max.X - window.Bounds.Max.X) / Full, 0, 1);
    }
}
