namespace Mossmere.Game;

/// The hands of a delivery dragon: only for bags.
public sealed class DR_DeliverymanVessel : Vessel, IAwaits
{
    public Vessel? PlaceFor(Goods goods) => goods is DR_FoodBag ? this : null;

    public override bool CanInVessel(Goods goods) => goods is DR_FoodBag && base.CanInVessel(goods);
}
