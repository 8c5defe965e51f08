using System.Numerics;
using Mossmere.Stage;

namespace Mossmere.Game;

/// Everything the child can pick up. It is free in the room, held by a finger, or in a container.
public class Goods : TouchItem, IEntityBase, IInVessel, IRebuild, IEdgeCamMove, ISortingOrder, IInWaterGoods
{
    /// A thing is held by its middle; a small one a little above the finger, so that it is seen.
    const float SmallHeight = 0.7f, AboveFinger = 0.2f;
    /// What is left of the way into the hand after a frame.
    const float Slipping = 0.75f;

    protected BaseSaveEntity? _saveEntity;
    SortGroup? this_SG;
    Drawable? this_SR;
    /// Where it was taken, seen from where it is held. It slips into the hand instead of jumping there.
    Vector2 _slip;
    /// Where it lay when it was taken, or was about to lie.
    Vector3 _rest;
    (Vector3 DefScale, bool CanRebuild, bool CanTouch, bool CanMove, int Order) _asMade;

    /// The containers it may be dropped into, and the parts of a figure's body it may be given to.
    public List<_MyTitleEnum> hitTitles = [];
    public List<_MyTitleEnum> hitCharaTitles = [_MyTitleEnum.characters_hand, _MyTitleEnum.characters_Tou];
    /// Comes back to its first place after it was thrown away.
    public bool canRebuild;
    /// Its size at rest; the template's when not given.
    public Vector3 defScale;

    /// Containers that the thing itself carries.
    public List<Vessel> childVessel { get; } = [];
    /// Where it was since it was last picked up; it does not fall back there.
    public List<Vessel> wasInVessels { get; } = [];
    public Vessel? parentVessel { get; set; }
    /// Width and height when it was made, in units.
    public Vector2 size { get; private set; }
    public Waterline? mpb { get; set; }
    public HandBookConfigModel? hbConfigModel { get; private set; }

    /// It has fallen into a bin.
    public Action? onInTrash;
    public Action<Vessel>? onInVessel, onOutVessel;

    public Goods() => canMove = true;

    public virtual bool canEdgeMoveCam { get; set; }
    /// The finger has not moved on with it yet. What is only tapped, however often, stays where it is.
    public bool IsTapped { get; private set; }
    public virtual BaseSaveEntity saveEntity => _saveEntity ??= SaveUtils.GetTypeEntity(EEntityType.Goods, this);
    Node? IInVessel.VesselNode => parentVessel?.Node;

    public virtual int ThisSortingOrder
    {
        get => this_SG?.Order ?? this_SR?.Order ?? 0;
        set
        {
            if (this_SG is not null) this_SG.Order = value;
            else if (this_SR is not null) this_SR.Order = value;
        }
    }

    // One motion a channel: a new one ends the old, and its end is what is saved.

    public virtual Tween? moveX_Tween
    {
        get;
        set { field?.Kill(); if (EndOf(field = value) is { } end) endlocalPos = endlocalPos with { X = end.X }; }
    }

    public virtual Tween? moveY_Tween
    {
        get;
        set { field?.Kill(); if (EndOf(field = value) is { } end) endlocalPos = endlocalPos with { Y = end.X }; }
    }

    public virtual Tween? move_Tween
    {
        get;
        set { field?.Kill(); if (EndOf(field = value) is { } end) endlocalPos = end; }
    }

    public virtual Tween? rotateTween
    {
        get;
        set { field?.Kill(); if (EndOf(field = value) is { } end) endlocalAngle = end; }
    }

    public virtual Tween? scaleTween
    {
        get;
        set { field?.Kill(); if (EndOf(field = value) is { } end) endlocalScale = end; }
    }

    /// A sequence has no one end: whoever starts it says where the thing will be.
    static Vector3? EndOf(Tween? tween) => tween is null or Sequence ? null : tween.End;

    public virtual void KillTweens() => moveX_Tween = moveY_Tween = move_Tween = rotateTween = scaleTween = null;

