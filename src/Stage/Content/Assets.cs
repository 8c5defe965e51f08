namespace Mossmere.Stage;

/// A load under way.
public sealed class AssetLoad<T> where T : class
{
    public bool IsDone { get; internal set; }
    /// None after a failure.
    public T? Result { get; internal set; }
}

/// What is shipped, by address below the asset root and never outside it. Kinds: Node (a template, to be copied), string, byte[].
/// Templates have no ending in their address; texts and bytes have theirs.
public static class Assets
{
    /// Loads that end within one frame.
    const int EndsAFrame = 8;

    static readonly Dictionary<(Type Kind, string Address), object> _kept = [];
    static readonly Dictionary<object, int> _holders = new(ReferenceEqualityComparer.Instance);
    static readonly HashSet<string> _failed = [];
    static readonly Queue<(Task Reading, Action End)> _underWay = [];
    static bool _isEnding;

    /// For makers: templates are also searched for pictures, sounds and parts that are missing.
    public static bool IsThorough { get; set; }

    /// What comes with the game: beside the program, or above it where it is being made.
    public static string ShippedFolder { get; } = FindShipped(AppContext.BaseDirectory);

    static Assets() => Theatre.Opening += Forget;

    /// At once. A failure is logged and gives none.
    public static T? Load<T>(string address) where T : class => Load<T>(address, () => Read(typeof(T), address));

    /// Beside the thread; the callback always comes on a later frame.
    public static AssetLoad<T> LoadLater<T>(string address, Action<AssetLoad<T>>? done = null) where T : class
    {
        var load = new AssetLoad<T>();
        var reading = Backstage.Run(() => Read(typeof(T), address, isBeside: true));
        _underWay.Enqueue((reading, () =>
        {
            load.Result = Load<T>(address, () => reading.GetAwaiter().GetResult());
            load.IsDone = true;
            done.Raise(load);
        }));
        EndLoadsLater();
        return load;
    }

    /// All of one folder.
    public static List<T> LoadAll<T>(string folder) where T : class
    {
        var ending = typeof(T) == typeof(Node) ? ".xml" : "";
        return [.. Addresses(folder, ending, deep: false).Select(address => Load<T>(address)).OfType<T>()];
    }

    /// Each load is given back once; what nobody holds is forgotten.
    public static void Release(object asset)
    {
        if (!_holders.TryGetValue(asset, out var holders)) return;
        _holders[asset] = holders - 1;
        if (holders > 1) return;
        _holders.Remove(asset);
        foreach (var (key, kept) in _kept)
            if (kept == asset) _kept.Remove(key);
    }

    /// With its ending, templates too.
    public static bool Exists(string address) => PathOf(address) is { } path && File.Exists(path);

    /// All below a folder, without the ending asked for, in a fixed order.
    public static IEnumerable<string> Addresses(string folder, string ending, bool deep = true)
    {
        if ((folder == "" ? Theatre.Settings.AssetFolder : PathOf(folder)) is not { } path || !Directory.Exists(path)) return [];
        var root = Path.GetFullPath(Theatre.Settings.AssetFolder);
        return Directory.EnumerateFiles(path, "*" + ending, deep ? SearchOption.AllDirectories : SearchOption.TopDirectoryOnly)
            .Select(file => Path.GetRelativePath(root, file)[..^ending.Length].Replace('\\', '/')).Order(StringComparer.Ordinal);
    }

    /// Null for an address that leads out of the asset root.
    internal static string? PathOf(string address) => DataFiles.Below(Theatre.Settings.AssetFolder, address);

    static string FindShipped(string from)
    {
        for (var folder = new DirectoryInfo(from); folder is not null; folder = folder.Parent)
            if (Path.Combine(folder.FullName, "Assets", "GameResources") is var found && Directory.Exists(found)) return found;
        return Path.Combine(from, "Assets", "GameResources");
    }

    internal static void Forget()
    {
        _kept.Clear();
        _holders.Clear();
        _failed.Clear();
        _underWay.Clear();
        _isEnding = false;
        Template.Forget();
    }

    /// A file has changed; whoever holds the old asset may go on with it.
    internal static void ForgetFiles()
    {
        _kept.Clear();
        _failed.Clear();
        Template.Forget();
        Figure.Forget();
    }

    static T? Load<T>(string address, Func<object> read) where T : class
    {
        var key = (typeof(T), address);
        if (!_kept.TryGetValue(key, out var kept))
        {
            try { kept = read() is var found && found is Template template ? new TemplateBuilder().Build(template) : found; }
            catch (Exception fault) when (fault is IOException or UnauthorizedAccessException or ContentFault)
            {
                if (_failed.Add(address)) Log.Error(fault.Message, address);
                return null;
            }
            _kept[key] = kept;
        }
        _holders[kept] = _holders.GetValueOrDefault(kept) + 1;
        return (T)kept;
    }

    /// The part of a load that may run beside the thread.
    static object Read(Type kind, string address, bool isBeside = false)
    {
        if (kind == typeof(Node)) return Template.ReadWhole(address, isBeside);
        var path = PathOf(address) ?? throw new FileNotFoundException($"{address} lies outside the asset folder");
        return kind == typeof(string) ? File.ReadAllText(path) : File.ReadAllBytes(path);
    }

    static void EndLoadsLater()
    {
        if (_isEnding || _underWay.Count == 0) return;
        _isEnding = true;
        Theatre.HandOver(EndLoads);
    }

    static void EndLoads()
    {
        _isEnding = false;
        for (var left = EndsAFrame; left > 0 && _underWay.TryPeek(out var next) && (next.Reading.IsCompleted || Theatre.Repeats); left--) _underWay.Dequeue().End();
        EndLoadsLater();
    }
}
