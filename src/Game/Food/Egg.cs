namespace Mossmere.Game;

/// A food that some places know by its kind.
public class Egg : Food;
