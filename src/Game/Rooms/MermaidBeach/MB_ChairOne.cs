namespace Mossmere.Game;

/// Nobody is pushed off this chair.
public sealed class MB_ChairOne : Chair
{
    public override bool CanInVessel(Goods goods) => !childGoodss.Exists(sitter => sitter is IHumanSize) && base.CanInVessel(goods);
}
