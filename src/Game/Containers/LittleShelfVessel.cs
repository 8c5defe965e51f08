using System.Numerics;

namespace Mossmere.Game;

/// A small shelf: takes things that stand out a little.
public class LittleShelfVessel : Vessel
{
    /// How much wider and higher than the shelf they may be.
    public Vector2 addRange = new(0.5f, 0.5f);

    public LittleShelfVessel() => (Mytitle, limitWidth, limitHeight, onlyInclude) = (_MyTitleEnum.shelf, true, true, true);

    public override bool CanInVessel(Goods goods) => goods.hitTitles.Contains(Mytitle) && HasRoomFor(goods, addRange);
}
