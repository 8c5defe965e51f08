/*
 * Takes one letter at a time, draws it in within half a second, trashes it and chews.
 * HowDoInVessel shuts the vessel before the move, and Chew opens it again when the animation is
 * over.
 */
using System.Collections;
using System.Numerics;
using Mossmere.Stage;

namespace Mossmere.Game;

/// Eats letters and postcards, one after the other.
[NeedsChild("letterPoint"), NeedsAnimation("moren"), NeedsAnimation("suizhi")]
public sealed class HS_CrocodileVessel : Vessel
{
    Rig skAnim = null!;
    Node letterPoint = null!;

    public override void InitAll()
    {
        base.InitAll();
        (skAnim, letterPoint) = (Node.GetBelow<Rig>()!, Node.FindChild("letterPoint")!);
    }

    public override bool CanInVessel(Goods goods) => goods is HS_Owl.IOwlLetter && base.CanInVessel(goods);

    public override void HowDoInVessel(Goods inGoods, Vector3 dropPos)
    {
        SetVesselCanUse(false);
        inGoods.SetCanTouch(false);
        // Only registered here, as the letter must stay visible while it moves; End carries out
        // the trashing once it has reached letterPoint.
        var eaten = FinishNow.Register(inGoods.InTrash);
        inGoods.move_Tween = inGoods.Node.MoveTo(letterPoint.Position, 0.5f).OnComplete(() =>
        {
            MyAnalytics.LogEvent("碎信的次数");
            AudioManager.Instance.PlaySound(SoundType.crocodileCutLetter);
            eaten.End();
            Run(Chew());
        });
    }

    IEnumerator Chew()
    {
        var chewing = skAnim.PlayOnce("suizhi", "moren");
        // If PlayOnce gives null the wait is over at once; otherwise it lasts until another
        // animation has taken the place of suizhi.
        yield return Wait.While(() => chewing is not null && skAnim.Now == chewing);
        SetVesselCanUse(true);
    }
}
