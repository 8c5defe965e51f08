using System.Numerics;
using Mossmere.Stage;

namespace Mossmere.Game;

/// The drawer at the bottom of the screen, in which the child carries things from room to room.
public sealed class BanShi : SceneSingleton<BanShi>
{
    public const int caseBaseId = 1002, caseLockBaseId = 1003;
    public const int ClosedTabOrder = -110, OpenTabOrder = -90;
    const float FarBelow = 2000, AutoClose = 10;
    /// Where the drawer begins to slide up, and ends sliding down.
    public static readonly Vector2 hideAnchor = new(0, -180);

    Button open_Btn = null!, close_Btn = null!;
    Node seleTitlePar = null!;
    Tween? banMoveTween;
    Sequence? openBtnRotateSeq;
    Routine? closeBanshi_Corotine;
    float showAnchorY;
    int clickOpenBtnCount;
    bool isCDCloseBanShi = true;

    /// The tab shown at first.
    public BagBanTitleType firstTitle = BagBanTitleType.chara;

    /// Units between the things of a plain strip.
    public float spacingInBanshi = 0.1f;

    /// Whoever has a place for a favourite takes it and answers true.
    public Func<IInBagBanStuff, bool>? onLikeStuff;
    /// True when it opens, false when it begins to close.
    public Action<bool>? onOpenCloseBanshi;

    /// Where there is no drawer, as in small tests, nothing can be put into it.
    public static bool IsThere => Instance.titleItems.Count > 0;

    /// How far the view moves to make way for it.
    public float camMoveY { get; private set; }
    public bool isBanShiOpen { get; private set; }
    public ScrollView? banScrollRect { get; private set; }
    public BagBanVessel bagBanVessel { get; private set; } = null!;
    public List<BagBanTitleItem> titleItems { get; } = [];
    public BagBanTitleItem selectTitle { get; private set; } = null!;
    Frame bagBanRTf => bagBanVessel.rTf;
    /// Things on their way to another tab hang here.
    public Node contentPar { get; private set; } = null!;

    /// The interface is hit by something that is no part of the drawer.
    public static bool IsHitOutside(Vector2 screenPos) => DontDestory.IsPointerHitUI(screenPos, null, Instance.Node);

    protected override void OnFirstFrame()
    {
        if (Node.Child("Ban") is not { } ban) return;
        bagBanVessel = ban.Get<BagBanVessel>()!;
        bagBanVessel.Init();
        (banScrollRect, contentPar, seleTitlePar) = (ban.Part<ScrollView>("ScrollView"), ban.Child("Hold")!, ban.Child("Tabs")!);
        (open_Btn, close_Btn) = (Node.Part<Button>("Open_Btn"), Node.Part<Button>("Close_Btn"));
        camMoveY = SceneProperty.Instance.camPos.Y - SceneProperty.Instance.HalfScreenHeight_World - Node.FindChild("camViewDownPoint")!.Position.Y;
        BanLocks.DropOpen();
        foreach (var tab in seleTitlePar.Children) titleItems.Add(tab.Get<BagBanTitleItem>()!);
        foreach (var tab in titleItems) tab.Init(banScrollRect.Node);
        showAnchorY = bagBanRTf.Anchored.Y;
        open_Btn.Clicked += () => Press(SoundType.openRenBanshi, OpenBanshi);
        close_Btn.Clicked += () => Press(SoundType.closeRenBanshi, () => CloseBanShi(0.3f, 0.1f));
        banScrollRect.Changed += _ => CloseBanshi_Coro();
        EventManager.Instance.Register(EventID.StartLoading, CloseAtOnce);
        EventManager.Instance.Register(EventID.DoneLoading, DoneLoading);
        SaveManager.Instance.GiveBackClothes = GiveBackClothes;
        SwitchTitleItem(firstTitle);
        Hide();
        BuildWobble();
    }

    /// The handle stirs now and then, so that it is found.
    void BuildWobble()
    {
        var handle = open_Btn.Node;
        openBtnRotateSeq = Tweens.Sequence(handle).Pause(5);
        openBtnRotateSeq.Append(handle.LocalTurnTo(4, 0.3f).With(Ease.InOutSine))
            .Append(handle.LocalTurnTo(-4, 0.5f).With(Ease.InOutSine).Loop(2, LoopKind.ThereAndBack))
            .Append(handle.LocalTurnTo(0, 0.3f).With(Ease.InOutSine));
        openBtnRotateSeq.Loop().Keep();
    }

    /// Every sixth press may first show an advertisement.
    void Press(SoundType sound, Action act)
    {
        AudioManager.Instance.PlaySound(sound);
        if (++clickOpenBtnCount < MyConst.banshiBtnTimesShowAd)
        {
            act();
            return;
        }
        InterstitialAds.Instance.ShowAds(() =>
        {
            act();
            clickOpenBtnCount = 0;
        });
    }

