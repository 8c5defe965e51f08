using System.Numerics;
using Mossmere.Stage;

namespace Mossmere.Game;

/// A figure that is dressed, fed and given things, and whose arms and legs trail behind when it is carried.
public abstract class LimbFigure : FacedFigure, ICharaInsideVesselPar, IRotateLimbs, IHumanSize, IWanderProp
{
    Vector2 last_V3;

    protected Limbs limbs = new();

    /// Gathered when first asked for, and never again.
    public Dictionary<_MyTitleEnum, List<CharaInsideVessel>> childCharaVesselDic => field is { Count: > 0 } ? field : field = CharaInsideVessel.AllOf(Node);

    public Node? lArmTf => limbs.LArm?.Node;
    public Node? rArmTf => limbs.RArm?.Node;
    public Node? lLegTf => limbs.LLeg?.Node;
    public Node? rLegTf => limbs.RLeg?.Node;
    public abstract CharaHandVessel? lHandVessel { get; }
    public abstract CharaHandVessel? rHandVessel { get; }
    public Tween? lArm_Tween { get => limbs.LArm?.Turning; set => limbs.LArm?.Turning = value; }
    public Tween? rArm_Tween { get => limbs.RArm?.Turning; set => limbs.RArm?.Turning = value; }
    public Tween? lLeg_Tween { get => limbs.LLeg?.Turning; set => limbs.LLeg?.Turning = value; }
    public Tween? rLeg_Tween { get => limbs.RLeg?.Turning; set => limbs.RLeg?.Turning = value; }

    public CharaBodyVessel? bodyVessel => this.First<CharaBodyVessel>(_MyTitleEnum.characters_body);
    public Vessel? mouthVessel => this.First<CharaMouthVessel>(_MyTitleEnum.character_Mouth);
    public WanderProp wanderProp { get => field ??= new(this, Node, new(0.75f, 2.55f, 0)); set; }

    /// Where the finger holds it: the middle of its full size.
    protected Vector2 Grip => pos.Flat() - offset;

    protected bool IsInDress => bodyVessel?.clothesType == clothesType.dress;

    public override void InitAll()
    {
        base.InitAll();
        onInVessel += OnInVessel;
        onOutVessel += OnOutVessel;
        if (mouthVessel is IMouth mouth) mouth.onEatFood += OnEatFood;
        ChangeFace(Rest, true);
    }

    protected abstract void OnInVessel(Vessel vessel);
    protected abstract void OnOutVessel(Vessel vessel);
    protected abstract void OnEatFood(Goods eatGoods);

    /// A figure never only stands there while a finger holds it.
    protected abstract void BeginCarrying();

    public override void TouchDown()
    {
        if (!IsInTab) OutVessel(true);
        KillTweens();
        ThisSortingOrder = MyConst.DragAddSorting;
        BeginCarrying();
        rotateTween = Node.LocalTurnTo(0, 0.2f);
        ChangeFace(CharaFaceAnimType.kaixin, true);
        if (IsInTab)
        {
            scaleTween = Node.ScaleTo(stuffData.inBagScale * MyConst.dragScale, 0.1f);
            BanShi.Instance.CloseBanshi_Coro();
        }
        else if (canMove)
        {
            scaleTween = Node.ScaleTo(defScale * MyConst.dragScale, 0.1f);
            HangBelow(MyGlobal.Instance.activeRoom_Tf);
            Node.SetPosZ(MyGlobal.Instance.ondragZPos);
        }
        last_V3 = pos.Flat();
    }

    public override void OnTouchDrag()
    {
        base.OnTouchDrag();
        var moved = pos.Flat() - last_V3;
        if (canMove)
        {
            limbs.TrailArms(moved, MaySwing(lHandVessel), MaySwing(rHandVessel));
            if (!IsInDress) limbs.TrailLegs(moved);
        }
        last_V3 = pos.Flat();
    }

    protected virtual bool MaySwing(CharaHandVessel? hand) => Limbs.IsFree(hand);

    /// It is held by its middle, so a seat or a bed below the finger is meant, wherever the feet are.
    public override void TouchUp()
    {
        KillTweens();
        ResetLimbsRotate();
        scaleTween = Node.ScaleTo(defScale, 0.1f);
        rotateTween = Node.LocalTurnTo(0, 0.2f);
        ThisSortingOrder = 0;
        ChangeFace(Rest, true);
        if (IsInTab) StayInTab();
        else if (!IsTapped && HitSth.RestingPlace(this, Grip) is { } place) place.InVessel(this);
        else LetFall();
    }

    /// A stroke of a swimmer. In a dress the legs keep still.
    public void Spread(float arms, float legs, float seconds, Ease ease = Ease.InOutSine)
    {
        limbs.SpreadArms(arms, seconds, ease);
        if (!IsInDress) limbs.SpreadLegs(legs, seconds, ease);
    }

    public void ResetArmRotate() => limbs.RestArms(lHandVessel, rHandVessel);

    public void ResetLimbsRotate()
    {
        ResetArmRotate();
        limbs.RestLegs();
    }

    public void LArmHoldRotate(bool isHandsUp) => limbs.HoldLeft(lHandVessel, isHandsUp);
    public void RArmHoldRotate(bool isHandsUp) => limbs.HoldRight(rHandVessel, isHandsUp);

    /// By one hand, on a rope: the body leans, and the arm points up until it lets go.
    public void HangBy(bool isRight, float seconds)
    {
        const float lean = 22, armUp = 80;
        var side = isRight ? 1 : -1;
        (isRight ? rHandVessel : lHandVessel)?.isHang = true;
        rotateTween = Node.LocalAnglesTo(new(0, 0, side * lean), seconds);
        (isRight ? limbs.RArm : limbs.LArm)?.TurnTo(side * armUp, seconds);
    }

    public void LetGo()
    {
        lHandVessel?.isHang = false;
        rHandVessel?.isHang = false;
    }

    /// Of everything it wears and holds.
    public void SetChildCanDrag(bool canDrag)
    {
        foreach (var held in childCharaVesselDic.Values.SelectMany(kind => kind).SelectMany(part => part.childGoodss)) held.SetCanTouch(canDrag);
    }

    public override void OnInBanShi()
    {
        base.OnInBanShi();
        localAngle = Vector3.Zero;
        SetChildCanDrag(false);
    }

    public override void OnOutBanShi()
    {
        base.OnOutBanShi();
        SetChildCanDrag(true);
        scaleTween = Node.ScaleTo(defScale * MyConst.dragScale, 0.2f);
    }
}
