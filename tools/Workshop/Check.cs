using Mossmere.Game;
using Mossmere.Stage;

namespace Mossmere.Workshop;

/// Looks through everything that is shipped, makes every thing once, and names each fault with its place.
public sealed class Check
{
    readonly List<string> _faults = [];
    readonly List<string> _counts = [];
    /// What is looked at, for faults that do not name a file themselves.
    string _subject = "";

    /// Prints the faults and how much there is of each kind; 1 when there is a fault, else 0.
    public static int Run() => new Check().Run(Assets.ShippedFolder);

    int Run(string assets)
    {
        var data = Directory.CreateTempSubdirectory("mossmere-check").FullName;
        Log.Written += Note;
        Theatre.Open(new(assets, data));
        Assets.IsThorough = true;
        CheckTables();
        CheckTemplates();
        Assets.IsThorough = false;
        Theatre.Close();
        Log.Written -= Note;
        Directory.Delete(data, recursive: true);

        foreach (var fault in _faults.Distinct()) Console.WriteLine(fault);
        Console.WriteLine(string.Join(", ", _counts.Append($"{_faults.Count} faults")));
        return _faults.Count > 0 ? 1 : 0;
    }

    void Note(LogEntry entry)
    {
        if (entry.Level == LogLevel.Error) _faults.Add($"{_subject}: {entry.Place} {entry.Text}");
    }

    void CheckTables()
    {
    }

    void CheckTemplates()
    {
    }
}
