namespace Mossmere.Game;

/// A slice. Slices lie on one another in piles.
public class Food_Cut : Food
{
    /// Another slice lies on it, or it lies on something.
    public bool isPile => pileVessel is { childGoodss.Count: > 0 } || parentVessel is FoodCutPileVessel;

    public override bool ComplateFood() => !isPile && base.ComplateFood();
    public override bool ClickCutFood() => false;
}
