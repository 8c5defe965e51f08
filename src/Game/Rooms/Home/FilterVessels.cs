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
    /// Whoever comes along on a head may hide somebody behind.
    public HumanSizeVessel() => onChildAddedFin += static person =>
    {
        foreach (var head in person.Node.GetAllBelow<CharaTouVessel>())
            if (head.childGoodss is [var rider, ..]) HitSth.MakeRoom(rider);
    };

    public override bool CanInVessel(Goods goods) => goods is Character or BigFairy && base.CanInVessel(goods);
}
