namespace Mossmere.Stage;

/// Reading the words of recipes and scores. Whatever is wrong with them is a FormatException; who reads the file adds the line.
static class Words
{
    public static string[] Of(string text) => text.Split(' ', StringSplitOptions.RemoveEmptyEntries);

    public static string WithoutComment(string line) => line.Split("//")[0].TrimEnd();

    public static float Number(string word) => Numbers.TryRead(word, out var number) ? number : throw new FormatException($"'{word}' is no number");

    /// The number that follows a word.
    public static float After(string[] words, string word, float otherwise)
    {
        var at = Array.IndexOf(words, word);
        if (at < 0) return otherwise;
        return at + 1 < words.Length ? Number(words[at + 1]) : throw new FormatException($"'{word}' wants a number");
    }
}
