using Mossmere.Stage;

namespace Mossmere.Game.Tests;

/// The home as it is shipped.
public abstract class AtHome() : ShippedRoom("Home")
{
    protected static Node House => Room.Child("house")!;

    /// Lets go of a thing over the middle of a place.
    protected static T Drop<T>(T thing, Node place) where T : Goods => Drop(thing, place.Get<Collider>()!.Bounds.Centre.At(0));
}
