using System.Collections;
using Mossmere.Stage;

namespace Mossmere.Game;

/// Writing: at every room switch, and when the game is closed while a room is played. All keys land together or none does,
/// or a thing would end up in the drawer and in the room.
public sealed partial class SaveManager
{
    bool _isPrepared;

    /// Writes the active room and all that goes with it, a step a frame. isDeleRoom then removes the room's things.
    /// Whoever waits for the routine goes on even if something failed.
    public Routine SaveData(bool isDeleRoom, CallBack? onSaveFin) => RoutineUtils.StartRoutine_z(SaveDataCoro(isDeleRoom, onSaveFin));

    IEnumerator SaveDataCoro(bool isDeleRoom, CallBack? onSaveFin)
    {
        TouchFrame.Instance.ForceUpAllFinger();
        yield return null;
        PrepareSave();
        yield return null;
        var written = WriteRoom();
        yield return null;
        if (isDeleRoom)
        {
            DeleRoom(written);
            if (!isReadedCommonData) DeleCommon();
            yield return null;
            EventManager.Instance.ForgetGone();
        }
        onSaveFin?.Invoke();
    }

    /// Closing the game is leaving the room. While nothing is played there is nothing to save.
    protected override void OnQuit()
    {
        if (statesType != StatesType.playing) return;
        if (!_isPrepared) PrepareSave();
        WriteRoom();
    }

    void PrepareSave()
    {
        _isPrepared = true;
        TouchFrame.Instance.ForceUpAllFinger();
        FinishNow.RunAll();
        EventManager.Instance.Send(EventID.SaveRoomData_BeforeB);
        EventManager.Instance.Send(EventID.SaveRoomData_Before);
    }

    /// Answers with what was written of the room.
    List<GoData> WriteRoom()
    {
        statesType = StatesType.saving;
        SpawnManager.Instance.GetRoomData(out var room, out var common);
        var hasCommon = (isReadedCommonData || isSaveInitData) && common.Count > 0;
        if (hasCommon) DataInfo_Room.freshClothes = [.. _lostClothes];
        var batch = new Dictionary<string, object>
        {
            [RoomKey(MyGlobal.Instance.activeRoomType)] = RecordsOf(room, isCommon: false),
            [reDataKey] = SpawnManager.Instance.reDataDic,
            [dataKey_Room] = DataInfo_Room,
            [dataKey] = DataInfo,
        };
        if (hasCommon) batch[commonDataKey] = RecordsOf(common, isCommon: true);
        try { Store.Save(batch); }
        catch (Exception fault) { Log.Fault(fault, "the room is not written"); }
        (statesType, _isPrepared) = (StatesType.none, false);
        EventManager.Instance.Send(EventID.SaveRoomData_Done);
        return room;
    }

    DataMap RecordsOf(List<GoData> things, bool isCommon)
    {
        var map = new DataMap();
        foreach (var thing in things) map.Add(thing.entityBase.saveEntity.id.baseId, RecordOf(thing.entityBase.saveEntity));
        foreach (var kept in _kept.Where(kept => kept.isCommon == isCommon)) map.Insert(kept.baseId, kept.place, kept.saveData);
        return map;
    }

    /// A thing that cannot say how it is keeps its last stored record.
    BaseSaveData RecordOf(BaseSaveEntity thing)
    {
        if (thing.entityBase.Safely(entity => entity.saveEntity.GenSaveData())) return thing.saveData;
        var (baseId, insId) = (thing.id.baseId, thing.id.insId);
        return GetSavedData(RoomKey(MyGlobal.Instance.activeRoomType))?.Find(baseId, insId) ?? GetSavedData(commonDataKey)?.Find(baseId, insId) ?? thing.saveData;
    }

    /// The numbers of the things left behind stay taken.
    void DeleRoom(List<GoData> things)
    {
        var ids = things.ConvertAll(thing => thing.entityBase.saveEntity.id);
        foreach (var thing in things) thing.entityBase.Safely(_ => SpawnManager.Instance.CollDeleGoData(thing));
        ids.ForEach(AddId);
    }

    /// After a reset the next read brings the common things anew.
    static void DeleCommon()
    {
        SpawnManager.Instance.GetRoomData(out _, out var common);
        foreach (var thing in common) thing.entityBase.Safely(_ => SpawnManager.Instance.CollDeleGoData(thing));
    }
}
