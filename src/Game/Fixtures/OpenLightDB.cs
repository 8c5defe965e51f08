using Mossmere.Stage;

namespace Mossmere.Game;

/// A lamp that opens and shuts in animations, like a flower. It is not saved: whoever comes in finds it lit.
public class OpenLightDB : Component
{
    /// The idle at the start; what plays already if none is named.
    public string startAnimName = "";
    public string toOpenName = "", openedName = "", toCloseName = "", closedName = "";
    public bool isOpenBackPlay, isCloseBackPlay;
    public bool isOpen = true;
    /// Steps of the room's darkness, 0 = none.
    public float multDark = 1;

    Rig? skAnim;
    MyCollButton? collBtn;

    protected override void OnFirstFrame()
    {
        (skAnim, collBtn) = (Node.GetBelow<Rig>(inactiveToo: true), Node.Get<MyCollButton>());
        if (skAnim is null) return;
        skAnim.Completed += OnAnimEnd;
        skAnim.Rest(startAnimName == "" ? skAnim.Playing() : startAnimName);
        collBtn?.OnMouseClick += Switch;
    }

    void Switch()
    {
        collBtn!.SetBusy(true);
        if (multDark > 0) MyGlobalLight.Instance.ChangeLight(isOpen, multDark);
        if (isOpen) skAnim!.Play(toCloseName, backwards: isCloseBackPlay);
        else skAnim!.Play(toOpenName, backwards: isOpenBackPlay);
        isOpen = !isOpen;
    }

    void OnAnimEnd(RigPlay play)
    {
        collBtn?.SetBusy(false);
        var idle = isOpen && play.Name == toOpenName ? openedName : !isOpen && play.Name == toCloseName ? closedName : "";
        if (idle != "") skAnim!.Play(idle, loop: true);
    }
}
