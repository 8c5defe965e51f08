using System.Numerics;
using Mossmere.Stage;

namespace Mossmere.Game;

/// A seat on a miniature board.
public class Chair_mini : MiniPlayVessel
{
    /// How much of the usual depth somebody sinks into it.
    public float miniScale = 0.5f;

    public Chair_mini() => (Mytitle, maxCount, pointCount, onlyInclude) = (_MyTitleEnum.chair, 1, 1, true);

    protected override void OnFirstFrame()
    {
        onChildAdded += goods => CharacterSitDown(goods.Node, true);
        onChildRemoved_B += goods => CharacterSitDown(goods.Node, false);
    }

    public void CharacterSitDown(Node tran, bool isSitDown)
    {
        if (tran.Get<ISitChair>() is not { } sitter) return;
        if (isSitDown) sitter.SitDown();
        else sitter.StandUp();
    }

    public override void HowDoInVessel(Goods goods, Vector3 dropPos)
    {
        var end = HitSth.SortingGoods(this, HitSth.Instance._HitRock_EndLPos(goods, dropPos, this), goods);
        if (putInEase == Ease.Unset) return;
        if (goods is ISitChair sitter) end.Y += sitter.sitOffsetY * miniScale;
        if (putInEase != Ease.OutBounce)
        {
            goods.move_Tween = goods.Node.LocalMoveTo(end, 0.2f);
            return;
        }
        var above = goods.localPos.Y - end.Y;
        goods.moveY_Tween = above > 0.5f ? goods.Node.LocalMoveYTo(end.Y, MathF.Sqrt(above) * 0.5f).With(putInEase) : Hop(goods, end.Y);
        goods.moveX_Tween = goods.Node.LocalMoveXTo(end.X, 0.2f);
        goods.endlocalPos = end;
    }

    static Tween Hop(Goods goods, float floor) => Tweens.Sequence(goods)
        .Append(goods.Node.LocalMoveYTo(floor + 0.5f, 0.2f).With(Ease.InOutSine))
        .Append(goods.Node.LocalMoveYTo(floor, 0.15f).With(Ease.InCubic));
}
