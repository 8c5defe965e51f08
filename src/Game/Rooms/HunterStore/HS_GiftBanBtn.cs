/*
 * Plays the lever's two animations on a click and keeps the button busy meanwhile: MouseClick sets
 * the busy state and OnAnimComplete clears it.
 */
using Mossmere.Stage;

namespace Mossmere.Game;

/// A lever: goes down, and comes up again by itself.
[NeedsAnimation("xia"), NeedsAnimation("shang")]
public sealed class HS_GiftBanBtn : MyCollButton
{
    Rig skAnim = null!;

    public override void InitAll()
    {
        base.InitAll();
        skAnim = Node.GetBelow<Rig>()!;
        skAnim.Completed += OnAnimComplete;
        OnMouseClick += MouseClick;
    }

    void MouseClick()
    {
        SetBusy(true);
        skAnim.Play("xia");
        skAnim.Queue("shang");
        AudioManager.Instance.PlaySound(SoundType.giftShelfGear);
    }

    void OnAnimComplete(RigPlay play)
    {
        // The end of xia must not free the button, since shang is still queued then.
        if (play.Name == "shang") SetBusy(false);
    }
}
