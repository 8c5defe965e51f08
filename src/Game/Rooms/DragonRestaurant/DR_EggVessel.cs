namespace Mossmere.Game;

/// The nest from which the rewards come.
public sealed class DR_EggVessel : Vessel
{
    public override bool CanInVessel(Goods goods) => goods is Egg && base.CanInVessel(goods);
}
