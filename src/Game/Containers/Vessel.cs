using System.Collections;
using System.Numerics;
using Mossmere.Stage;

namespace Mossmere.Game;

/// A place that holds things: shelf, seat, bin, cup, hand. It saves nothing of them; each thing knows where it hangs.
public class Vessel : MyTitle, IEntityBase
{
    const float HoverTime = 0.5f;

    protected BaseSaveEntity? _saveEntity;
    Collider? _this_Coll;
    float leftTime;
    bool counting;

    /// Oldest first.
    public List<Goods> childGoodss { get; } = [];
    public bool takesByMiddle;
    /// A thing that was put in has come to rest.
    public Action<Goods>? onChildAddedFin;

    public virtual BaseSaveEntity saveEntity => _saveEntity ??= SaveUtils.GetTypeEntity(this);
    public virtual Collider? this_Coll2D => _this_Coll ??= Node.Get<Collider>();
    /// Off = nothing goes in and nothing reacts; what is in stays.
    public virtual bool canUseVessel { get; set; } = true;

    /// Hands what falls in on to another container.
    public virtual bool IsPassThrough => false;
    /// What lies in it lies on the floor, and hides what lies behind it.
    public virtual bool IsFloor => false;
    /// All in it are side by side.
    public virtual bool IsLine => pointCount == 2;
    /// On purpose; otherwise small things look out over its front.
    public virtual bool HidesThings => false;
    /// Below 0 where a front of its own covers what lies in it.
    public virtual int LowestOrder => 0;
    /// The middle of a thing that is let go over it counts, however far below its foot is.
    public virtual bool TakesByMiddle(Goods goods) => takesByMiddle;

    public virtual void InitAll() { }
    public virtual void InitCycle() { }
    public virtual void Init_DoneData() { }
    public virtual void OnCollect() { }
    public virtual void OnDele() { }

    public virtual void SetVesselCanUse(bool canUse) => canUseVessel = canUse;
    public virtual bool IsFull() => maxCount > 0 && childGoodss.Count >= maxCount;

    /// After a room read: the thing lies here already, so nothing moves and nothing is told. False = there is no room for it.
    public virtual bool InitInVessel(Goods goods)
    {
        goods.wasInVessels.Add(this);
        if (IsFull()) return false;
        childGoodss.Add(goods);
        goods.HangBelow(Node);
        goods.parentVessel = this;
        return true;
    }

    /// Who must leave for a newcomer that is in it already.
    protected virtual Goods? TooMany(Goods newcomer) => HitSth.OneTooMany(newcomer, this) ?? (maxCount != -1 && childGoodss.Count > maxCount ? GetLastGoods() : null);

    /// The one that has been in it longest.
    public virtual Goods? GetLastGoods()
    {
        if (childGoodss is [var oldest, ..]) return oldest;
        Log.Error($"容器里没东西啊 itemCount <= 0啊  {childGoodss.Count}", Node.Path);
        return null;
    }

    public virtual bool CanInVesselTitle(Goods goods) => goods.hitTitles.Contains(Mytitle) && CanInVessel(goods);

    /// Not on something that lies in a bin or a fire: it would be gone with that.
    public virtual bool CanInVessel(Goods goods) =>
        canUseVessel && goods.hitTitles.Contains(Mytitle) && HasRoomFor(goods) && Node.GetAbove<Goods>()?.parentVessel?.Mytitle != _MyTitleEnum.trash;

    /// It may be so much larger than the container, where that matters at all.
    protected bool HasRoomFor(Goods goods, Vector2 larger = default)
    {
        var room = (this_Coll2D?.Bounds.Size ?? default) + larger;
        return maxCount != 0 && (!limitWidth || room.X >= goods.size.X) && (!limitHeight || room.Y >= goods.size.Y) && (!IsFull() || canOverride && childGoodss[0].canTouch);
    }

    /// Takes a thing into the list. Gives what had to leave for it.
    public virtual Goods? PutInSth(Goods goods)
    {
        onChildAdded_B.Raise(goods);
        goods.wasInVessels.Add(this);
        childGoodss.Add(goods);
        goods.HangBelow(Node);
        var pushedOut = TooMany(goods);
        if (pushedOut is not null) OutVessel(pushedOut);
        if (childGoodss.Contains(goods)) goods.parentVessel = this;
        goods.onInVessel.Raise(this);
        onChildAdded.Raise(goods);
        return pushedOut;
    }

    public virtual void InVessel(Goods goods) => InVessel(goods, goods.pos);

    /// Takes a thing in, let go at a point of the world, and lays it down. What carries the container falls instead.
    public virtual void InVessel(Goods goods, Vector3 dropPos)
    {
        if (Node.IsInside(goods.Node))
        {
            goods.HitVessel(dropPos.Flat());
            return;
        }
        if (goods.parentVessel is { } old)
        {
            Log.Info($"{goods.Node.Name}有父容器{old.Node.Name}，拿出来了");
            goods.OutVessel(false);
        }
        var pushedOut = PutInSth(goods);
        if (goods.parentVessel == this) HowDoInVessel(goods, dropPos);
        if (pushedOut is not null) OutGoodsMove(pushedOut);
        HitSth.MakeRoom(goods);
    }

