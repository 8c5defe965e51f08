namespace Mossmere.Game;

/// A broom whose parts never change.
public sealed class ML_FlyBroom : FlyBroom;
