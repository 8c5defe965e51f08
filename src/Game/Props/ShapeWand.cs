using System.Numerics;
using Mossmere.Stage;
using static Mossmere.Game._MyTitleEnum;

namespace Mossmere.Game;

/// Set on a head or an animal it shows the figure's other shapes; a tap on one of them changes the figure and costs a point of power.
public sealed class ShapeWand : BagBanGoods_Back
{
    const float Catches = 1, LetsGo = 1.5f, Changing = 1;

    /// The dots that show its power. The first looks full in the template, the second spent.
    public List<Sprite> powerSRs = [];
    public int leftPower = 3;

    string greenPointSpr = "", yellowPointSpr = "";
    List<SW_Pre> pres = [];
    /// Whom it is set on.
    IChara? tarChara;
    /// The second before a change.
    Routine? _changing;
    IDisposable? _unfinished;

    public ShapeWand() => hitTitles = [ground, groundVessel, rock, chair, shelf, shapeWand, bagBan];

    protected override bool IsCounted => true;

    public override void InitAll()
    {
        base.InitAll();
        pres = Node.GetAllBelow<SW_Pre>(inactiveToo: true);
        (greenPointSpr, yellowPointSpr) = (powerSRs[0].Picture, powerSRs[1].Picture);
        onDragOutBan += OnOutBan;
        EventManager.Instance.Register(EventID.OnSwitchShape_Before, SwitchShapeBefore);
        foreach (var preview in pres)
        {
            preview.onSwitchShape += SwitchShape;
            preview.Init();
        }
    }

    public override void Init_DoneData()
    {
        base.Init_DoneData();
        UpdateShowPower();
        if (leftPower <= 0 || parentVessel is CharaHandVessel || Node.GetAbove<IChara>() is not { } figure) return;
        tarChara = figure;
        PreviewShape(((Goods)figure).saveEntity.id.baseId);
    }

    public override void OnCollect()
    {
        base.OnCollect();
        CallOff();
    }

    public override void OnDele()
    {
        base.OnDele();
        CallOff();
    }

    public void UpdateShowPower()
    {
        leftPower = Math.Clamp(leftPower, 0, powerSRs.Count);
        for (var i = 0; i < powerSRs.Count; i++) powerSRs[i].Picture = i < leftPower ? greenPointSpr : yellowPointSpr;
        if (leftPower > 0) HintBubble.Below(Node)?.HideHint(true);
        else StartHintCharge();
    }

    public void OnOutBan() => Say(SoundType.c_shapeWand);

    static void Say(SoundType line) => AudioManager.Instance.PlayVoice_limitTimes(line);

    public override void TouchDown()
    {
        base.TouchDown();
        tarChara = null;
        canMove = true;
        HidePreviewShap();
        if (parentVessel is not IBagBanContentVessel) Say(leftPower > 0 ? SoundType.c_shapeWand : SoundType.c_shapeWandNeedCharge);
    }

    public override void OnTouchDrag()
    {
        base.OnTouchDrag();
        if (leftPower <= 0) return;
        if (tarChara is null) Look();
        else if (!IsNear(tarChara, LetsGo)) LetGo();
    }

    /// Nearest figures first; a later one in reach takes it over.
    void Look()
    {
        foreach (var hit in Hits.Along(touchPos_W.Flat(), new(0, -1), 1).OrderBy(hit => hit.Node.Position.Z))
        {
            if (hit.Node.Get<IChara>() is not { } figure) continue;
            if (figure is TouchItem { canMove: false }) return;
            if (IsNear(figure, Catches)) SetTarChara(figure);
        }
    }

    bool IsNear(IChara figure, float reach) => AnchorsOf(figure).Any(anchor => Vector2.Distance(anchor, touchPos_W.Flat()) < reach);

    static IEnumerable<Vector2> AnchorsOf(IChara figure) => figure is Character character
        ? new[] { HeadOf(character), character.bodyVessel?.HitPointTf }.OfType<Node>().Select(point => point.Position.Flat())
        : [((TouchItem)figure).this_Coll2D!.Bounds.Centre];

    static Node? HeadOf(Character character) => character.First<CharaTouVessel>(_MyTitleEnum.characters_Tou)?.HitPointTf;

    public void SetTarChara(IChara figure)
    {
        AudioManager.Instance.PlaySound(SoundType.shapWandInHead);
        tarChara = figure;
        canMove = false;
        var goods = (Goods)figure;
        var (place, at, seconds) = figure is Character character
            ? (HeadOf(character) ?? goods.Node, new Vector3(0, 0, -0.05f), 0.5f)
            : (goods.Node, new Vector3(0, goods.size.Y / goods.Node.WorldScale.Y * 0.8f, 0), 0.3f);
        HangBelow(place);
        move_Tween = Node.LocalMoveTo(at, seconds);
        rotateTween = Node.LocalTurnTo(0, 0.3f);
        ThisSortingOrder = OrderOnFigure;
        PreviewShape(goods.saveEntity.id.baseId);
        (figure as IWanderProp)?.wanderProp.Fulfil(WanderTarType.switchShapeWand);
    }

