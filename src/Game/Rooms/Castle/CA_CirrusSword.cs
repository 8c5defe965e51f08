namespace Mossmere.Game;

/// A sword for one vine, drawn on the board.
public sealed class CA_CirrusSword : Toys;
