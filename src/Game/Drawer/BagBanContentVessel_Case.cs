/*
 * Lays drawer things out in a row, with one BagBanCase to each entry. A dropped or restored thing
 * goes through AddChildStuffs, which merges it into a stack or gives it a new case; FitContent
 * then sorts, widens the frame and starts the moves. A leaving thing raises onChildRemoved_B in
 * OutVessel, and the handler from Init calls RemoveChildStuffs, where Forget gives up the case.
 * childStuffs and childCases run in parallel, so an insertion, removal or sort must treat both
 * alike.
 */
using System.Numerics;
using Mossmere.Stage;

namespace Mossmere.Game;

/// A row of cases, one for each thing or each stack. Favourites stand first.
public class BagBanContentVessel_Case : Vessel, IBagBanContentVessel
{
    public float xSpacing = 2.28f;
    public float casePosLY = 1.525f;
    public Vector2 offset;

    /// Case i holds thing i.
    readonly List<IInBagBanStuff> childStuffs = [];
    readonly List<BagBanCase> childCases = [];
    Frame? _rectTf;

    public BagBanContentVessel_Case() => Mytitle = _MyTitleEnum.bagBan;

    public Frame rectTf => _rectTf ??= Node.Get<Frame>()!;

    public virtual void Init() => onChildRemoved_B += goods => { if (goods is IInBagBanStuff stuff) RemoveChildStuffs(stuff); };

    public IReadOnlyList<IInBagBanStuff> GetChildStuff() => childStuffs;
    public bool ContainStuff(IInBagBanStuff stuff) => childStuffs.Contains(stuff);
    public BagBanCase? GetConntentCase(IInBagBanStuff stuff) => childStuffs.IndexOf(stuff) is >= 0 and var place ? childCases[place] : null;

    public override bool InitInVessel(Goods goods)
    {
        if (!base.InitInVessel(goods)) return false;
        if (goods is not IInBagBanStuff stuff) return true;
        goods.canMove = false;
        AddChildStuffs(stuff);
        return true;
    }

    public override void HowDoInVessel(Goods goods, Vector3 dropPos)
    {
        if (goods is IInBagBanStuff stuff) AddChildStuffs(stuff);
    }

    /// <summary>
    /// The events come first, while parentVessel and childGoodss are still as they were; during the
    /// second one the handler from Init takes the thing out of the row.
    /// </summary>
    public override void OutVessel(Goods goods)
    {
        goods.onOutVessel.Raise(this);
        onChildRemoved_B.Raise(goods);
        goods.ThisSortingOrder = 0;
        goods.parentVessel = null;
        goods.OutVesselAnim();
        childGoodss.Remove(goods);
    }

    public void SwitchToThis() => AddChildStuffs([.. childStuffs]);

    public void AddChildStuffs(params IInBagBanStuff[] stuffs)
    {
        foreach (var stuff in stuffs)
        {
            if (stuff is Goods goods)
            {
                goods.scaleTween = goods.Node.ScaleTo(stuff.stuffData.inBagScale, 0.3f);
                goods.rotateTween = goods.Node.LocalAnglesTo(default, 0.2f);
                goods.HangBelow(Node);
            }
            // A thing already in the row, as when SwitchToThis passes the whole row, is only
            // scaled, turned and hung here again; it gets no second case and no OnInBanShi.
            if (ContainStuff(stuff)) continue;
            if (stuff.stuffData.count > 0) StackStuffs(stuff);
            else InsertChild(stuff);
            stuff.OnInBanShi();
        }
        FitContent();
    }

    public virtual void RemoveChildStuffs(params IInBagBanStuff[] stuffs)
    {
        foreach (var stuff in stuffs)
        {
            // StackStuffs takes a thing out of the vessel without having put it in the lists; this
            // check lets it pass without OnOutBanShi.
            if (!ContainStuff(stuff)) continue;
            (stuff as Goods)?.HangBelow(MyGlobal.Instance.activeRoom_Tf);
            Forget(stuff);
            stuff.OnOutBanShi();
        }
        FitContent();
    }

    public void Forget(IInBagBanStuff stuff)
    {
        // The case must be found before the thing is removed, because the thing's index in
        // childStuffs leads to it.
        if (GetConntentCase(stuff) is not { } frame) return;
        childStuffs.Remove(stuff);
        childCases.Remove(frame);
        SpawnManager.Instance.MyDestory(frame, false);
    }

