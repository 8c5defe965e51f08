/*
 * Runs the prince who gives up each sword put in his right hand to cut one vine, until none is
 * left and the left door opens. Loading hides the vines already cut, and Init_Done then asks for a
 * sword if the door is shut. A sword closes the right hand and starts CutCirrusAnim, which ends
 * through EndCutting, where the hand opens again. cutCirrusCount is both the number of vines gone
 * and the index of the next one.
 */
using System.Collections;
using System.Numerics;
using Mossmere.Stage;

namespace Mossmere.Game;

/// He waits before the overgrown gate for a sword. Each sword cuts one vine.
[NeedsAnimation("hd"), NeedsAnimation("zou"), NeedsAnimation("kan"), NeedsChild("hintBubblePoint"), NeedsChild("RArm/sparkPs")]
public sealed class CA_Prince : CastleChild, IHintBubble_type, IAwaits
{
    const string Waiting = "hd", Walking = "zou", Cutting = "kan";
    const float SecondsAUnit = 0.5f, StrikeTime = 1, PauseTime = 0.5f;

    public int cutCirrusCount { get; private set; }

    Castle? castle;
    CA_Gate? gate;
    Rig skAnim = null!;
    Routine? cutCirrusCoro;

    public HintBubbleType bubbleType => HintBubbleType.castlePrinceSword;
    protected override CastleChild? Partner => Scene.Find<CA_Princess>();

    /// <summary>
    /// A missing gate counts as free. With 4 vines, a count of 3 gives false and 4 gives true.
    /// </summary>
    bool IsGateFree => gate is null || cutCirrusCount >= gate.gateCirrus.Count;

    public override void InitAll()
    {
        base.InitAll();
        skAnim = Node.GetBelow<Rig>()!;
        rHandVessel!.onChildAdded += OnChildInRHand;
    }

    public override void InitCycle()
    {
        base.InitCycle();
        EventManager.Instance.Register(EventID.Init_Done, Init_Done);
    }

    public override void OnCollect()
    {
        base.OnCollect();
        EventManager.Instance.UnRegister(EventID.Init_Done, Init_Done);
    }

    public override void Init_DoneData()
    {
        base.Init_DoneData();
        castle = RoomBase.Instance as Castle;
        gate = castle?.gate;
        // As long as the gate is shut, a vine is left.
        if (gate is not null) cutCirrusCount = castle!.isUnlockLeftDoor ? gate.gateCirrus.Count : Math.Clamp(cutCirrusCount, 0, gate.gateCirrus.Count - 1);
        // Vines go in list order, so the first ones are hidden. With 5 vines, a shut door and a
        // count of 9, the clamp gives 4 and the vine at index 4 stays.
        foreach (var vine in gate?.gateCirrus.Take(cutCirrusCount) ?? []) vine.IsOn = false;
        lHandVessel!.SetVesselCanUse(IsGateFree);
    }

    void Init_Done()
    {
        if (castle is null) return;
        SetCanTouch(castle.isUnlockLeftDoor);
        if (!castle.isUnlockLeftDoor) AskForSword();
    }

    public Vessel? PlaceFor(Goods goods) => goods is CA_CirrusSword && !IsGateFree ? rHandVessel : null;

    void AskForSword() => ((IHintBubble_type)this).ShowHint(Node.Child("hintBubblePoint")!.LocalPosition, 0);

    void OnChildInRHand(Goods item)
    {
        // Once the gate is free a sword stays in the hand like any other thing.
        if (item is not CA_CirrusSword || IsGateFree) return;
        rHandVessel!.SetVesselCanUse(false);
        // The sword is discarded only at the end of the frame, so whatever else handles this
        // onChildAdded still finds it in the hand.
        RoutineUtils.ThisDelayEndFrameCall(this, () =>
        {
            MyAnalytics.LogEvent("给王子剑的次数");
            item.InTrash();
            ResetLimbsRotate();
            cutCirrusCoro = Run(CutCirrusAnim());
        });
    }

    /// Who leaves before the vine has fallen finds it still there.
    IEnumerator CutCirrusAnim()
    {
        // Registered before the first wait, so that leaving at any later step still restores the
        // hand and the button.
        var cutting = FinishNow.Register(EndCutting);
        Node.Get<MyCollButton>()!.canClick = false;
        ((IHintBubble)this).HideHint();
        // Only the first vine needs the walk; for the later ones he strikes from where he stands.
        if (cutCirrusCount == 0) yield return WalkToGate();
        AudioManager.Instance.PlaySound(SoundType.princeCutCirrus, 0.6f, false);
        var strike = skAnim.Play(Cutting)!;
        yield return Wait.Seconds(StrikeTime);
        CutVine(gate!.gateCirrus[cutCirrusCount]);
        // StrikeTime has already passed. An animation of 1.8 seconds leaves 1.8 - 1 + 0.5 = 1.3
        // seconds to wait.
        yield return Wait.Seconds(strike.Length - StrikeTime + PauseTime);
        Particles.PlayAll(Node.FindChild("sparkPs")!);
        if (IsGateFree) AudioManager.Instance.PlayVoice(SoundType.c_cutAllCirrus);
        else AskForSword();
        cutting.End();
    }

    IEnumerator WalkToGate()
    {
        var goal = gate!.princeStandCutPoint.Position.Flat();
        // The time grows with the way: 4 units take 2 seconds. The routine waits just as long as
        // the move lasts, so the strike starts on arrival.
        var seconds = SecondsAUnit * Vector2.Distance(pos.Flat(), goal);
        AudioManager.Instance.PlaySound(SoundType.princeWalk);
        skAnim.Play(Walking, loop: true);
        move_Tween = Node.MoveTo(goal.At(goal.Y), seconds).With(Ease.OutSine);
        yield return Wait.Seconds(seconds);
    }

    void CutVine(Node vine)
    {
        // The caller has picked its vine by the old count before this runs. Raising the count
        // here, and not at the start of the strike, is what leaves the vine standing when he is
        // interrupted early.
        cutCirrusCount++;
        CA_CirrusSmokeEffect.Instead(vine);
    }

    void EndCutting()
    {
        // Stopped first, so that an interrupted routine cannot go on to cut a vine after the hand
        // is open again.
        cutCirrusCoro?.Stop();
        skAnim.Play(Waiting, loop: true);
        Node.Get<MyCollButton>()!.canClick = true;
        rHandVessel!.SetVesselCanUse(true);
        // With vines left he just waits for the next sword; what follows belongs to the last vine
        // only.
        if (!IsGateFree) return;
        lHandVessel!.SetVesselCanUse(true);
        SetCanTouch(true);
        AudioManager.Instance.PlaySound(SoundType.openLeftGate);
        castle!.UnlockLeftDoor();
    }
}

public class CA_PrinceSaveEntity(EEntityType type, IEntityBase owner) : GoodsSaveEntity(type, owner);

public class CA_PrinceSaveData : GoodsSaveData
{
    [OfThing] public int cutCirrusCount;
}
