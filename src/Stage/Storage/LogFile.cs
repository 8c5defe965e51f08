namespace Mossmere.Stage;

/// What happened, in a file for each start of the program. A log that cannot be written is given up in silence.
public sealed class LogFile : IDisposable
{
    const int FilesKept = 10;

    readonly Lock _turn = new();
    StreamWriter? _file;

    public LogFile(string folder)
    {
        try
        {
            Directory.CreateDirectory(folder);
            foreach (var old in Directory.GetFiles(folder, "*.log").OrderDescending(StringComparer.Ordinal).Skip(FilesKept - 1)) File.Delete(old);
            _file = new(Path.Combine(folder, $"{DateTime.Now:yyyy-MM-dd HH-mm-ss-fff}.log")) { AutoFlush = true };
            Log.Written += Write;
        }
        catch (Exception fault) when (fault is IOException or UnauthorizedAccessException) { /* nothing to write to */ }
    }

    void Write(LogEntry entry)
    {
        lock (_turn)
            try { _file?.WriteLine($"{DateTime.Now:HH:mm:ss.fff} {entry.Level} {entry.Place}: {entry.Text}"); }
            catch (IOException) { _file = null; }
    }

    public void Dispose()
    {
        Log.Written -= Write;
        lock (_turn) _file?.Dispose();
    }
}
