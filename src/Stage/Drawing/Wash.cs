using System.Numerics;

namespace Mossmere.Stage;

/// A thin coat of colour over everything behind it in its camera's view: evening, night, rain. What lies in front, a lit lamp's glow, stays bright.
/// Its Tint is the colour, its Alpha how strong it is.
public sealed class Wash : Drawable
{
    public override Bounds Bounds => Bounds.Around(Node.Position.Flat(), new Vector2(1e6f));

    protected internal override void Draw(Brush brush) => brush.Wash(Color.Mix(Color.White, Tint.Fade(1), Alpha));
}
