namespace Mossmere.Game;

/// The rooms. A room's root, its saved record and its instance ids (number x 1000) are named after its member.
public enum RoomNameType
{
    None, Loading, SelectRoom, FairyIsland, Home, MermaidBeach, MagicLane, Remains, Castle, HunterStore,
    DragonRestaurant, CrystalMine, SnowMountain, HiddenRoom, StartRoom,
}
