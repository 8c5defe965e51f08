using Mossmere.Stage;

namespace Mossmere.Game;

/// Toys float in it; whoever has a face has a seat.
public sealed class BathWater : Vessel
{
    public override bool CanInVessel(Goods goods) => !goods.HasFace && base.CanInVessel(goods);
}
