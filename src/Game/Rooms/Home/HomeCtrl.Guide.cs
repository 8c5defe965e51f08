using System.Collections;
using System.Numerics;
using Mossmere.Stage;

namespace Mossmere.Game;

/// The first steps at home: to find something, to take a friend out of the drawer, to fulfil a wish, and to buy an outfit.
/// Each has a spoken line and a pointing hand, and only what it needs can be touched. A step whose things are not there is left out.
public sealed partial class HomeCtrl
{
    const float HintAgain = 1;
    static readonly Vector2 RabbitsPlace = new(-0.4f, 0.6f);

    /// Hidden so that the child finds the one it is led to.
    List<HB_RoomPuzzleTar> allRoomPuzzleTarList = [];
    bool _isGuiding;

    static NoobGuideCtrl Teacher => NoobGuideCtrl.Instance;
    static BanShi Drawer => BanShi.Instance;
    static ModuleManager Modules => ModuleManager.Instance;
    static Node Eye => SceneProperty.Instance.MainCam.Node;

    void StartGuide() => Run(GuideChild());

    /// However the steps end, the child is free.
    IEnumerator GuideChild()
    {
        _isGuiding = true;
        Teacher.ShowUIMask();
        Modules.wanderModule?.StopCreatWander();
        Modules.hintFairyModule?.hintFairy?.HideHintFairy();
        Modules.flyGiftModule?.PauseCdGift(true, false);
        yield return Run(Steps());
        SetFree();
        Modules.hintFairyModule?.hintFairy?.StartHintFairy();
        Modules.flyGiftModule?.StartCdGift(FlyGiftModule.FirstBalloon);
        yield return Say(SoundType.c_goodJob);
        Teacher.FinishAGuide(NoobGuideCtrl.NoobGuideEnum.home);
        AudioManager.Instance.PlayVoice(SoundType.c_yourTurn);
    }

    /// Also when the room is left in the middle.
    void SetFree()
    {
        if (!_isGuiding) return;
        _isGuiding = false;
        EndHints();
        Teacher.noobMask?.Node.Remove();
        foreach (var piece in allRoomPuzzleTarList)
            if (!piece.IsGone) piece.Node.IsOn = true;
        Modules.wanderModule?.StartCreatWander();
        if (!BanShi.IsThere) return;
        Drawer.SetCanCDCloseBanShi(true);
        Drawer.bagBanVessel.SetVesselCanUse(true);
        Drawer.titleItems.ForEach(ShowTab);
    }

    IEnumerator Steps()
    {
        if (Teacher.hintHand is not { } hand || !BanShi.IsThere) yield break;
        hand.Node.SetLayerOfAll(SceneProperty.UiLayer);
        yield return FindPiece();
        yield return OpenDrawer();
        var rabbit = (Drawer.GetTitleItem(BagBanTitleType.chara).tarContent as BagBanContentVessel_Case_Chara)?.GetTarChara("tuzi");
        if (rabbit is not null)
        {
            yield return TakeOut(rabbit);
            yield return Brush(rabbit);
        }
        yield return BuyOutfit();
    }

    static IEnumerator Say(SoundType line)
    {
        var voice = AudioManager.Instance.PlayVoice(line);
        yield return Wait.While(() => AudioManager.Instance.IsPlaying(voice));
    }

    IEnumerator FindPiece()
    {
        allRoomPuzzleTarList = Node.GetAllBelow<HB_RoomPuzzleTar>();
        var glass = Node.GetAllBelow<MagnifyingGlass>().Find(other => other.Node.Name.Contains("propMagnifyingGlass_1", StringComparison.Ordinal));
        var piece = allRoomPuzzleTarList.Find(other => other.puzzleType == HBRoomPuzzleType.home_YiZi);
        if (glass is null || piece is null) yield break;
        foreach (var other in allRoomPuzzleTarList) other.Node.IsOn = other == piece;
        UI_HandBook.UnlockTar(glass.saveEntity.id.baseId);
        yield return Wait.While(() => DontDestory.Instance.IsSwitching);
        // Both can be seen.
        Eye.MoveXTo((glass.pos.X + piece.pos.X) / 2, 1.5f).With(Ease.InOutSine);
        yield return Say(SoundType.c_goAventure);
        yield return ShowDrag(glass, () => piece.pos, () => Progress.collectRoomHBInfo.Exists(found => found.puzzleType == HBRoomPuzzleType.home_YiZi));
        // It comes to light.
        yield return Wait.Seconds(3);
        yield return Say(SoundType.c_seekOutPuzzleTar);
    }

    IEnumerator OpenDrawer()
    {
        foreach (var tab in Drawer.titleItems) tab.Node.IsOn = tab.titleType == BagBanTitleType.chara;
        Drawer.SwitchTitleItem(BagBanTitleType.chara);
        var handle = Drawer.Node.FindChild("Open_Btn")!;
        Drawer.SetOpenBtnCanUse(true);
        Teacher.noobMask!.executeRectTf = handle.Get<Frame>();
        AudioManager.Instance.PlayVoice(SoundType.c_hintOpenBanShi);
        PointAt(handle.Position.Flat() + new Vector2(0, 0.3f), fromAbove: true);
        yield return Wait.Until(() => Drawer.isBanShiOpen);
        EndHints();
        Teacher.noobMask!.executeRectTf = null;
        Drawer.SetCanCDCloseBanShi(false);
        Drawer.bagBanVessel.SetVesselCanUse(false);
        yield return Wait.Seconds(0.6f);
    }

