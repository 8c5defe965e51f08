using Mossmere.Stage;

namespace Mossmere.Game;

/// Instance numbers: the room's number times 1000, and 201 to 994 for what is made in play.
public sealed partial class SpawnManager
{
    const int FirstInsId = 201, LastInsId = 994;

    /// Such a thing has no first place to come back to.
    public static bool IsMadeInPlay(Id id) => id.insId % 1000 >= FirstInsId;

    static int RoomBaseNumber => (int)MyGlobal.Instance.activeRoomType * 1000;

    /// A free number for a new copy in the active room, or -1. It counts as taken once it is registered.
    public int GetInsId(int baseId)
    {
        if (FreeInsId(baseId) is { } free) return free;
        Log.Error("这种对象创建的超过999了，insId不够了 " + baseId);
        return -1;
    }

    static int? FreeInsId(int baseId)
    {
        if (!SaveManager.Instance.idDic.TryGetValue(baseId, out var ids)) return RoomBaseNumber + FirstInsId;
        var taken = ids.Select(id => id.insId).ToHashSet();
        for (var number = RoomBaseNumber + FirstInsId; number <= RoomBaseNumber + LastInsId; number++)
            if (!taken.Contains(number)) return number;
        return null;
    }

    static bool IsOfActiveRoom(Id id) => id.insId >= RoomBaseNumber + FirstInsId && id.insId <= RoomBaseNumber + LastInsId;

    /// When all numbers are taken, frees one of the active room's own: the oldest live copy goes to the pool, or the oldest number is forgotten.
    void DecPoolFull(int baseId)
    {
        if (FreeInsId(baseId) is not null) return;
        Log.Error("满了，回收一个旧的");
        if (GetUsingCacheBaseId(baseId)?.Find(copy => IsOfActiveRoom(copy.entityBase.saveEntity.id)) is { } oldest)
            MyDestory(oldest.entityBase, false);
        else
            SaveManager.Instance.RemoveId(SaveManager.Instance.idDic[baseId].First(IsOfActiveRoom));
    }
}