    /// Takes a thing in where it lies.
    public virtual void InVessel_Rebuild(Goods goods)
    {
        if (PutInSth(goods) is { } pushedOut) OutGoodsMove(pushedOut);
    }

    /// A new thing lies where the old one lay, which is free now.
    public void Exchange(Goods old, Goods next)
    {
        var order = old.ThisSortingOrder;
        old.OutVessel(true);
        InVessel_Rebuild(next);
        next.ThisSortingOrder = order;
    }

    /// Gives a thing back to the room.
    public virtual void OutVessel(Goods goods)
    {
        goods.onOutVessel.Raise(this);
        onChildRemoved_B.Raise(goods);
        goods.HangBelow(MyGlobal.Instance.activeRoom_Tf);
        goods.ThisSortingOrder = 0;
        goods.parentVessel = null;
        goods.OutVesselAnim();
        childGoodss.Remove(goods);
        onChildRemoved.Raise(goods);
    }

    /// All that is in it falls.
    public void DropAll()
    {
        foreach (var goods in childGoodss.ToArray())
        {
            goods.OutVessel(false);
            goods.HitVessel();
        }
    }

    /// All that is in it is used up.
    public void TrashAll()
    {
        foreach (var goods in childGoodss.ToArray()) goods.InTrash();
    }

    /// False = nothing goes in, and nothing that is in can be taken.
    public void SetFree(bool isFree)
    {
        SetVesselCanUse(isFree);
        foreach (var goods in childGoodss) goods.SetCanTouch(isFree);
    }

    /// Where a thing goes that had to leave.
    public virtual void OutGoodsMove(Goods goods)
    {
        var end = Node.Child("outEndPoint");
        if (howDoWenSetFull == SetFull.useGroundLine) goods.DropInGroundLine(goods.pos.Flat());
        else if (howDoWenSetFull == SetFull.useOutEndPoint && end is not null) MoveToEndPoint(goods, end.Position);
        else if (howDoWenSetFull == SetFull.outEndPointOtherBox && end is not null) goods.HitVessel(end.Position.Flat());
        else if (howDoWenSetFull != SetFull.noMove)
        {
            // Another place just here would be before the newcomer's face.
            if (goods.HasFace) goods.wasInVessels.AddRange(Hits.At(goods.pos.Flat()).Select(hit => hit.Node.Get<Vessel>()).OfType<Vessel>());
            goods.HitVessel();
        }
        onVesselFull.Raise(goods.Node);
    }

    static void MoveToEndPoint(Goods goods, Vector3 end)
    {
        goods.SetPosZ(end.Y);
        if (end.Y < goods.pos.Y)
        {
            goods.moveX_Tween = goods.Node.MoveXTo(end.X, 0.3f);
            goods.moveY_Tween = goods.Node.MoveYTo(end.Y, 0.5f * MathF.Sqrt(goods.pos.Y - end.Y)).With(Ease.OutBounce);
        }
        else goods.move_Tween = goods.Node.MoveTo(new(end.X, end.Y, end.Y), 0.2f);
    }

    /// Where a thing that is in it came to lie, in the world: another that is put in there takes its place.
    public virtual Vector3 PlaceOf(Goods goods) => Node.ToWorld(goods.endlocalPos);

    /// Lays down a thing that has come in.
    public virtual void HowDoInVessel(Goods goods, Vector3 dropPos)
    {
        var end = HitSth.OverFront(this, HitSth.SortingGoods(this, GetEndPosInVessel(goods, dropPos), goods), goods);
        if (putInEase != Ease.Unset) HitSth.Instance.DropAnim_Nomal(goods, end, this);
    }

    /// How far below the place where a thing falls it comes to rest.
    public virtual float Sinks(Goods goods) => 0;

    /// In this container's own units.
    public virtual Vector3 GetEndPosInVessel(Goods goods, Vector3 dropPos) => HitSth.Instance._HitRock_EndLPos(goods, dropPos, this);

    /// A thing is carried over it; called every frame as long as it is.
    public void HitSth_Drag()
    {
        leftTime = HoverTime;
        if (counting) return;
        counting = true;
        InHitSth_Drag();
        Run(CountHover());
    }

    IEnumerator CountHover()
    {
        while ((leftTime -= Clock.Step) > 0) yield return null;
        RemoveHitSth_Drag();
        counting = false;
    }

    protected virtual void InHitSth_Drag() { }
    protected virtual void RemoveHitSth_Drag() { }

    protected override void OnDisabled() => counting = false;
}

public class VesselSaveEntity(EEntityType type, IEntityBase owner) : BaseSaveEntity(type, owner);

/// Nothing of what it holds: each thing knows where it hangs.
public class VesselSaveData : BasicSaveData;