    IEnumerator TakeOut(Character rabbit)
    {
        Drawer.GetTitleItem(BagBanTitleType.chara).tarContent.GetConntentCase(rabbit)?.FitInScene();
        AudioManager.Instance.PlayVoice(SoundType.c_hintDragOutTuZi);
        yield return ShowDrag(rabbit, () => (Eye.Position.Flat() + RabbitsPlace).At(0), () => rabbit.FingerID < 0 && !rabbit.Node.IsInside(Drawer.Node));
        yield return Wait.Seconds(0.5f);
    }

    IEnumerator Brush(Character rabbit)
    {
        rabbit.wanderProp.NewWanderTarAndShow(WanderTarType.propBrush);
        yield return Say(SoundType.c_tuziWannaSth);
        yield return ChooseTab(BagBanTitleType.magicProp);
        var props = Drawer.GetTitleItem(BagBanTitleType.magicProp).tarContent;
        if (props.GetChildStuff().OfType<PropBrush>().FirstOrDefault() is not { } brush) yield break;
        props.GetConntentCase(brush)?.FitInScene();
        yield return ShowDrag(brush, () => rabbit.this_Coll2D!.Bounds.Centre.At(0), () => rabbit.wanderProp.wanderType != WanderTarType.propBrush);
        yield return Say(SoundType.c_tuziHappy);
    }

    IEnumerator BuyOutfit()
    {
        yield return ChooseTab(BagBanTitleType.clothes);
        if (FindOutfitsCase() is not { lockPanel: { } lockPanel, goodsLockData: { lockType: BanLockType.lockByDiamond } row } frame || row.diamondPrice > SaveManager.Instance.DataInfo_Room.diamond)
        {
            Log.Error("这个衣服不对，钻石解不开");
            yield break;
        }
        frame.FitInScene();
        AudioManager.Instance.PlayVoice(SoundType.c_hintbuyClothes);
        while (frame.IsLocked())
        {
            lockPanel.ignoreUI = true;
            PointAt(frame.Node.Position.Flat());
            yield return Wait.Until(() => GameUI.Instance.IsUIShowed(UIPanelEnum.UI_DiamondBuySth));
            lockPanel.ignoreUI = false;
            var panel = Scene.Find<UI_DiamondBuySth>()!;
            panel.cancelBtn.Clickable = false;
            PointAt(panel.confirmBtn.Node.Position.Flat());
            yield return Wait.While(() => GameUI.Instance.IsUIShowed(UIPanelEnum.UI_DiamondBuySth));
            EndHints();
        }
        yield return Wait.Seconds(1);
    }

    IEnumerator ChooseTab(BagBanTitleType kind)
    {
        var tab = Drawer.GetTitleItem(kind);
        ShowTab(tab);
        tab.ignoreUI = true;
        PointAt(tab.Node.Position.Flat());
        yield return Wait.Until(() => Drawer.selectTitle == tab);
        tab.ignoreUI = false;
        EndHints();
        yield return Wait.Seconds(0.5f);
    }

    static void ShowTab(BagBanTitleItem tab)
    {
        if (tab.Node.IsOn) return;
        tab.Node.IsOn = true;
        SpawnManager.Instance.CreatEffect(EffectBaseIdType.unlockStar, tab.Node.Parent, tab.Node.Position);
    }

    /// The one thing that can be taken; while nobody holds it, the hand shows where to.
    static IEnumerator ShowDrag(Goods thing, Func<Vector3> place, Func<bool> isDone)
    {
        thing.ignoreUI = true;
        while (!isDone())
        {
            if (thing.FingerID < 0) Teacher.StartDragHint(thing.this_Coll2D!.Bounds.Centre.At(0), place(), null, 0.3f);
            yield return Wait.Until(() => thing.FingerID >= 0 || isDone());
            Teacher.EndDragHint();
            yield return Wait.Until(() => thing.FingerID < 0 || isDone());
            if (!isDone()) yield return Wait.Seconds(HintAgain);
        }
        TouchFrame.Instance.RemoveTouchItem_Up(thing, true);
        thing.ignoreUI = false;
    }

    static void PointAt(Vector2 place, bool fromAbove = false)
    {
        if (Teacher.hintHand is not { } hand) return;
        hand.Node.IsOn = true;
        (hand.Node.Position, hand.Node.LocalTurn) = (place.At(0), fromAbove ? 180 : 0);
        hand.ClickHint();
    }

    static void EndHints()
    {
        Teacher.EndDragHint();
        if (Teacher.hintHand is not { } hand) return;
        hand.StopClickHint();
        hand.Node.LocalTurn = 0;
    }
}
