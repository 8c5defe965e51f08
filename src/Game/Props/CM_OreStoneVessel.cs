namespace Mossmere.Game;

/// Takes ore stones, as they come from the rock or cut, and nothing else.
public class CM_OreStoneVessel : Vessel, IAwaits
{
    public CM_OreStoneVessel() => Mytitle = _MyTitleEnum.shelf;

    /// Where nobody stands before it, the next one takes the place of the first.
    public override bool TakesByMiddle(Goods goods) => true;

    public override bool CanInVessel(Goods goods) => goods is IOreStone && base.CanInVessel(goods);
}
