namespace Mossmere.Game;

/// One thing to make from its record.
public sealed class CrEntity(int baseId, BaseSaveData saveData)
{
    public int baseId { get; } = baseId;
    public BaseSaveData saveData { get; } = saveData;
    /// None until it is made.
    public GoData? goData { get; set; }

    /// It belongs to no room.
    public bool isCommon { get; init; }
    /// Its place among the records of its kind.
    public int place { get; init; }
}
