/*
 * Runs a figure's wish from its choice to its reward. NewWanderTarAndShow picks a kind and puts it
 * in a bubble; events of the mouth, body and hands, hooked up in the constructor, lead to Fulfil,
 * which clears the wish and then pays the diamond. The wish itself is wanderType, with none for no
 * wish. The bubble is only its picture: a touch hides it and letting go can bring it back, while
 * the wish stays.
 */
using System.Numerics;
using Mossmere.Stage;

namespace Mossmere.Game;

/// What a figure wishes for, shown in a thought bubble over it. Whoever fulfils it earns a diamond.
public sealed class WanderProp
{
    readonly Goods selfGoods;
    readonly Node par;
    readonly Vector3 lPos;
    /// <summary>
    /// Kinds that chance may pick. These three suit any figure; the constructor adds food, clothes
    /// and the wand only where the figure can have them.
    /// </summary>
    readonly List<WanderTarType> wanderTarTypeList = [WanderTarType.propBrush, WanderTarType.propToy, WanderTarType.propSponge];
    readonly List<int> wanderFoodBaseIds;
    HintBubble? hintBubble => HintBubble.Below(par);
    /// <summary>
    /// Holds back new wishes only; one that is already there can still be fulfilled.
    /// </summary>
    bool allowCreatWander = true;

    public WanderTarType wanderType { get; private set; }

    /// Whether it could get a new wish.
    public bool MayWish => allowCreatWander && wanderType == WanderTarType.none && IsAwake;

    /// Sleepers keep their wishes to themselves.
    bool IsAwake => selfGoods is not FacedFigure { MayReact: false };

    static WanderModule? Wishes => ModuleManager.Instance.wanderModule;
    /// <summary>
    /// The goods handed to the constructor must also be an IWanderProp, or this cast throws there
    /// already.
    /// </summary>
    IWanderProp Figure => (IWanderProp)selfGoods;

    public WanderProp(Goods selfGoods, Node bubblePar, Vector3 bubbleLPos)
    {
        (this.selfGoods, par, lPos) = (selfGoods, bubblePar, bubbleLPos);
        // Needs selfGoods to be set, since Hates reads it. An empty list keeps food out of the
        // kinds that chance may pick.
        wanderFoodBaseIds = [.. MyConst.wanderFoods.Where(food => !Hates(food))];
        if (wanderFoodBaseIds.Count > 0) wanderTarTypeList.Add(WanderTarType.food);
        if (selfGoods is Character) wanderTarTypeList.Add(WanderTarType.clothes);
        if (selfGoods is IChara) wanderTarTypeList.Add(WanderTarType.switchShapeWand);
        selfGoods.MyOnTouchDown += GoodsTouchDown;
        selfGoods.MyOnTouchUp += GoodsTouchUp;
        selfGoods.onInVessel += OnInVessel;
        if (Figure.mouthVessel is IMouth mouth) mouth.onEatFood += OnEatFood;
        if (selfGoods is not Character person) return;
        // These handlers report a kind whatever the present wish is; Fulfil drops it when it does
        // not match.
        person.bodyVessel?.onChildAdded += _ => Fulfil(WanderTarType.clothes);
        person.lHandVessel?.onChildAdded += _ => Fulfil(WanderTarType.switchShapeWand);
        person.rHandVessel?.onChildAdded += _ => Fulfil(WanderTarType.switchShapeWand);
    }

    /// <summary>
    /// Without a config or a list of hated foods the comparison is null == true, which is false:
    /// nothing is hated.
    /// </summary>
    bool Hates(int food) => selfGoods.hbConfigModel?.hateFoodBaseIds.Contains(food) == true;

    /// It need not be the one in the bubble.
    public bool IsHungryFor(Goods food) => wanderType == WanderTarType.food && !Hates(food.saveEntity.id.baseId);

    void OnEatFood(Goods eatFood)
    {
        if (IsHungryFor(eatFood)) Fulfil(WanderTarType.food);
    }

    /// It gets something. Only what it wishes for counts.
    public void Fulfil(WanderTarType kind)
    {
        if (wanderType != kind) return;
        // Cleared before the reward, so listeners to onWanderComplete find no wish, and a second
        // call for the same kind ends at the check above.
        RemoveWander(false);
        RewardDimond(Figure);
    }

    public void SetCanCreatWander(bool canCreat) => allowCreatWander = canCreat;

