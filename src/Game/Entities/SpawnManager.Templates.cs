using System.Collections;
using Mossmere.Stage;

namespace Mossmere.Game;

/// The templates in use, by address: loaded when first needed, given back when no copy made from them is left.
public sealed partial class SpawnManager
{
    readonly Dictionary<string, Node> abGoCache = [];
    /// Those on their way; whoever needs the same one waits for the same load.
    readonly Dictionary<string, AssetLoad<Node>> AsyncReqs = [];

    static string? PathOf(int baseId) => ConfigManager.Instance.GetConfigModelItem(baseId)?.loadPath is { Length: > 0 } path ? path : null;

    /// Any asset of a kind's row; the caller gives it back with ReleaseAb. None when it cannot be loaded (logged).
    public T? LoadAb<T>(int baseId) where T : class => PathOf(baseId) is { } path ? MyAssetLoader.Load<T>(path) : null;
    public void ReleaseAb(object obj) => MyAssetLoader.Release(obj);

    /// The kind's template, or none when it cannot be had (logged).
    public Node? LoadAbSync(int baseId)
    {
        if (PathOf(baseId) is not { } path) return null;
        if (abGoCache.TryGetValue(path, out var known)) return known;
        if (MyAssetLoader.Load<Node>(path) is not { } template) return null;
        return abGoCache[path] = template;
    }

    /// Loads the kind's template beside the game; none when it is there already or the kind has none.
    public AssetLoad<Node>? LoadAbAsync(int baseId)
    {
        if (PathOf(baseId) is not { } path || abGoCache.ContainsKey(path)) return null;
        if (!AsyncReqs.TryGetValue(path, out var load)) AsyncReqs[path] = load = MyAssetLoader.LoadAsync<Node>(path);
        return load;
    }

    /// Loads the templates of all these kinds at once.
    public void LoadObj(IEnumerable<int> baseIds)
    {
        foreach (var baseId in baseIds.Distinct().ToArray()) LoadAbSync(baseId);
    }

    /// Beside the game; done when each has come or failed.
    public IEnumerator LoadObjAsync(IEnumerable<int> baseIds)
    {
        var loads = baseIds.Distinct().Select(LoadAbAsync).OfType<AssetLoad<Node>>().ToList();
        yield return Wait.Until(() => loads.TrueForAll(load => load.IsDone));
    }

    /// Puts the templates that have come where they are found.
    protected override void OnFrame()
    {
        if (AsyncReqs.Count == 0) return;
        foreach (var (path, load) in AsyncReqs)
        {
            if (!load.IsDone) continue;
            AsyncReqs.Remove(path);
            if (load.Result is not { } template) Log.Error($"Asset for {path} failed to load.");
            else if (!abGoCache.TryAdd(path, template)) MyAssetLoader.Release(template);
        }
    }

    /// Gives the kind's template back.
    public void ReleasObj(int baseId)
    {
        if (PathOf(baseId) is { } path && abGoCache.Remove(path, out var template)) MyAssetLoader.Release(template);
        else Log.Error("Ab缓存里没这个id " + Math.Abs(baseId));
    }

    void ReleaseTemplateIfUnused(int baseId)
    {
        if (HasCopies(baseId) || HasCopies(-baseId)) return;
        if (PathOf(baseId) is { } path && !Kinds.Any(kind => PathOf(kind) == path)) ReleasObj(baseId);
    }

    IEnumerable<int> Kinds => usingCache.Keys.Concat(unusedCache.Keys);
    bool HasCopies(int baseId) => usingCache.ContainsKey(baseId) || unusedCache.ContainsKey(baseId);
}
