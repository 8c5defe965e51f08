/*
 * Each click flips IsOn of the target unless that is null or gone; the sound plays in either case.
 */
using Mossmere.Stage;

namespace Mossmere.Workshop;

/// A tap shows or hides something.
public sealed class Switch : TouchArea
{
    public Node? Shows { get; set; }
    [Names(AssetKind.Sound)] public string Sound { get; set; } = "effects/click1";

    public Switch() => Click += _ =>
    {
        if (Shows is { IsGone: false }) Shows.IsOn = !Shows.IsOn;
        Sounds.Play(Sound);
    };
}
