using System.Numerics;
using Mossmere.Stage;

namespace Mossmere.Game;

/// The hidden compartment behind the loom. Whenever it is shut it wants its key again.
public sealed class Ho_WC_HiddenShelf : KeyShelf
{
    public override bool IsUnlocked { get => false; set { } }
    /// Below the keyhole, which would take it again.
    protected override Vector2 KeyDropPoint => keyVessel.Node.Child("outEndPoint")!.Position.Flat();
}