    public BagBanCase? CreatCase(Vector3 place)
    {
        if (SpawnManager.Instance.CreateObject_Temp(BanShi.caseBaseId, Node, place)?.entityBase is not BagBanCase frame) return null;
        frame.parContentVessel = this;
        frame.Node.LocalScale = Vector3.One;
        frame.Node.LocalAngles = default;
        return frame;
    }

    /// Before the first thing that stands farther right.
    protected virtual void InsertChild(IInBagBanStuff stuff)
    {
        if (CreatCase(stuff.Node.Position) is not { } frame) return;
        // With things at 1, 3 and 5, one at 4 gets place 2. FitContent may move it afterwards,
        // since favourites go first.
        var place = childStuffs.FindIndex(other => other.Node.Position.X > stuff.Node.Position.X);
        if (place < 0) place = childStuffs.Count;
        childStuffs.Insert(place, stuff);
        childCases.Insert(place, frame);
        frame.SetTar(stuff);
        frame.Node.IsOn = false;
    }

    /// One more of a kind that is there already flies onto it and becomes part of it.
    void StackStuffs(IInBagBanStuff stuff)
    {
        if (childStuffs.Find(other => other.stuffData.id.IsSameBaseId(stuff.stuffData.id.baseId)) is not { } stack || stuff is not Goods goods)
        {
            InsertChild(stuff);
            return;
        }
        // The number in the data grows at once, 3 and 2 giving 5, but the panel shows it only when
        // Merge runs.
        stack.stuffData.count += stuff.stuffData.count;
        var frame = GetConntentCase(stack);
        goods.OutVessel(true);
        goods.scaleTween = goods.Node.ScaleTo(stuff.stuffData.inBagScale, 0.3f);
        goods.HangBelow(Node);
        goods.SetCanTouch(false);
        goods.ThisSortingOrder = 1;
        // It is not to come back: it lives on in the stack.
        void Merge()
        {
            frame?.UpdateShowCount();
            SpawnManager.Instance.MyDestory(goods, false);
        }
        var pending = FinishNow.Register(Merge);
        goods.move_Tween = goods.Node.LocalMoveTo(stack.Node.LocalPosition, 0.5f).OnComplete(pending.End);
    }

    /// Lays the row out.
    public void FitContent()
    {
        if (childStuffs.Count == 0) return;
        // OrderBy is stable, so the order inside both groups is kept: A, B liked, C, D liked
        // becomes B, D, A, C.
        var order = Enumerable.Range(0, childStuffs.Count).OrderBy(place => childStuffs[place].stuffData.belongTitle.HasFlag(BagBanTitleType.like) ? 0 : 1).ToList();
        // Both sorted copies are complete before the loop writes back, or it would overwrite
        // entries it still has to read.
        var (stuffs, cases) = (order.ConvertAll(place => childStuffs[place]), order.ConvertAll(place => childCases[place]));
        for (var i = 0; i < order.Count; i++) (childStuffs[i], childCases[i]) = (stuffs[i], cases[i]);

        BanShi.Instance.CloseBanshi_Coro();
        Widen(xSpacing * (childStuffs.Count - 1) + childCases[0].width + BagBanContentVessel.Ends);
        var x = -xSpacing * (childStuffs.Count - 1) / 2;
        for (var i = 0; i < childStuffs.Count; i++, x += xSpacing) Lay(childStuffs[i], childCases[i], x);
    }

    /// The left end stays where it is.
    void Widen(float width)
    {
        // The frame grows to both sides, so half the growth is added to the position: from 6 to 8
        // at scale 1 moves it by 1. This needs the old width, so the size is set afterwards.
        Node.LocalPosition += new Vector3((width - rectTf.Size.X) / 2 * Node.LocalScale.X, 0, 0);
        rectTf.Size = rectTf.Size with { X = width };
    }

    void Lay(IInBagBanStuff stuff, BagBanCase frame, float x)
    {
        if (stuff is not Goods goods) return;
        var data = stuff.stuffData;
        // A centred thing 1 high at scale 0.8 is put 0.4 below casePosLY, at 1.125 before the
        // offset; another stands at the case's downPoint.
        var y = casePosLY + (data.isAlignCenter ? -goods.size.Y * data.inBagScale / 2 : frame.downPoint.LocalPosition.Y);
        goods.move_Tween = goods.Node.LocalMoveTo((new Vector2(x, y) + offset).At(0), 0.5f);
        frame.MoveTo(new(x, casePosLY));
    }
}
