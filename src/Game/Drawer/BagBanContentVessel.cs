/*
 * Keeps drawer things side by side in a strip without cases. Dropped and restored things both
 * reach AddChildStuffs, which hangs them below the strip, scales them and inserts new ones by
 * their x; leaving things come through the handler that Init registers. childStuffs holds the
 * order from which FitContent sets the strip's width and starts the moves. Adding and removing end
 * with FitContent, while Forget only drops the entry.
 */
using System.Numerics;
using Mossmere.Stage;

namespace Mossmere.Game;

/// A plain strip: things side by side, as wide as they are.
public class BagBanContentVessel : Vessel, IBagBanContentVessel
{
    /// Added to a strip's width, so that its ends stay free.
    public const float Ends = 1.32f;

    /// The height of the things in it.
    public float defPosLY;
    /// They are lowered by half their height.
    public bool isAlignCenter;

    /// From left to right.
    public List<IInBagBanStuff> childStuffs { get; } = [];
    public virtual Frame rectTf => field ??= this.AddOrGetComponent<Frame>();

    public BagBanContentVessel() => Mytitle = _MyTitleEnum.bagBan;

    public virtual void Init() => onChildRemoved_B += OnRemoved;

    void OnRemoved(Goods outGoods)
    {
        if (outGoods is IInBagBanStuff stuff) RemoveChildStuffs(stuff);
    }

    public override bool InitInVessel(Goods inGoods)
    {
        if (!base.InitInVessel(inGoods)) return false;
        // While canMove is off, BagBanGoods waits for an upward pull of 100 pixels before it
        // leaves the tab.
        inGoods.canMove = false;
        HowDoInVessel(inGoods, inGoods.pos);
        return true;
    }

    public override void HowDoInVessel(Goods inGoods, Vector3 dropPos)
    {
        if (inGoods is IInBagBanStuff stuff) AddChildStuffs(stuff);
    }

    public virtual void SwitchToThis() => AddChildStuffs([.. childStuffs]);
    public virtual IReadOnlyList<IInBagBanStuff> GetChildStuff() => childStuffs;
    public virtual BagBanCase? GetConntentCase(IInBagBanStuff stuff) => null;

    public virtual void AddChildStuffs(params IInBagBanStuff[] stuffs)
    {
        foreach (var stuff in stuffs)
        {
            // The strip takes only things that are Goods; another kind of IInBagBanStuff fails at
            // this cast.
            var goods = (Goods)stuff;
            goods.HangBelow(Node);
            goods.scaleTween = goods.Node.ScaleTo(stuff.stuffData.inBagScale, 0.3f);
            if (GetChildStuff(stuff) is null) InsertChild(stuff);
        }
        FitContent();
    }

    public virtual void RemoveChildStuffs(params IInBagBanStuff[] stuffs)
    {
        foreach (var stuff in stuffs)
        {
            ((Goods)stuff).HangBelow(MyGlobal.Instance.activeRoom_Tf);
            Forget(stuff);
        }
        FitContent();
    }

    public void Forget(IInBagBanStuff stuff)
    {
        if (GetChildStuff(stuff) is { } held) childStuffs.Remove(held);
    }

    public virtual bool IsContains(IInBagBanStuff stuff) => GetChildStuff(stuff) is not null;
    /// <summary>
    /// Things are matched by the id in their stuffData, not by object, so two objects with equal
    /// ids share one entry.
    /// </summary>
    public virtual IInBagBanStuff? GetChildStuff(IInBagBanStuff stuff) => childStuffs.Find(held => held.stuffData.id.Equals(stuff.stuffData.id));
    public virtual void InsertChild(IInBagBanStuff stuff) => childStuffs.Insert(PlaceOf(stuff, childStuffs), stuff);

    /// Where a thing comes in that was let go over the strip.
    internal static int PlaceOf(IInBagBanStuff stuff, List<IInBagBanStuff> held)
    {
        // With things at 1 and 3, one at 2 gets place 1; one at 4 finds nothing farther right and
        // goes to the end, place 2.
        var x = ((Goods)stuff).pos.X;
        return held.FindIndex(other => ((Goods)other).pos.X > x) is >= 0 and var place ? place : held.Count;
    }

    public virtual void FitContent()
    {
        // An empty strip keeps its last width; without things the sum below would come to minus
        // one gap.
        if (childStuffs.Count == 0) return;
        var gap = BanShi.Instance.spacingInBanshi;
        var total = childStuffs.Sum(stuff => stuff.stuffData.width * stuff.stuffData.inBagScale) + gap * (childStuffs.Count - 1);
        rectTf.Size = rectTf.Size with { X = total + Ends };
        var x = -total / 2;
        foreach (var stuff in childStuffs)
        {
            var (goods, width) = ((Goods)stuff, stuff.stuffData.width);
            goods.move_Tween = goods.Node.LocalMoveTo(new(x + width / 2, defPosLY - (isAlignCenter ? goods.size.Y / 2 : 0), 0), 0.5f);
            x += width + gap;
        }
    }
}
