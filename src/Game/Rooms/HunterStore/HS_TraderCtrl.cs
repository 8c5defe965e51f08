/*
 * Runs a barter: the trader wishes for something, gets it, opens his cupboard for one thing and
 * then wishes anew. InitAll ties the parts together: traderVessel asks IsWanted and OnAddGoods
 * about what is held out to him, and shelfVessel reports the thing taken to OnGrabGoods.
 * SatisfyTrader starts the paid state and OnGrabGoods ends it; between them his hands and his
 * button are out of use. The wish is wanderBaseId, and its kind is nowWanderTypeIndex.
 */
using System.Collections;
using Mossmere.Stage;

namespace Mossmere.Game;

/// Wants something, and shows it in a bubble. Whoever gives him that, or another thing of its kind, may take one thing from his cupboard.
[NeedsChild("hintBubblePoint"), NeedsChild("traderVessel"), NeedsAnimation("moren"), NeedsAnimation("dianji")]
public sealed class HS_TraderCtrl : BasicEntity
{
    const float AfterTap = 1, AfterGrab = 3, AfterGift = 1.6f;

    public HS_StoreShelfVessel shelfVessel = null!;
    public List<MyCollButton> shelfDoorBtns = [];
    /// The thing in his bubble; -1 = any.
    public int wanderBaseId = -1;
    /// One thing may still be taken.
    bool isPaid;

    List<List<HS_npcWanderConfig>> wanderConfigs = [];
    int nowWanderTypeIndex;
    Rig skAnim = null!;
    Node hintBubblePoint = null!;
    MyCollButton traderBtn = null!;

    public HS_TraderVessel traderVessel { get; private set; } = null!;

    public override void InitAll()
    {
        base.InitAll();
        (skAnim, hintBubblePoint) = (Node.GetBelow<Rig>()!, Node.FindChild("hintBubblePoint")!);
        traderVessel = Node.Part<HS_TraderVessel>("traderVessel");
        traderBtn = traderVessel.Button();
        // One inner list for each wanderType. Both the test for a fitting gift and the change to
        // another kind rely on this grouping.
        wanderConfigs = [.. HunterStoreConfigModel.OfRoom.npcWanderConfigModel.GroupBy(want => want.wanderType).Select(kind => kind.ToList())];
        (traderVessel.isWanted, traderVessel.onAddGoods) = (IsWanted, OnAddGoods);
        shelfVessel.onGrabGoods = OnGrabGoods;
        traderBtn.OnMouseClick += OnClickTrader;
        foreach (var door in shelfDoorBtns) door.OnMouseClick += OnClickDoor;
    }

    public override void Init_DoneData()
    {
        base.Init_DoneData();
        ShowHint(wanderBaseId, AfterGrab);
        skAnim.Play("moren", loop: true);
        // A payment not yet used up opens the cupboard again. This comes after ShowHint, so that
        // the wish is set and its bubble is then hidden.
        if (isPaid) SatisfyTrader(AfterGift);
    }

    bool MayWant(int baseId) => wanderConfigs.Exists(kind => kind.Exists(want => want.wanderBaseId == baseId));

    /// Without a thing that he may want he thinks of one.
    public void ShowHint(int wanderBaseId_t, float delayHint)
    {
        if (!MayWant(wanderBaseId_t))
        {
            if (wanderConfigs.Count == 0) return;
            // Draws a kind first and a thing of it second, so a kind with many things comes up no
            // more often than one with few.
            wanderBaseId_t = Chance.AnyOf(Chance.AnyOf(wanderConfigs)).wanderBaseId;
        }
        wanderBaseId = wanderBaseId_t;
        // Keeps the kind in step with the thing, as ShowHint_NewWanderType counts on from here.
        // Falls back to 0 if the thing is in no list.
        nowWanderTypeIndex = Math.Max(0, wanderConfigs.FindIndex(kind => kind.Exists(want => want.wanderBaseId == wanderBaseId)));
        var bubble = HintBubble.Of(Node, Node.ToLocal(hintBubblePoint.Position));
        bubble?.CreateHint(wanderBaseId);
        bubble?.ShowHint(delayHint);
    }

