using Mossmere.Stage;

namespace Mossmere.Game;

/// Everything that is loaded by address. A path may be given in full or from the asset root on. Each load is given back with Release.
public static class MyAssetLoader
{
    const string Root = "Assets/GameResources/";

    /// The full address.
    public static string CheckPath(string path) => path.StartsWith(Root, StringComparison.Ordinal) ? path : Root + path;

    static string BelowRoot(string path) => CheckPath(path)[Root.Length..];

    public static bool Exists(string path) => Assets.Exists(BelowRoot(path));

    /// At once. None when it cannot be loaded (logged).
    public static T? Load<T>(string path) where T : class => Assets.Load<T>(BelowRoot(path));

    /// Beside the game; done on a later frame.
    public static AssetLoad<T> LoadAsync<T>(string path) where T : class => Assets.LoadLater<T>(BelowRoot(path));

    public static void LoadAsync<T>(string path, CallBack<T>? onFin) where T : class => Assets.LoadLater<T>(BelowRoot(path), load =>
    {
        if (load.Result is { } asset) onFin?.Invoke(asset);
        else Log.Error($"Asset for {CheckPath(path)} failed to load.");
    });

    /// A label is a folder.
    public static List<T> LoadAll<T>(string labels) where T : class => Assets.LoadAll<T>(labels);

    public static void Release(object obj) => Assets.Release(obj);
    public static void ReleaseIns(Node obj) => obj.Remove();
}
