namespace Mossmere.Game;

/// The dragon restaurant: dragons cook, serve and beg in it.
public sealed class DragonRestaurant : RoomBase
{
    /// The colours of the paper that food to take away is wrapped in.
    public enum PackPaperType { blue, yellow }
}
