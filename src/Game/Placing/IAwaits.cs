namespace Mossmere.Game;

/// Waits for one kind of thing, and has it before the hands and heads of whoever stands there.
public interface IAwaits
{
    /// Where it takes a thing it waits for; none for any other. A container that takes nothing else is that place itself, until it is full.
    Vessel? PlaceFor(Goods goods) => this is Vessel place && !place.IsFull() ? place : null;
}
