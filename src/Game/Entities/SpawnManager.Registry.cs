using Mossmere.Stage;

namespace Mossmere.Game;

/// Which copies live and which lie in the pool. Each is in at most one of the two maps, under the signed base id of its thing.
public sealed partial class SpawnManager
{
    /// Live copies of a kind, oldest first.
    readonly SerializableDictionary<int, List<GoData>> usingCache = new();
    /// Pooled copies, in the order they came; their objects hang below unusedCachePar.
    readonly SerializableDictionary<int, List<GoData>> unusedCache = new();

    Node? _unusedCachePar;
    Node unusedCachePar => _unusedCachePar ??= new("[unusedCachePar]") { LocalPosition = new(0, -100, 0), IsOn = false };

    /// The copies of a kind that are in use, oldest first, or none.
    public List<GoData>? GetUsingCacheBaseId(int baseId) => usingCache.GetValueOrDefault(baseId);

    public GoData? GetUsingGoData(Id id) => GetUsingGoData(id.baseId, id.insId);
    public GoData? GetUsingGoData(int baseId, int insId) =>
        GetUsingCacheBaseId(baseId)?.Find(copy => copy.entityBase.saveEntity.id.insId == insId);

    public bool IsLive(GoData copy) => GetUsingCacheBaseId(copy.entityBase.saveEntity.id.baseId)?.Contains(copy) == true;

    void Add_Us(GoData copy) => Add(usingCache, copy);
    bool Remove_Un(GoData copy) => Remove(unusedCache, copy);

    void Add_Un(GoData copy)
    {
        Add(unusedCache, copy);
        copy.obj.SetParent(unusedCachePar);
    }

    void Unused2Using(GoData copy)
    {
        Remove_Un(copy);
        Add_Us(copy);
    }

    static void Add(SerializableDictionary<int, List<GoData>> cache, GoData copy)
    {
        var baseId = copy.entityBase.saveEntity.id.baseId;
        if (!cache.TryGetValue(baseId, out var copies)) cache[baseId] = copies = [];
        copies.Add(copy);
    }

    static bool Remove(SerializableDictionary<int, List<GoData>> cache, GoData copy)
    {
        var baseId = copy.entityBase.saveEntity.id.baseId;
        if (!cache.TryGetValue(baseId, out var copies) || !copies.Remove(copy)) return false;
        if (copies.Count == 0) cache.Remove(baseId);
        return true;
    }

    /// The oldest pooled copy of a kind.
    GoData? FindUsable(int baseId) => unusedCache.GetValueOrDefault(baseId)?.Find(copy => !copy.obj.IsGone);

    GoData? FindLive(IEntityBase entity)
    {
        if (GetUsingCacheBaseId(entity.saveEntity.id.baseId) is not { } copies) return null;
        var insId = entity.saveEntity.id.insId;
        var copy = copies.Find(copy => copy.entityBase == entity) ?? copies.Find(copy => insId >= 0 && copy.entityBase.saveEntity.id.insId == insId);
        if (copy is null) Log.Error($"字典里不存在这个物品，不调用删除了:  -1   {entity.Node.Number}");
        return copy;
    }

    /// Ends the use of a copy and of every live thing below it, the copy first, and hands each on.
    void Remove_IncludeChild_Us(GoData goData, Action<GoData> onRemoved)
    {
        var inside = goData.obj.GetAllBelow<IEntityBase>(inactiveToo: true)
            .Select(entity => GetUsingCacheBaseId(entity.saveEntity.id.baseId)?.Find(copy => copy.entityBase == entity))
            .OfType<GoData>().ToList();
        foreach (var copy in inside)
            if (Remove_Us(copy)) onRemoved(copy);
    }

    bool Remove_Us(GoData copy)
    {
        if (!Remove(usingCache, copy)) return false;
        var entity = copy.entityBase;
        SaveManager.Instance.RemoveId(entity.saveEntity.id);
        entity.saveEntity.SetId(insId: -1);
        EventManager.Instance.Send(EventID.OnCollectObj, copy);
        entity.Safely(e => e.OnCollect());
        return true;
    }
}
