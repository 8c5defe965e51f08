using System.Collections;
using Mossmere.Stage;

namespace Mossmere.Game;

/// Reading: a room is built from what the child left there, or from what is shipped at the first visit.
public sealed partial class SaveManager
{
    /// Records whose things could not be made. They keep their place and are written back as they were.
    readonly List<CrEntity> _kept = [];

    /// Builds a room, none named = DontDestory.nextSceneName. isReadAllData = with the things that belong to no room;
    /// isAsync = templates are loaded beside the game; nothing is made before allowCreatRoom holds.
    public Routine ReadData(bool isReadAllData, bool isAsync, CallBack? onFin) => ReadData(isReadAllData, isAsync, null, null, onFin);
    public Routine ReadData(bool isReadAllData, bool isAsync, Func<bool>? allowCreatRoom, CallBack? onFin) => ReadData(isReadAllData, isAsync, null, allowCreatRoom, onFin);
    public Routine ReadData(bool isReadAllData, bool isAsync, RoomNameType? roomType, Func<bool>? allowCreatRoom, CallBack? onFin) =>
        RoutineUtils.StartRoutine_z(ReadDataCoro(isReadAllData, isAsync, roomType ?? DontDestory.Instance.nextSceneName, allowCreatRoom, onFin));

    IEnumerator ReadDataCoro(bool isReadAllData, bool isAsync, RoomNameType room, Func<bool>? allowCreatRoom, CallBack? onFin)
    {
        statesType = StatesType.reading;
        var entries = EntriesOf(room, isReadAllData);
        var baseIds = entries.Select(entry => entry.baseId);
        if (isAsync) yield return SpawnManager.Instance.LoadObjAsync(baseIds);
        else SpawnManager.Instance.LoadObj(baseIds);
        yield return null;
        if (allowCreatRoom is not null) yield return Wait.Until(allowCreatRoom);
        yield return new RoomBuilder(entries, KeepRecord).CreatRoomEntity();
        yield return null;
        HitSth.Rehearse();
        statesType = StatesType.playing;
        EventManager.Instance.Send(EventID.CreatRoomEntity_Done);
        yield return null;
        onFin?.Invoke();
    }

    /// What is to be made: common things first, then the room's controller and the rest of the room, then what comes back from the respawn queue.
    List<CrEntity> EntriesOf(RoomNameType room, bool isReadAllData)
    {
        _kept.RemoveAll(kept => !kept.isCommon || isReadAllData);
        var (ownMap, commonMap) = (GetSavedData(RoomKey(room)) ?? [], GetSavedData(commonDataKey) ?? []);
        var common = isReadAllData ? CreCrEntity(commonMap, isCommon: true) : [];
        isReadedCommonData |= isReadAllData;
        var own = CreCrEntity(ownMap, isCommon: false);
        if (GetInitData(RoomKey(room)) is { } shipped) own.RemoveAll(entry => entry.saveData.id.insId / 1000 == (int)room && IsOfOlderRoom(entry.saveData, shipped));
        List<CrEntity> entries = [.. common, .. ControllerFirst(own, room)];
        entries.AddRange(ComeBack(entries, SpawnManager.Instance.GetCanReData(ownMap, commonMap)));
        return entries;
    }

    /// What nobody can carry belongs to its room. One that is no longer shipped there would stand in the way of what is there now.
    static bool IsOfOlderRoom(BaseSaveData record, DataMap shipped) =>
        record is BasicSaveData and not (GoodsSaveData or RoomBaseSaveData) && !SpawnManager.IsMadeInPlay(record.id) && shipped.Find(record.id.baseId, record.id.insId) is null;

    /// A room always opens: without a readable controller it gets the shipped one. Should a later version know the old one again, that comes first.
    IEnumerable<CrEntity> ControllerFirst(List<CrEntity> own, RoomNameType room)
    {
        var controller = own.Find(entry => entry.saveData is RoomBaseSaveData)
            ?? GetInitData(RoomKey(room))?.SelectMany(kind => kind.Value.OfType<RoomBaseSaveData>().Select(record => new CrEntity(kind.Key, record))).FirstOrDefault();
        if (controller is null) return own;
        controller.saveData.parPath = room.ToString();
        return own.Where(entry => entry.saveData is not RoomBaseSaveData && entry.saveData.parPath != controller.saveData.parPath).Prepend(controller);
    }

    /// What cannot be read is kept, and no thing is made of it.
    List<CrEntity> CreCrEntity(DataMap dataDic, bool isCommon)
    {
        var entries = dataDic.SelectMany(kind => kind.Value.Select((record, place) => new CrEntity(kind.Key, record) { isCommon = isCommon, place = place })).ToList();
        entries.FindAll(IsUnreadable).ForEach(KeepRecord);
        entries.RemoveAll(IsUnreadable);
        return entries;
    }

    static bool IsUnreadable(CrEntity entry) => entry.saveData is KeptSaveData;

    /// Those whose place is neither there nor made now go back into the queue.
    List<CrEntity> ComeBack(List<CrEntity> entries, DataMap records)
    {
        var back = CreCrEntity(records, isCommon: false);
        var there = entries.Concat(back).Select(entry => entry.saveData.id).ToHashSet();
        bool HasPlace(CrEntity entry) => SaveCtrl.AnchorOf(entry.saveData.parPath) is { } anchor
            ? there.Contains(anchor) || SpawnManager.Instance.GetUsingGoData(anchor) is not null
            : isReadedCommonData && SaveCtrl.FindPar(entry.saveData.parPath) is not null;
        while (back.Find(entry => !HasPlace(entry)) is { } homeless)
        {
            back.Remove(homeless);
            there.Remove(homeless.saveData.id);
            SpawnManager.Instance.AddReData(homeless.saveData);
        }
        return back;
    }

    void KeepRecord(CrEntity entry)
    {
        _kept.Add(entry);
        AddId(entry.saveData.id);
        Log.Warn($"a record of {entry.baseId} is kept as it is, its thing is not there", entry.saveData.parPath);
    }
}
