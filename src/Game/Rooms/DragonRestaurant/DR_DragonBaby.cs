using System.Collections;
using System.Numerics;
using Mossmere.Stage;

namespace Mossmere.Game;

/// A little dragon. It flies to whoever sits at the table and begs. Once it has had the food it thinks of, it guards nothing any more.
[NeedsChild("mouth"), NeedsChild("bubblePoint"), NeedsAnimation("kelian"), NeedsAnimation("chi"), NeedsAnimation("dian")]
public class DR_DragonBaby : BasicEntity, IHintBubble_id
{
    public enum DragonBabyState { withMom, beggingFood, stoppingDrag }

    const float FlyingDepth = -7, Speed = 3, GuardSpeed = 5, FloatHeight = 0.5f, FloatTime = 1.5f;
    /// Where it begs, seen from the chair.
    static readonly Vector2 BesideChair = new(1.41f, -0.47f);

    /// Its pictures face right.
    public bool isDefLookRight;
    public bool isLookRightWithMom;
    public SoundType clickPlsySound = SoundType.none;
    public bool isFulfillWander;

    Rig skAnim = null!;
    Node hintBubblePoint = null!;
    MyCollButton collBtn = null!;
    Tween? moveXTween, moveYTween;
    Routine? flyAroundPointCoro;
    /// The oldest first.
    readonly List<DR_DragonLockedBtn> stoppingTarList = [];

    protected DragonRestaurant? dragonRestaurant { get; private set; }

    public Vector3 defLPos { get; private set; }
    public DragonBabyState nowStateType { get; private set; }
    public DR_FoodChair? tarFoodChair { get; private set; }
    public int tarHintBaseId { get; private set; }

    public override void InitAll()
    {
        base.InitAll();
        skAnim = Node.GetBelow<Rig>()!;
        hintBubblePoint = Node.Child("bubblePoint")!;
        Node.Child("mouth")!.Get<AnimalMouth>()!.onChildAdded += OnEatFood;
        collBtn = this.Button();
        collBtn.clickPlaySound = false;
        collBtn.OnMouseClick += ClickPlayAnim;
    }

    public override void Init_DoneData()
    {
        base.Init_DoneData();
        defLPos = localPos;
        if (RoomBase.Instance is DragonRestaurant restaurant) Join(restaurant);
        SetLookAt(isLookRightWithMom);
        FloatAnim();
        skAnim.Play("moren", loop: true);
    }

    void Join(DragonRestaurant restaurant)
    {
        dragonRestaurant = restaurant;
        restaurant.dragonBabies.Add(this);
        restaurant.onCharaSitInChair += OnCharaSitInChair;
        restaurant.onCharaSitOutChair += OnCharaSitOutChair;
        if (isFulfillWander) return;
        restaurant.onTryMoveLockBtn += ControlMoveLockBtn;
        tarHintBaseId = Chance.AnyOf(MyConst.DR_dragonBabyWanderFoods);
        ((IHintBubble_id)this).ShowHint(hintBubblePoint.LocalPosition, 3);
    }

    public override void OnDele()
    {
        base.OnDele();
        if (dragonRestaurant is null) return;
        dragonRestaurant.onCharaSitInChair -= OnCharaSitInChair;
        dragonRestaurant.onCharaSitOutChair -= OnCharaSitOutChair;
        dragonRestaurant.onTryMoveLockBtn -= ControlMoveLockBtn;
    }

    void SwitchState(DragonBabyState state)
    {
        nowStateType = state;
        collBtn.canClick = false;
    }

    void SetLookAt(bool isRight) => Node.LocalScale = Node.LocalScale with { X = isRight == isDefLookRight ? 1 : -1 };

    void StopFlying()
    {
        moveXTween?.Kill();
        moveYTween?.Kill();
    }

    void FloatAnim()
    {
        moveYTween?.Kill();
        moveYTween = Node.LocalMoveYTo(Node.LocalPosition.Y + FloatHeight, FloatTime).Sway();
    }

    // At the table

    void OnCharaSitInChair(DR_FoodChair chair)
    {
        if (nowStateType != DragonBabyState.beggingFood) DecBeggingFood(null);
    }

    void OnCharaSitOutChair(DR_FoodChair chair)
    {
        if (tarFoodChair is not { chairVessel.childGoodss.Count: 0 }) return;
        tarFoodChair = null;
        DecBeggingFood(null);
    }

    /// Those at which nobody begs yet.
    List<DR_FoodChair> FindEmptyFoodChair() => dragonRestaurant is null ? [] :
        dragonRestaurant.foodChairs.FindAll(chair => chair.chairVessel.childGoodss.Count > 0 && !dragonRestaurant.dragonBabies.Exists(baby => baby.tarFoodChair == chair));

    /// Looks for somebody to beg, rather not at the chair it comes from.
    void DecBeggingFood(DR_FoodChair? ignoreFoodChair)
    {
        if (flyAroundPointCoro is not null) return;
        var chairs = FindEmptyFoodChair();
        if (ignoreFoodChair is not null && chairs.Count > 1) chairs.Remove(ignoreFoodChair);
        if (chairs.Count > 0) MoveToChair(Chance.AnyOf(chairs));
        else if (nowStateType == DragonBabyState.beggingFood)
        {
            MoveBackWithMom();
            skAnim.Play("moren", loop: true);
        }
    }

