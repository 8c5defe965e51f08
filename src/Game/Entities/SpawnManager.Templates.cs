using System.Collections;
using Mossmere.Stage;

namespace Mossmere.Game;

/// The templates in use, by address: loaded when first needed, given back when no copy made from them is left.
public sealed partial class SpawnManager
{
    readonly Dictionary<string, Node> abGoCache = [];

    static string? PathOf(int baseId) => ConfigManager.Instance.GetConfigModelItem(baseId)?.loadPath is { Length: > 0 } path ? path : null;

    /// Any asset of a kind's row; the caller gives it back with ReleaseAb. None when it cannot be loaded (logged).
    public T? LoadAb<T>(int baseId) where T : class => PathOf(baseId) is { } path ? Assets.Load<T>(path) : null;
    public void ReleaseAb(object obj) => Assets.Release(obj);

    /// The kind's template, or none when it cannot be had (logged).
    public Node? LoadAbSync(int baseId)
    {
        if (PathOf(baseId) is not { } path) return null;
        if (abGoCache.TryGetValue(path, out var known)) return known;
        if (Assets.Load<Node>(path) is not { } template) return null;
        return abGoCache[path] = template;
    }

    /// Loads the templates of all these kinds at once.
    public void LoadObj(IEnumerable<int> baseIds)
    {
        foreach (var baseId in baseIds.Distinct().ToArray()) LoadAbSync(baseId);
    }

    /// Beside the game; done when each has come or failed.
    public IEnumerator LoadObjAsync(IEnumerable<int> baseIds)
    {
        var loads = baseIds.Distinct().Select(PathOf).OfType<string>().Distinct().Where(path => !abGoCache.ContainsKey(path))
            .ToDictionary(path => path, path => Assets.LoadLater<Node>(path));
        yield return Wait.Until(() => loads.Values.All(load => load.IsDone));
        foreach (var (path, load) in loads)
            if (load.Result is not { } template) Log.Error($"Asset for {path} failed to load.");
            else if (!abGoCache.TryAdd(path, template)) Assets.Release(template);
    }

    void ReleaseTemplateIfUnused(int baseId)
    {
        if (HasCopies(baseId) || HasCopies(-baseId)) return;
        if (PathOf(baseId) is not { } path || Kinds.Any(kind => PathOf(kind) == path)) return;
        if (abGoCache.Remove(path, out var template)) Assets.Release(template);
        else Log.Error("Ab缓存里没这个id " + Math.Abs(baseId));
    }

    IEnumerable<int> Kinds => usingCache.Keys.Concat(unusedCache.Keys);
    bool HasCopies(int baseId) => usingCache.ContainsKey(baseId) || unusedCache.ContainsKey(baseId);
}
