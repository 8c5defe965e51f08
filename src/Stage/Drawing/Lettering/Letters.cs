using SkiaSharp;

namespace Mossmere.Stage;

/// A character in units of 1/100 of a capital's height, base line at 0, y down: middles of round strokes, or a solid shape.
sealed record Letter(float Width, SKPath Shape, bool IsSolid = false);

/// The game's own letters, read from a file that explains itself. Other scripts come from the system's fonts.
static class Letters
{
    const string File = "letters/letters.txt";

    static readonly Dictionary<char, Letter> _letters = [];
    /// What a composed letter is made of: it stands to its neighbours like its first part.
    static readonly Dictionary<char, char> _bases = [];
    static readonly Dictionary<(char, char), float> _kerns = [];

    static Letters() => Theatre.Opening += _letters.Clear;

    public static Letter Of(char character)
    {
        if (_letters.Count == 0) Read();
        if (_letters.TryGetValue(character, out var letter)) return letter;
        return _letters[character] = SystemLetters.Find(character) ?? _letters['?'];
    }

    public static char BaseOf(char character) => _bases.GetValueOrDefault(character, character);

    /// How much closer, or further, the second of two neighbours stands.
    public static float Kern(char first, char second) =>
        _kerns.TryGetValue((first, second), out var own) ? own : _kerns.GetValueOrDefault((BaseOf(first), BaseOf(second)));

    static void Read()
    {
        _letters[' '] = _letters['\u00a0'] = _letters['?'] = new(38, new SKPath());
        if (Assets.Load<string>(File) is not { } text) return;
        var marks = new Dictionary<string, Letter>();
        var rows = text.Split('\n').Select((row, i) => (Line: i + 1, Words: row.Split(' ', StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries)))
            .Where(row => row.Words.Length > 1 && row.Words[0] != "//");
        // Composed letters last: their parts may be drawn further down.
        foreach (var row in rows.OrderBy(row => row.Words[1] == "="))
            try { Read(row.Words, marks); }
            catch (Exception fault) when (fault is FormatException or KeyNotFoundException) { Log.Error(new ContentFault(File, row.Line, fault.Message).Message); }
    }

    static void Read(string[] words, Dictionary<string, Letter> marks)
    {
        var name = words[0];
        if (name == "kern")
            foreach (var pair in words[2..]) _kerns[(pair[0], pair[1])] = Numbers.Read(words[1]);
        else if (words[1] == "=")
        {
            _bases[name[0]] = words[2][0];
            _letters[name[0]] = Compose(_letters[words[2][0]], marks[words[4]], words.Length > 5 ? Numbers.Read(words[5]) : 0);
        }
        else
        {
            var letter = new Letter(Numbers.Read(words[1]), words.Length > 2 ? Outlines.Path(string.Join(' ', words[2..])) : new SKPath());
            if (name.Length > 1) marks[name] = letter;
            if (name.Length == 1) _letters[name[0]] = letter;
            else if (name == "space") _letters[' '] = _letters['\u00a0'] = letter;
        }
    }

    static Letter Compose(Letter under, Letter mark, float right)
    {
        using var path = new SKPathBuilder(under.Shape);
        path.AddPath(mark.Shape, under.Width / 2 + right, 0, SKPathAddMode.Append);
        return new(under.Width, path.Detach());
    }
}