    void MoveToChair(DR_FoodChair chair)
    {
        SwitchState(DragonBabyState.beggingFood);
        tarFoodChair = chair;
        StopFlying();
        Node.SetPosZ(FlyingDepth);
        var place = new Vector3(chair.pos.X + (chair.isLeftChair ? -BesideChair.X : BesideChair.X), chair.pos.Y + BesideChair.Y, FlyingDepth);
        SetLookAt(place.X > pos.X);
        moveXTween = Node.MoveTo(place, Vector2.Distance(place.Flat(), pos.Flat()) / Speed).OnComplete(() =>
        {
            AudioManager.Instance.PlaySound(SoundType.dragonBabyBeggingFood);
            SetLookAt(chair.isLeftChair);
            skAnim.Play("kelian", loop: true);
            FloatAnim();
            collBtn.canClick = true;
        });
    }

    void MoveBackWithMom()
    {
        SwitchState(DragonBabyState.withMom);
        StopFlying();
        SetLookAt(defLPos.X > Node.LocalPosition.X);
        moveXTween = Node.LocalMoveTo(defLPos, Vector2.Distance(defLPos.Flat(), Node.LocalPosition.Flat()) / Speed).OnComplete(() =>
        {
            SetLookAt(isLookRightWithMom);
            FloatAnim();
            collBtn.canClick = true;
        });
    }

    void OnEatFood(Goods food)
    {
        MyAnalytics.LogEvent("给龙宝宝吃东西的次数");
        collBtn.canClick = false;
        skAnim.PlayOnce("chi", "moren")?.Completed += _ =>
        {
            collBtn.canClick = true;
            LookForMore();
        };
        if (isFulfillWander || !food.saveEntity.id.IsSameBaseId(tarHintBaseId)) return;
        isFulfillWander = true;
        ((IHintBubble)this).HideHint();
        if (dragonRestaurant is null) return;
        dragonRestaurant.FulfillADragon();
        dragonRestaurant.onTryMoveLockBtn -= ControlMoveLockBtn;
    }

    void LookForMore()
    {
        if (tarFoodChair is not { } old || FindEmptyFoodChair().Count == 0) return;
        tarFoodChair = null;
        DecBeggingFood(old);
    }

    void ClickPlayAnim()
    {
        MyAnalytics.LogEvent("龙宝宝的点击次数");
        AudioManager.Instance.PlaySound(clickPlsySound);
        if (!isFulfillWander) AudioManager.Instance.PlayVoice_limitTimes(SoundType.c_clickDragonBaby);
        collBtn.Greet(skAnim);
    }

    // Around the treasures

    void ControlMoveLockBtn(DR_DragonLockedBtn lockBtn)
    {
        if (tarFoodChair is not null) skAnim.Play("moren", loop: true);
        tarFoodChair = null;
        SwitchState(DragonBabyState.stoppingDrag);
        stoppingTarList.Add(lockBtn);
        lockBtn.onMouseUp += DragonLockBtnUp;
        Node.SetPosZ(FlyingDepth);
        Guard(lockBtn);
    }

    void Guard(DR_DragonLockedBtn lockBtn)
    {
        flyAroundPointCoro?.Stop();
        flyAroundPointCoro = Run(FlyAroundPoint(lockBtn.this_Coll2D!.Bounds.Centre, GuardSpeed));
    }

    void DragonLockBtnUp(DR_DragonLockedBtn lockBtn)
    {
        lockBtn.onMouseUp -= DragonLockBtnUp;
        stoppingTarList.Remove(lockBtn);
        flyAroundPointCoro?.Stop();
        flyAroundPointCoro = null;
        if (stoppingTarList is [var oldest, ..]) Guard(oldest);
        else if (FindEmptyFoodChair().Count == 0) MoveBackWithMom();
        else DecBeggingFood(null);
    }

    /// Back and forth over a point, each time another way.
    IEnumerator FlyAroundPoint(Vector2 target, float moveSpeed)
    {
        for (var share = 0.5f; ; share = 1)
        {
            var way = target - pos.Flat();
            way = way.Length() < 1e-5f ? Vector2.UnitX : Vector2.Normalize(way);
            var turn = Matrix3x2.CreateRotation(float.DegreesToRadians(Chance.Between(-60, 60)));
            var point = target + Vector2.Transform(way, turn) * Chance.Between(1.5f, 3);
            var duration = Vector2.Distance(pos.Flat(), point) / moveSpeed * share;
            StopFlying();
            SetLookAt(point.X > pos.X);
            moveXTween = Node.MoveXTo(point.X, duration).With(Ease.InOutSine);
            moveYTween = Node.MoveYTo(point.Y, duration).With(Ease.Linear);
            yield return Wait.Seconds(0.9f * duration);
        }
    }
}

public class DR_DragonBabySaveEntity(EEntityType type, IEntityBase owner) : BasicSaveEntity(type, owner);

public class DR_DragonBabySaveData : BasicSaveData
{
    [OfThing] public bool isFulfillWander;

    /// At home, wherever it flies.
    public override void GenerateSaveDataFromEntity(BaseSaveEntity saveEntity)
    {
        base.GenerateSaveDataFromEntity(saveEntity);
        lPos = ((DR_DragonBaby)saveEntity.entityBase).defLPos;
    }
}
