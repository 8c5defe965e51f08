/*
 * Turns the words of recipes and scores into pitches. TryChord reads a chord through Hz, which
 * takes a plain number as hertz and passes a note name on to Key; FromKey turns the piano key into
 * hertz.
 */
namespace Mossmere.Stage;

static class Pitch
{
    /// "880", "C5", "C5+E5" together, "400>700>300" gliding, "." a rest.
    public static bool TryChord(string word, out float[][] chord)
    {
        chord = [];
        if (word == ".") return true;
        var parsed = word.Split('+').Select(static note => note.Split('>').Select(Hz).ToArray()).ToArray();
        // Hz answers 0 for a word it can't read, so one bad word refuses the whole chord.
        if (parsed.Any(static note => note.Any(static hz => hz <= 0))) return false;
        chord = parsed;
        return true;
    }

    static float Hz(string word)
    {
        if (Numbers.TryRead(word, out var hz)) return hz;
        var octave = 0;
        return Key(word, ref octave) is { } key && char.IsDigit(word[^1]) ? FromKey(key) : 0;
    }

    public static float FromKey(float key) => 440 * MathF.Pow(2, (key - 69) / 12);

    /// The piano key of a note such as "c#5"; without a number it stays in the octave given.
    public static int? Key(string word, ref int octave)
    {
        // The place of the letter is its step above C, with blanks for the black keys: "a4" gives
        // 12 * 5 + 9 = 69, which FromKey turns into 440.
        var tone = word == "" ? -1 : "c d ef g a b".IndexOf(char.ToLowerInvariant(word[0]));
        if (tone < 0) return null;
        var rest = word[1..];
        if (rest is ['#' or 'b', ..]) (tone, rest) = (tone + (rest[0] == '#' ? 1 : -1), rest[1..]);
        if (rest != "" && !int.TryParse(rest, out octave)) return null;
        return 12 * (octave + 1) + tone;
    }
}
