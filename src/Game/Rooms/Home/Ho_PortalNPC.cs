/*
 * A stone that has settled in the vessel raises onInitiatePortal with false, and one found there
 * after loading raises it with true. Whoever listens must therefore subscribe before
 * Init_DoneData. The hint bubble is asked for in InitAll and taken away once there is a stone.
 */
using Mossmere.Stage;

namespace Mossmere.Game;

/// The fairy beside the portal. She opens it for an ore stone.
[NeedsComponent(typeof(Rig)), NeedsComponent(typeof(Vessel))]
public sealed class Ho_PortalNPC : BasicEntity
{
    const float HintDelay = 3;

    Rig skAnim = null!;
    Vessel oreStoneVessel = null!;

    /// The portal opens; true when it was open as the room was left.
    public Action<bool>? onInitiatePortal;

    public override void InitAll()
    {
        base.InitAll();
        (skAnim, oreStoneVessel) = (Node.GetBelow<Rig>(inactiveToo: true)!, Node.GetBelow<Vessel>(inactiveToo: true)!);
        // Done as the stone is added, not when it has settled, so the vessel is no longer free
        // while the stone is still on its way.
        oreStoneVessel.onChildAdded += _ => oreStoneVessel.SetFree(false);
        oreStoneVessel.onChildAddedFin += InitiatePortal;
        ShowHintBubble();
    }

    public override void Init_DoneData()
    {
        base.Init_DoneData();
        if (oreStoneVessel.childGoodss.Count == 0) return;
        oreStoneVessel.SetFree(false);
        HideHintBubble();
        // After loading, the use is not counted again and the animation is not played.
        onInitiatePortal.Raise(true);
    }

    void InitiatePortal(Goods inGoods)
    {
        MyAnalytics.LogEvent("给传送精灵水晶的次数");
        inGoods.CountUse();
        skAnim.PlayOnce("moren1", "moren");
        HideHintBubble();
        onInitiatePortal.Raise(false);
    }

    void ShowHintBubble() => HintBubble.Of(Node, new(-0.4f, 1.35f, 0))?.ShowHint(HintBubbleType.oreStone_green, HintDelay);

    void HideHintBubble() => HintBubble.Below(Node)?.HideHint();

    public void ResetNPC() => oreStoneVessel.TrashAll();
}
