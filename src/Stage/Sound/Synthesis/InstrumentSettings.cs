namespace Mossmere.Stage;

/// What an instrument, or one layer of a recipe, is set to: words with numbers. What is not set comes from the basis.
sealed class InstrumentSettings(InstrumentSettings? basis = null)
{
    readonly Dictionary<string, float[][]> _values = [];

    public IEnumerable<string> Words => _values.Keys;

    public void Set(string word, params float[][] value) => _values[word] = value;

    public float[][] List(string word) => _values.TryGetValue(word, out var value) ? value : basis?.List(word) ?? [];

    public float this[string word, float otherwise = 0] => List(word) is [[var first, ..], ..] ? first : otherwise;

    /// The second number of a word that has two, such as how deep a vibrato is.
    public float Second(string word) => List(word) is [_, [var second, ..], ..] ? second : 0;
}
