/*
 * Reads the text of one layer and deals out its notes. The constructor finds the instrument or
 * recipe in the first word, then lets Read take the rest, and fills in what was left at 0.
 * RecipeBook.Mix afterwards runs through Events for times and pitch curves and, for an instrument,
 * turns each into a Note. Both methods draw from the random they are given, so the same seed gives
 * the same layer.
 */
namespace Mossmere.Stage;

/// One layer of a recipe: an instrument (or another recipe), the notes it plays and how.
sealed class RecipeLayer
{
    static readonly string[] _words = ["at", "for", "every", "over", "by", "db", "any", "soft", "hard", "short", "long", "dull", "bright", "say"];

    /// <summary>
    /// Chords in the order written, each a set of pitch curves that sound together. A rest is an
    /// empty chord: it sounds nothing but takes its turn in time.
    /// </summary>
    readonly List<float[][]> _notes = [];
    readonly InstrumentSettings _settings;
    float _at, _every, _over, _for, _ring = 1, _bright = 1, _strength = .7f;
    int _times = 1;
    bool _any;
    string _say = "";

    /// What sounds: this or a recipe.
    public Instrument? Instrument { get; }
    public Recipe? Recipe { get; }
    public float By { get; private set; }
    public float Gain { get; private set; } = 1;

    public RecipeLayer(string text, Func<string, Recipe> recipe)
    {
        var words = Words.Of(text);
        Instrument = Instruments.Find(words[0]);
        if (Instrument is null) Recipe = recipe(words[0]);
        _settings = new(Instrument?.Settings);
        // Taken before the words are read, so that "for" in the text overrides the instrument's
        // own length.
        _for = _settings["for"];
        for (var i = 1; i < words.Length; i++) Read(words, ref i);
        if (_for == 0) _for = .3f;
        // Without "every", held notes follow one another end to end, while other sounds come .09
        // seconds apart.
        if (_every == 0) _every = Math.Max(.09f, Instrument is { IsHeld: true } ? _for : 0);
    }

    void Read(string[] words, ref int i)
    {
        var word = words[i];
        switch (word)
        {
            case "at": _at = Next(words, ref i); break;
            case "for": _for = Next(words, ref i); break;
            case "every": _every = Next(words, ref i); break;
            case "over": _over = Next(words, ref i); break;
            case "by": By = Next(words, ref i); break;
            case "db": Gain *= Samples.Gain(Next(words, ref i)); break;
            case "any": _any = true; break;
            // Strength is set outright but gain is multiplied, so "soft" works together with "db"
            // in either order.
            case "soft": (_strength, Gain) = (.35f, Gain * .6f); break;
            case "hard": (_strength, Gain) = (1, Gain * 1.3f); break;
            case "short": _ring *= .5f; break;
            case "long": _ring *= 2; break;
            case "dull": _bright *= .6f; break;
            case "bright": _bright *= 1.5f; break;
            case "say" when i + 1 < words.Length && Speaking.CanSay(words[i + 1]): _say = words[++i]; break;
            case ['x', >= '1' and <= '9', ..]: _times = (int)Words.Number(word[1..]); break;
            default:
                if (Pitch.TryChord(word, out var chord)) _notes.Add(chord);
                else if (Instruments.Settings.Contains(word)) _settings.Set(word, [Next(words, ref i)]);
                else throw new FormatException($"'{word}' is no word for a layer{Near.Hint(word, _words.Concat(Instruments.Settings))}");
                break;
        }
    }

    /// <summary>
    /// On a missing number i has not moved, so the message names the word that wanted it.
    /// </summary>
    static float Next(string[] words, ref int i) =>
        i + 1 < words.Length ? Words.Number(words[++i]) : throw new FormatException($"'{words[i]}' wants a number");

    /// <summary>
    /// Plainly played, "C5 E5 x3" gives 6 turns, the line three times over. With "any" or "over"
    /// the x is the whole count, here 3, and without an x there are as many turns as chords.
    /// </summary>
    int Count => _any || _over > 0 ? _times > 1 ? _times : Math.Max(1, _notes.Count) : Math.Max(1, _notes.Count) * _times;

    /// When each note sounds: one after the other, or strewn over a time.
    public IEnumerable<(float At, float[] Curve)> Events(Random random)
    {
        for (var i = 0; i < Count; i++)
        {
            // Strewn notes each get a slot of their own and fall by chance within it: with 4 over
            // 2 seconds, the second comes between .5 and 1. This keeps them in order and stops
            // them from bunching up.
            var time = _at + (_over > 0 ? _over * (i + random.NextSingle()) / Count : i * _every);
            if (_notes.Count == 0) yield return (time, []);
            else foreach (var curve in _notes[_any ? random.Next(_notes.Count) : i % _notes.Count]) yield return (time, curve);
        }
    }

    /// The note an instrument plays. Untuned things differ a little in pitch from one time to the next.
    public Note Note(float[] curve, float shift, Random random, int seed)
    {
        // In semitones, up to "spread" either way. A single sound with a named pitch strays only a
        // fifth as far, so that it stays near what was asked for.
        var loose = _settings["spread"] * (2 * random.NextSingle() - 1) * (Count > 1 || curve.Length == 0 ? 1 : .2f);
        shift *= MathF.Pow(2, loose / 12);
        float[] pitch = curve.Length == 0 ? [_settings["pitch"] * shift] : [.. curve.Select(hz => hz * shift)];
        return new(pitch, _for, _strength, _ring, _bright, _settings, seed, _say);
    }
}
