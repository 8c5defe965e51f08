using System.Numerics;

namespace Mossmere.Stage;

/// Shows one more layer of a rig at another place in the draw order: the hair behind the shoulders, say. It stands and moves as the rig does.
public sealed class RigLayer : Drawable
{
    public Rig? Rig { get; set; }
    public string Only { get; set; } = "";

    public override Bounds Bounds => Rig is { IsGone: false } rig ? rig.BoundsOf(Only) : Bounds.Around(Node.Position.Flat(), default);

    public override float AlphaAt(Vector2 world) => Rig is { IsGone: false } rig ? rig.AlphaAt(world, Only) : 0;

    protected internal override bool FadesAsOne => true;

    protected internal override void Draw(Brush brush)
    {
        if (Rig is { IsGone: false } rig) rig.Draw(brush, Only, Tint);
    }
}