    /// Hangs it elsewhere without moving it; where it is going moves over with it.
    public void HangBelow(Node? parent)
    {
        if (Node.Parent == parent) return;
        var (goal, angle, scale) = (Node.Parent?.ToWorld(endlocalPos) ?? endlocalPos, Node.LocalTurn, Node.LocalScale);
        Node.SetParent(parent);
        endlocalPos = parent?.ToLocal(goal) ?? goal;
        endlocalAngle = endlocalAngle with { Z = Angles.Full(endlocalAngle.Z + Node.LocalTurn - angle) };
        endlocalScale *= new Vector3(Share(Node.LocalScale.X, scale.X), Share(Node.LocalScale.Y, scale.Y), Share(Node.LocalScale.Z, scale.Z));
    }

    static float Share(float now, float before) => before == 0 ? 1 : now / before;

    public virtual void InitAll()
    {
        hbConfigModel = UI_HandBook.handBookConfigModels.Find(row => row.tarBaseId == saveEntity.id.baseId);
        (this_SG, this_SR) = (Node.Get<SortGroup>(), Node.Get<Drawable>());
        onInTrash += InTrash;
        MyOnTouchDown += CountTouch;
        MyOnTouchDown += TakeInHand;
        MyOnTouchDown += TouchDown;
        MyOnTouchUp += TouchUp;
        if (defScale.LengthSquared() < 1e-10f) defScale = Node.LocalScale;
        size = this_Coll2D?.Bounds.Size ?? default;
        if (this_Coll2D is null) Log.Error(Node.Name + "  还没挂Coll2D脚本，快加上去");
        else if (offset == default) offset = pos.Flat() - this_Coll2D.Bounds.Centre + new Vector2(0, size.Y < SmallHeight ? AboveFinger : 0);
        childVessel.AddRange(Node.GetAllBelow<Vessel>().Except(childVessel));
        _asMade = (defScale, canRebuild, canTouch, canMove, ThisSortingOrder);
    }

    public virtual void InitCycle()
    {
        EventManager.Instance.Register(EventID.SaveRoomData_Before, SaveRoomData_Before);
        canEdgeMoveCam = true;
    }

    public virtual void Init_DoneData() { }

    /// The next use finds it as it was made: a thing that was thrown away has shrunk to nothing.
    public virtual void OnCollect()
    {
        WaterVessel.SetDefMat(this);
        EventManager.Instance.UnRegister(EventID.SaveRoomData_Before, SaveRoomData_Before);
        TouchFrame.Instance.RemoveTouchItem_Up(this, false);
        KillTweens();
        (defScale, canRebuild, canTouch, canMove, ThisSortingOrder) = _asMade;
        (localScale, localAngle) = (defScale, default);
        parentVessel?.childGoodss.Remove(this);
        parentVessel = null;
        wasInVessels.Clear();
    }

    public virtual void OnDele() { }

    /// Whoever leaves the room lets go of everything.
    public virtual void SaveRoomData_Before() => TouchFrame.Instance.RemoveTouchItem_Up(this, true);

    /// Whether its touches are counted in the log.
    protected virtual bool IsCounted => false;

    void CountTouch()
    {
        if (IsCounted && hbConfigModel is not null) MyAnalytics.LogEvent(hbConfigModel.codeName + "的点击次数");
    }

    public virtual void TouchDown()
    {
        OutVessel(true);
        KillTweens();
        HangBelow(MyGlobal.Instance.activeRoom_Tf);
        rotateTween = Node.TurnTo(0, 0.2f);
        ThisSortingOrder = MyConst.DragAddSorting;
        scaleTween = Node.ScaleTo(defScale * MyConst.dragScale, 0.1f);
        Node.SetPosZ(MyGlobal.Instance.ondragZPos);
        if (UI_HandBook.UnlockTar(saveEntity.id.baseId)) OnFirstTouch();
    }

    /// The child has never had one of these in hand.
    protected virtual void OnFirstTouch() => ModuleManager.Instance.vibrationModule?.TriggerMediumImpact();

    /// What another thing handed over is in the hand at once.
    void TakeInHand()
    {
        var finger = touchPos_W.Flat();
        IsTapped = this_Coll2D?.Contains(finger) == true;
        _slip = IsTapped ? pos.Flat() - finger - offset : default;
        _rest = move_Tween is { HasEnded: false } || moveY_Tween is { HasEnded: false } ? Node.Parent?.ToWorld(endlocalPos) ?? endlocalPos : pos;
    }

