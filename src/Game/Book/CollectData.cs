namespace Mossmere.Game;

/// An entry of the collection book that the child has found.
public sealed class HBCollectData
{
    public bool isRead;
    public int tarBaseId;
}

/// A hidden book piece that the child has found.
public sealed class HBPuzzleCollectData
{
    public bool isRead;
    public HBRoomPuzzleType puzzleType;
    public bool isFinPuzzle;
}
