namespace Mossmere.Game;

/// A stone for people to stand on.
public sealed class FI_RoadStoneVessel : Vessel
{
    public override bool CanInVessel(Goods goods) => goods is IHuman or BigFairy && base.CanInVessel(goods);
}
