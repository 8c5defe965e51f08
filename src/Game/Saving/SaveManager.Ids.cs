namespace Mossmere.Game;

/// The identities in use: of every live thing, every stored one, and every shipped one of rooms never visited.
public sealed partial class SaveManager
{
    /// Of a stored record only its identity.
    sealed class StoredId
    {
        public Id _id = Id.None;
    }

    readonly SerializableDictionary<int, List<Id>> _idDic = new();

    public SerializableDictionary<int, List<Id>> idDic
    {
        get
        {
            if (_idDic.Count > 0) return _idDic;
            foreach (var map in MapKeys.Select(Saved<Dictionary<int, List<StoredId>>>))
                foreach (var (baseId, records) in map ?? []) Take(baseId, records.Select(record => record._id));
            return _idDic;
        }
    }

    public void AddId(Id id)
    {
        if (idDic.GetValueOrDefault(id.baseId)?.Contains(id) != true) Take(id.baseId, [id]);
    }

    public void RemoveId(Id id)
    {
        if (idDic.TryGetValue(id.baseId, out var ids) && ids.Remove(id) && ids.Count == 0) idDic.Remove(id.baseId);
    }

    void Take(int baseId, IEnumerable<Id> ids)
    {
        if (!_idDic.TryGetValue(baseId, out var taken)) _idDic[baseId] = taken = [];
        taken.AddRange(ids);
    }
}
