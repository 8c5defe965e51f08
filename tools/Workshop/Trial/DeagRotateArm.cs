using System.Numerics;
using Mossmere.Game;
using Mossmere.Stage;

namespace Mossmere.Workshop;

/// A figure that moves an arm once while it stands there, and notes where it is taken.
[NeedsAnimation("moren"), NeedsAnimation("shou1"), NeedsComponent(typeof(Collider))]
public sealed class DeagRotateArm : TouchItem
{
    public Vector2 last_V3;

    protected override void OnFirstFrame()
    {
        MyOnTouchDown += Note;
        Node.GetBelow<Rig>()!.PlayOnce("shou1", then: "moren");
    }

    public override void OnTouchDrag() => Note();

    void Note() => last_V3 = pos.Flat();
}
