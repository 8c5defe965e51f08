namespace Mossmere.Game;

/// The hands of a delivery dragon: only for bags. What is delivered is used up.
public sealed class DR_DeliverymanVessel : Vessel, IAwaits
{
    public Vessel? PlaceFor(Goods goods) => goods is DR_FoodBag ? this : null;

    public override bool CanInVessel(Goods goods) => goods is DR_FoodBag && goods.CanInTrash() && base.CanInVessel(goods);
}
