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
        if (bather is IHumanSize && !_heaps.ContainsKey(bather) && Node.Child("heap") is { } heap) LayHeap(heap, bather);
        // Whoever comes may change who is in front. Smaller ones beside him are before his heap, too.
        const float before = 0.00005f;
        foreach (var (person, own) in _heaps) own.SetPosZ(person.pos.Z - before);
    }

    void LayHeap(Node heap, Goods person)
    {
        var line = Node.ToWorld(person.localPos with { Y = waterSurfaceYDic[person] });
        var own = _heaps[person] = SceneObjectPool.Instance.CreateObject(heap, line, Node);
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
