using System.Collections;
using System.Numerics;
using Mossmere.Stage;

namespace Mossmere.Game;

/// The first steps at home: to find something, to take a friend out of the drawer, to fulfil a wish, and to buy an outfit.
/// Each has a spoken line and a pointing hand, and only what it needs can be touched. A step whose things are not there is left out.
public sealed partial class HomeCtrl
{
    const string Rabbit = "tuzi";
    /// So much of the screen, from its middle, is easy to reach.
    const float Seen = 0.75f;
    const float HintAgain = 1;
    /// What is searched with the glass is looked at for a while, and a brush goes to and fro.
    const float LookTime = 1.2f, BrushTime = 2, BrushWidth = 0.5f, BrushSpeed = 6;
    static readonly Vector2 RabbitsPlace = new(1.1f, -0.5f);

    /// Hidden so that the child finds the one it is led to.
    List<HB_RoomPuzzleTar> allRoomPuzzleTarList = [];
    bool _isGuiding;

    /// A glass that blinks over the hidden chair when the hand gets there.
    public Sprite? hintMagnifyingGlassSR;
    Tween? hintMagnifyingGlassSRSeq;

    static NoobGuideCtrl Teacher => NoobGuideCtrl.Instance;
    static BanShi Drawer => BanShi.Instance;
    static ModuleManager Modules => ModuleManager.Instance;
    static Node Eye => SceneProperty.Instance.MainCam.Node;

    void StartGuide() => Run(GuideChild());

