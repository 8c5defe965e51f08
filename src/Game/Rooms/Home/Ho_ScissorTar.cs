/*
 * Whether a MudSlab hangs below the node at loading decides if the vine shows whole or cut; no
 * other state is kept. OnScissor shows the cut vine and hands the slab over to the room, so it is
 * no longer below this node. The hint shows after loading if all guides are finished, otherwise
 * when the home guide ends.
 */
using Mossmere.Stage;

namespace Mossmere.Game;

/// The vine that holds the slab of the home until scissors come. Without a slab it has been cut.
[NeedsChild("cirrus"), NeedsChild("cut"), NeedsChild("scPoint"), NeedsChild("hintBubblePoint")]
public sealed class Ho_ScissorTar : BasicEntity, IScissorTar
{
    Node cirrusTf = null!, hintBubblePoint = null!;
    MudSlab? mudSlab;

    public int scCount => 1;
    public Node scPoint => field ??= Node.FindChild("scPoint")!;
    public Collider? this_Coll2D => field ??= Node.Get<Collider>();

    public override void InitAll()
    {
        base.InitAll();
        (cirrusTf, hintBubblePoint) = (Node.FindChild("cirrus")!, Node.FindChild("hintBubblePoint")!);
        EventManager.Instance.Register(EventID.onFinishANoobGuide, FinishANoobGuide);
    }

    public override void Init_DoneData()
    {
        base.Init_DoneData();
        mudSlab = Node.GetBelow<MudSlab>(inactiveToo: true);
        // As long as it hangs, the slab can't be pulled off by hand.
        mudSlab?.SetCanTouch(false);
        ShowWhole(mudSlab is not null);
        if (mudSlab is not null && NoobGuideCtrl.Instance.isFinAllNoobGuide) ShowHint();
    }

    void ShowWhole(bool isWhole)
    {
        cirrusTf.IsOn = isWhole;
        Node.FindChild("cut")!.IsOn = !isWhole;
        // A cut vine has no collider for scissors to meet.
        this_Coll2D!.IsOn = isWhole;
    }

    public void FinishANoobGuide(object[] args)
    {
        // The pattern fails on empty args and on other guides; a null slab means there is nothing
        // left to cut.
        if (args is [NoobGuideCtrl.NoobGuideEnum.home, ..] && mudSlab is not null) ShowHint();
    }

    public void ShowHint() => HintBubble.Of(Node, Node.ToLocal(hintBubblePoint.Position), order: 5)?.ShowHint(HintBubbleType.prop_scissor, 3);

    public void HideHint() => HintBubble.Below(Node)?.HideHint();

    public void OnScissor()
    {
        MyAnalytics.LogEvent("精灵家里剪藤蔓的次数");
        Effect.Puff(scPoint.Position);
        ShowWhole(false);
        HideHint();
        if (mudSlab is not { } slab) return;
        // Forgotten first, so a guide that ends later brings no hint back.
        mudSlab = null;
        slab.SetCanTouch(true);
        // Taken out of the vine before it looks for a place to land, so it belongs to the room
        // from then on.
        slab.HangBelow(MyGlobal.Instance.activeRoom_Tf);
        slab.HitVessel();
        slab.ShowStarHint(1);
    }
}
