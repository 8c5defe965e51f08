using System.Collections;
using Mossmere.Stage;

namespace Mossmere.Game;

/// A cream mask for the face. Once on, it stays for three seconds, fades, and comes back where it first lay.
[NeedsChild("MaskInFace")]
public sealed class TouShi_MianMo : TouShi
{
    const float Stays = 3, Fades = 1;

    /// The mask as it is held.
    public Node? maskHold;

    Drawable maskInFaceSR = null!;
    bool _isUsed;

    public TouShi_MianMo() => canRebuild = true;

    public override void InitAll()
    {
        maskInFaceSR = Node.Part<Drawable>("MaskInFace");
        base.InitAll();
    }

    /// Taken off it stays untouchable until it is used up.
    public override void EnableColl(bool isInTou)
    {
        if (!isInTou) return;
        _isUsed = true;
        SetCanTouch(false);
        Run(WearOff());
    }

    /// Not even when its wearer comes out of the drawer.
    public override void SetCanTouch(bool canDrag) => base.SetCanTouch(canDrag && !_isUsed);

    IEnumerator WearOff()
    {
        yield return Wait.EndOfFrame;
        move_Tween?.Complete();
        maskHold?.IsOn = false;
        maskInFaceSR.IsOn = true;
        Effect.Puff(this_Coll2D!.Bounds.Centre.At(pos.Z));
        yield return Wait.Seconds(Stays);
        yield return maskInFaceSR.FadeTo(0, Fades);
        OutVessel(true);
        onInTrash.Raise();
    }

    protected override void InTrashReset()
    {
        _isUsed = false;
        base.InTrashReset();
        maskHold?.IsOn = true;
        (maskInFaceSR.IsOn, maskInFaceSR.Alpha) = (false, 1);
    }
}
