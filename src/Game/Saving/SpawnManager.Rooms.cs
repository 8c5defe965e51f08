using System.Collections;
using Mossmere.Stage;

namespace Mossmere.Game;

/// What a room consists of.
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

    /// The same as records.
    public void GetRoomData_(out DataMap roomDataDic, out DataMap commonDataDic)
    {
        static DataMap RecordsOf(List<GoData> things)
        {
            var map = new DataMap();
            foreach (var thing in things) map.Add(thing.entityBase.saveEntity.id.baseId, thing.entityBase.saveEntity.GenSaveData());
            return map;
        }
        GetRoomData(out var room, out var common);
        (roomDataDic, commonDataDic) = (RecordsOf(room), RecordsOf(common));
    }

    /// Brings things back into the room being played, all at once. What cannot be made is handed to giveUp.
    public void CreatEntitys(List<CrEntity> crEntitys_t, Action<CrEntity> giveUp) =>
        RunAtOnce(new RoomBuilder(crEntitys_t, giveUp, isReCre: true).CreatRoomEntity());

    static void RunAtOnce(IEnumerator steps)
    {
        while (steps.MoveNext())
            if (steps.Current is IEnumerator inner) RunAtOnce(inner);
    }

    /// How much lives and how much lies in the pool, for the log.
    public void ShowDetail()
    {
        foreach (var (baseId, copies) in usingCache) Log.Info($"Us---{baseId}   {copies.Count}");
        foreach (var (baseId, copies) in unusedCache) Log.Info($"Un---{baseId}   {copies.Count}");
        Log.Info(new('-', 32));
    }
}
