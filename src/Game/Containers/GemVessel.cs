namespace Mossmere.Game;

/// Waits for one thing of its kind, an ore stone if nothing else is said.
public class GemVessel : Vessel_PRS, IAwaits
{
    public GemVessel() => Mytitle = _MyTitleEnum.oreStone;

    public Vessel? PlaceFor(Goods goods) => goods.hitTitles.Contains(Mytitle) && !IsFull() ? this : null;
}
