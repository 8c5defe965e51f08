/*
 * A click locks touch and registers the unlocking with FinishNow; when any animation of the rig
 * completes, End is called on that entry, if there is one.
 */
using Mossmere.Stage;

namespace Mossmere.Game;

/// Nobody takes it while it is puffed up.
[NeedsComponent(typeof(PlayAnimRandomReturn_Click)), NeedsAnimation("animation")]
public sealed class MB_Balloonfish : Toys
{
    Unfinished? _puffedUp;

    public override void InitAll()
    {
        base.InitAll();
        var skAnim = Node.GetBelow<Rig>()!;
        this.Button().OnMouseClick += () =>
        {
            SetCanTouch(false);
            _puffedUp = FinishNow.Register(() => SetCanTouch(true));
        };
        skAnim.Completed += _ => _puffedUp?.End();
    }
}
