using Mossmere.Stage;
using static Mossmere.Game.FairyIslandCtrl;

namespace Mossmere.Game;

/// A pool that potions are poured into. The last one colours the water and works on everybody in it, now and later.
[NeedsChild("waterSurface")]
public sealed class FI_PoolVessel : WaterVessel, IDragHitTar
{
    /// Things float; only who bathes goes down to the ground.
    const float ThingsSink = 0.25f;
    /// After leaving the water, its magic stays for a while.
    const float EffectStays = 5;

    /// How the water looks after each potion.
    [Names(AssetKind.Picture)] public List<string> waterSprs = [];
    public List<Color> waterColors = [];
    public Sprite? waterSR;

    PotionInfo workPotionInfo = new();

    /// Where bottles find it.
    Collider? IDragHitTar.this_Coll2D => field ??= Node.FindChild("waterSurface")?.Get<Collider>();

    public override void Init_DoneData()
    {
        base.Init_DoneData();
        SetWaterColor();
    }

    public void PotionWork(IFIPotion? bottle)
    {
        if (bottle is not null)
        {
            if (bottle.potionInfo.potionIndex != workPotionInfo.potionIndex)
                AudioManager.Instance.PlaySound(AudioManager.RandomSoundType(SoundType.potionWork1, SoundType.potionWork2, SoundType.potionWork3));
            workPotionInfo = bottle.potionInfo;
            SetWaterColor();
        }
        ReleasPotion([.. childGoodss]);
    }

    void SetWaterColor()
    {
        var index = workPotionInfo.potionIndex;
        // A stored potion that is no longer brewed leaves the water clear.
        if (index < 0 || index >= Math.Min(waterSprs.Count, waterColors.Count)) index = 0;
        waterSR?.Picture = waterSprs[index];
        maskColor = waterColors[index];
        foreach (var goods in childGoodss)
            if (waterSurfaceYDic.TryGetValue(goods, out var surface)) SetWaterMat(goods, Node.ToWorld(new(0, surface, 0)).Y);
    }

    public override float DipInWaterDeep(Goods inGoods) =>
        inGoods is IChara or IHumanSize ? base.DipInWaterDeep(inGoods) : MathF.Min(ThingsSink, base.DipInWaterDeep(inGoods));

    protected override void BeginBath(Goods bather)
    {
        if (bather is not IFIPotion) ReleasPotion(bather);
    }

    protected override void EndBath(Goods bather)
    {
        if (bather is IHuman) TopOf(bather)?.GetBelow<FI_BottleEffect>()?.DelayDestroy(Effect.DestroyType.collect, EffectStays);
    }

    void ReleasPotion(params Goods[] bathers)
    {
        if (workPotionInfo is PotionInfo_ChangeShape shape) ChangeShapes(bathers, shape.tarShapeType);
        else if (workPotionInfo is PotionInfo_HeadEffect effect)
            foreach (var human in bathers.Where(bather => bather is IHuman)) PutOverHead(human, effect.effectBaseId);
    }

    static void ChangeShapes(Goods[] bathers, CharaShapeType shape)
    {
        foreach (var bather in bathers)
            if (CharaShapeCtrl.CanSwitchShape(bather, shape, out var twin)) CharaShapeCtrl.SwitchShape(bather, shape, twin);
        if (shape == CharaShapeType.animal) MyAnalytics.LogEvent("浴池变动物的次数");
        else if (shape == CharaShapeType.human) MyAnalytics.LogEvent("浴池变人的次数");
    }

    static Node? TopOf(Goods human) => (human as ICharaInsideVesselPar)?.First<CharaTouVessel>(_MyTitleEnum.characters_Tou)?.topHeadPoint;

    static void PutOverHead(Goods human, int effectBaseId)
    {
        if (TopOf(human) is not { } head) return;
        if (head.GetBelow<FI_BottleEffect>() is { } old)
        {
            var isSame = old.saveEntity.id.baseId == effectBaseId;
            old.DelayDestroy(Effect.DestroyType.collect, isSame ? -1 : 0);
            if (isSame) return;
        }
        if (SpawnManager.Instance.CreateObject_Temp(effectBaseId, head)?.entityBase is not FI_BottleEffect effect) return;
        effect.localPos = default;
        effect.Node.Place = 0;
        effect.DelayDestroy(Effect.DestroyType.collect, -1);
    }
}

public class FI_PoolVesselSaveEntity(EEntityType type, IEntityBase owner) : VesselSaveEntity(type, owner);

public class FI_PoolVesselSaveData : VesselSaveData
{
    [OfThing] public PotionInfo workPotionInfo = new();
}
