namespace Mossmere.Game;

/// A bare mark in a room.
public sealed class BackBanStuffPoint : BasicEntity;
