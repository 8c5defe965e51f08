using System.Numerics;
using Mossmere.Stage;

namespace Mossmere.Game;

/// A little dragon. It floats beside its mother until somebody sits down at the table, and begs there.
/// Until it has had the food it thinks of, it also guards the treasures.
[NeedsChild("mouth"), NeedsChild("bubblePoint"), NeedsAnimation(Calm), NeedsAnimation(Begging), NeedsAnimation("chi"), NeedsAnimation("dian")]
public partial class DR_DragonBaby : BasicEntity, IHintBubble_id, IAwaits
{
    public enum DragonBabyState { withMom, beggingFood, stoppingDrag }

    const string Calm = "moren", Begging = "kelian";
    const float Speed = 3, FloatHeight = 0.5f, FloatTime = 1.5f;
    static readonly Vector3 AboveGuests = new(0, 2.7f, 0);
    /// In front of guests and treasures.
    const float FlyingDepth = -7;

    /// Its pictures face right.
    public bool isDefLookRight;
    public bool isLookRightWithMom;
    public SoundType clickPlsySound = SoundType.none;
    /// It has had the food it thinks of.
    public bool isFulfillWander;

    Rig skAnim = null!;
    Node hintBubblePoint = null!;
    MyCollButton collBtn = null!;
    Tween? moveXTween, moveYTween;

    protected DragonRestaurant? dragonRestaurant { get; private set; }

    /// Its place beside its mother.
    public Vector3 defLPos { get; private set; }
    public DragonBabyState nowStateType { get; private set; }
    /// The food it thinks of.
    public int tarHintBaseId { get; private set; }

    public override void InitAll()
    {
        base.InitAll();
        skAnim = Node.GetBelow<Rig>()!;
        hintBubblePoint = Node.Child("bubblePoint")!;
        Node.Part<AnimalMouth>("mouth").onChildAdded += OnEatFood;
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
        skAnim.Play(Calm, loop: true);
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
        ThinkOfFood(3);
    }

    /// Begging, it thinks above the heads of the guests on both sides.
    void ThinkOfFood(float delay)
    {
        if (isFulfillWander || dragonRestaurant is null) return;
        var place = nowStateType == DragonBabyState.beggingFood ? AboveGuests : hintBubblePoint.LocalPosition;
        ((IHintBubble_id)this).ShowHint(place, delay);
        ((IHintBubble)this).hintBubble?.localPos = place;
    }

    public override void OnDele()
    {
        base.OnDele();
        if (dragonRestaurant is null) return;
        dragonRestaurant.onCharaSitInChair -= OnCharaSitInChair;
        dragonRestaurant.onCharaSitOutChair -= OnCharaSitOutChair;
        dragonRestaurant.onTryMoveLockBtn -= ControlMoveLockBtn;
    }

    public Vessel? PlaceFor(Goods goods) => !isFulfillWander && goods.saveEntity.id.IsSameBaseId(tarHintBaseId) ? Node.Part<AnimalMouth>("mouth") : null;

    void OnEatFood(Goods food)
    {
        MyAnalytics.LogEvent("给龙宝宝吃东西的次数");
        collBtn.canClick = false;
        skAnim.PlayOnce("chi", Calm)?.Completed += _ =>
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

    void ClickPlayAnim()
    {
        MyAnalytics.LogEvent("龙宝宝的点击次数");
        AudioManager.Instance.PlaySound(clickPlsySound);
        if (!isFulfillWander) AudioManager.Instance.PlayVoice_limitTimes(SoundType.c_clickDragonBaby);
        collBtn.Greet(skAnim);
    }

    /// On its way to something else it cannot be tapped.
    void SwitchState(DragonBabyState state)
    {
        nowStateType = state;
        collBtn.canClick = false;
    }

    void SetLookAt(bool isRight) => Node.LocalScale = Node.LocalScale with { X = isRight == isDefLookRight ? 1 : -1 };

    void FloatAnim()
    {
        moveYTween?.Kill();
        moveYTween = Node.LocalMoveYTo(Node.LocalPosition.Y + FloatHeight, FloatTime).Sway();
    }

    void StopFlying()
    {
        moveXTween?.Kill();
        moveYTween?.Kill();
    }

    /// Straight to a place of the world, where it stays in the air. On the way its thought would cover the guests' faces.
    void FlyTo(Vector3 place, bool looksRightThere, Action? arrived = null)
    {
        StopFlying();
        ((IHintBubble)this).HideHint();
        SetLookAt(place.X > pos.X);
        moveXTween = Node.MoveTo(place, Vector2.Distance(place.Flat(), pos.Flat()) / Speed).OnComplete(() =>
        {
            SetLookAt(looksRightThere);
            FloatAnim();
            ThinkOfFood(0);
            collBtn.canClick = true;
            arrived?.Invoke();
        });
    }

    void MoveBackWithMom()
    {
        SwitchState(DragonBabyState.withMom);
        FlyTo(Node.Parent!.ToWorld(defLPos), isLookRightWithMom);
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
