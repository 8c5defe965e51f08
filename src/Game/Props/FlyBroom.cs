using System.Numerics;
using Mossmere.Stage;
using static Mossmere.Game._MyTitleEnum;

namespace Mossmere.Game;

/// A broom with a seat. Let go across both hands of a figure it takes it for a ride, and stays in the air as long as somebody sits on it.
/// Its first child is the whole picture, lying on its side; "broom" in it carries the parts and the seat.
[NeedsChild("broom"), NeedsComponent(typeof(Ho_FlyBroomVessel)), NeedsComponent(typeof(BoxCollider))]
public abstract class FlyBroom : Goods
{
    const float Lying = -90, Flying = -75, TurnTime = 0.2f;
    /// Seen from the middle of the view.
    const float Highest = 2.87f;
    const float FlightDepth = -6;
    const int FlightOrder = 3;

    /// The kind of hook it hangs on.
    public _MyTitleEnum hangTitle = broom;
    /// Degrees by which a rider leans forward.
    public float flyRotateZ = 15;
    /// Handle, seat and tail; one may be missing.
    public List<BasicEntity?> nowBroElems = [];

    /// It speeds up: once in every round of its flight.
    public Action? onAddSpeed;
    /// It begins to fly, it has stopped.
    public Action<bool>? onFly;

    Tween? childRotateTween, childMoveYTween, childScaleTween;
    Sequence? broomFlySeq;
    Vector3 broomDefLPos;
    Bounds _box;
    float lastPosX;
    bool _isLeaving;

    protected Node childTf { get; private set; } = null!;
    protected Node broomTf { get; private set; } = null!;
    public Ho_FlyBroomVessel broomVessel => field ??= Node.GetBelow<Ho_FlyBroomVessel>(inactiveToo: true)!;
    public bool isFlying { get; private set; }

    BoxCollider Box => (BoxCollider)this_Coll2D!;
    bool IsRidden => broomVessel.childGoodss.Count > 0;

    /// Nobody wears it as a hat.
    protected FlyBroom() => (hitTitles, hitCharaTitles, canRebuild) = ([ground, groundVessel, rock, trash, broom], [characters_hand], true);

    public override void InitAll()
    {
        base.InitAll();
        (childTf, broomTf) = (Node.Children[0], Node.FindChild("broom")!);
        _box = Bounds.Around(Box.Offset, Box.Size);
        broomDefLPos = broomTf.LocalPosition;
        onInVessel += vessel => { if (IsHeldBy(vessel)) SetCharaCanIn(false); };
        onOutVessel += vessel => { if (IsHeldBy(vessel)) SetCharaCanIn(true); };
        broomVessel.onChildAdded += _ => Fly(true);
        broomVessel.onChildRemoved += _ => Fly(false);
    }

    public override void InitCycle()
    {
        base.InitCycle();
        _isLeaving = false;
        EventManager.Instance.Register(EventID.SaveRoomData_BeforeB, Leave);
        EventManager.Instance.Register(EventID.SaveRoomData_Done, HaveLeft);
    }

    /// Where the rider has not come back with the room, it falls.
    public override void Init_DoneData()
    {
        base.Init_DoneData();
        MoveSeat();
        if (parentVessel is Vessel_PRS) SetCharaCanIn(false);
        else if (parentVessel is null && !IsRidden && pos.Y > MyGroundLine.Instance.PointFromGround(pos) + 0.01f) HitVessel();
    }

    public override void OnCollect()
    {
        base.OnCollect();
        EventManager.Instance.UnRegister(EventID.SaveRoomData_BeforeB, Leave);
        EventManager.Instance.UnRegister(EventID.SaveRoomData_Done, HaveLeft);
        foreach (var motion in new[] { broomFlySeq, childMoveYTween, childScaleTween, childRotateTween }) motion?.Kill();
        (childTf.LocalPosition, childTf.LocalScale, childTf.LocalTurn) = (default, Vector3.One, Lying);
        (broomTf.LocalPosition, broomTf.LocalTurn, isFlying) = (broomDefLPos, 0, false);
        SetCharaCanIn(true);
        ReachDown(0);
    }

    /// Riders go into the drawer when the room is left; the broom waits in the air where they come back.
    void Leave() => _isLeaving = true;
    /// In somebody's hand it comes along.
    void HaveLeft() => _isLeaving = false;

    bool IsHeldBy(Vessel vessel) => vessel.Mytitle == hangTitle || vessel is CharaInsideVessel { insideVesselPar: IHuman };

    public void SetCharaCanIn(bool canIn) => broomVessel.SetVesselCanUse(canIn);

    /// The seat lies where the handle says.
    protected void MoveSeat()
    {
        if (nowBroElems.FirstOrDefault()?.Node.FindChild("sitPoint") is { } place) broomVessel.MoveTo(broomTf.ToLocal(place.Position));
    }

    void Fly(bool isFly)
    {
        if (_isLeaving) return;
        FloatAnim(isFly);
        BroomFly(isFly);
        if (!isFly && FingerID < 0) HitVessel();
    }

    void TurnPicture(float degrees)
    {
        childRotateTween?.Kill();
        childRotateTween = childTf.LocalTurnTo(degrees, TurnTime);
    }

