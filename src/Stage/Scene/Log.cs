namespace Mossmere.Stage;

public enum LogLevel { Info, Warning, Error }

public readonly record struct LogEntry(LogLevel Level, string Text, string Place);

/// What happened, for makers. Nothing here ever reaches the child.
public static class Log
{
    /// Called with every entry, on the thread that wrote it.
    public static event Action<LogEntry>? Written;

    public static void Info(string text, string place = "") => Write(new(LogLevel.Info, text, place));
    public static void Warn(string text, string place = "") => Write(new(LogLevel.Warning, text, place));
    public static void Error(string text, string place = "") => Write(new(LogLevel.Error, text, place));

    /// A hook, routine or handler that failed; everything else goes on.
    public static void Fault(Exception fault, string place) => Error($"{fault.GetType().Name}: {fault.Message}\n{fault.StackTrace}", place);

    static void Write(LogEntry entry)
    {
        try { Written?.Invoke(entry); }
        catch (Exception) { /* a failing listener must not stop the game, nor log itself */ }
    }
}
