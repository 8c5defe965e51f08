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
        oreStoneVessel.onChildAdded += Keep;
        oreStoneVessel.onChildAddedFin += InitiatePortal;
        ShowHintBubble();
    }

    public override void Init_DoneData()
    {
        base.Init_DoneData();
        if (oreStoneVessel.childGoodss is not [var stone, ..]) return;
        Keep(stone);
        HideHintBubble();
        onInitiatePortal.Raise(true);
    }

    void Keep(Goods stone)
    {
        stone.SetCanTouch(false);
        oreStoneVessel.SetVesselCanUse(false);
    }

    void InitiatePortal(Goods inGoods)
    {
        MyAnalytics.LogEvent("给传送精灵水晶的次数");
        inGoods.CountUse();
        skAnim.Play("moren1");
        skAnim.Queue("moren", loop: true);
        HideHintBubble();
        onInitiatePortal.Raise(false);
    }

    void ShowHintBubble() => HintBubble.Of(Node, new(-0.4f, 1.35f, 0))?.ShowHint(HintBubbleType.oreStone_green, HintDelay);

    void HideHintBubble() => HintBubble.Below(Node)?.HideHint();

    public void ResetNPC()
    {
        foreach (var stone in oreStoneVessel.childGoodss.ToList()) stone.InTrash();
    }
}
