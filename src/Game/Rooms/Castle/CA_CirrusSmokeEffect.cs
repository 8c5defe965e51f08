using Mossmere.Stage;

namespace Mossmere.Game;

/// Smoke and leaves of a vine that falls. They start all over the vine.
public sealed class CA_CirrusSmokeEffect : Effect
{
    public void SetShapeSR(Sprite sprite) => Particles.StartAllFrom(sprite, Node);

    public override void OnCollect()
    {
        base.OnCollect();
        Particles.StartAllFrom(null, Node);
    }
}
