/*
 * Makes one random dessert per tap and refuses further taps until it leaves tarVessel. Wait
 * switches between the two states: OnClick turns it on, onChildRemoved turns it off, and Init_Done
 * sets it from what the vessel already holds.
 */
using Mossmere.Stage;

namespace Mossmere.Game;

/// Bakes a dessert when it is tapped, and waits until that has been taken.
public sealed class FI_ClickGetStuff : MyCollButton
{
    const float GlowTime = 0.5f, GrowTime = 0.3f, GrowDelay = 0.1f;

    public Vessel tarVessel = null!;
    /// Shines as long as a dessert waits.
    public Node effTf = null!;
    /// Hops while it bakes.
    public Rig? skAnim;

    public override void InitAll()
    {
        base.InitAll();
        tarVessel.onChildRemoved += _ => Wait(false);
        OnMouseClick += OnClick;
        EventManager.Instance.Register(EventID.Init_Done, Init_Done);
    }

    void Init_Done() => Wait(tarVessel.childGoodss.Count > 0);

    void Wait(bool isTaken) => (canClick, effTf.IsOn) = (!isTaken, isTaken);

    void OnClick()
    {
        if (SpawnManager.Instance.CreateObject(Chance.AnyOf(MyConst.FI_dessertFood), tarVessel.Node)?.entityBase is not Goods dessert) return;
        tarVessel.InVessel_Rebuild(dessert);
        (dessert.localPos, dessert.localScale) = (default, dessert.defScale);
        dessert.SetCanTouch(false);
        // The dessert can be touched once the glow has grown, after 0.5 seconds. By then the
        // vessel has its full size, at 0.1 + 0.3 = 0.4 seconds.
        var baking = FinishNow.Register(() => dessert.SetCanTouch(true));
        Wait(true);
        skAnim?.Play("hop");
        AudioManager.Instance.PlaySound(SoundType.frontBell);
        effTf.LocalScale = default;
        effTf.ScaleTo(1, GlowTime).OnComplete(baking.End);
        tarVessel.Node.LocalScale = default;
        tarVessel.Node.ScaleTo(1, GrowTime).After(GrowDelay);
    }
}
