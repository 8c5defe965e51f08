using System.Numerics;
using Mossmere.Stage;

namespace Mossmere.Game;

/// Blocks of ice hang from it by their top; its first child is the hook's tip.
public class SM_HangIceVessel : Vessel, IAwaits
{
    const float HangTime = 0.3f;

    /// By its middle also when it is full: where nobody stands before it, the next block takes the place of the first.
    public SM_HangIceVessel() => takesByMiddle = true;

    public override bool CanInVessel(Goods goods) => goods is SM_Ice && base.CanInVessel(goods);

    public override void HowDoInVessel(Goods goods, Vector3 dropPos)
    {
        var end = HitSth.SortingGoods(this, GetEndPosInVessel(goods, dropPos), goods);
        goods.move_Tween = goods.Node.LocalMoveTo(end, HangTime).OnComplete(() => onChildAddedFin.Raise(goods));
    }

    public override Vector3 GetEndPosInVessel(Goods goods, Vector3 dropPos) => Node.Children[0].LocalPosition - ((SM_Ice)goods).topPoint.LocalPosition;
}
