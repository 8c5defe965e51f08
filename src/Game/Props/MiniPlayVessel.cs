namespace Mossmere.Game;

/// A place on a miniature board. People who are put there become half as big; big fairies and animals cannot, and stay away.
public class MiniPlayVessel : Vessel
{
    public override bool CanInVessel(Goods goods) => goods is not (BigFairy or Chara_Animal) && base.CanInVessel(goods);
}

/// Over a miniature board: a big fairy steps beside it, where she hides nobody.
public sealed class BesideBoardVessel : EndToTargetVessel
{
    public override bool CanInVessel(Goods goods) => goods is BigFairy && base.CanInVessel(goods);
}
