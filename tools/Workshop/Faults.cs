using Mossmere.Stage;

namespace Mossmere.Workshop;

/// Tells makers what goes wrong while something is made, each fault once.
static class Faults
{
    /// How many there were.
    public static int Tell(Action make)
    {
        var told = new HashSet<string>();
        void Note(LogEntry entry)
        {
            if (entry.Level != LogLevel.Error) return;
            var fault = entry.Place == "" ? entry.Text : $"{entry.Place}: {entry.Text}";
            lock (told)
                if (told.Add(fault)) Console.WriteLine(fault);
        }
        Log.Written += Note;
        try { make(); }
        // What follows from a fault that is told already may stop it.
        catch (Exception fault) when (fault is ContentFault or FormatException) { Log.Error(fault.Message); }
        finally { Log.Written -= Note; }
        return told.Count;
    }
}
