namespace Mossmere.Game;

/// Takes ore stones, as they come from the rock or cut, and nothing else.
public class CM_OreStoneVessel : Vessel, IAwaits
{
    /// By its middle also when it is full: where nobody stands before it, the next stone takes the place of the first.
    public CM_OreStoneVessel() => (Mytitle, takesByMiddle) = (_MyTitleEnum.shelf, true);

    public override bool CanInVessel(Goods goods) => goods is IOreStone && base.CanInVessel(goods);
}
