using Mossmere.Desktop;
using Mossmere.Stage;

namespace Mossmere.Workshop;

/// The real game, without a window unless it is given one, on a fresh data folder unless one is named.
sealed class Visit : IDisposable
{
    readonly string _data;
    readonly bool _isFresh;
    readonly List<string> _errors = [];
    string _room = "";
    DateTime _now = new(2026, 6, 1, 9, 0, 0, DateTimeKind.Utc);

    public Visit(string? data = null)
    {
        (_isFresh, _data) = (data is null, Path.GetFullPath(data ?? Directory.CreateTempSubdirectory("mossmere-visit").FullName));
        Log.Written += Note;
    }

    /// The guides of the first time are over.
    public bool KnowsTheWay { get; init; } = true;
    /// Repeats what the game leaves to chance. Without it the game runs as in a family's program: what is done beside it takes its time.
    public int? Seed { get; set; } = 1;
    /// Where it is played in real time.
    public Window? Window { get; init; }

    /// Everything that went wrong since the beginning.
    public IReadOnlyList<string> Errors => _errors;

    /// Starts the game in a room.
    public void Start(string room)
    {
        Open(room);
        Rooms.Begin(_room, KnowsTheWay);
        Await(_room);
    }

    /// Starts with the makers' tools; one of them reads the room.
    public void Try(string room)
    {
        Open(room);
        Trial.Open(_room);
        Theatre.Play(0.1f);
    }

    void Open(string room)
    {
        _room = Rooms.Checked(room);
        Theatre.Open(new(Assets.ShippedFolder, _data, Seed) { IsHeard = Window is not null });
        if (Window is null) Clock.SetDate(_now);
    }

    void Await(string? room = null) => Rooms.Await(room, Window is null ? null : Step);

    /// In a window several steps may be due, or none.
    public void Step()
    {
        if (Window is null) Theatre.Step();
        else if (!Window.Play()) throw new FormatException("the window was closed");
    }

    public void Play(float seconds)
    {
        for (var end = Clock.Steps + Clock.StepsIn(seconds); Clock.Steps < end;) Step();
    }

    public void Go(string room)
    {
        Rooms.Go(_room = Rooms.Checked(room));
        Await();
    }

    /// Nobody looks at the game for a moment.
    public void PutAway()
    {
        Host.PutAway.Raise();
        Await();
    }

    /// Ends the game in the orderly way and starts it again on what it kept.
    public void Restart()
    {
        _now = Clock.UtcNow;
        Theatre.Close();
        Start(_room);
    }

    /// The same as if the program had been cut off: what it writes while it ends is lost.
    public void Kill()
    {
        var kept = Directory.CreateTempSubdirectory("mossmere-kept").FullName;
        Copy(_data, kept);
        _now = Clock.UtcNow;
        Theatre.Close();
        Directory.Delete(_data, recursive: true);
        Copy(kept, _data);
        Directory.Delete(kept, recursive: true);
        Start(_room);
    }

    static void Copy(string from, string to)
    {
        Directory.CreateDirectory(to);
        foreach (var file in Directory.GetFiles(from))
            try { File.Copy(file, Path.Combine(to, Path.GetFileName(file))); }
            catch (FileNotFoundException) { /* a new one that was just put in its place */ }
        foreach (var folder in Directory.GetDirectories(from)) Copy(folder, Path.Combine(to, Path.GetFileName(folder)));
    }

    void Note(LogEntry entry)
    {
        if (entry.Level == LogLevel.Error) lock (_errors) _errors.Add($"{entry.Place} {entry.Text}".Trim());
    }

    public void Dispose()
    {
        Theatre.Close();
        Log.Written -= Note;
        if (_isFresh) Directory.Delete(_data, recursive: true);
    }
}
