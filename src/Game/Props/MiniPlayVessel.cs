namespace Mossmere.Game;

/// A place on a miniature board. People who are put there become half as big.
public class MiniPlayVessel : Vessel;
