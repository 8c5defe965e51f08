/*
 * Copies its target's parent, pose and draw order each frame, lying 0.1 nearer in z; with no
 * target, or one that is gone, it stays as it last was.
 */
using System.Numerics;
using Mossmere.Stage;

namespace Mossmere.Game;

/// Stays on a figure while it changes its shape.
public sealed class SwitchShapeEffect : Effect
{
    Goods? tarGoods;

    public void SetTarChara(Goods tarGoods) => this.tarGoods = tarGoods;

    protected override void OnFrame()
    {
        if (tarGoods is not { IsGone: false } target) return;
        if (Node.Parent != target.Node.Parent) Node.SetParent(target.Node.Parent);
        (localPos, localScale, localAngle) = (target.localPos - new Vector3(0, 0, 0.1f), target.localScale, target.localAngle);
        if (Node.Get<SortGroup>() is { } group) group.Order = target.ThisSortingOrder;
    }

    public override void OnCollect()
    {
        base.OnCollect();
        // Otherwise the next use would follow the earlier figure until SetTarChara names another.
        tarGoods = null;
    }
}
