/*
 * Slides a dropped cotton down by half its own height in half a second, and raises onChildAddedFin
 * only when that move completes.
 */
using System.Numerics;
using Mossmere.Stage;

namespace Mossmere.Game;

/// The cup of the loom that a cotton sinks into.
public sealed class Ho_WC_CottonVessel : Vessel
{
    public Tween? scaleTween;

    public Ho_WC_CottonVessel() => (Mytitle, maxCount, onlyInclude) = (_MyTitleEnum.cotton, 1, true);

    public override void HowDoInVessel(Goods goods, Vector3 dropPos) =>
        goods.move_Tween = goods.Node.LocalMoveTo(new(0, -goods.size.Y / 2, 0), 0.5f).OnComplete(() => onChildAddedFin.Raise(goods));

    public void ResetScale()
    {
        // A shrink still running would overwrite the scale set below.
        scaleTween?.Kill();
        Node.LocalScale = Vector3.One;
    }
}