    /// However the steps end, the child is free.
    IEnumerator GuideChild()
    {
        _isGuiding = true;
        MoveCam.Instance.onEdgeMoveCam = StandStill;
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

    /// What is carried to the edge does not leave behind what the child is shown.
    static bool StandStill(IEdgeCamMove carried, TouchItem item) => true;

    /// Also when the room is left in the middle.
    void SetFree()
    {
        if (!_isGuiding) return;
        _isGuiding = false;
        Teacher.EndHint();
        MoveCam.Instance.onEdgeMoveCam = null;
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
        var inDrawer = (Drawer.GetTitleItem(BagBanTitleType.chara).tarContent as BagBanContentVessel_Case_Chara)?.GetTarChara(Rabbit);
        if (inDrawer is not null) yield return TakeOut(inDrawer);
        // It may have come out before the guide was broken off.
        if ((inDrawer ?? Node.GetAllBelow<Character>().Find(friend => CharacterPoint.NameOf(friend) == Rabbit)) is { } rabbit) yield return Brush(rabbit);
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
        yield return ShowDrag(glass, () => piece.pos, () => Progress.collectRoomHBInfo.Exists(found => found.puzzleType == HBRoomPuzzleType.home_YiZi), LookTime, Blink);
        hintMagnifyingGlassSRSeq?.Kill();
        hintMagnifyingGlassSR?.Alpha = 0;
        // It comes to light.
        yield return Wait.Seconds(3);
        yield return Say(SoundType.c_seekOutPuzzleTar);
    }

    void Blink()
    {
        if (hintMagnifyingGlassSR is not { } glass) return;
        hintMagnifyingGlassSRSeq?.Kill();
        glass.Alpha = 0;
        hintMagnifyingGlassSRSeq = Tweens.Sequence(glass).Append(glass.FadeTo(1, 0.5f).With(Ease.InOutSine))
            .Append(glass.FadeTo(0.5f, 0.5f).With(Ease.InOutSine).Loop(4, LoopKind.ThereAndBack)).Append(glass.FadeTo(0, 0.5f).With(Ease.InOutSine));
    }

    IEnumerator OpenDrawer()
    {
        foreach (var tab in Drawer.titleItems) tab.Node.IsOn = tab.titleType == BagBanTitleType.chara;
        Drawer.SwitchTitleItem(BagBanTitleType.chara);
        var handle = Drawer.Node.FindChild("Open_Btn")!;
        Drawer.SetOpenBtnCanUse(true);
        Teacher.noobMask!.executeRectTf = handle.Get<Frame>();
        AudioManager.Instance.PlayVoice(SoundType.c_hintOpenBanShi);
        Teacher.StartClickHint(() => handle.Position + new Vector3(0, 0.3f, 0), fromAbove: true);
        yield return Wait.Until(() => Drawer.isBanShiOpen);
        Teacher.EndHint();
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
        // The one in the thought bubble is only a picture.
        var left = Node.GetAllBelow<PropBrush>().Find(other => other.saveEntity.canBeSaved);
        if ((props.GetChildStuff().OfType<PropBrush>().FirstOrDefault() ?? left) is not { } brush) yield break;
        props.GetConntentCase(brush)?.FitInScene();
        yield return ShowDrag(brush, () => (rabbit.this_Coll2D!.Bounds.Centre + new Vector2(BrushWidth * MathF.Sin(BrushSpeed * Clock.Now))).At(0),
            () => rabbit.wanderProp.wanderType != WanderTarType.propBrush, BrushTime);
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
        var line = AudioManager.Instance.PlayVoice(SoundType.c_hintbuyClothes);
        while (frame.IsLocked())
        {
            lockPanel.ignoreUI = true;
            // The price below stays in sight.
            Teacher.StartClickHint(() => frame.Node.Position, fromAbove: true);
            yield return Wait.Until(() => GameUI.Instance.IsUIShowed(UIPanelEnum.UI_DiamondBuySth));
            lockPanel.ignoreUI = false;
            var panel = Scene.Find<UI_DiamondBuySth>()!;
            panel.cancelBtn.Clickable = panel.confirmBtn.Clickable = false;
            yield return Wait.While(() => AudioManager.Instance.IsPlaying(line));
            panel.confirmBtn.Clickable = true;
            // The price stays in sight.
            var button = panel.confirmBtn.Node.Get<Frame>()!;
            Teacher.StartClickHint(() => new(button.Bounds.Centre.X, button.Bounds.Min.Y + 0.4f, 0), panel: panel);
            yield return Wait.While(() => GameUI.Instance.IsUIShowed(UIPanelEnum.UI_DiamondBuySth));
            Teacher.EndHint();
        }
        yield return Wait.Seconds(1);
    }

    IEnumerator ChooseTab(BagBanTitleType kind)
    {
        var tab = Drawer.GetTitleItem(kind);
        ShowTab(tab);
        tab.ignoreUI = true;
        // Its picture stays in sight.
        Teacher.StartClickHint(() => (tab.this_Coll2D!.Bounds.Centre - new Vector2(0, 0.25f)).At(0));
        yield return Wait.Until(() => Drawer.selectTitle == tab);
        tab.ignoreUI = false;
        Teacher.EndHint();
        yield return Wait.Seconds(0.5f);
    }

    static void ShowTab(BagBanTitleItem tab)
    {
        if (tab.Node.IsOn) return;
        tab.Node.IsOn = true;
        SpawnManager.Instance.CreatEffect(EffectBaseIdType.unlockStar, tab.Node.Parent, tab.Node.Position);
    }

    /// The one thing that can be taken; while nobody holds it, the hand shows where to, as soon as both can be seen.
    static IEnumerator ShowDrag(Goods thing, Func<Vector3> place, Func<bool> isDone, float stay = 0.3f, Action? onArrive = null)
    {
        thing.ignoreUI = true;
        while (!isDone())
        {
            var view = Look(thing, place());
            yield return Wait.Until(() => view is null or { HasEnded: true } || thing.FingerID >= 0 || isDone());
            if (thing.FingerID < 0) Teacher.StartDragHint(() => thing.this_Coll2D!.Bounds.Centre.At(0), place, onArrive, stay);
            yield return Wait.Until(() => thing.FingerID >= 0 || isDone());
            Teacher.EndHint();
            yield return Wait.Until(() => thing.FingerID < 0 || isDone());
            if (!isDone()) yield return Wait.Seconds(HintAgain);
        }
        TouchFrame.Instance.RemoveTouchItem_Up(thing, true);
        thing.ignoreUI = false;
    }

    /// Brings both into view. What lies in the drawer comes along by itself.
    static Tween? Look(Goods thing, Vector3 place)
    {
        var (one, other) = (thing.Node.IsInside(Drawer.Node) ? place.X : thing.pos.X, place.X);
        var reach = Seen * SceneProperty.Instance.HalfScreenWidth_World;
        var (least, most) = (MathF.Max(one, other) - reach, MathF.Min(one, other) + reach);
        var x = MoveCam.Fit(least > most ? (one + other) / 2 : Math.Clamp(Eye.Position.X, least, most));
        return x == Eye.Position.X ? null : Eye.MoveXTo(x, 1.5f).With(Ease.InOutSine);
    }
}
