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
            foreach (var key in MapKeys)
                foreach (var (baseId, records) in IdsOf(key)) Take(baseId, records.Select(record => record._id));
            return _idDic;
        }
    }

    static Dictionary<int, List<StoredId>> IdsOf(string key) => Saved<Dictionary<int, List<StoredId>>>(key) ?? [];

    /// Whether a key has somebody who was there before, or nobody in particular.
    static bool HasTwins(string key, HashSet<Id> before) =>
        IdsOf(key).SelectMany(kind => kind.Value).Count(record => record._id is not { baseId: > 0, insId: >= 0 } || !before.Add(record._id)) > 0;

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
