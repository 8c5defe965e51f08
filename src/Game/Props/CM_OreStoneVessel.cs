namespace Mossmere.Game;

/// Takes ore stones, as they come from the rock or cut, and nothing else.
public class CM_OreStoneVessel : Vessel, IAwaits
{
    public CM_OreStoneVessel() => Mytitle = _MyTitleEnum.shelf;

    public override bool CanInVessel(Goods goods) => goods is IOreStone && base.CanInVessel(goods);
}
