using Mossmere.Stage;

namespace Mossmere.Workshop;

/// Particles that fade from one colour into another, which can be made blue.
[NeedsComponent(typeof(Particles))]
public sealed class EffTest : Component
{
    public void TEST()
    {
        var colors = Node.Get<Particles>()!.ColorOverLife;
        colors[1] = new(0, 0, 1, colors[1].A);
    }
}
