using System.Numerics;
using Mossmere.Stage;

namespace Mossmere.Game;

/// The damp sand as a container: what was dug out stands in it. Below its child "mul" waits what is dug out and not made anew.
[NeedsChild("mul")]
public sealed class MB_DP_Vessel : MB_BuryInSandVessel
{
    public override float DipInWaterDeep(Goods inGoods) => 0.4f * inGoods.size.Y;

    /// Brings something up to just below the sand. What waited there is found once: it does not come back from the bin.
    public Goods? TakeOut(int baseId, Vector3 place)
    {
        var waiting = Node.Child("mul")!.GetOfChildren<Goods>().FirstOrDefault(goods => goods.saveEntity.id.baseId == baseId);
        if ((waiting ?? SpawnManager.Instance.CreateObject(baseId, MyGlobal.Instance.activeRoom_Tf)?.entityBase) is not Goods found) return null;
        found.pos = place - new Vector3(0, found.size.Y, 0);
        found.canRebuild = false;
        InVessel_Rebuild(found, place.Y);
        return found;
    }

    public void InVessel_Rebuild(Goods inGoods, float waterPosY)
    {
        InVessel_Rebuild(inGoods);
        var line = Node.ToLocal(inGoods.pos with { Y = waterPosY });
        HitSth.SortingGoods(this, line, inGoods);
        waterSurfaceYDic[inGoods] = line.Y;
        SetWaterMat(inGoods, waterPosY);
    }
}
