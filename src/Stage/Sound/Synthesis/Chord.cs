/*
 * Parses a chord name into root, bass and intervals, and hands out keys for the words of a score.
 * The constructor throws a FormatException for a name it cannot read, so Keys works on a complete
 * chord.
 */
namespace Mossmere.Stage;

/// The chord that stands over a place in a score, such as "Am7" or "F/A".
sealed class Chord
{
    static readonly (string Name, int[] Tones)[] _kinds =
    [
        ("", [0, 4, 7]), ("m", [0, 3, 7]), ("7", [0, 4, 7, 10]), ("m7", [0, 3, 7, 10]), ("maj7", [0, 4, 7, 11]), ("6", [0, 4, 7, 9]),
        ("m6", [0, 3, 7, 9]), ("add9", [0, 2, 4, 7]), ("sus2", [0, 2, 7]), ("sus4", [0, 5, 7]), ("dim", [0, 3, 6]),
    ];

    readonly int _root, _bass;
    readonly int[] _tones;

    public Chord(string name)
    {
        var halves = name.Split('/');
        // A sharp or flat belongs to the root: "Bb7" splits into "Bb" and "7".
        var letters = halves[0] is [_, '#' or 'b', ..] ? 2 : 1;
        _root = Tone(halves[0][..letters]) ?? throw Fault(name);
        _bass = halves.Length > 1 ? Tone(halves[1]) ?? throw Fault(name) : _root;
        // An unknown kind finds the default tuple, whose Tones are null, and so ends in the fault.
        _tones = _kinds.FirstOrDefault(kind => kind.Name == halves[0][letters..]).Tones ?? throw Fault(name);
    }

    static FormatException Fault(string name) => new($"'{name}' is no chord");

    static int? Tone(string letters)
    {
        var octave = 0;
        return Pitch.Key(letters, ref octave);
    }

    /// "0" the bass; "1", "2" ... the chord's notes upwards, lying close together; "*" all of them.
    public IEnumerable<int> Keys(string word, int octave)
    {
        var low = 12 * (octave + 1);
        if (word == "0") return [low + Above(_bass)];
        // Each note is folded into one octave before sorting, which may turn the chord over: root
        // 5 with 0, 4, 7 in octave 4 gives 60, 65, 69.
        var keys = _tones.Select(tone => low + Above(_root + tone)).Order().ToArray();
        if (word == "*") return keys;
        var number = (int)Words.Number(word) - 1;
        // Numbers beyond the chord climb by octaves: "4" of a triad is its lowest note, 12 keys
        // up.
        return [keys[number % keys.Length] + 12 * (number / keys.Length)];
    }

    /// <summary>
    /// The remainder of a negative key is negative in C#, so -1 needs the second step to become 11.
    /// </summary>
    static int Above(int key) => (key % 12 + 12) % 12;
}
