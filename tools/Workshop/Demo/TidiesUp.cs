using Mossmere.Stage;

namespace Mossmere.Workshop;

/// A tap brings everything that was carried about back to its place.
public sealed class TidiesUp : TouchArea
{
    public TidiesUp() => Click += _ =>
    {
        Sounds.Play("effects/backBtn");
        foreach (var thing in Scene.FindAll<Carried>()) thing.GoHome();
    };
}
