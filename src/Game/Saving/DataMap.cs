namespace Mossmere.Game;

/// The records of a room, or of what belongs to no room, by the base ids of their things.
public sealed class DataMap : Dictionary<int, List<BaseSaveData>>
{
    public void Add(int baseId, BaseSaveData record) => Insert(baseId, int.MaxValue, record);

    public void Insert(int baseId, int place, BaseSaveData record)
    {
        if (!TryGetValue(baseId, out var records)) this[baseId] = records = [];
        records.Insert(Math.Min(place, records.Count), record);
    }

    /// None also when several claim the same number.
    public BaseSaveData? Find(int baseId, int insId)
    {
        var found = this.GetValueOrDefault(baseId)?.FindAll(record => record.id.insId == insId);
        return found is [var only] ? only : null;
    }
}

/// A map with its key, for tools that carry several.
public sealed class AllSaveData
{
    public string dataKey = "";
    public DataMap allSaveDataDic = [];
}
