namespace Mossmere.Game;

/// The identities in use: of every live thing, every stored one, and every shipped one of rooms never visited.
public sealed partial class SaveManager
{
    readonly SerializableDictionary<int, List<Id>> _idDic = new();

    public SerializableDictionary<int, List<Id>> idDic
    {
        get
        {
            if (_idDic.Count == 0) foreach (var map in GetAllSaveData()) AddIds(map);
            return _idDic;
        }
    }

    public void AddId(Id id)
    {
        if (!idDic.TryGetValue(id.baseId, out var ids)) idDic[id.baseId] = ids = [];
        if (!ids.Contains(id)) ids.Add(id);
    }

    public void RemoveId(Id id)
    {
        if (idDic.TryGetValue(id.baseId, out var ids) && ids.Remove(id) && ids.Count == 0) idDic.Remove(id.baseId);
    }

    void AddIds(DataMap? map)
    {
        foreach (var (baseId, records) in map ?? [])
        {
            if (!_idDic.TryGetValue(baseId, out var ids)) _idDic[baseId] = ids = [];
            ids.AddRange(records.Select(record => record.id));
        }
    }
}
