using Mossmere.Stage;

namespace Mossmere.Game;

/// The can of fish food: pellets fall out of it as long as it is held.
[NeedsComponent(typeof(Topple))]
public sealed class MB_ToppleFishFood : Toys
{
    Routine? _scattering;

    public override void TouchDown()
    {
        base.TouchDown();
        _scattering?.Stop();
        _scattering = Run(Node.Get<Topple>()!.Scatter(MyConst.MB_fishFood));
    }

    public override void TouchUp()
    {
        _scattering?.Stop();
        base.TouchUp();
    }
}
