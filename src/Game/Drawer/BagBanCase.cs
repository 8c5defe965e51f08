/*
 * Shows one drawer thing in a frame and decides whether it may be used. SetTar binds the thing and
 * sets heart, number and lock from its stuffData and its lock row; LockThis and UnlockThis then
 * change the state, and SetUsable carries the result to the vessels the thing holds.
 * goodsLockData, not the lock panel, tells whether the case is locked. The row that made the case
 * places it with MoveTo and is asked for a new layout through parContentVessel. OnCollect clears
 * what SetTar left, so that the case can be bound again.
 */
using System.Globalization;
using System.Numerics;
using Mossmere.Stage;

namespace Mossmere.Game;

/// The frame around a thing in the drawer, with its heart, its number, and a lock while it must still be earned.
[NeedsChild("frame"), NeedsChild("like"), NeedsChild("downPoint"), NeedsChild("countPanel/text")]
public sealed class BagBanCase : BasicEntity
{
    public string likeSpr = "";

    string dislikeSpr = "";
    Sprite likeSR = null!;
    MyCollButton likeBtn = null!;
    BagBanCase_Touch frame = null!;
    CaseCountPanel countPanel = null!;
    Tween? _move_Tween;
    /// <summary>
    /// Must agree with the like flag in the thing's belongTitle, since MarkLike flips that flag
    /// when this value changes after binding.
    /// </summary>
    bool isLike;

    public BagBanContentVessel_Case? parContentVessel { get; set; }
    public IInBagBanStuff? tarStuff { get; private set; }
    public CaseLockPanel? lockPanel { get; private set; }
    /// While it is locked.
    public BanGoodsLockConfigModel? goodsLockData { get; private set; }
    /// Where feet stand.
    public Node downPoint { get; private set; } = null!;
    public float width { get; private set; }

    public override void InitAll()
    {
        base.InitAll();
        (likeSR, likeBtn) = (Node.Part<Sprite>("like"), Node.Part<MyCollButton>("like"));
        (downPoint, countPanel) = (Node.Child("downPoint")!, Node.Part<CaseCountPanel>("countPanel"));
        frame = Node.Part<BagBanCase_Touch>("frame");
        // The heart's picture at this moment is kept as the unliked one, so it must be read before
        // MarkLike changes it.
        dislikeSpr = likeSR.Picture;
        width = Node.GetBelow<Sprite>(inactiveToo: true)!.Bounds.Size.X;
        likeBtn.OnMouseClick += () => MarkLike(!isLike, false);
    }

    public override void InitCycle()
    {
        base.InitCycle();
        EventManager.Instance.Register(EventID.SaveRoomData_BeforeB, SaveRoomData_BeforeB);
    }

    /// What may be used is written so.
    void SaveRoomData_BeforeB()
    {
        if (!IsLocked()) (tarStuff as Goods)?.SetCanTouch(true);
    }

    public override void OnCollect()
    {
        base.OnCollect();
        EventManager.Instance.UnRegister(EventID.SaveRoomData_BeforeB, SaveRoomData_BeforeB);
        _move_Tween?.Kill();
        (tarStuff, frame.tarTouchItem, lockPanel, goodsLockData) = (null, null, null, null);
        countPanel.Node.IsOn = false;
        // LockThis may have hidden the heart, and SetTar does not bring it back for the next
        // thing.
        likeBtn.canClick = likeBtn.Node.IsOn = true;
    }

    /// <summary>
    /// No row and a row of type unlock both count as free.
    /// </summary>
    public bool IsLocked() => goodsLockData is { lockType: not BanLockType.unlock };

    /// It shows itself when it is there, together with its thing.
    public void MoveTo(Vector2 place)
    {
        _move_Tween?.Kill();
        _move_Tween = Node.LocalMoveTo(place.At(0), 0.5f).OnComplete(() => Node.IsOn = true);
    }

    public void SetTar(IInBagBanStuff stuff)
    {
        tarStuff = stuff;
        frame.tarTouchItem = stuff as Goods;
        countPanel.Node.IsOn = false;
        // A count of 0 belongs to a thing that does not stack, and its number stays hidden.
        if (stuff.stuffData.count > 0) UpdateShowCount();
        MarkLike(stuff.stuffData.belongTitle.HasFlag(BagBanTitleType.like), true);
        if (stuff is not Goods goods) return;
        var row = BanLocks.RowOf(goods);
        if (row is { lockType: not BanLockType.unlock } && BanLocks.IsLocked(goods)) LockThis(row);
        else
        {
            SetUsable(true);
            // The thing has a lock row but is already earned, so the handbook is told here as
            // well.
            if (row is { lockType: not BanLockType.unlock }) UI_HandBook.UnlockTar(goods.saveEntity.id.baseId);
        }
    }

