using System.Numerics;
using Mossmere.Stage;

namespace Mossmere.Game;

/// Soft sand: whatever is put here sinks in, and stays half buried.
public class MB_BuryInSandVessel : WaterVessel
{
    public override void HowDoInWater(Goods inGoods, Vector3 endLocalPos)
    {
        SetWaterMat(inGoods, Node.ToWorld(endLocalPos).Y);
        InWaterGoodsMove(inGoods, endLocalPos, false);
        SpawnManager.Instance.CreateObject_Temp(MyConst.MB_shovelSandEffect, null, inGoods.pos);
    }

    public override void InWaterGoodsMove(Goods inGoods, Vector3 endLocalPos, bool isInit)
    {
        onInWater.Raise(inGoods, isInit);
        waterSurfaceYDic[inGoods] = endLocalPos.Y;
        inGoods.moveY_Tween = inGoods.Node.LocalMoveYTo(endLocalPos.Y - DipInWaterDeep(inGoods), isInit ? 0 : SinkTime);
    }

    public override void OnInWater(Goods inGoods, bool isInit)
    {
        if (!isInit) AudioManager.Instance.PlaySound(SoundType.shovelDigSand);
    }
}
