using Mossmere.Stage;

namespace Mossmere.Game;

/// The respawn queue: things thrown away that come back, in play after 5 seconds (MyGlobal.WaitRebuild) or with the next read of their room.
public sealed partial class SpawnManager
{
    public Dictionary<int, List<ReSaveData>> reDataDic { get; private set; } = [];

    /// As it was written. The version of that day may have had other first places.
    public void TakeQueue(Dictionary<int, List<ReSaveData>> written)
    {
        reDataDic = written;
        foreach (var ofRoom in Queued.GroupBy(static entry => ShippedKey(entry.insId)))
        {
            var shipped = SaveManager.Instance.GetInitData(ofRoom.Key);
            foreach (var entry in ofRoom) entry.saveData = shipped?.Find(entry.baseId, entry.insId) ?? entry.saveData;
        }
    }

    public void AddReData(int baseId, int insId) => Queue(new() { baseId = baseId, insId = insId });
    public void AddReData(Id id_t) => AddReData(id_t.baseId, id_t.insId);
    public void AddReData(BaseSaveEntity saveEntity)
    {
        if (saveEntity.canBeSaved) AddReData(saveEntity.id);
    }

    /// One whose shipped record is known.
    public void AddReData(BaseSaveData saveData)
    {
        var entry = new ReSaveData { baseId = saveData.id.baseId, insId = saveData.id.insId, saveData = saveData };
        entry.SetParId();
        Queue(entry);
    }

    public ReSaveData? GetReData(int baseId, int insId) => reDataDic.GetValueOrDefault(baseId)?.Find(entry => entry.insId == insId);
    public ReSaveData? GetReData(Id id_t) => GetReData(id_t.baseId, id_t.insId);

    /// The first entry of that identity.
    public void RemoveReData(int baseId, int insId)
    {
        if (GetReData(baseId, insId) is { } entry) Unqueue(entry);
    }

    public void RemoveReData(Id id_t) => RemoveReData(id_t.baseId, id_t.insId);

    /// Takes an identity out of the queue, however often it waits there. False = it does not wait, or is there already.
    public bool TakeReData(Id id)
    {
        var waiting = reDataDic.GetValueOrDefault(id.baseId)?.FindAll(entry => entry.insId == id.insId) ?? [];
        waiting.ForEach(Unqueue);
        return waiting.Count > 0 && GetUsingGoData(id) is null;
    }

    /// Outside the active room.
    public bool IsCommonData(Node tf) => MyGlobal.Instance.activeRoom_Tf is not { } room || !tf.IsInside(room);

    /// Takes the entries out of the queue that come back with the room being read: those whose place is in it or in the common data.
    public DataMap GetCanReData(DataMap nowRoomDataDic, DataMap nowCommonDataDic)
    {
        DropNeedless(nowRoomDataDic, nowCommonDataDic);
        FillRecords();
        foreach (var entry in Queued)
        {
            Settle(entry.saveData!);
            entry.SetParId();
        }
        // What hangs on no other thing lies in the drawer, which is always there.
        var fitting = Queued.Where(entry => SaveCtrl.AnchorOf(entry.saveData!.parPath) is null
            || CanBeRe(nowRoomDataDic, entry.parBaseId, entry.parInsId) || CanBeRe(nowCommonDataDic, entry.parBaseId, entry.parInsId)).ToList();
        var records = new DataMap();
        foreach (var entry in fitting)
        {
            Unqueue(entry);
            records.Add(entry.baseId, entry.saveData!);
        }
        return records;
    }

    /// Whether a place is among these records, itself or through places that wait in the queue too.
    public bool CanBeRe(DataMap roomDataDic, int parBaseId, int parInsId)
    {
        for (var seen = new HashSet<ReSaveData>(); roomDataDic.Find(parBaseId, parInsId) is null;)
        {
            var waiting = reDataDic.GetValueOrDefault(parBaseId)?.FindAll(entry => entry.saveData?.id.insId == parInsId);
            if (waiting is not [var parent] || !seen.Add(parent)) return false;
            (parBaseId, parInsId) = (parent.parBaseId, parent.parInsId);
        }
        return true;
    }

