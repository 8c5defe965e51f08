/*
 * Reads a written piece of music and renders it. The constructor first gathers parts, sections and
 * the order from the lines, then has each section in that order lay its notes in one list,
 * starting where the one before ended. Render hands the list to Performance, which plays it, and
 * sets the loudness. Everything is read and laid by the time the constructor returns, and a fault
 * leaves it as a ContentFault with file and line.
 */
namespace Mossmere.Stage;

/// One player of a score.
sealed record ScorePart(Instrument Instrument, InstrumentSettings Settings, float Db, float Pan, float Room, int Octave)
{
    public static ScorePart Read(string[] words)
    {
        var instrument = Instruments.Find(words[0]) ?? throw new FormatException($"no instrument is called '{words[0]}'{Near.Hint(words[0], Instruments.Names)}");
        var settings = new InstrumentSettings(instrument.Settings);
        // The words after the instrument are pairs of name and value. Instrument settings are
        // stored here; the part's own four are only let through, to be read by name below.
        for (var i = 1; i < words.Length; i += 2)
            if (Instruments.Settings.Contains(words[i])) settings.Set(words[i], [Words.After(words, words[i], 0)]);
            else if (words[i] is not ("db" or "pan" or "room" or "octave"))
                throw new FormatException($"'{words[i]}' is no setting of a part{Near.Hint(words[i], Instruments.Settings)}");
        // Pan and room are written in percent: "pan -50" becomes -.5, half way to the left.
        return new(instrument, settings, Words.After(words, "db", 0), Words.After(words, "pan", 0) / 100, Words.After(words, "room", 25) / 100, (int)Words.After(words, "octave", 4));
    }
}

/// A piece of music: parts, and sections of bars played in an order that leads back to its start, unless it is played only once.
sealed class Score
{
    const float Usual = -30, Tail = 2;

    readonly Dictionary<string, ScorePart> _parts = [];
    readonly Dictionary<string, ScoreSection> _sections = [];
    readonly List<ScoreNote> _notes = [];
    ScoreSection? _section;
    string[] _order = [];
    float _tempo = 90, _swing = .5f, _db, _seconds;
    int _beats = 4;
    bool _once;

    /// The first fault ends the reading.
    public Score(string file, string text)
    {
        var number = 0;
        try
        {
            foreach (var raw in text.Split('\n'))
            {
                number++;
                var line = Words.WithoutComment(raw);
                if (line != "") Read(line, number);
            }
            // Laid only after the last line is read, so the order may stand above the sections it
            // names. A name may come more than once, and its section is then laid again at the
            // later time.
            foreach (var name in _order)
            {
                if (!_sections.TryGetValue(name, out var section)) throw new FormatException($"no section is called '{name}'{Near.Hint(name, _sections.Keys)}");
                // Lay sets number to the line it is working on, so that a fault in a bar is
                // reported where it is written.
                _seconds = section.Lay(_seconds, _parts, _notes, ref number);
            }
            if (_seconds == 0) throw new FormatException("there is no music, or no order to play it in");
        }
        catch (FormatException fault) { throw new ContentFault(file, number, fault.Message); }
    }

    void Read(string line, int number)
    {
        var colon = line.IndexOf(':');
        var head = Words.Of(colon < 0 ? line : line[..colon]);
        var rest = colon < 0 ? "" : line[(colon + 1)..];
        switch (head)
        {
            // Words left out go back to their defaults, not to the values of an earlier tempo
            // line. A section takes over tempo, beats and swing when it begins, so this line has
            // to stand above it; loudness and "once" are not used before Render.
            case ["tempo", ..]:
                (_tempo, _beats, _swing) = (Words.After(head, "tempo", 90), (int)Words.After(head, "beats", 4), Words.After(head, "swing", 50) / 100);
                (_db, _once) = (Words.After(head, "db", 0), head.Contains("once"));
                break;
            case ["order"]:
                _order = Words.Of(rest);
                break;
            case ["part", var name] when Words.Of(rest) is { Length: > 0 } words:
                _parts[name] = ScorePart.Read(words);
                break;
            case ["section", var name, ..]:
                _section = new(Words.After(head, "tempo", _tempo), _beats, _swing, Words.After(head, "db", 0), Words.After(head, "slow", 0) / 100);
                if (!_sections.TryAdd(name, _section)) throw new FormatException($"section {name} is there twice");
                break;
            // A part's line goes to the section begun last, so both the part and a section have to
            // be declared above it.
            case [var name] when _section is not null && (name == "chords" || _parts.ContainsKey(name)):
                _section.Add(name, number, rest);
                break;
            default:
                throw new FormatException($"'{string.Join(' ', head)}' is no part{Near.Hint(head[0], _parts.Keys)}");
        }
    }

    public Recording Render()
    {
        // A piece that loops gets exactly the length of its sections, and Performance lets its end
        // ring into the start. One played once gets 2 seconds more for the last notes to ring, and
        // the fall is laid over them.
        var result = Performance.Of(_notes, (int)((_seconds + (_once ? Tail : 0)) * Sounds.Rate), !_once);
        if (_once) result.Fall(Tail);
        Finishing.SetLoudness(result, Usual + _db, whole: true);
        return result;
    }
}
