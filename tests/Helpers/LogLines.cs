using Mossmere.Stage;

namespace Mossmere;

/// What is logged while a test listens, from a level on.
sealed class LogLines : List<string>, IDisposable
{
    readonly LogLevel _least;

    public LogLines(LogLevel least = LogLevel.Info)
    {
        _least = least;
        Log.Written += Note;
    }

    void Note(LogEntry entry)
    {
        if (entry.Level >= _least) lock (this) Add(entry.Text);
    }

    public void Dispose() => Log.Written -= Note;
}
