using System.Numerics;
using Mossmere.Stage;

namespace Mossmere.Game;

/// Everything the child can pick up. It is free in the room, held by a finger, or in a container.
public partial class Goods : TouchItem, IEntityBase, IInVessel, IRebuild, IEdgeCamMove, ISortingOrder, IInWaterGoods
{
    /// A thing is held by its middle; a small one a little above the finger, so that it is seen.
    const float SmallHeight = 0.7f, AboveFinger = 0.2f;

    protected BaseSaveEntity? _saveEntity;
    SortGroup? this_SG;
    Drawable? this_SR;
    (Vector3 DefScale, bool CanRebuild, bool CanTouch, bool CanMove, int Order) _asMade;

    /// The containers it may be dropped into, and the parts of a figure's body it may be given to.
    public List<_MyTitleEnum> hitTitles = [];
    public List<_MyTitleEnum> hitCharaTitles = [_MyTitleEnum.characters_hand, _MyTitleEnum.characters_Tou];
    /// Its kind comes back to its first place after it was thrown away, see ComesBack.
    public bool canRebuild;
    /// Its size at rest; the template's when not given.
    public Vector3 defScale;

    /// Containers that the thing itself carries, also those that are shut at the moment.
    public List<Vessel> childVessel { get; } = [];
    /// Where it was since it was last picked up; it does not fall back there.
    public List<Vessel> wasInVessels { get; } = [];
    public Vessel? parentVessel { get; set; }
    /// Width and height at rest, in units.
    public virtual Vector2 size { get; private set; }
    public Waterline? mpb { get; set; }

    /// Where it is seen. Small things can also be touched a little beside that.
    public Bounds SeenBox
    {
        get
        {
            var touched = this_Coll2D!.Bounds;
            if (Node.GetAllBelow<Drawable>().FindAll(picture => picture is not Light and not Particles && picture.Alpha > 0) is not { Count: > 0 } pictures) return touched;
            var painted = pictures.Select(picture => picture.Bounds).Aggregate((one, other) => one.Join(other));
            return new(Vector2.Max(touched.Min, painted.Min), Vector2.Min(touched.Max, painted.Max));
        }
    }

    public HandBookConfigModel? hbConfigModel { get; private set; }

    /// It has fallen into a bin.
    public Action? onInTrash;
    public Action<Vessel>? onInVessel, onOutVessel;

    public Goods() => canMove = true;

    /// Somebody, who wants to see and be seen.
    public bool HasFace => Node.GetBelow<IMouth>(inactiveToo: true) is not null;
    public bool ComesBack => canRebuild && saveEntity.canBeSaved && !SpawnManager.IsMadeInPlay(saveEntity.id);

    public virtual bool canEdgeMoveCam { get; set; }
    public virtual BaseSaveEntity saveEntity => _saveEntity ??= SaveUtils.GetTypeEntity(this);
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

    public virtual void InitAll()
    {
        hbConfigModel = UI_HandBook.handBookConfigModels.Find(row => row.tarBaseId == saveEntity.id.baseId);
        (this_SG, this_SR) = (Node.Get<SortGroup>(), Node.Get<Drawable>());
        onInTrash += InTrash;
        MyOnTouchDown += CountTouch;
        MyOnTouchDown += TakeInHand;
        MyOnTouchDown += TouchDown;
        MyOnTouchUp += LetGo;
        // A tap that it answers as a button does not take it in hand.
        Node.Get<MyCollButton>()?.OnMouseClick += NoteInBook;
        if (defScale.LengthSquared() < 1e-10f) defScale = Node.LocalScale;
        size = this_Coll2D?.Bounds.Size ?? default;
        if (this_Coll2D is null) Log.Error(Node.Name + "  还没挂Coll2D脚本，快加上去");
        else if (offset == default) offset = pos.Flat() - this_Coll2D.Bounds.Centre + new Vector2(0, size.Y < SmallHeight ? AboveFinger : 0);
        childVessel.AddRange(Node.GetAllBelow<Vessel>(inactiveToo: true));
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
        rotateTween = Node.LocalTurnTo(0, 0.2f);
    }

    /// For the log: it did what it is there for.
    public void CountUse()
    {
        if (hbConfigModel is { } book) MyAnalytics.LogEvent(book.codeName + "的使用次数");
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
        if (ComesBack) MyGlobal.Instance.WaitRebuild(saveEntity.id);
        InTrashReset();
        SpawnManager.Instance.MyDestory(this, false);
    }

    protected virtual void InTrashReset()
    {
        OutVessel(true);
        SetCanTouch(true);
        canMove = true;
    }

    public virtual void RebuildAnim() => HitSth.Instance.RebuildAnim(this, () => MyGroundLine.ComeForward(this));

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
