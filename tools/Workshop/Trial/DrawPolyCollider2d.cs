using Mossmere.Stage;

namespace Mossmere.Workshop;

/// Shows where its object can be touched.
[NeedsComponent(typeof(Collider))]
public sealed class DrawPolyCollider2d : Component
{
    public float width = 0.05f;

    Line? lineRender;

    /// On an object of its own, or the object would be touched where the line is.
    protected override void OnCreated() => lineRender = new Node("outline", Node) { Layer = Node.Layer }.Add<Line>();

    protected override void OnEnabled()
    {
        (lineRender!.Points, lineRender.Width, lineRender.Closed) = ([.. Node.Get<Collider>()!.Corners], width, true);
        (lineRender.Start, lineRender.End, lineRender.Order) = (new(1, 0, 0.4f), new(1, 0, 0.4f), 999);
    }

    protected override void OnRemoved() => lineRender!.Node.Remove();
}
