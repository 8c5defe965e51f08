namespace Mossmere.Stage;

/// For makers: files that are edited while the game runs are read anew.
public static class AssetWatch
{
    static FileSystemWatcher? _watcher;

    /// Between two frames, with the address of the file and its ending. The assets are forgotten by then: load them again.
    public static event Action<string>? Changed;

    /// Until the theatre closes.
    public static void Begin()
    {
        var folder = Path.GetFullPath(Theatre.Settings.AssetFolder);
        _watcher = new(folder) { IncludeSubdirectories = true };
        void Tell(string path) => Theatre.HandOver(() =>
        {
            Assets.ForgetFiles();
            Changed.Raise(Path.GetRelativePath(folder, path).Replace('\\', '/'));
        });
        _watcher.Changed += (_, file) => Tell(file.FullPath);
        _watcher.Created += (_, file) => Tell(file.FullPath);
        _watcher.Renamed += (_, file) => Tell(file.FullPath);
        _watcher.EnableRaisingEvents = true;
        Theatre.Closing += End;
    }

    static void End()
    {
        _watcher?.Dispose();
        Theatre.Closing -= End;
    }
}
