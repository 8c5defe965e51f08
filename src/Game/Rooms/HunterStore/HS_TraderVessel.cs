using System.Numerics;
using Mossmere.Stage;

namespace Mossmere.Game;

/// The trader's hands. What he takes he looks at and puts away; the rest falls out of them.
[NeedsChild("collectPoint")]
public sealed class HS_TraderVessel : Vessel, IAwaits
{
    /// Would he take it?
    public Predicate<Goods>? isWanted;
    /// It is his: does he take it?
    public Func<Goods, bool>? onAddGoods;

    Node collectPoint = null!;

    public override void InitAll()
    {
        base.InitAll();
        collectPoint = Node.FindChild("collectPoint")!;
    }

    public Vessel? PlaceFor(Goods goods) => isWanted?.Invoke(goods) == true ? this : null;

    public override void HowDoInVessel(Goods inGoods, Vector3 dropPos)
    {
        if (onAddGoods?.Invoke(inGoods) != true)
        {
            inGoods.OutVessel(false);
            inGoods.HitVessel();
            return;
        }
        var putAway = FinishNow.Register(inGoods.InTrash);
        inGoods.SetCanTouch(false);
        inGoods.move_Tween = inGoods.Node.LocalMoveTo(default, 0.6f).OnComplete(() =>
        {
            inGoods.scaleTween = inGoods.Node.ScaleTo(0, 0.8f).With(Ease.InCubic).After(1);
            inGoods.move_Tween = inGoods.Node.LocalMoveTo(collectPoint.LocalPosition, 0.8f).After(1).OnComplete(putAway.End);
        });
    }
}
