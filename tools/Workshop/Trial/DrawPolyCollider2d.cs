using Mossmere.Stage;

namespace Mossmere.Workshop;

/// Shows where its object can be touched.
[NeedsComponent(typeof(Collider))]
public sealed class DrawPolyCollider2d : Component
{
    public float width = 0.05f;

    Node? lineRender;

    protected override void OnEnabled()
    {
        lineRender = new Node("outline", Node) { Layer = Node.Layer };
        lineRender.Add(new Line { Points = [.. Node.Get<Collider>()!.Corners], Width = width, Closed = true, Start = new(1, 0, 0.4f), End = new(1, 0, 0.4f), Order = 999 });
    }

    protected override void OnDisabled() => lineRender?.Remove();
}
