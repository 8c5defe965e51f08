using System.Numerics;
using Mossmere.Stage;

namespace Mossmere.Game;

/// Soft sand: whatever is put here sinks in, and stays half buried. People have its child "heap" before them, which would hide smaller things.
public class MB_BuryInSandVessel : WaterVessel
{
    readonly Dictionary<Goods, Node> _heaps = [];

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

    protected override void BeginBath(Goods bather)
    {
        if (bather is not IHumanSize || Node.Child("heap") is not { } heap || _heaps.ContainsKey(bather)) return;
        var line = Node.ToWorld(bather.localPos with { Y = waterSurfaceYDic[bather] });
        var own = _heaps[bather] = SceneObjectPool.Instance.CreateObject(heap, line with { Z = bather.pos.Z - 0.01f }, Node);
        own.LocalScale = default;
        own.ScaleTo(1, SinkTime).With(Ease.OutBack);
    }

    protected override void EndBath(Goods bather)
    {
        if (_heaps.Remove(bather, out var heap)) SceneObjectPool.Instance.MyDestory(heap);
    }

    public override void OnInWater(Goods inGoods, bool isInit)
    {
        if (!isInit) AudioManager.Instance.PlaySound(SoundType.shovelDigSand);
    }
}