    /// Something of another kind than the last, if there is another.
    public void ShowHint_NewWanderType(float delayHint)
    {
        if (wanderConfigs.Count == 0) return;
        // Steps on by at least one and by less than a full round, so the old kind can't come back.
        // With 4 kinds and index 1 the sum is 2, 3 or 4, which gives kind 2, 3 or 0.
        if (wanderConfigs.Count > 1) nowWanderTypeIndex = (nowWanderTypeIndex + 1 + Chance.Below(wanderConfigs.Count - 1)) % wanderConfigs.Count;
        ShowHint(Chance.AnyOf(wanderConfigs[nowWanderTypeIndex]).wanderBaseId, delayHint);
    }

    public void HideHint() => HintBubble.Below(Node)?.HideHint();

    /// <summary>
    /// His hands are usable just while he waits for a gift, so they serve as the sign for it.
    /// </summary>
    public bool IsWanderSth() => traderVessel.canUseVessel;

    public void OnClickTrader()
    {
        // Stays busy until ThinkAgain has found a new wish, so taps don't start several of them at
        // once.
        traderBtn.SetBusy(true);
        HideHint();
        Run(ThinkAgain(ShakeHead()));
    }

    /// When he has shaken his head, or was kept from it. Somebody may have made him happy meanwhile.
    IEnumerator ThinkAgain(RigPlay? shake)
    {
        // Ends when another animation has taken the place of this one, and at once if none was
        // started.
        yield return Wait.While(() => shake is not null && skAnim.Now == shake);
        // If he was paid during the wait, the button stays busy and no new wish appears;
        // OnGrabGoods sees to both later.
        if (!IsWanderSth()) yield break;
        ShowHint_NewWanderType(AfterTap);
        traderBtn.SetBusy(false);
    }

    RigPlay? ShakeHead()
    {
        AudioManager.Instance.PlaySound(SoundType.clickTrader);
        return skAnim.PlayOnce("dianji", "moren");
    }

    /// <summary>
    /// A tap never opens the doors; he only shakes his head at it.
    /// </summary>
    void OnClickDoor()
    {
        if (shelfVessel.isDoorOpened) return;
        AudioManager.Instance.PlayVoice_limitTimes(SoundType.c_clickStoreShelf);
        ShakeHead();
    }

    bool IsWanted(Goods goods)
    {
        var given = goods.saveEntity.id.baseId;
        // The gift and the wish must be found in the same kind. If kind A holds 1 and 2 and the
        // wish is 1, then 2 will do, but a thing from kind B won't.
        return wanderConfigs.Exists(kind => kind.Exists(want => want.wanderBaseId == given) && kind.Exists(want => want.wanderBaseId == wanderBaseId));
    }

    /// Whether he takes it.
    public bool OnAddGoods(Goods inGoods)
    {
        if (!IsWanted(inGoods))
        {
            ShakeHead();
            // The false tells traderVessel to let the thing fall out again.
            return false;
        }
        (inGoods as OreStone)?.CountUse();
        MyAnalytics.LogEvent("满足猎人需求的次数");
        SatisfyTrader(AfterGift);
        return true;
    }

    /// <summary>
    /// Takes no further gift until something has been grabbed. isPaid is set at once, though the
    /// doors open only after the delay.
    /// </summary>
    public void SatisfyTrader(float delayOpenShelf)
    {
        isPaid = true;
        AudioManager.Instance.PlaySound(SoundType.traderSatisfy);
        traderBtn.SetBusy(true);
        HideHint();
        traderVessel.SetVesselCanUse(false);
        RoutineUtils.ThisDelayCall(this, delayOpenShelf, () => shelfVessel.OpenCloseShelfDoor(true));
    }

    /// <summary>
    /// Undoes what SatisfyTrader locked. The cupboard shuts its own doors.
    /// </summary>
    public void OnGrabGoods(Goods grabGoods)
    {
        isPaid = false;
        ShowHint_NewWanderType(AfterGrab);
        traderVessel.SetVesselCanUse(true);
        traderBtn.SetBusy(false);
    }
}

public class HS_TraderCtrlSaveEntity(EEntityType type, IEntityBase owner) : BasicSaveEntity(type, owner);

public class HS_TraderCtrlSaveData : BasicSaveData
{
    [OfThing] public int wanderBaseId = -1;
    [OfThing] public bool isPaid;
}
