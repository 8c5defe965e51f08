using Mossmere.Stage;

namespace Mossmere.Game;

/// A seal.
public sealed class HS_LetterPrint : Toys
{
    /// The mark it leaves.
    [Names(AssetKind.Picture)] public string printSpr = "";
}

/// Where the press holds its seal.
public sealed class HS_LetterPrintVessel : Vessel, IAwaits
{
    /// Also when it has one: the new seal takes its place.
    public Vessel? PlaceFor(Goods goods) => this;

    public override bool CanInVessel(Goods goods) => goods is HS_LetterPrint && base.CanInVessel(goods);
}