    /// No thought bubble covers what it shows.
    const int OrderOnFigure = (int)Character.InsideOrder.shapeWand;

    void LetGo()
    {
        KillTweens();
        tarChara = null;
        canMove = true;
        HangBelow(MyGlobal.Instance.activeRoom_Tf);
        ThisSortingOrder = MyConst.DragAddSorting;
        rotateTween = Node.LocalTurnTo(0, 0.2f);
        HidePreviewShap();
    }

    protected override void ToHitAllVessel()
    {
        if (tarChara is null)
        {
            base.ToHitAllVessel();
            return;
        }
        ThisSortingOrder = OrderOnFigure;
        canMove = true;
    }

    /// As many as there are buttons.
    public void PreviewShape(int charaBaseId)
    {
        var wearer = tarChara as Character ?? (tarChara as Chara_Animal)?.packVessel.childGoodss.FirstOrDefault() as Character;
        foreach (var (preview, twin) in pres.Zip(CharaShapeCtrl.GetOtherShapes(charaBaseId))) preview.ShowPre(twin, wearer?.bodyVessel?.clothesName);
    }

    public void HidePreviewShap()
    {
        foreach (var preview in pres) preview.HidePre(() => preview.canClick = true);
    }

    public void SwitchShape(CharaConfigModel row)
    {
        if (tarChara is not Goods figure) return;
        CountUse();
        if (row.shapeType == CharaShapeType.animal) MyAnalytics.LogEvent("变身魔杖变动物的次数");
        else if (row.shapeType == CharaShapeType.human) MyAnalytics.LogEvent("变身魔杖变人物的次数");
        Lock(figure, true);
        var effect = SpawnManager.Instance.CreatEffect(EffectBaseIdType.switchShapeEff)?.entityBase as SwitchShapeEffect;
        effect?.SetTarChara(figure);
        foreach (var preview in pres) preview.canClick = false;
        _unfinished = FinishNow.Register(CallOff);
        _changing = RoutineUtils.ThisDelayCall(this, Changing, () => Change(figure, row, effect));
    }

    void Lock(Goods figure, bool isLocked)
    {
        SetCanTouch(!isLocked);
        (figure as Character)?.SetInsideVesselCanUse(!isLocked);
    }

    /// A potion, say, changes its figure. It is no part of it.
    void SwitchShapeBefore(object[] args)
    {
        if (tarChara is not Goods figure || figure != args[0]) return;
        CallOff();
        LetGo();
        if (FingerID >= 0) return;
        OutVessel(false);
        HitVessel(Beside(figure));
    }

    static Vector2 Beside(Goods figure) => figure.pos.Flat() + new Vector2(figure.pos.X > 0 ? -1 : 1, -0.1f);

    void Change(Goods figure, CharaConfigModel row, SwitchShapeEffect? effect)
    {
        _unfinished?.Dispose();
        (_changing, _unfinished) = (null, null);
        Lock(figure, false);
        tarChara = null;
        OutVessel(false);
        HangBelow(MyGlobal.Instance.activeRoom_Tf);
        var beside = Beside(figure);
        if (CharaShapeCtrl.SwitchShape(figure, row.shapeType, row.baseId) is { } changed) effect?.SetTarChara(changed);
        HitVessel(beside);
        HidePreviewShap();
        leftPower--;
        UpdateShowPower();
        AudioManager.Instance.PlaySound(SoundType.switchShapeFin);
    }

    /// The change that was about to come does not come, and costs nothing.
    void CallOff()
    {
        if (_changing is null) return;
        _changing.Stop();
        _unfinished?.Dispose();
        (_changing, _unfinished) = (null, null);
        if (tarChara is Goods { IsGone: false } figure) Lock(figure, false);
        foreach (var preview in pres) preview.canClick = true;
    }

    /// An empty wand asks for the charger.
    public void StartHintCharge() => HintBubble.Of(Node, new(0, 1.92f, 0))?.ShowHint(HintBubbleType.chargeSahpeWand, 3);
}

public class ShapeWandSaveEntity(EEntityType type, IEntityBase owner) : BagBanGoods_BackSaveEntity(type, owner);

public class ShapeWandSaveData : BagBanGoods_BackSaveData
{
    [OfThing] public int leftPower;
}
