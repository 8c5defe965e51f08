using System.Numerics;
using Mossmere.Stage;

namespace Mossmere.Game;

/// A figure that is dressed, fed and given things, and whose arms and legs trail behind when it is carried.
public abstract class LimbFigure : FacedFigure, ICharaInsideVesselPar, IRotateLimbs, IHumanSize, IWanderProp
{
    const float SwingTime = 0.2f, RestTime = 0.5f;
    /// How far an arm is lifted towards what it holds.
    const float Holding = 15;

    Dictionary<_MyTitleEnum, List<CharaInsideVessel>> _childCharaVesselDic = [];
    Vector2 last_V3;

    protected Limb? lArm, rArm, lLeg, rLeg;

    /// Gathered when first asked for, and never again.
    public Dictionary<_MyTitleEnum, List<CharaInsideVessel>> childCharaVesselDic
    {
        get => _childCharaVesselDic.Count > 0 ? _childCharaVesselDic : _childCharaVesselDic = CharaInsideVessel.AllOf(Node);
        set { }
    }

    public Node? lArmTf => lArm?.Node;
    public Node? rArmTf => rArm?.Node;
    public Node? lLegTf => lLeg?.Node;
    public Node? rLegTf => rLeg?.Node;
    public abstract CharaHandVessel? lHandVessel { get; }
    public abstract CharaHandVessel? rHandVessel { get; }
    public Tween? lArm_Tween { get => lArm?.Turning; set => lArm?.Turning = value; }
    public Tween? rArm_Tween { get => rArm?.Turning; set => rArm?.Turning = value; }
    public Tween? lLeg_Tween { get => lLeg?.Turning; set => lLeg?.Turning = value; }
    public Tween? rLeg_Tween { get => rLeg?.Turning; set => rLeg?.Turning = value; }

    public CharaBodyVessel? bodyVessel => this.First<CharaBodyVessel>(_MyTitleEnum.characters_body);
    public Vessel? mouthVessel => this.First<CharaMouthVessel>(_MyTitleEnum.character_Mouth);
    public WanderProp wanderProp { get => field ??= new(this, Node, new(0.75f, 2.55f, 0)); set; }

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
        ThisSortingOrder = 200;
        BeginCarrying();
        rotateTween = Node.TurnTo(0, 0.2f);
        ChangeFace(CharaFaceAnimType.kaixin, true);
        if (IsInTab)
        {
            scaleTween = Node.ScaleTo(stuffData.inBagScale * 1.2f, 0.1f);
            BanShi.Instance.CloseBanshi_Coro();
        }
        else if (canMove)
        {
            scaleTween = Node.ScaleTo(defScale * 1.2f, 0.1f);
            HangBelow(MyGlobal.Instance.activeRoom_Tf);
            Node.SetPosZ(MyGlobal.Instance.ondragZPos);
        }
        last_V3 = pos.Flat();
    }

    public override void OnTouchDrag()
    {
        base.OnTouchDrag();
        var moved = pos.Flat() - last_V3;
        if (canMove) Trail(moved.X, moved.Y);
        last_V3 = pos.Flat();
    }

    /// Limbs stay behind where the body was.
    void Trail(float dx, float dy)
    {
        if (MaySwing(lHandVessel)) lArm?.TurnTo(Math.Clamp(200 * dy - 100 * dx, -90, 45), SwingTime);
        if (MaySwing(rHandVessel)) rArm?.TurnTo(Math.Clamp(-100 * dx - 200 * dy, -45, 90), SwingTime);
        if (IsInDress) return;
        lLeg?.TurnTo(Math.Clamp(-80 * dx + 130 * dy, -80, 80), SwingTime);
        rLeg?.TurnTo(Math.Clamp(-80 * dx - 130 * dy, -80, 80), SwingTime);
    }

    protected virtual bool MaySwing(CharaHandVessel? hand) => hand is not ({ isHold: true } or { isHang: true });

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
        else if (!IsTapped && HitSth.RestingPlace(this, this_Coll2D!.Bounds.Centre) is { } place) place.InVessel(this);
        else LetFall();
    }

    public void ResetArmRotate()
    {
        if (lHandVessel is not ({ isHold: true } or { isHang: true })) lArm?.GoBack(RestTime);
        if (rHandVessel is not ({ isHold: true } or { isHang: true })) rArm?.GoBack(RestTime);
    }

    public void ResetLimbsRotate()
    {
        ResetArmRotate();
        lLeg?.GoBack(RestTime);
        rLeg?.GoBack(RestTime);
    }

    public void LArmHoldRotate(bool isHandsUp) => Hold(lArm, lHandVessel, isHandsUp, -Holding);
    public void RArmHoldRotate(bool isHandsUp) => Hold(rArm, rHandVessel, isHandsUp, Holding);

    static void Hold(Limb? arm, CharaHandVessel? hand, bool isHandsUp, float up)
    {
        if (arm is null) return;
        if (isHandsUp && !arm.IsSentTo(up)) arm.TurnTo(up, SwingTime);
        else if (!isHandsUp && hand is not { isHold: true } && !arm.IsSentTo(0)) arm.GoBack(SwingTime);
    }

    protected void BendLegs()
    {
        lLeg?.TurnTo(-20, SwingTime);
        rLeg?.TurnTo(20, SwingTime);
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
        scaleTween = Node.ScaleTo(defScale * 1.2f, 0.2f);
    }
}
