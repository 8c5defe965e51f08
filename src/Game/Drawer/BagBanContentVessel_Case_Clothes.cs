/*
 * Swaps a garment's two forms at the border of the tab: InVessel replaces a folded one by a
 * hanging one before the base class takes it in, and RemoveChildStuffs does the reverse for one
 * that a finger holds. Exchange only makes the new object; its callers pass on the garment's name
 * and destroy the old one.
 */
using System.Numerics;

namespace Mossmere.Game;

/// The tab of garments: in here they hang as they are worn, outside they lie folded.
public sealed class BagBanContentVessel_Case_Clothes : BagBanContentVessel_Case
{
    public override void InVessel(Goods goods, Vector3 dropPos)
    {
        foreach (var vessel in goods.childVessel)
            foreach (var carried in vessel.childGoodss.ToArray())
            {
                // What it carried gets its own place in the tab; the loop runs over a copy because
                // the list changes as things leave.
                carried.OutVessel(false);
                InVessel(carried);
            }
        if (goods is UndressedClothes folded && Exchange(folded, MyConst.dragClothes_Chara) is WardrobeClothes_Drag garment)
        {
            garment.ChangeClothes(folded.clothesName, true);
            SpawnManager.Instance.MyDestory(folded, false);
            goods = garment;
        }
        base.InVessel(goods, dropPos);
    }

    public override void RemoveChildStuffs(params IInBagBanStuff[] stuffs)
    {
        base.RemoveChildStuffs(stuffs);
        foreach (var garment in stuffs.OfType<WardrobeClothes_Drag>())
        {
            if (garment.FingerID < 0 || Exchange(garment, MyConst.floorClothesId) is not UndressedClothes folded) continue;
            folded.SetClothes(garment.clothesName);
            // The folded one takes over the finger before the garment gives it up, so the drag
            // goes on.
            TouchFrame.Instance.AddTouchItem_Down(folded, garment.FingerID);
            TouchFrame.Instance.RemoveTouchItem_Up(garment, false);
            SpawnManager.Instance.MyDestory(garment, false);
        }
    }

    static Goods? Exchange(Goods old, int baseId) => SpawnManager.Instance.CreateObject(baseId, MyGlobal.Instance.activeRoom_Tf, old.pos)?.entityBase as Goods;
}
