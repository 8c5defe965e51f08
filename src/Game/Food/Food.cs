using Mossmere.Stage;
using static Mossmere.Game._MyTitleEnum;

namespace Mossmere.Game;

/// What can be eaten, cut and made into dishes. What was made of other food remembers it: thrown away, it gives all of it back.
public class Food : BagBanGoods
{
    /// Let go over another food it becomes a dish with it, or is cut with it.
    public bool canCompose;
    /// Is cut by a tap.
    public bool canClickCut = true;
    /// Degrees it tilts to while it is held.
    public float dragRotateZ;
    /// What can be put on top of it.
    public FoodCutPileVessel? pileVessel;

    FoodConfigModel? _foodInfo;
    Color startColor;
    int _finger;

    /// The things it was made of that have a place in a room.
    public List<Id> foodElemIds { get; internal set; } = [];
    /// Once, when it was thrown away; whoever has put something on it takes that off.
    public Action<Food>? onFoodRebuild;
    /// With the mouth that eats it.
    public Action<Vessel>? onEatFood;

    public Food()
    {
        (belongTitle, touchDownSoundType) = (BagBanTitleType.food, SoundType.foodTap);
        canRebuild = true;
        hitTitles = [ground, groundVessel, rock, trash, chair, shelf, food, cutFood, bagBan];
        hitCharaTitles = [character_Mouth, characters_hand, characters_Tou];
    }

    /// Its row; what stands in no table is eaten by everybody and goes with nothing.
    public FoodConfigModel foodInfo => _foodInfo ??= FoodCompose.GetFoodInfo(saveEntity.id.baseId)
        ?? new() { id = -1, foodType = FoodStateType.other, foodEatType = FoodEatType.human | FoodEatType.animal };

    /// What it lends a soup, if anything.
    public Color? SoupColor => foodInfo is { baseId: > 0, color: var color } ? color : null;

    public override void InitAll()
    {
        if (Node.Get<SortGroup>() is null) SortAsOne();
        base.InitAll();
        pileVessel ??= Node.Child("pileVessel")?.Get<FoodCutPileVessel>();
        startColor = Node.GetBelow<Sprite>(inactiveToo: true)?.Tint ?? Color.White;
    }

    /// With whatever lies on it.
    void SortAsOne()
    {
        var group = Node.Add<SortGroup>();
        if (Node.Get<Sprite>() is { } picture) (group.Order, picture.Order) = (picture.Order, 0);
    }

    public override void TouchDown()
    {
        base.TouchDown();
        _finger = FingerID;
        if (!IsInTab) rotateTween = Node.LocalAnglesTo(localAngle with { Z = dragRotateZ }, 0.2f);
    }

    /// Mouths first, then other food, then whatever lies below.
    protected override void ToHitAllVessel()
    {
        if (!GoesWhereItIsAwaited() && HitSth.Instance.HitCharaVessel(this) is null && !(canCompose && ComplateFood())) LetFall();
    }

    /// False = nothing came of it.
    public virtual bool ComplateFood() => HitSth.Instance._CompoundFood(this, EffectBaseIdType.smoke_Food) || canClickCut && WasTapped && ClickCutFood();

    /// The child itself lifted the finger, and had not moved it.
    bool WasTapped => (!hitUI || ignoreUI) && Fingers.Find(_finger) is { Phase: FingerPhase.Ended } && HasStayed;

    public virtual bool ClickCutFood()
    {
        if (!FoodCompose.CanCutFood(this)) return false;
        HitSth.Instance.Puff(this, EffectBaseIdType.smoke_Food);
        HitSth.Instance.CutFood(this)?.HitVessel();
        return true;
    }

    /// Remembers what it was made of.
    public void AddFoodElemIds(Food food)
    {
        if (food.ComesBack) foodElemIds.Add(food.saveEntity.id);
        foodElemIds.AddRange(food.foodElemIds);
    }

    /// Thrown away or eaten: all it was made of comes back.
    public override void InTrash()
    {
        foreach (var element in foodElemIds) MyGlobal.Instance.WaitRebuild(element);
        foodElemIds = [];
        base.InTrash();
    }

    /// Used up for another food, which remembers it.
    public virtual void InTrash(bool isRebuild)
    {
        canRebuild &= isRebuild;
        base.InTrash();
    }

    protected override void InTrashReset()
    {
        var call = onFoodRebuild;
        onFoodRebuild = null;
        call.Raise(this);
        base.InTrashReset();
        Node.GetBelow<Sprite>(inactiveToo: true)?.Tint = startColor;
    }

    public override void OnCollect()
    {
        base.OnCollect();
        foodElemIds = [];
    }
}

public class FoodSaveEntity(EEntityType type, IEntityBase owner) : BagBanGoodsSaveEntity(type, owner);

public class FoodSaveData : BagBanGoodsSaveData
{
    [OfThing] public List<Id> foodElemIds = [];
}
