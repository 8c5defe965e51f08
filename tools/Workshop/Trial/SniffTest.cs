using Mossmere.Game;
using Mossmere.Stage;

namespace Mossmere.Workshop;

/// A creature that can walk says at every press what it is.
[NeedsComponent(typeof(NavAgent)), NeedsComponent(typeof(Goods))]
public sealed class SniffTest : Component
{
    /// Whom it is to sniff at; it does not go there yet.
    public Node? target;

    protected override void OnFrame()
    {
        if (Fingers.Find(0) is { Phase: FingerPhase.Began }) Log.Info($"{Node.Get<Goods>()}", Node.Path);
    }
}
