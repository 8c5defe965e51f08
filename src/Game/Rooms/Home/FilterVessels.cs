namespace Mossmere.Game;

/// For hats, glasses and masks only.
public sealed class Ho_TouShiVessel : Vessel
{
    public override bool CanInVessel(Goods goods) => goods is TouShi && base.CanInVessel(goods);
}

/// For folded garments only.
public sealed class StackClothesVessel : Vessel
{
    public override bool CanInVessel(Goods goods) => goods is UndressedClothes && base.CanInVessel(goods);
}

/// For people and big fairies only.
public sealed class HumanSizeVessel : Vessel
{
    public override bool CanInVessel(Goods goods) => goods is Character or BigFairy && base.CanInVessel(goods);
}
