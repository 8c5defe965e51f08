namespace Mossmere.Game;

/// Waits for an ore stone until it has one.
public class GemVessel : Vessel_PRS, IAwaits
{
    public GemVessel() => Mytitle = _MyTitleEnum.oreStone;

    public Vessel? PlaceFor(Goods goods) => goods is OreStone && !IsFull() ? this : null;
}
