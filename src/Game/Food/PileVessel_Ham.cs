using System.Numerics;
using Mossmere.Stage;

namespace Mossmere.Game;

/// The top of a ham: slices lie on it one above the other, and the ham grows with them. It is low again only when the last one is gone.
public class PileVessel_Ham : FoodCutPileVessel
{
    /// Where the next slice comes to lie, and how much each adds.
    public float nextFoodY, stackMoveY = 0.1f;
    /// Rises with the pile.
    public Node? foodUpItem;

    int nowStackCount;
    float foodUpStartLocalY, startNextFoodY;
    BoxCollider hamFoodCutBoxColl2D = null!, thisColl2D = null!;
    (Vector2 Offset, Vector2 Size) foodCollStartBounds, thisCollStartBounds;

    public PileVessel_Ham() => maxCount = -1;

    public override void InitAll()
    {
        base.InitAll();
        (hamFoodCutBoxColl2D, thisColl2D) = (Node.GetAbove<Food_Cut>()!.Node.Get<BoxCollider>()!, Node.Get<BoxCollider>()!);
        (foodUpStartLocalY, startNextFoodY) = (foodUpItem?.LocalPosition.Y ?? 0, nextFoodY);
        foodCollStartBounds = (hamFoodCutBoxColl2D.Offset, hamFoodCutBoxColl2D.Size);
        thisCollStartBounds = (thisColl2D.Offset, thisColl2D.Size);
        onChildRemoved_B += TakeOff;
    }

    public override bool InitInVessel(Goods goods)
    {
        if (!base.InitInVessel(goods)) return false;
        if (goods is Food_Cut slice) StackFood(slice);
        return true;
    }

    /// A pile that is put on it is laid on slice by slice.
    public override void HowDoInVessel(Goods goods, Vector3 dropPos)
    {
        if (goods is not Food_Cut slice) return;
        StackFood(slice);
        while (slice.pileVessel is { childGoodss.Count: > 0 } pile && pile.GetLastGoods() is { } next)
        {
            next.OutVessel(true);
            InVessel(next);
        }
        PuffIfStanding(slice);
    }

    void StackFood(Food_Cut slice)
    {
        slice.SetCanTouch(false);
        slice.pileVessel?.SetVesselCanUse(false);
        slice.ThisSortingOrder = ++nowStackCount;
        slice.KillTweens();
        slice.localPos = new(0, nextFoodY, 0);
        slice.localScale = slice.defScale;
        nextFoodY += stackMoveY;
        foodUpItem?.SetLocalPosY(nextFoodY + foodUpStartLocalY);
        foreach (var box in new[] { hamFoodCutBoxColl2D, thisColl2D })
            (box.Offset, box.Size) = (box.Offset + new Vector2(0, stackMoveY / 2), box.Size + new Vector2(0, stackMoveY));
    }

    void TakeOff(Goods goods)
    {
        goods.SetCanTouch(true);
        (goods as Food_Cut)?.pileVessel?.SetVesselCanUse(true);
        RoutineUtils.DelayEndFrameCall(this, () => { if (!IsGone && childGoodss.Count == 0) Lower(); });
    }

    void Lower()
    {
        (nowStackCount, nextFoodY) = (0, startNextFoodY);
        foodUpItem?.SetLocalPosY(foodUpStartLocalY);
        (hamFoodCutBoxColl2D.Offset, hamFoodCutBoxColl2D.Size) = foodCollStartBounds;
        (thisColl2D.Offset, thisColl2D.Size) = thisCollStartBounds;
    }
}
