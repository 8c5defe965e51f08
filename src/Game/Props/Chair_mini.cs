/*
 * Seats one figure, telling it to sit or stand as it comes and goes, and works out where it lands.
 */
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
        // Subscribed on the first frame, so a child added earlier does not reach these handlers;
        // InitInVessel seats its goods by a direct call.
        onChildAdded += goods => CharacterSitDown(goods.Node, true);
        onChildRemoved_B += goods => CharacterSitDown(goods.Node, false);
    }

    /// Whoever sat here sits again.
    public override bool InitInVessel(Goods goods)
    {
        if (!base.InitInVessel(goods)) return false;
        CharacterSitDown(goods.Node, true);
        return true;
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
        // With no ease set there is no drop animation, but SortingGoods has already run.
        if (putInEase == Ease.Unset) return;
        // At a scale of 0.5 an offset of -0.4 lowers the landing point by 0.2.
        if (goods is ISitChair sitter) end.Y += sitter.sitOffsetY * miniScale;
        HitSth.Instance.DropAnim_Nomal(goods, end, null);
    }
}
