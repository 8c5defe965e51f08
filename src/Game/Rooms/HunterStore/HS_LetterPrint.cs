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
    public override bool CanInVessel(Goods goods) => goods is HS_LetterPrint && base.CanInVessel(goods);
}
