namespace Mossmere.Game;

/// A place on something that floats. What is put there hangs below the floating thing, and so is as wet as that.
public class CanInWater_Vessel : Vessel;
