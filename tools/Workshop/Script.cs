/*
 * Turns a text file of steps into touches, waiting, pictures and checks on a running game. The
 * static Play makes one Script for the whole file and hands it the lines in order. The words of a
 * line go into the queue `_words`; Do takes the first as the step, and its helpers take their
 * arguments off the front, so the order of those calls is the grammar. A helper that meets
 * something wrong throws a FormatException, which becomes a recorded fault, and the next line
 * follows. The visit, the finger's number and the last points carry over from line to line.
 */
using System.Numerics;
using Mossmere.Stage;

namespace Mossmere.Workshop;

/// Plays a touch script: one step a line, `#` for comments. Points are pixels from the screen's upper left, or `@name`, the first visible object of that name.
sealed class Script : IDisposable
{
    /// <summary>
    /// Serves only the hint for a misspelt step; a new case in Do needs its name here too.
    /// </summary>
    static readonly string[] _steps = ["room", "leave", "arrive", "restart", "kill", "finger", "press", "move", "release", "tap", "drag", "back", "wait", "look", "shot", "tools", "expect"];

    readonly string _folder;
    readonly Visit _visit;
    readonly StreamWriter _log;
    /// <summary>
    /// Where each finger was last put, by its number; Move sets out from here.
    /// </summary>
    readonly Dictionary<int, Vector2> _points = [];
    Queue<string> _words = [];
    readonly List<string> _faults = [];
    int _finger;

    Script(string folder, string? data)
    {
        Directory.CreateDirectory(folder);
        (_folder, _log, _visit) = (folder, new(Path.Combine(folder, "log.txt")), new(data));
        Log.Written += Note;
        Sounds.Began += Hear;
    }

    /// Writes the pictures it asks for and a log, and tells which steps failed.
    public static IReadOnlyList<string> Play(string file, string folder, string? data = null)
    {
        using var script = new Script(folder, data);
        var lines = File.ReadAllLines(file);
        for (var i = 0; i < lines.Length; i++) script.Play(file, i + 1, lines[i].Split('#')[0]);
        return script._faults;
    }

    /// What fails is told, and play goes on.
    void Play(string file, int number, string line)
    {
        // A new queue for each line, so words left over from a failed one cannot reach the next.
        _words = new(line.Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries));
        if (_words.Count == 0) return;
        _log.WriteLine($"{Clock.Now:0.00} {line.Trim()}");
        try
        {
            Do(_words.Dequeue());
            // Checked after the step has run: `tap 10 20 30` does tap at 10, 20, and then the 30
            // is told as a fault.
            if (_words.Count > 0) throw new FormatException($"nothing is known to do with `{string.Join(' ', _words)}`");
        }
        catch (FormatException fault)
        {
            var told = new ContentFault(file, number, fault.Message).Message;
            _faults.Add(told);
            Console.Error.WriteLine(told);
            _log.WriteLine(told);
        }
    }

    void Do(string step)
    {
        switch (step)
        {
            case "room": _visit.Start(Next()); break;
            case "leave": _visit.Go(Next()); break;
            case "arrive": Rooms.Await(Rooms.Checked(Next())); break;
            case "restart": _visit.Restart(); break;
            case "kill": _visit.Kill(); break;
            case "finger": _finger = (int)Templates.Number(Next()); break;
            case "press": Press(Point()); break;
            case "move": Move(Point(), Seconds(0.3f)); break;
            case "release": Release(); break;
            case "tap": Press(Point()); Release(); break;
            case "drag": Drag(); break;
            case "back": Back(); break;
            case "wait": Theatre.Play(Templates.Number(Next())); break;
            case "look": Shot.LookAt(Templates.Number(Next())); break;
            case "shot": Shot.Save(Path.Combine(_folder, Next() + ".png")); break;
            case "tools": _visit.Try(Next()); break;
            case "expect": Expect(); break;
            default: throw new FormatException($"no step `{step}`{Near.Hint(step, _steps)}");
        }
    }

    void Press(Vector2 point)
    {
        Fingers.Press(_finger, _points[_finger] = point);
        Theatre.Play(0.1f);
    }

    void Move(Vector2 to, float seconds)
    {
        // A finger without a point yet sets out from 0, 0. From x 0 to 100 in four steps it passes
        // 25, 50, 75 and ends exactly on 100.
        var from = _points.GetValueOrDefault(_finger);
        var steps = Math.Max(1, Clock.StepsIn(seconds));
        for (var i = 1; i <= steps; i++)
        {
            Fingers.Move(_finger, _points[_finger] = Vector2.Lerp(from, to, (float)i / steps));
            Theatre.Step();
        }
    }

    /// The key that goes back.
    static void Back()
    {
        Fingers.PressBack();
        Theatre.Play(0.05f);
    }

    /// Both ends are found before anything is touched.
    void Drag()
    {
        // Skip gives null when the word fits and throws otherwise, so `default` is never taken.
        var (from, to) = (Point(), Skip("to") is null ? Point() : default);
        var seconds = Seconds(0.5f);
        Press(from);
        Move(to, seconds);
        Release();
    }

    void Release()
    {
        Fingers.Release(_finger);
        Theatre.Play(0.05f);
    }

    void Expect()
    {
        if (_words.Peek() == "no")
        {
            Skip("no");
            Skip("errors");
            if (_visit.Errors.Count > 0) throw new FormatException($"{_visit.Errors.Count} errors, the first: {_visit.Errors[0]}");
            return;
        }
        var (thing, place) = (Thing(), Skip("in") ?? Thing());
        if (!thing.IsInside(place)) throw new FormatException($"{thing.Name} is not in {place.Name} but at {thing.Path}");
    }

    string Next() => _words.TryDequeue(out var word) ? word : throw new FormatException("something is missing at the end");
    Node Thing() => Aim.At(Next().TrimStart('@'));

    /// <summary>
    /// Takes one word that must be there. It never returns a node; the type only lets Expect write
    /// `Skip("in") ?? Thing()`.
    /// </summary>
    Node? Skip(string word) => Next() is var next && next == word ? null : throw new FormatException($"`{next}` should be `{word}`");

    /// <summary>
    /// Script points count down from the top, the game's up from the bottom: on a screen 1080 high,
    /// y 100 becomes 980.
    /// </summary>
    Vector2 Point() => _words.TryPeek(out var word) && word.StartsWith('@')
        ? Aim.PointOn(Thing())
        : new(Templates.Number(Next()), Camera.ScreenHeight - Templates.Number(Next()));

    /// <summary>
    /// Must be read last, as any word still left has to be `in`.
    /// </summary>
    float Seconds(float otherwise)
    {
        if (_words.Count == 0) return otherwise;
        Skip("in");
        return Templates.Number(Next());
    }

    void Note(LogEntry entry) { lock (_log) _log.WriteLine($"{Clock.Now:0.00}   {entry.Level} {entry.Place} {entry.Text}"); }

    void Hear(string sound) => _log.WriteLine($"{Clock.Now:0.00}   Sound {sound}");

    public void Dispose()
    {
        // The visit ends while Note still listens, so what the game logs as it closes is kept; the
        // log closes last.
        _visit.Dispose();
        Log.Written -= Note;
        Sounds.Began -= Hear;
        _log.Dispose();
    }
}
