using Mossmere.Stage;

namespace Mossmere.Game;

/// After damage to the stored rooms: what can be read stays, what is lost comes from the state before or else from what is shipped,
/// and everything and everybody is there once.
sealed class Mending(Store store, IReadOnlyCollection<string> keys, IReadOnlyCollection<string> torn, Func<string, DataMap?> shipped)
{
    readonly Damage _damage = new();
    /// The state before, with the key that each thing was stored under.
    readonly Dictionary<Id, (string Key, BaseSaveData Record)> _known = [];
    readonly Dictionary<string, DataMap> _maps = [];
    readonly HashSet<Id> _there = [];

    /// The maps to write. Those who wait to come back are not missed.
    public Dictionary<string, object> Mend(IEnumerable<Id> waiting)
    {
        foreach (var key in keys)
            foreach (var record in RecordsOf(store.LoadEarlier<DataMap>(key) ?? shipped(key))) _known.TryAdd(record.id, (key, record));
        _there.UnionWith(waiting);
        foreach (var key in keys.Except(torn)) TakeWhole(key);
        foreach (var key in torn) TakePieces(key);
        // Where only names were confused, whoever is missing was used up.
        if (torn.Intersect(store.Damaged).Any())
            foreach (var (id, (key, record)) in _known)
                if (_maps.TryGetValue(key, out var map) && _there.Add(id)) map.Add(id.baseId, record);
        foreach (var key in torn) MendPlaces(_maps[key]);
        return _maps.ToDictionary(pair => pair.Key, object (pair) => pair.Value);
    }

    static IEnumerable<BaseSaveData> RecordsOf(DataMap? map) => map?.Values.SelectMany(records => records) ?? [];

    /// A room never visited stays as it is shipped.
    void TakeWhole(string key)
    {
        var stored = store.Load<DataMap>(key);
        if (stored is not null) _maps[key] = stored;
        _there.UnionWith(RecordsOf(stored ?? shipped(key)).Select(record => record.id));
    }

    /// Those that are surely who they say come first.
    void TakePieces(string key)
    {
        var map = _maps[key] = [];
        foreach (var piece in store.LoadPieces<BaseSaveData>(key, _damage).OrderByDescending(piece => Twin(piece)?.parPath == piece.parPath))
        {
            var twin = Twin(piece);
            if (twin is null || twin.parPath != piece.parPath && _there.Contains(piece.id)) Identify(piece);
            var record = Restored(piece);
            _damage.Fill(record, Twin(record));
            if (record.id is { baseId: > 0, insId: >= 0 } && _there.Add(record.id)) map.Add(record.id.baseId, record);
        }
    }

    BaseSaveData? Twin(BaseSaveData record) => _known.GetValueOrDefault(record.id).Record;

    /// Whoever was damaged in its identity is the one that is missing in its place, or whose name is missing, or else somebody new. A shred without any size is nobody.
    void Identify(BaseSaveData record)
    {
        var isNameless = record.id.insId < 0 && _damage.Hit(record, "_id");
        var same = Missing(known => known.parPath == record.parPath) ?? (isNameless ? Missing(known => NameOf(known) == NameOf(record)) : null);
        if (same is not null) record.SetId(same.id.baseId, same.id.insId);
        else if (isNameless && record is not BasicSaveData { lScale: { X: 0, Y: 0 } } && Known(known => NameOf(known) == NameOf(record)) is { } alike)
            record.SetId(alike.id.baseId, FreeNumber(alike.id.baseId));
    }

    BaseSaveData? Known(Func<BaseSaveData, bool> fits) => _known.Values.Select(known => known.Record).FirstOrDefault(fits);
    BaseSaveData? Missing(Func<BaseSaveData, bool> fits) => Known(known => !_there.Contains(known.id) && fits(known));

    static string NameOf(BaseSaveData record) => record.parPath[(record.parPath.LastIndexOfAny(['/', '?']) + 1)..];

    /// No room gives out numbers below a thousand.
    int FreeNumber(int baseId) => Enumerable.Range(500, 500).First(number => !_there.Contains(new(baseId, number)));

    /// Only the name of its class was damaged, if things of its kind had another.
    BaseSaveData Restored(BaseSaveData record)
    {
        if (record is not KeptSaveData kept || Known(known => known.id.baseId == record.id.baseId && known is not KeptSaveData) is not { } alike) return record;
        var restored = (BaseSaveData)Records.Restore(kept, alike.GetType(), _damage);
        restored.SetId(record.id.baseId, record.id.insId);
        return restored;
    }

    /// A place that is nowhere any more was misread.
    void MendPlaces(DataMap map)
    {
        var places = _known.Values.Select(known => PlaceOf(known.Record)).ToHashSet();
        bool IsPlace(BaseSaveData record) => SaveCtrl.AnchorOf(record.parPath) is { } anchor ? _there.Contains(anchor) : places.Contains(PlaceOf(record));
        foreach (var record in RecordsOf(map).Where(record => !IsPlace(record)))
            if (Twin(record) is { } twin) record.parPath = twin.parPath;
    }

    static string PlaceOf(BaseSaveData record) => record.parPath[..^NameOf(record).Length];
}
