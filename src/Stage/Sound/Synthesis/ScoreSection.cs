namespace Mossmere.Stage;

/// A note with its place in the piece, in seconds.
sealed record ScoreNote(ScorePart Part, float Key, float At, float Held, float Gain, float Strength)
{
    /// In samples.
    public int Place => (int)(At * Sounds.Rate);

    public void Play(Scratch scratch) =>
        Part.Instrument.Play(new([Pitch.FromKey(Key)], Held, Strength, 1, 1, Part.Settings, (int)(Key * 131)), scratch);
}

/// Some bars of a score: a line of chords, and a line for each part that plays.
sealed class ScoreSection(float tempo, int beats, float swing, float db, float slow)
{
    /// Words that sound together for a time, in beats.
    readonly record struct Beat(float At, float End, string[] Words);
    sealed record Line(int Number, string[] Bars);

    readonly Dictionary<string, Line> _lines = [];

    public void Add(string name, int number, string text)
    {
        if (!_lines.TryAdd(name, new(number, text.Trim().Trim('|').Split('|', StringSplitOptions.TrimEntries))))
            throw new FormatException($"{name} is there twice");
    }

    /// Turns the bars into notes and answers when the section ends. The number is that of the line being read.
    public float Lay(float start, Dictionary<string, ScorePart> parts, List<ScoreNote> notes, ref int number)
    {
        if (!_lines.TryGetValue("chords", out var chordLine)) throw new FormatException("a section has no chords");
        number = chordLine.Number;
        var bars = chordLine.Bars.Length;
        var chords = Share(chordLine, bars).ConvertAll(static beat => (beat.At, Chord: new Chord(beat.Words is [var name] ? name : ".")));
        foreach (var (name, line) in _lines)
        {
            if (name == "chords") continue;
            number = line.Number;
            if (bars % line.Bars.Length != 0) throw new FormatException($"{name} has {line.Bars.Length} bars, the chords have {bars}");
            var part = parts[name];
            var octave = part.Octave;
            var random = new Random(name.Length * 31 + (int)start);
            foreach (var beat in Share(line, bars))
            {
                var chord = chords.FindLast(chord => chord.At <= beat.At + .001f).Chord;
                var keys = beat.Words.SelectMany(word => Keys(word, chord, part.Octave, ref octave)).ToArray();
                float from = start + Time(beat.At, bars), held = start + Time(beat.End, bars) - from;
                AddNotes(notes, part, keys, from, held, beat.At, random);
            }
        }
        return start + Time(bars * beats, bars);
    }

    /// A section may slow down towards its end, as a singer breathes out.
    float Time(float at, int bars)
    {
        float whole = MathF.Floor(at), part = at - whole, total = bars * beats, beat = 60 / tempo;
        at = whole + (part < .5f ? part * 2 * swing : swing + (part - .5f) * 2 * (1 - swing));
        return slow == 0 ? at * beat : -total * beat * MathF.Log(1 - slow * at / total) / slow;
    }

    /// The words of a bar share its time evenly; a short line repeats.
    List<Beat> Share(Line line, int bars)
    {
        var result = new List<Beat>();
        for (var bar = 0; bar < bars; bar++) Share(line.Bars[bar % line.Bars.Length], bar * beats, beats, result);
        return result;
    }

    /// "_" holds the note before, "." rests, "[ ]" shares one place.
    static void Share(string text, float at, float length, List<Beat> result)
    {
        var words = Split(text);
        var step = length / Math.Max(1, words.Count);
        foreach (var word in words)
        {
            if (word[0] == '[') Share(word[1..].TrimEnd(']'), at, step, result);
            else if (word != "_") result.Add(new(at, at + step, word == "." ? [] : word.Split('+')));
            else if (result.Count > 0) result[^1] = result[^1] with { End = at + step };
            at += step;
        }
    }

    static List<string> Split(string text)
    {
        var words = new List<string>();
        for (int i = 0, from = 0, depth = 0; i <= text.Length; i++)
        {
            var letter = i < text.Length ? text[i] : ' ';
            depth += letter == '[' ? 1 : letter == ']' ? -1 : 0;
            if (i < text.Length && (letter != ' ' || depth > 0)) continue;
            if (i > from) words.Add(text[from..i]);
            from = i + 1;
        }
        return words;
    }

    static IEnumerable<int> Keys(string word, Chord chord, int low, ref int octave) =>
        char.IsDigit(word[0]) || word == "*" ? chord.Keys(word, low)
        : [Pitch.Key(word, ref octave) ?? throw new FormatException($"'{word}' is no note")];

    /// The first beat leans a little, high notes sing a little, no two are quite alike; who plucks several strings rolls them.
    void AddNotes(List<ScoreNote> notes, ScorePart part, int[] keys, float from, float held, float beat, Random random)
    {
        var instrument = part.Instrument;
        var lean = (beat % beats == 0 ? 1.12f : beat % 1 == 0 ? 1 : .9f) * (.94f + .12f * random.NextSingle());
        // What rings on by itself sounds the same however long it is written; who blows takes a little breath.
        held = instrument.RingsOut && part.Settings["damp"] == 0 ? 0 : MathF.Round(held * 18.8f) / 20;
        for (var i = 0; i < keys.Length; i++)
        {
            var sing = 1 + .01f * Math.Clamp(keys[i] - 12 * (part.Octave + 1) - 6, -12, 12);
            var late = (instrument.Kind == InstrumentKind.String ? i * .018f : 0) + (instrument.Kind == InstrumentKind.Blown ? 0 : .007f * random.NextSingle());
            var strength = MathF.Round(Math.Clamp(.6f * lean * sing, .2f, 1) * 8) / 8;
            notes.Add(new(part, keys[i], from + late, held, Samples.Gain(part.Db + db) * lean * sing / MathF.Sqrt(keys.Length), strength));
        }
    }
}
