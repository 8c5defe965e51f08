/*
 * Subscribes to the node's TouchArea on creation; a click that was no drag plays the animation and
 * then the sound, and without a Rig neither.
 */
using Mossmere.Stage;

namespace Mossmere.Workshop;

/// A figure that is glad to be touched.
[NeedsAnimation("kaixin")]
public sealed class Greets : Component
{
    [Names(AssetKind.Sound)] public string Sound { get; set; } = "";

    protected override void OnCreated()
    {
        if (Node.Get<TouchArea>() is { } area) area.Click += pointer => { if (!pointer.IsDrag) Greet(); };
    }

    void Greet()
    {
        if (Node.GetBelow<Rig>() is not { } rig) return;
        rig.PlayOnce("kaixin", "moren");
        Sounds.Play(Sound);
    }
}
