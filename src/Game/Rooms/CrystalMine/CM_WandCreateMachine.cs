/*
 * Makes a wand from a stone that fits the present recipe, then asks for the next.
 * CM_SpecificOreStoneVessel keeps the recipe as an index into the wand table and admits only a
 * stone of its shape and colour. Once a stone has settled, CreateTarWandIE clears and lowers the
 * table, makes a hidden wand, raises it and ends in Exchange, which removes the stone, frees the
 * wand and draws a new recipe. RefuseWrongStone deals with stones that do not fit. createWandCoro
 * keeps the running work, so that it can be stopped.
 */
using System.Collections;
using System.Numerics;
using Mossmere.Stage;

namespace Mossmere.Game;

/// Makes a gem wand of the one stone that its slot asks for.
[NeedsChild("oreStoneVessel"), NeedsChild("liftTable/wandVessel"), NeedsChild("effect"), NeedsChild("hintSlot"), NeedsChild("yellowStar"), NeedsChild("tortoise")]
public sealed class CM_WandCreateMachine : MulEntity
{
    const float tableHideY = 0.2f, RiseTime = 1, Lying = 0.6f, Floating = 1.1f, FloatTime = 1.5f;

    CM_SpecificOreStoneVessel oreStoneVessel = null!;
    Vessel wandVessel = null!;
    Node liftTable = null!, effectTf = null!;
    Sprite hintSlotSR = null!;
    CM_SpOreStone? hintStone;
    Tween? liftTableMoveYTween;
    Routine? createWandCoro;
    float tableShowY;

    public override void InitAll()
    {
        base.InitAll();
        (liftTable, effectTf, hintSlotSR) = (Node.Child("liftTable")!, Node.Child("effect")!, Node.Part<Sprite>("hintSlot"));
        (oreStoneVessel, wandVessel) = (Node.Part<CM_SpecificOreStoneVessel>("oreStoneVessel"), liftTable.Part<Vessel>("wandVessel"));
        // The raised height is the one the table has at the start, so it must be read before
        // Init_DoneData lowers the table.
        tableShowY = liftTable.LocalPosition.Y;
        oreStoneVessel.onChildAddedFin += OnAddOreStoneFin;
        // It is taken back, or only tapped: then it comes anew.
        oreStoneVessel.onChildRemoved += _ => createWandCoro?.Stop();
        wandVessel.onChildRemoved += OnRemoveWand;
        // Lowered, it would hide what is put on it.
        wandVessel.SetVesselCanUse(false);
        EventManager.Instance.Register(EventID.SaveRoomData_Before, SaveRoomData_Before);
    }

    public override void InitCycle()
    {
        base.InitCycle();
        // Paired with the removal in OnCollect: TouchFrame is shared, and would go on calling a
        // machine that has been collected.
        TouchFrame.Instance.onTouchUp += RefuseWrongStone;
    }

    public override void OnCollect()
    {
        base.OnCollect();
        TouchFrame.Instance.onTouchUp -= RefuseWrongStone;
    }

    public override void Init_DoneData()
    {
        base.Init_DoneData();
        // A wand still waiting keeps the table up and the glow at full size; otherwise the table
        // is put down at once, without a tween.
        var isWaiting = wandVessel.childGoodss.Count > 0;
        effectTf.LocalScale = new(isWaiting ? 1 : 0);
        if (!isWaiting) liftTable.SetLocalPosY(tableHideY);
        wandVessel.childGoodss.ForEach(Float);
        UpdateHintSlot();
        // A stone left in the slot before its wand was finished starts the work anew. Not while a
        // wand waits, since CreateTarWandIE would first put that one out.
        if (!isWaiting && oreStoneVessel.childGoodss is [var stone, ..]) createWandCoro = Run(CreateTarWandIE(stone));
    }

    /// A used-up wand is back on its table, which rises with it.
    public void Offer(Goods wand)
    {
        Float(wand);
        effectTf.ScaleTo(1, 0.6f);
        MoveTable(tableShowY, RiseTime);
    }

    static void Float(Goods wand) => wand.moveY_Tween = wand.Node.LocalMoveYTo(Floating, FloatTime).Sway();

