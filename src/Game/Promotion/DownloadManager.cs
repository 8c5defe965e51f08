using Mossmere.Stage;

namespace Mossmere.Game;

/// Something that must come from elsewhere first.
public abstract class LoadableItem
{
    /// It has come, or cannot be had.
    public event Action<LoadableItem>? OnLoaded;

    protected void LoadedInternal() => OnLoaded.Raise(this);

    public abstract void DoLoad();
}

/// Lets three things load at a time; the others wait in the order they came.
public sealed class DownloadManager
{
    public const int MAX_THREADS = 3;

    static DownloadManager? instance;

    readonly List<LoadableItem> loading = [];
    readonly Queue<LoadableItem> queue = [];

    static DownloadManager() => Theatre.Closing += () => instance = null;

    public static DownloadManager Instance => instance ??= new();

    public void Add(LoadableItem item)
    {
        if (loading.Count >= MAX_THREADS)
        {
            queue.Enqueue(item);
            return;
        }
        loading.Add(item);
        item.OnLoaded += GoOn;
        item.DoLoad();
    }

    void GoOn(LoadableItem item)
    {
        item.OnLoaded -= GoOn;
        loading.Remove(item);
        if (queue.TryDequeue(out var next)) Add(next);
    }
}