    public override void OnTouchDragMoving(Vector3 posW)
    {
        IsTapped &= startTouchPos == touchPos;
        if (!IsTapped) base.OnTouchDragMoving(posW + (_slip *= Slipping).At(0));
    }

    public override void OnTouchDrag()
    {
        base.OnTouchDrag();
        if (!IsTapped) this.EdgeCamMove_Drag(this);
        ToHitVesselOnDrag();
    }

    protected virtual void ToHitVesselOnDrag()
    {
        Node? hand = null;
        if (hitCharaTitles.Contains(_MyTitleEnum.characters_hand)) HitSth.Instance._HitHand_OnDrag(this, out hand);
        if (hand is null && hitTitles.Contains(_MyTitleEnum.trash)) HitSth.Instance._HitVessel_OnDrag(this_Coll2D!, _MyTitleEnum.trash);
    }

    public virtual void TouchUp()
    {
        scaleTween = Node.ScaleTo(defScale, 0.1f);
        rotateTween = Node.LocalAnglesTo(default, 0.2f);
        ThisSortingOrder = 0;
        ToHitAllVessel();
        if (TouchFrame.Instance.fingerCount <= 0) MyGlobal.Instance.ResetAllArms();
    }

    /// Figures first, then whatever lies below.
    protected virtual void ToHitAllVessel()
    {
        if (HitSth.Instance.HitCharaVessel(this) is null) LetFall();
    }

    /// From where the finger took it to; what was only tapped goes back.
    protected void LetFall()
    {
        if (IsTapped) HitVessel((HitOrigin - pos + _rest).Flat());
        else HitVessel();
    }

    Vector3 HitOrigin => Node.Child("hitOriginPoint")?.Position ?? pos;

    public virtual void HitVessel() => HitVessel(HitOrigin.Flat());

    /// Falls from a point into the container that fits best, or to the floor.
    public virtual void HitVessel(Vector2 rayOrigin) => HitSth.Instance.Drop(this, rayOrigin);

    public virtual void DropInGroundLine(Vector2 rayOrigin)
    {
        if (parentVessel is not null) OutVessel(true);
        MyGroundLine.Instance.DropDown(this, rayOrigin.At(0));
    }

    public virtual void OutVessel(bool clearWasVessel)
    {
        if (parentVessel is { } vessel) vessel.OutVessel(this);
        else
        {
            ThisSortingOrder = 0;
            OutVesselAnim();
        }
        if (clearWasVessel) wasInVessels.Clear();
    }

    public virtual void OutVesselAnim()
    {
        KillTweens();
        scaleTween = Node.ScaleTo(defScale, 0.2f);
        rotateTween = Node.TurnTo(0, 0.2f);
    }

    /// Also everything in it must be allowed into the bin.
    public virtual bool CanInTrash() => hitTitles.Contains(_MyTitleEnum.trash) && childVessel.TrueForAll(vessel => vessel.childGoodss.TrueForAll(goods => goods.CanInTrash()));

    /// It is gone for now, with all it carries.
    public virtual void InTrash()
    {
        foreach (var vessel in childVessel)
            while (vessel.childGoodss is [var carried, ..])
            {
                carried.InTrash();
                vessel.childGoodss.Remove(carried);
            }
        if (canRebuild && saveEntity.canBeSaved) MyGlobal.Instance.WaitRebuild(saveEntity.id);
        InTrashReset();
        SpawnManager.Instance.MyDestory(this, false);
    }

    protected virtual void InTrashReset()
    {
        OutVessel(true);
        SetCanTouch(true);
        canMove = true;
    }

    public virtual void RebuildAnim() => HitSth.Instance.RebuildAnim(this, null);

    public virtual void InitInVessel()
    {
        if (parentVessel is not null && parentVessel.childGoodss.Contains(this))
        {
            Log.Error("已经在容器里边了,不再执行初始进容器", Node.Path);
            return;
        }
        parentVessel ??= Node.Parent?.Get<Vessel>();
        if (parentVessel is not { } vessel || vessel.InitInVessel(this)) return;
        parentVessel = null;
        HitVessel();
    }
}
