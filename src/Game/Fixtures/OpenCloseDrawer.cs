/*
 * Slides a drawer between two local places and swaps its open and closed looks. A tap calls
 * ChangeOpenClose with the opposite state, and the first frame calls it with the state that is
 * set, without a sound. It stores the state before anything else, because ShowLook reads it there.
 */
using System.Numerics;
using Mossmere.Stage;

namespace Mossmere.Game;

/// A drawer that slides out and back when it, or its child "Drawer", is tapped.
public class OpenCloseDrawer : Component
{
    public bool isOpened;
    public Vector3 openStateLocalPos, closeStateLocalPos;
    public float duration = 0.2f;
    public SoundType openSound = SoundType.none, closeSound = SoundType.none;

    Node? drawerObj, opened_Obj, closed_Obj;
    Tween? moveTween;

    protected override void OnFirstFrame()
    {
        (drawerObj, opened_Obj, closed_Obj) = (Node.FindChild("Drawer"), Node.FindChild("Opened"), Node.FindChild("Closed"));
        if ((Node.Get<MyCollButton>() ?? drawerObj?.Get<MyCollButton>()) is { } button) button.OnMouseClick += () => ChangeOpenClose(!isOpened, false);
        ChangeOpenClose(isOpened, true);
    }

    public virtual void ChangeOpenClose(bool isOpened, bool isInit)
    {
        this.isOpened = isOpened;
        // Two slides at once would pull the drawer to different places when it is switched in
        // mid-slide.
        moveTween?.Kill();
        if (!isInit) AudioManager.Instance.PlaySound(isOpened ? openSound : closeSound);
        // Opening changes the look before the slide, closing only when the slide ends, so the
        // moving drawer looks open both ways.
        if (isOpened) ShowLook();
        moveTween = drawerObj?.LocalMoveTo(isOpened ? openStateLocalPos : closeStateLocalPos, duration);
        if (!isOpened) moveTween?.OnComplete(ShowLook);
    }

    void ShowLook()
    {
        closed_Obj?.IsOn = !isOpened;
        opened_Obj?.IsOn = isOpened;
    }
}
