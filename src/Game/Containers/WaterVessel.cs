using System.Numerics;
using Mossmere.Stage;

namespace Mossmere.Game;

/// Water: things fall in with a splash, sink to their depth and bob. What a floating thing carries is as wet as itself.
public class WaterVessel : Vessel, IVessel_LoadScene
{
    protected const float SinkTime = 0.5f;
    const float BobTime = 1, HighestBob = 0.1f;

    /// How far a thing can sink.
    public float waterDeep = 0.8f;
    public Color maskColor = Color.White;
    public float blendAlpha = 0.5f;
    /// What is under water cannot be seen.
    public bool isUnderCut;
    public float magnitude = 0.09f, frequency = 5, invWaveLength = 3.53f;

    /// A thing begins to float; true = it did so already when the room was left.
    public Action<Goods, bool>? onInWater;
    /// The height of the water at each floating thing, in the container's own units.
    protected readonly Dictionary<Goods, float> waterSurfaceYDic = [];

    public WaterVessel() => putInEase = Ease.Unset;

    public override void InitAll()
    {
        base.InitAll();
        EventManager.Instance.Register(EventID.SaveRoomData_BeforeB, SaveRoomData_BeforeB);
        onInWater += OnInWater;
        onChildRemoved_B += ChildRemove;
        onChildAddedFin += BeginBath;
        EventManager.Instance.Register(EventID.Init_Done, Init_Done);
    }

    void Init_Done()
    {
        foreach (var bather in childGoodss.ToArray()) BeginBath(bather);
    }

    /// What this water does to whoever comes into it, or was in it when the room was entered; and how that ends.
    protected virtual void BeginBath(Goods bather) { }
    protected virtual void EndBath(Goods bather) { }

    public override void OnDele()
    {
        base.OnDele();
        childGoodss.ForEach(SetDefMat);
    }

    /// The item looks wet up to a height of the world.
    public static void SetWaterMat(IInWaterGoods goodsItem, Color maskColor, float blendAlpha, float waterPosY, bool isUnderCut, float magnitude, float frequency, float invWaveLength)
    {
        var line = goodsItem.mpb ??= goodsItem.Node.Add<Waterline>();
        (line.Tint, line.Strength, line.Height, line.Cuts) = (maskColor, blendAlpha, waterPosY, isUnderCut);
        (line.Wave, line.Frequency, line.Density) = (magnitude, frequency, invWaveLength);
    }

    /// As wet as another.
    public static void SetWaterMat(IInWaterGoods goodsItem, Waterline mpb) =>
        SetWaterMat(goodsItem, mpb.Tint, mpb.Strength, mpb.Height, mpb.Cuts, mpb.Wave, mpb.Frequency, mpb.Density);

    /// What is below a height of the world is not seen.
    public static void HideBelow(IInWaterGoods goodsItem, float waterPosY) => SetWaterMat(goodsItem, Color.White, 1, waterPosY, true, 0.09f, 5, 3.53f);

    public static void SetDefMat(Goods goodsItem)
    {
        goodsItem.mpb?.Remove();
        goodsItem.mpb = null;
    }

    public void SetWaterMat(Goods goods, float waterPosY) => SetWaterMat(goods, maskColor, blendAlpha, waterPosY, isUnderCut, magnitude, frequency, invWaveLength);

    public override void HowDoInVessel(Goods goods, Vector3 dropPos)
    {
        var end = HitSth.SortingGoods(this, GetEndPosInVessel(goods, dropPos), goods);
        waterSurfaceYDic[goods] = end.Y;
        HitSth.Plunge(goods, end).OnComplete(() =>
        {
            HowDoInWater(goods, end);
            onChildAddedFin.Raise(goods);
        });
    }

    public virtual void HowDoInWater(Goods inGoods, Vector3 endLocalPos)
    {
        SetWaterMat(inGoods, Node.ToWorld(endLocalPos).Y);
        InWaterGoodsMove(inGoods, endLocalPos, false);
        Splash(inGoods, inGoods.pos);
    }

