namespace Mossmere.Game;

/// A place on a miniature board. People who are put there become half as big; big fairies cannot, and stay away.
public class MiniPlayVessel : Vessel
{
    public override bool CanInVessel(Goods goods) => goods is not BigFairy && base.CanInVessel(goods);
}