    void SaveRoomData_Before()
    {
        // Float sways from wherever the wand is. Saved in mid-sway at 0.9, it would afterwards
        // move only between 0.9 and 1.1 instead of 0.6 and 1.1.
        foreach (var wand in wandVessel.childGoodss)
        {
            wand.moveY_Tween = null;
            wand.localPos = wand.localPos with { Y = Lying };
        }
    }

    /// The slot's picture announces the wand, and the ghost of a stone what it is made of.
    void UpdateHintSlot()
    {
        var recipe = oreStoneVessel.nextWandData;
        hintSlotSR.Picture = "props/crystalmine/" + recipe.slotSprName;
        // Made once and then only reshaped. If making it fails, the field stays null and the next
        // update tries again.
        hintStone ??= MakeGhost();
        hintStone?.SwitchOreShape(recipe.shapType, recipe.colorType);
    }

    CM_SpOreStone? MakeGhost()
    {
        if (SpawnManager.Instance.CreateObject_Temp(MyConst.CM_spOreStone, hintSlotSR.Node)?.entityBase is not CM_SpOreStone ghost) return null;
        ghost.localPos = new(0, -0.315f, 0);
        ghost.ThisSortingOrder = hintSlotSR.Order + 1;
        ghost.SetCanTouch(false);
        var look = ghost.Node.Get<Sprite>()!;
        look.Alpha = 0;
        look.FadeTo(0.6f, FloatTime).Sway();
        return ghost;
    }

    void OnAddOreStoneFin(Goods stone)
    {
        MyAnalytics.LogEvent("魔杖制作台镶嵌宝石的次数");
        AudioManager.Instance.PlaySound(SoundType.wandCreatMachinePutRightOreStone);
        // Two runs side by side would each make a wand.
        createWandCoro?.Stop();
        createWandCoro = Run(CreateTarWandIE(stone));
    }

    /// Where a stone is let go on the slot that it does not fit, the tortoise shakes its head and says what it wants.
    void RefuseWrongStone(Vector2 finger)
    {
        // The touch position picks out the stone that this finger let go, as other fingers may be
        // holding stones of their own.
        var wrong = TouchFrame.Instance.pressedTouchItems.OfType<Goods>().FirstOrDefault(stone => stone is IOreStone && stone.touchPos == finger
            && oreStoneVessel.Node.Get<Collider>()!.Contains(stone.pos.Flat()) && !oreStoneVessel.CanInVessel(stone));
        // While a wand is being made the slot is closed and nobody is refused. The stone is moved
        // away only at the end of the frame, and only if it then lies free: by that time a vessel
        // may have taken it.
        if (wrong is null || !oreStoneVessel.canUseVessel) return;
        // Not before the slot, where it would hide what is wanted.
        RoutineUtils.DelayEndFrameCall(this, () => { if (wrong is { IsGone: false, parentVessel: null, FingerID: < 0 }) wandVessel.OutGoodsMove(wrong); });
        AudioManager.Instance.PlayVoice(SoundType.c_clickWanderCreatMachine);
        Node.Part<PlayAnimRandomReturn_Click>("tortoise").PlayInstead("yaotou");
    }

    IEnumerator CreateTarWandIE(Goods oreGoods)
    {
        // Not before the slot, where it would hide what is wanted next.
        foreach (var old in wandVessel.childGoodss.ToArray())
        {
            wandVessel.OutVessel(old);
            wandVessel.OutGoodsMove(old);
        }
        // Anything above 0.2 + 0.1 = 0.3 counts as raised. The table then goes down in 0.3
        // seconds, within a wait of 0.5, so that the new wand is not made on a raised table.
        if (liftTable.LocalPosition.Y > tableHideY + 0.1f)
        {
            MoveTable(tableHideY, 0.3f);
            yield return Wait.Seconds(0.5f);
        }
        // If no wand can be made, the stone stays in the slot and can still be taken back, as
        // nothing is locked yet.
        if (MakeWand() is not { } wand) yield break;
        oreGoods.SetCanTouch(false);
        oreStoneVessel.SetVesselCanUse(false);
        // Registered only now because Exchange needs both stone and wand. The work normally
        // reaches it through exchange.End(), after the table has risen.
        var exchange = FinishNow.Register(() => Exchange(oreGoods, wand));
        Particles.PlayAll(Node.Child("yellowStar")!);
        yield return Wait.Seconds(1);

        wand.Node.IsOn = true;
        effectTf.ScaleTo(1, 0.6f);
        Node.Part<PlayAnimRandomReturn_Click>("tortoise").PlayInstead("kan");
        yield return MoveTable(tableShowY, RiseTime);
        AudioManager.Instance.PlayVoice_limitTimes(SoundType.c_createdCMWand);
        exchange.End();
    }

