using System.Numerics;
using Mossmere.Stage;

namespace Mossmere.Game;

/// A wheel with a place for a gem at each of its points. When all are filled, a finger draws from point to point, and a known figure is worth something.
[NeedsChild("lineRenderPar"), NeedsChild("dropPoint"), NeedsChild("lit")]
public sealed partial class ML_MagicCircle : BasicEntity
{
    const int RewardOrder = 10, LastFruit = 20;
    static readonly string[] _gatherings = ["P_gathering", "P_big_ring", "P_ground_seal_rising"];

    /// Follows the finger.
    public Node dragEffect = null!;
    /// Asks for gems, and later explains the wheel.
    public ClickPlayVoice voiceBtn = null!;

    List<ML_MagicCircleData> circleDataList = [];
    List<MC_OreVessel> oreVessels = [];
    List<MC_Point> mcPoints = [];
    Node linePar = null!, dropPoint = null!, lit = null!;

    /// How often each figure was drawn, by its reward.
    public SerializableDictionary<int, int> stuffCreatTimes { get; internal set; } = [];
    /// Nobody has been shown yet how to draw.
    bool hintDrawLine = true;

    public override void InitAll()
    {
        base.InitAll();
        circleDataList = ConfigManager.RowOf<MagicLaneConfigModel>(MyConst.MagicLane)?.circleData ?? [];
        (linePar, dropPoint, lit) = (Node.Child("lineRenderPar")!, Node.Child("dropPoint")!, Node.Child("lit")!);
        oreVessels = [.. Node.GetOfChildren<MC_OreVessel>()];
        mcPoints = [.. Node.GetOfChildren<MC_Point>()];
        foreach (var slot in oreVessels) slot.onChildAddedFin += gem => OnAddOre(slot, gem);
        foreach (var point in mcPoints) point.Init(this);
        SetCanDraw(false);
    }

    public override void Init_DoneData()
    {
        base.Init_DoneData();
        foreach (var gem in oreVessels.SelectMany(slot => slot.childGoodss)) gem.SetCanTouch(false);
        if (DecideAllTBUnlocked()) BeginDrawing();
    }

    void BeginDrawing()
    {
        lit.IsOn = true;
        SetCanDraw(true);
        if (hintDrawLine) HintDrawLine();
    }

    /// Every place has its gem.
    bool DecideAllTBUnlocked()
    {
        var isFull = oreVessels.TrueForAll(slot => slot.childGoodss.Count > 0);
        voiceBtn.soundType = isFull ? SoundType.c_clickMagicCircle : AudioManager.RandomSoundType(SoundType.c_hintPutOreStone1, SoundType.c_hintPutOreStone2);
        return voiceBtn.isLimitTimes = isFull;
    }

    void OnAddOre(MC_OreVessel slot, Goods gem)
    {
        gem.CountUse();
        AudioManager.Instance.PlaySound(SoundType.magicCirclePutOreStone);
        SpawnManager.Instance.CreatEffect(EffectBaseIdType.stepFinStar, Node, slot.pos);
        if (!DecideAllTBUnlocked()) return;
        AudioManager.Instance.PlaySound(SoundType.magicCircleCanDraw);
        var seal = SpawnManager.Instance.CreateObject_Temp(MyConst.ML_magicCircleEffect, Node, pos)?.obj;
        foreach (var stars in seal?.GetAllBelow<Particles>().FindAll(stars => _gatherings.Contains(stars.Node.Name)) ?? []) stars.StopAndClear();
        BeginDrawing();
    }

    /// The first time its reward, later any food. The slab comes until the child has it.
    void CreateStuff(ML_MagicCircleData figure)
    {
        AudioManager.Instance.PlaySound(SoundType.magicCircleGetReward);
        FadeHideAllLineAnim(DestroyAllLine);
        var times = stuffCreatTimes[figure.tarBaseId] = stuffCreatTimes.GetValueOrDefault(figure.tarBaseId) + 1;
        var isNew = times == 1 || figure.tarBaseId == MyConst.mudSlab_hat && RoomBase.Instance?.HaveGetted(MyConst.mudSlab_hat) == false;
        SpawnManager.Instance.CreateObject_Temp(MyConst.ML_magicCircleEffect, Node, pos);
        UseUpGems();
        if (SpawnManager.Instance.CreateObject(isNew ? figure.tarBaseId : AnyFruit(), Node, pos)?.entityBase is not Goods reward) return;
        if (reward is UndressedClothes garment) garment.SetClothes(figure.clothesName);
        Grow(reward);
    }

    static int AnyFruit() => Chance.AnyOf(FoodCompose.foodConfigModels.ConvertAll(food => food.baseId).FindAll(food => food <= LastFruit));

    void UseUpGems()
    {
        foreach (var slot in oreVessels)
        {
            slot.SetVesselCanUse(false);
            slot.childGoodss.ForEach(Dissolve.Fade);
        }
    }

    void Grow(Goods reward)
    {
        var growing = FinishNow.Register(() => Give(reward));
        reward.SetCanTouch(false);
        reward.ThisSortingOrder = RewardOrder;
        reward.localScale = default;
        reward.scaleTween = reward.Node.ScaleTo(reward.defScale, 0.5f).After(1.2f).OnComplete(growing.End);
    }

    void Give(Goods reward)
    {
        lit.IsOn = false;
        SetCanDraw(false);
        reward.KillTweens();
        reward.localScale = reward.defScale;
        reward.SetCanTouch(true);
        reward.HitVessel(dropPoint.Position.Flat());
        (reward as MudSlab)?.ShowStarHint(1);
        foreach (var slot in oreVessels) slot.SetVesselCanUse(true);
        DecideAllTBUnlocked();
    }
}

public class ML_MagicCircleSaveEntity(EEntityType type, IEntityBase owner) : BasicSaveEntity(type, owner);

public class ML_MagicCircleSaveData : BasicSaveData
{
    [OfThing] public SerializableDictionary<int, int> stuffCreatTimes = [];
    [OfThing] public bool hintDrawLine = true;
}

/// A place for a gem. It nods when its point is reached.
public sealed class MC_OreVessel : GemVessel
{
    Tween? scaleTween;

    public MC_OreVessel() => canOverride = false;

    public override void InitAll()
    {
        base.InitAll();
        onChildAddedFin += ChildAddFin;
    }

    void ChildAddFin(Goods gem) => gem.SetCanTouch(false);

    public void SelectScaleAnim()
    {
        scaleTween?.Kill();
        Node.LocalScale = Vector3.One;
        scaleTween = Node.ScaleTo(1.1f, 0.1f).With(Ease.InOutSine).Loop(2, LoopKind.ThereAndBack);
    }
}
