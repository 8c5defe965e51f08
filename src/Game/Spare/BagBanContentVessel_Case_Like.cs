/*
 * Keeps favourites in a fixed list of slots. Goods arrive through BanShi's onLikeStuff, and
 * OnLikeStuff turns them away when no slot is empty. InsertChild puts them into the nearest empty
 * slot, which then listens to onOutVessel and empties itself when that passes an
 * IBagBanContentVessel.
 */
using System.Numerics;
using Mossmere.Stage;

namespace Mossmere.Game;

/// A strip with a fixed number of places for favourites.
public sealed class BagBanContentVessel_Case_Like : BagBanContentVessel_Case
{
    public List<BagBanCase_Like> childCases_unlock = [];

    public override void Init()
    {
        base.Init();
        foreach (var slot in childCases_unlock) slot.InitAll();
        BanShi.Instance.onLikeStuff += OnLikeStuff;
    }

    public bool OnLikeStuff(IInBagBanStuff stuff)
    {
        if (!childCases_unlock.Exists(slot => slot.tarStuff is null)) return false;
        AddChildStuffs(stuff);
        return true;
    }

    /// <summary>
    /// Only the sideways gap counts: empty slots at X 100 and 300 with goods at 180 give 80 and
    /// 120, so the first wins. Null when none is empty.
    /// </summary>
    public BagBanCase_Like? GetNearestUnlockCase(IInBagBanStuff stuff) =>
        childCases_unlock.FindAll(slot => slot.tarStuff is null).MinBy(slot => MathF.Abs(slot.Node.Position.X - ((Goods)stuff).pos.X));

    protected override void InsertChild(IInBagBanStuff stuff) => GetNearestUnlockCase(stuff)?.PutIn(stuff);
}

/// A place for one favourite.
[NeedsChild("downPoint")]
public sealed class BagBanCase_Like : BasicEntity
{
    Node downPoint = null!;

    public IInBagBanStuff? tarStuff { get; private set; }
    public Vector2 endPosLInBan { get; set; }
    public Tween? move_Tween { get; set { field?.Kill(); field = value; } }
    /// <summary>
    /// Measured at the first read and kept; a result of 0 is measured again next time.
    /// </summary>
    public float width => field > 0 ? field : field = Node.GetBelow<Sprite>(inactiveToo: true)?.Bounds.Size.X ?? 0;

    public override void InitAll()
    {
        base.InitAll();
        downPoint = Node.Child("downPoint")!;
    }

    public void PutIn(IInBagBanStuff stuff)
    {
        tarStuff = stuff;
        var goods = (Goods)stuff;
        goods.localPos = downPoint.LocalPosition;
        goods.onOutVessel += OnOutVessel;
    }

    void OnOutVessel(Vessel parVessel)
    {
        if (parVessel is IBagBanContentVessel) PutOut();
    }

    /// <summary>
    /// Stops listening before it forgets the goods, so their later moves cannot empty this slot
    /// under a new occupant.
    /// </summary>
    public IInBagBanStuff? PutOut()
    {
        var stuff = tarStuff;
        if (stuff is Goods goods) goods.onOutVessel -= OnOutVessel;
        tarStuff = null;
        return stuff;
    }
}