    /// Before somebody or something in the water.
    public void Splash(Goods inGoods, Vector3 place)
    {
        if (SpawnManager.Instance.CreatEffect(EffectBaseIdType.waterdrops, Node, place) is { entityBase: WaterDropEffect { sortingGroup: { } splash } }) splash.Order = inGoods.ThisSortingOrder + 1;
    }

    /// Sinks, and then bobs. People keep still.
    public virtual void InWaterGoodsMove(Goods inGoods, Vector3 endLocalPos, bool isInit)
    {
        onInWater.Raise(inGoods, isInit);
        var dip = DipInWaterDeep(inGoods);
        waterSurfaceYDic[inGoods] = endLocalPos.Y;
        var sinking = inGoods.Node.LocalMoveYTo(endLocalPos.Y - dip, isInit ? 0 : SinkTime);
        if (inGoods is not Character && waterDeep > dip) sinking.OnComplete(() => Bob(inGoods));
        inGoods.moveY_Tween = sinking;
    }

    static void Bob(Goods goods) => goods.moveY_Tween = goods.Node.LocalMoveYTo(goods.Node.LocalPosition.Y + MathF.Min(HighestBob, 0.1f * goods.size.Y), BobTime).Sway();

    public override float Sinks(Goods goods) => DipInWaterDeep(goods);

    /// Until its child "waterPos" is at the surface, else as deep as the water is; but it stays in sight.
    public virtual float DipInWaterDeep(Goods inGoods) =>
        inGoods is Character ? waterDeep : MathF.Min(Mark(inGoods) ?? waterDeep, Deepest(inGoods));

    protected static float? Mark(Goods goods) => goods.Node.Child("waterPos")?.Position.Y - goods.pos.Y;

    /// No face goes under water, of a thing not much more than half, and nothing so far that a wave hides it. Some have their place in their middle, not at their foot.
    protected static float Deepest(Goods goods)
    {
        const float half = 0.6f, chin = 0.33f, most = 0.7f, wave = 0.2f;
        var seen = goods.SeenBox;
        var (height, foot) = (seen.Size.Y, seen.Min.Y - goods.pos.Y);
        return MathF.Min(height * (goods.HasFace && goods is not IHumanSize ? chin : half), MathF.Min(height * most, MathF.Max(0, height - wave)) + foot);
    }

    /// Before it sank.
    public override Vector3 PlaceOf(Goods goods) =>
        waterSurfaceYDic.TryGetValue(goods, out var surface) ? Node.ToWorld(goods.endlocalPos with { Y = surface }) : base.PlaceOf(goods);

    public virtual void OnInWater(Goods inGoods, bool isInit)
    {
        if (!isInit) AudioManager.Instance.PlaySound(SoundType.inWater);
    }

    public virtual void ChildRemove(Goods outGoods)
    {
        SetDefMat(outGoods);
        waterSurfaceYDic.Remove(outGoods);
        EndBath(outGoods);
    }

    /// Things are written at the surface, and sink again when the room is entered.
    public virtual void SaveRoomData_BeforeB()
    {
        foreach (var (goods, surface) in waterSurfaceYDic)
        {
            goods.KillTweens();
            goods.SetLocalPosY(surface);
        }
        waterSurfaceYDic.Clear();
    }

    public override bool InitInVessel(Goods goods)
    {
        if (!base.InitInVessel(goods)) return false;
        goods.SetLocalPosY(SurfaceAt(goods.localPos.Y));
        SetWaterMat(goods, goods.pos.Y);
        InWaterGoodsMove(goods, goods.localPos, true);
        return true;
    }

    /// What an older game has sunk too deep comes up again.
    float SurfaceAt(float height)
    {
        List<float> floor = [.. Node.Children.Take(pointCount).Select(point => point.LocalPosition.Y)];
        return floor.Count == 0 ? height : Math.Clamp(height, floor.Min(), floor.Max());
    }

    public virtual void BackBan(Goods goods)
    {
        SetDefMat(goods);
        EndBath(goods);
    }

    public virtual void BackScene(Goods goods)
    {
        SetWaterMat(goods, goods.pos.Y + waterDeep);
        BeginBath(goods);
    }
}