    /// A place like this where the drawer's handle does not cover the thing, or will not when the drawer is closed again.
    public Vector2 BesideHandle(Goods goods, Vector2 place, float sinks)
    {
        const float gap = 0.1f;
        if (!IsThere || !isBanShiOpen && !open_Btn.Node.IsActive || open_Btn.Node.Get<Frame>() is not { Bounds: var handle }) return place;
        var middle = goods.SeenBox.Centre - goods.pos.Flat();
        var (viewRises, lowest) = (isBanShiOpen ? -camMoveY : 0, MyGlobal.Instance.rightDownRange?.Position.Y ?? place.Y);
        if (!handle.Contains(new Vector2(place.X, MathF.Max(place.Y, lowest) - sinks - viewRises) + middle)) return place;
        var aside = handle.Extents.X + goods.size.X / 2 + gap;
        Vector2[] sides = [place with { X = handle.Centre.X - aside }, place with { X = handle.Centre.X + aside }];
        return sides.OrderBy(side => Hits.At(side + middle).Exists(hit => hit.Node.GetAbove<Goods>() is { } other && other != goods))
            .ThenBy(side => MathF.Abs(side.X - place.X)).First();
    }

    public static bool IsAllowedOpenBanShi(RoomNameType roomType) => RoomPropertyConfigModel.Of(roomType)?.isShowBagBan ?? false;

    public void OpenBanshi()
    {
        if (!IsThere || !IsAllowedOpenBanShi(MyGlobal.Instance.activeRoomType)) return;
        open_Btn.Node.IsOn = false;
        close_Btn.Clickable = true;
        if (bagBanRTf.Anchored.Y < hideAnchor.Y - 100) SetHeight(hideAnchor.Y);
        Slide(showAnchorY, 0.5f);
        MyGlobal.Instance.MoveY(true, camMoveY, 0.5f);
        CloseBanshi_Coro();
        isBanShiOpen = true;
        onOpenCloseBanshi.Raise(true);
    }

    public void CloseBanShi(float duration, float delay)
    {
        if (!isBanShiOpen) return;
        closeBanshi_Corotine?.Stop();
        MyGlobal.Instance.MoveY(false, 0, duration);
        close_Btn.Clickable = false;
        if (duration + delay > 0) Slide(hideAnchor.Y, duration).After(delay).OnComplete(Hide);
        else Hide();
        onOpenCloseBanshi.Raise(false);
    }

    Tween Slide(float height, float duration)
    {
        banMoveTween?.Kill();
        return banMoveTween = Tweens.Value(bagBanRTf, () => bagBanRTf.Anchored.Y, SetHeight, height, duration);
    }

    void SetHeight(float y) => bagBanRTf.Anchored = bagBanRTf.Anchored with { Y = y };

    void Hide()
    {
        banMoveTween?.Kill();
        SetHeight(showAnchorY - FarBelow);
        open_Btn.Node.IsOn = IsAllowedOpenBanShi(MyGlobal.Instance.activeRoomType);
        close_Btn.Clickable = true;
        isBanShiOpen = false;
    }

    void CloseAtOnce() => CloseBanShi(0, 0);

    void DoneLoading(object[] args) => InitShowHideBanshi(IsAllowedOpenBanShi((RoomNameType)args[0]));

    /// Closed at once; two frames later it can be opened, or cannot.
    public void InitShowHideBanshi(bool isShow)
    {
        CloseAtOnce();
        RoutineUtils.DelayFrameCall(this, 2, () => open_Btn.Node.IsOn = isShow);
    }

    void GiveBackClothes(string clothesName)
    {
        if (SpawnManager.Instance.CreateObject(MyConst.floorClothesId, MyGlobal.Instance.activeRoom_Tf)?.entityBase is not UndressedClothes garment) return;
        garment.SetClothes(clothesName);
        bagBanVessel.PutInBagBan(garment);
    }

    /// The child uses the drawer: it stays open for another while.
    public void CloseBanshi_Coro()
    {
        closeBanshi_Corotine?.Stop();
        if (isCDCloseBanShi) closeBanshi_Corotine = RoutineUtils.DelayCall(this, AutoClose, CloseUnlessHeld);
    }

    void CloseUnlessHeld()
    {
        if (Node.GetAllBelow<TouchItem>().Exists(thing => thing.FingerID >= 0)) CloseBanshi_Coro();
        else CloseBanShi(0.3f, 0.1f);
    }

    public void SetCanCDCloseBanShi(bool isCDCloseBanShi)
    {
        this.isCDCloseBanShi = isCDCloseBanShi;
        if (isCDCloseBanShi) CloseBanshi_Coro();
        else closeBanshi_Corotine?.Stop();
    }

    public void SetOpenBtnCanUse(bool canUse)
    {
        open_Btn.Clickable = canUse;
        if (canUse) openBtnRotateSeq?.Restart();
        else openBtnRotateSeq?.Rewind();
    }

    public void SetScrollRectCanUse(bool canUse) => banScrollRect!.IsOn = canUse;
    public void SetTitleCanUse(bool canUse) => titleItems.ForEach(tab => tab.canClick = canUse);

    /// A thing comes out under the finger that might have scrolled.
    public void StopScrolling()
    {
        SetScrollRectCanUse(false);
        SetScrollRectCanUse(true);
    }

    public BagBanTitleItem GetTitleItem(BagBanTitleType titleType) => titleItems.Find(tab => tab.titleType == titleType) ?? titleItems[0];
    public void SwitchTitleItem(BagBanTitleType titleType) => SwitchTitleItem(GetTitleItem(titleType));

    public void SwitchTitleItem(BagBanTitleItem titleItem)
    {
        selectTitle = titleItem;
        banScrollRect!.Content = titleItem.tarContent.rectTf.Node;
        foreach (var tab in titleItems) tab.SwitchSele(tab == titleItem);
        titleItem.tarContent.SwitchToThis();
        CloseBanshi_Coro();
    }
}
