namespace Mossmere.Game;

public sealed partial class SpawnManager
{
    /// The live things to save, in the order of their kinds: those of the active room, and those of none.
    public void GetRoomData(out List<GoData> room, out List<GoData> common)
    {
        var saved = usingCache.Values.SelectMany(copies => copies)
            .Where(copy => !copy.entityBase.IsGone && copy.entityBase.saveEntity.canBeSaved)
            .ToLookup(copy => copy.entityBase.saveEntity.IsCommonData());
        (room, common) = ([.. saved[false]], [.. saved[true]]);
    }
}
