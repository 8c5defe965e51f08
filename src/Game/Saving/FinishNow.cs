using Mossmere.Stage;

namespace Mossmere.Game;

/// Makes leaving safe at any moment. Whoever holds, hides, shrinks or locks a thing for a time, a finger included, says here how to finish at once;
/// a save runs all that are still open before anything is written.
public static class FinishNow
{
    static readonly List<Unfinished> _open = [];

    static FinishNow() => Theatre.Closing += _open.Clear;

    /// Finish jumps to the end of the action. Tell the answer when the action ends by itself or is called off.
    public static Unfinished Register(Action finish)
    {
        var unfinished = new Unfinished(finish);
        _open.Add(unfinished);
        return unfinished;
    }

    /// The latest first, each once; also those that a finishing action opens.
    public static void RunAll()
    {
        for (var left = 1000; _open.Count > 0 && left > 0; left--) _open[^1].End();
    }

    /// False = it was over before.
    internal static bool Close(Unfinished action) => _open.Remove(action);
}

/// A timed action that somebody is in the middle of.
public sealed class Unfinished(Action finish) : IDisposable
{
    /// It is over: its finish runs once, whoever says so first.
    public void End()
    {
        if (FinishNow.Close(this)) finish.Raise();
    }

    /// Called off: its finish does not run.
    public void Dispose() => FinishNow.Close(this);
}
