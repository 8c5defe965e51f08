using Mossmere.Stage;

namespace Mossmere.Game;

/// Makes leaving safe at any moment. Whoever holds, hides, shrinks or locks a thing for a time, a finger included, says here how to finish at once;
/// a save runs all that are still open before anything is written.
public static class FinishNow
{
    static readonly List<Entry> _open = [];

    static FinishNow() => Theatre.Closing += _open.Clear;

    /// Finish jumps to the end of the action. Dispose the answer when the action has ended by itself.
    public static IDisposable Register(Action finish)
    {
        var entry = new Entry(finish);
        _open.Add(entry);
        return entry;
    }

    /// The latest first, each once; also those that a finishing action opens.
    public static void RunAll()
    {
        for (var left = 1000; _open.Count > 0 && left > 0; left--)
        {
            var entry = _open[^1];
            entry.Dispose();
            entry.Finish.Raise();
        }
    }

    sealed class Entry(Action finish) : IDisposable
    {
        public Action Finish { get; } = finish;
        public void Dispose() => _open.Remove(this);
    }
}