    /// What was hidden in a thing that is gone for good, a snow drift or a block of ice, has its place where that stood.
    public static void Settle(BaseSaveData record)
    {
        while (SaveCtrl.AnchorOf(record.parPath) is { } place && IsGoneForGood(place) && ShippedRecord(place) is { } gone)
        {
            static int NameIn(string path) => path.LastIndexOfAny(['/', '?']) + 1;
            record.parPath = gone.parPath[..NameIn(gone.parPath)] + record.parPath[NameIn(record.parPath)..];
            if (record is not GoodsSaveData goods) continue;
            goods.lPos = (gone as GoodsSaveData)?.lPos ?? (gone as BasicSaveData)?.lPos ?? default;
            // There it was small and out of reach.
            (goods.lScale, goods.canTouch) = (goods.deflScale, true);
        }
    }

    /// Where its own place is gone, it lies as it was shipped, or else falls into the room.
    public static void GiveFirstPlace(GoodsSaveData record)
    {
        if (ShippedRecord(record.id) is GoodsSaveData first)
        {
            Settle(first);
            (record.parPath, record.lPos, record.lEulerAngle, record.lScale) = (first.parPath, first.lPos, first.lEulerAngle, first.lScale);
            (record.order, record.canTouch) = (first.order, first.canTouch);
            if (SaveCtrl.FindPar(first.parPath) is not null) return;
        }
        (record.lPos, record.lEulerAngle, record.lScale, record.canTouch) = (BasicSaveData.Nowhere, default, record.deflScale, true);
    }

    /// Neither in a room or the drawer nor about to come back.
    static bool IsGoneForGood(Id id) =>
        SaveManager.Instance.idDic.GetValueOrDefault(id.baseId)?.Contains(id) != true && Instance.GetReData(id) is null;

    static BaseSaveData? ShippedRecord(Id id) => SaveManager.Instance.GetInitData(ShippedKey(id.insId))?.Find(id.baseId, id.insId);

    static string ShippedKey(int insId) => insId < 1000 ? SaveManager.commonDataKey : SaveManager.RoomKey((RoomNameType)(insId / 1000));

    List<ReSaveData> Queued => [.. reDataDic.Values.SelectMany(entries => entries)];

    void Queue(ReSaveData entry)
    {
        if (!reDataDic.TryGetValue(entry.baseId, out var entries)) reDataDic[entry.baseId] = entries = [];
        entries.Add(entry);
    }

    void Unqueue(ReSaveData entry)
    {
        if (reDataDic.TryGetValue(entry.baseId, out var entries) && entries.Remove(entry) && entries.Count == 0) reDataDic.Remove(entry.baseId);
    }

    /// A thing that is there, or waits already, need not come back again.
    void DropNeedless(params DataMap[] maps)
    {
        var waiting = new HashSet<Id>();
        foreach (var entry in Queued)
        {
            var id = new Id(entry.baseId, entry.insId);
            if (!waiting.Add(id) || GetUsingGoData(id) is not null || maps.Any(map => map.GetValueOrDefault(id.baseId)?.Exists(record => record.id.Equals(id)) == true)) Unqueue(entry);
        }
    }

    void FillRecords()
    {
        if (Queued.TrueForAll(entry => entry.saveData is not null)) return;
        var shipped = SaveManager.Instance.GetAllInitData();
        foreach (var entry in Queued.Where(entry => entry.saveData is null))
        {
            entry.saveData = shipped.Select(map => map?.Find(entry.baseId, entry.insId)).FirstOrDefault(record => record is not null);
            entry.SetParId();
            if (entry.saveData is not null) continue;
            Log.Error($"重生找不到对应物品的初始存档，确定初始有这个东西？baseId:{entry.baseId}+insId:{entry.insId}，"
                + "大概率是勾上可重生但是没法重生，已经从重生队列里删除了");
            Unqueue(entry);
        }
    }
}