    /// None = one by chance, and another than the present one.
    public void NewWanderTarAndShow(WanderTarType wanderType)
    {
        if (!allowCreatWander) return;
        // The filter reads the old wish before it is overwritten. With toy as the present wish and
        // only the three basic kinds, brush or sponge comes next.
        this.wanderType = wanderType != WanderTarType.none ? wanderType : Chance.AnyOf(wanderTarTypeList.FindAll(kind => kind != this.wanderType));
        if (HintBubble.Of(par, lPos) is not { } bubble) return;
        // The limits go against the figure's own scale: a defScale.X of 0.5 doubles them, 2 halves
        // them.
        bubble.minMaxScale = bubble.defMinMaxScale / selfGoods.defScale.X;
        Show(bubble);
        AudioManager.Instance.PlaySound_3D(SoundType.wanderHint, selfGoods.pos.Flat(), false);
        MyAnalytics.LogEvent($"{KindInLog(Figure)}冒需求的次数");
    }

    void Show(HintBubble bubble)
    {
        // Tools have a ready picture and return at once. Food and clothes first create their hint,
        // then share the ShowHint at the end.
        switch (wanderType)
        {
            case WanderTarType.propBrush: bubble.ShowHint(HintBubbleType.propBrush, 0); return;
            case WanderTarType.propToy: bubble.ShowHint(HintBubbleType.propToy, 0); return;
            case WanderTarType.propSponge: bubble.ShowHint(HintBubbleType.propSponge, 0); return;
            case WanderTarType.switchShapeWand: bubble.ShowHint(HintBubbleType.shapeWander, 0); return;
            case WanderTarType.food: bubble.CreateHint(Chance.AnyOf(wanderFoodBaseIds)); break;
            case WanderTarType.clothes:
                bubble.CreateHint(MyConst.dragClothes_Chara);
                (bubble.hintTarEntityBase as WardrobeClothes_Drag)?.ChangeClothes(Chance.AnyOf([.. ClothesDataConfig.Instance.allClothesData.allClothesDataDic.Keys]), true);
                break;
        }
        bubble.ShowHint(0);
    }

    /// <summary>
    /// The word becomes part of the logged event's name, so changing it starts a separate count.
    /// </summary>
    public static string KindInLog(IWanderProp figure) => figure switch { Character => "人物", Chara_Animal => "动物", BigFairy => "大精灵", _ => "小精灵" };

    public void RemoveWander(bool isDestroyBubble)
    {
        // Set first, so that a later ShowHint has nothing to bring back. onWanderRemoved is raised
        // even if there was no wish.
        wanderType = WanderTarType.none;
        if (isDestroyBubble && hintBubble is { } bubble) SpawnManager.Instance.MyDestory(bubble, true);
        HideHint();
        Wishes?.onWanderRemoved.Raise(Figure);
    }

    /// A diamond flies out of the figure's head.
    public void RewardDimond(IWanderProp wanderProp)
    {
        Wishes?.onWanderComplete.Raise(wanderProp);
        // The figure must have a collider and, for the delayed call below, be a Component. With a
        // centre at height 2 and Extents.Y of 1, the diamond starts at 2.5.
        var box = wanderProp.this_Coll2D!.Bounds;
        var place = (box.Centre + new Vector2(0, box.Extents.Y / 2)).At(0);
        SpawnManager.Instance.CreatEffect(EffectBaseIdType.pickupHeart, null, place);
        GameUI.Instance.diamondPanel?.CollectDiamond_One(place);
        RoutineUtils.ThisDelayCall((Component)wanderProp, 1, () => EventManager.Instance.Send(EventID.OnUpdateDimond));
    }

    public void ShowHint(float delayHint)
    {
        if (wanderType != WanderTarType.none) hintBubble?.ShowHint(delayHint);
    }

    public void HideHint() => hintBubble?.HideHint();

    void GoodsTouchDown()
    {
        HideHint();
        // Asked after HideHint: the voice needs a wish and a bubble whose node is still active by
        // then.
        if (wanderType != WanderTarType.none && hintBubble is { Node.IsActive: true }) AudioManager.Instance.PlayVoice_limitTimes(SoundType.c_wanderSth);
    }

    /// Only outside the drawer; where it has come to rest is known at the end of the frame.
    void GoodsTouchUp() => RoutineUtils.DelayEndFrameCall(selfGoods, () =>
    {
        // The figure may be gone before the frame ends, so that is asked before its node is used.
        if (!selfGoods.IsGone && IsAwake && !selfGoods.Node.IsInside(BanShi.Instance.Node)) ShowHint(0);
    });

    void OnInVessel(Vessel vessel)
    {
        if (vessel is IBagBanContentVessel) HideHint();
    }
}