    public void UpdateShowCount()
    {
        countPanel.Node.IsOn = true;
        countPanel.UpdateShow(tarStuff!.stuffData.count.ToString(CultureInfo.InvariantCulture));
    }

    /// <summary>
    /// With isInit only the picture and isLike follow the thing: no beat, no flag change, no new
    /// layout. On a click the flag is flipped by exclusive or, and the row is laid out again
    /// because favourites stand first.
    /// </summary>
    public void MarkLike(bool isLike, bool isInit)
    {
        if (tarStuff is not { } stuff) return;
        likeSR.Picture = isLike ? likeSpr : dislikeSpr;
        var isChanged = this.isLike != isLike;
        this.isLike = isLike;
        if (isInit) return;
        if (isLike) Beat(stuff);
        if (isChanged) stuff.stuffData.belongTitle ^= BagBanTitleType.like;
        parContentVessel?.FitContent();
    }

    /// The heart of a new favourite.
    void Beat(IInBagBanStuff stuff)
    {
        // A heart tapped again in mid-beat would otherwise start from an enlarged scale, and the
        // there-and-back loop would return it to that.
        likeSR.Node.KillTweens();
        likeSR.Node.LocalScale = Vector3.One;
        likeSR.Node.ScaleTo(1.3f, 0.15f).Loop(2, LoopKind.ThereAndBack);
        if (stuff is BagBanGoods { hbConfigModel: { } card } and (Character or Chara_Animal or BigFairy)) MyAnalytics.LogEvent($"标记{card.name_zh}喜欢的人数");
    }

    public void LockThis(BanGoodsLockConfigModel lockData)
    {
        goodsLockData = lockData;
        if (lockPanel is null) CreatLockTf();
        lockPanel?.ShowLock(this, lockData);
        likeBtn.canClick = likeBtn.Node.IsOn = false;
        SetUsable(false);
    }

    public void CreatLockTf()
    {
        lockPanel = SpawnManager.Instance.CreateObject_Temp(BanShi.caseLockBaseId, Node, Node.Position)?.entityBase as CaseLockPanel;
        lockPanel?.localPos = new(0, 0, -0.5f);
    }

    /// It is earned: remembered at once, shown a moment later with stars.
    public void UnlockThis(bool isNeedEff)
    {
        // The row is cleared below at once, so a second call does nothing, even while the stars
        // are still to come.
        if (goodsLockData is not { } row) return;
        UI_HandBook.UnlockTar(row.tarBaseId);
        BanLocks.Unlock(row);
        EventManager.Instance.Send(EventID.onBagBanCaseUnlocked, this);
        goodsLockData = null;
        var stuff = tarStuff;
        // During the delay the case may be collected or given another thing; then tarStuff differs
        // and nothing is shown.
        RoutineUtils.DelayCall(this, isNeedEff ? 0.5f : 0, () => { if (tarStuff == stuff) ShowUnlocked(); });
    }

    void ShowUnlocked()
    {
        AudioManager.Instance.PlaySound(SoundType.unlockFurniture);
        SpawnManager.Instance.CreatEffect(EffectBaseIdType.unlockStar, Node, Node.Position);
        if (lockPanel is not null) SpawnManager.Instance.MyDestory(lockPanel, false);
        lockPanel = null;
        likeBtn.canClick = likeBtn.Node.IsOn = true;
        SetUsable(true);
    }

    /// The thing with all it carries.
    void SetUsable(bool canUse)
    {
        if (tarStuff is not { } stuff) return;
        stuff.Node.SetAllCanTouch(canUse);
        foreach (var vessel in stuff.Node.GetAllBelow<Vessel>(inactiveToo: true)) vessel.SetVesselCanUse(canUse);
        if (stuff is FacedFigure figure) figure.SetFaceCanChanged(canUse);
    }

    /// Scrolls the row so that this case can be seen, no farther than a finger could.
    public void FitInScene()
    {
        const float halfWindow = 500;
        if (BanShi.Instance.banScrollRect is not { } view || Node.Parent is not { } row) return;
        var inView = view.Node.ToLocal(Node.Position);
        // A case at 800 in the view moves the row by 500 - 800 = -300; one at -200 moves it by 0.
        row.LocalPosition += new Vector3(Math.Clamp(inView.X, -halfWindow, halfWindow) - inView.X, 0, 0);
        if (view.Content == row) view.Rest();
    }
}

/// How many lie in the case.
public sealed class CaseCountPanel : Component
{
    public Text textMesh => field ??= Node.Part<Text>("text");

    public void UpdateShow(string str) => textMesh.Words = str;
}