    /// Hidden and not to be touched yet.
    Goods? MakeWand()
    {
        if (SpawnManager.Instance.CreateObject(oreStoneVessel.nextWandData.baseId, wandVessel.Node)?.entityBase is not Goods wand) return null;
        wandVessel.InVessel_Rebuild(wand);
        wand.localAngle = new(0, 0, -90);
        // Turned by -90 degrees, the wand's up points along +x, so it is shifted back by half its
        // height: a size.Y of 2 gives x = -1. The position must be set before Float, which sways
        // from the present height.
        wand.localPos = new(-0.5f * wand.size.Y, Lying, 0);
        Float(wand);
        wand.SetCanTouch(false);
        wand.Node.IsOn = false;
        return wand;
    }

    /// The wand for the stone; and the slot asks for another.
    void Exchange(Goods stone, Goods wand)
    {
        // Shown here as well, since an early finish can come before the routine has switched the
        // wand on.
        wand.Node.IsOn = true;
        wand.SetCanTouch(true);
        stone.InTrash();
        oreStoneVessel.SetVesselCanUse(true);
        // Drawn before UpdateHintSlot, which reads the new recipe for picture and ghost.
        oreStoneVessel.RandomTarWandStone();
        UpdateHintSlot();
    }

    void OnRemoveWand(Goods wand)
    {
        effectTf.ScaleTo(0, 0.3f);
        MoveTable(tableHideY, RiseTime);
    }

    Tween MoveTable(float y, float seconds)
    {
        // Rising and lowering share one tween; left running, the old one would pull the table the
        // other way.
        liftTableMoveYTween?.Kill();
        return liftTableMoveYTween = liftTable.LocalMoveYTo(y, seconds);
    }
}

/// The slot takes nothing but the stone of the present recipe.
public sealed class CM_SpecificOreStoneVessel : Vessel, IAwaits
{
    const int MostDraws = 50;

    List<CM_WandData> wandDatas = [];

    public CM_SpecificOreStoneVessel() => Mytitle = _MyTitleEnum.shelf;

    /// The present recipe's place in the table.
    public int wandDataIndex { get; private set; }
    public CM_WandData nextWandData => wandDatas[wandDataIndex];

    public override void InitAll()
    {
        base.InitAll();
        wandDatas = CrystalMineCtrl.configModel?.wandData ?? [];
    }

    public override void Init_DoneData()
    {
        base.Init_DoneData();
        // An index outside the table, such as 7 with 6 rows, is replaced here, because
        // nextWandData reads the row without a check.
        if (wandDataIndex < 0 || wandDataIndex >= wandDatas.Count) RandomTarWandStone();
    }

    /// Another one, if that can be.
    public void RandomTarWandStone()
    {
        var before = wandDataIndex;
        // The limit matters with a single row: each draw gives 0 again, and without it the loop
        // would not end.
        for (var left = MostDraws; left > 0 && wandDataIndex == before; left--) wandDataIndex = Chance.Below(wandDatas.Count);
    }

    /// <summary>
    /// Shape and colour must both match, and the base class can still refuse. RefuseWrongStone asks
    /// this too, so a rule added here also changes which stones the tortoise shakes its head at.
    /// </summary>
    public override bool CanInVessel(Goods goods) =>
        goods is IOreStone stone && stone.oreShapeType == nextWandData.shapType && stone.oreColorType == nextWandData.colorType && base.CanInVessel(goods);
}

public class CM_SpecificOreStoneVesselSaveEntity(EEntityType type, IEntityBase owner) : VesselSaveEntity(type, owner);

public class CM_SpecificOreStoneVesselSaveData : VesselSaveData
{
    /// <summary>
    /// The recipe's index as it is saved; the vessel checks its index against the table in
    /// Init_DoneData.
    /// </summary>
    [OfThing] public int wandDataIndex;
}