    /// Up, and then down and up for ever.
    public void FloatAnim(bool isFly)
    {
        const float height = 0.7f, time = 1.5f;
        if (!isFly && !isFlying) return;
        isFlying = isFly;
        childMoveYTween?.Kill();
        if (!isFly) childMoveYTween = childTf.LocalMoveYTo(0, 0.2f);
        else childMoveYTween = childTf.LocalMoveYTo(height, time).With(Ease.InOutSine)
            .OnComplete(() => childMoveYTween = childTf.LocalMoveYTo(0, time).Sway());
    }

    /// Draws back, bursts forward and drifts back to its place, again and again.
    public void BroomFly(bool isFly)
    {
        broomFlySeq?.Kill();
        broomFlySeq = Tweens.Sequence(broomTf);
        var rest = broomDefLPos.Y;
        if (isFly)
            broomFlySeq.Append(broomTf.LocalMoveYTo(rest - 0.3f, 0.6f)).Call(() => onAddSpeed.Raise())
                .Append(broomTf.LocalMoveYTo(rest + 1, 0.6f)).Join(broomTf.LocalTurnTo(6, 0.8f).With(Ease.InOutSine)).Pause(0.2f)
                .Append(broomTf.LocalMoveYTo(rest, 1)).Join(broomTf.LocalTurnTo(0, 1)).Pause(2.5f).Loop();
        else broomFlySeq.Append(broomTf.LocalMoveTo(broomDefLPos, 0.3f)).Join(broomTf.LocalTurnTo(0, 0.3f));
        TurnPicture(isFly ? Flying : Lying);
        onFly.Raise(isFly);
    }

    public override void TouchDown()
    {
        const float toHands = 1.5f;
        lastPosX = touchPos_W.X;
        FloatAnim(false);
        base.TouchDown();
        ReachDown(toHands);
        scaleTween = Node.ScaleTo(defScale, 0.1f);
        childScaleTween?.Kill();
        childScaleTween = childTf.ScaleTo(1.2f, 0.1f);
        if (IsRidden) return;
        TurnPicture(Lying);
        AudioManager.Instance.PlayVoice_limitTimes(SoundType.c_clickBroom);
    }

    /// Looks where it is going.
    public override void OnTouchDragMoving(Vector3 posW)
    {
        const float far = 0.5f;
        base.OnTouchDragMoving(posW);
        var way = pos.X - lastPosX;
        if (MathF.Abs(way) <= far) return;
        if (MathF.Sign(way) != MathF.Sign(localScale.X))
        {
            scaleTween = null;
            localScale = defScale with { X = MathF.Sign(way) * defScale.X };
        }
        lastPosX = touchPos_W.X;
    }

    public override void TouchUp()
    {
        lastPosX = 0;
        childScaleTween?.Kill();
        childScaleTween = childTf.ScaleTo(1, 0.1f);
        ThisSortingOrder = 0;
        ToHitAllVessel();
        if (TouchFrame.Instance.fingerCount <= 0) MyGlobal.Instance.ResetAllArms();
    }

    /// Whoever has it before the face may ride it, too: held, it reaches down to the hands.
    void ReachDown(float far) => (Box.Offset, Box.Size) = (_box.Centre - new Vector2(0, far / 2), _box.Size + new Vector2(0, far));

    protected override void ToHitAllVessel()
    {
        var rider = IsRidden ? null : FindRider();
        ReachDown(0);
        if (rider is not null) broomVessel.InVessel(rider);
        if (IsRidden) StayUp();
        else base.ToHitAllVessel();
    }

    void StayUp()
    {
        HangBelow(RoomBase.Instance?.GroundPar);
        var place = MyGlobal.Instance.Fit_InScene(this, pos);
        place.Y = MathF.Min(place.Y, Camera.Main.Node.Position.Y + Highest);
        if (MyGlobal.Instance.rightDownRange is { } floor) place.Y = MathF.Max(place.Y, floor.Position.Y);
        move_Tween = Node.LocalMoveTo(Node.Parent?.ToLocal(place.At(FlightDepth)) ?? place.At(FlightDepth), 0.5f);
        ThisSortingOrder = FlightOrder;
        FloatAnim(true);
    }

    /// The frontmost figure that has both hands on it and sits on no other broom.
    Goods? FindRider() => MyGlobal.charaInsideVesselPars.OfType<Goods>().OrderBy(figure => figure.pos.Z)
        .FirstOrDefault(figure => figure.parentVessel is not (Ho_FlyBroomVessel or IBagBanContentVessel)
            && ((ICharaInsideVesselPar)figure).childCharaVesselDic.GetValueOrDefault(characters_hand) is { Count: > 0 } hands
            && hands.TrueForAll(hand => hand.Node.IsActive && hand.CanInVessel(this)));

    /// It comes down faster than other things.
    public override void HitVessel(Vector2 rayOrigin)
    {
        base.HitVessel(rayOrigin);
        if (parentVessel is Vessel_PRS) return;
        if (!IsRidden) TurnPicture(Lying);
        DropDown();
    }

    public void DropDown()
    {
        if (moveY_Tween is not { IsRunning: true } fall) return;
        moveY_Tween = Node.LocalMoveYTo(endlocalPos.Y, MathF.Max(fall.Length / 3, 0.2f)).With(Ease.Linear)
            .OnComplete(() => parentVessel?.onChildAddedFin.Raise(this));
    }
}
