using System.Numerics;
using Mossmere.Stage;

namespace Mossmere.Game;

/// The top of a food: one slice can lie there, and on that the next. What is not cut yet is cut here.
public class FoodCutPileVessel : Vessel
{
    public FoodCutPileVessel() => (Mytitle, pointCount, maxCount, onlyInclude, canOverride) = (_MyTitleEnum.cutFood, 1, 1, true, false);

    /// In the drawer things lie side by side.
    public override bool CanInVessel(Goods goods) =>
        base.CanInVessel(goods) && this_Coll2D is { IsOn: true } && goods is Food food && !Node.IsInside(BanShi.Instance.Node)
        && (food is Food_Cut { foodInfo.stack: not 0 } || FoodCompose.CanCutFood(food));

    public override void InVessel(Goods goods, Vector3 dropPos)
    {
        if (goods is not Food food || !FoodCompose.CanCutFood(food))
        {
            base.InVessel(goods, dropPos);
            return;
        }
        PuffIfStanding(food);
        if (HitSth.Instance.CutFood(food) is not { } slice) return;
        if (CanInVessel(slice)) InVessel(slice);
        else slice.HitVessel();
    }

    /// What hangs or lies askew comes without a puff.
    protected static void PuffIfStanding(Food food)
    {
        if (Vector2.Distance(food.pos.Flat(), food.this_Coll2D!.Bounds.BottomCenter()) < 0.5f) HitSth.Instance.Puff(food, EffectBaseIdType.smoke_Food);
    }
}
