using System.Globalization;

namespace Mossmere.Stage;

/// Numbers in whatever makers write: the same in every country, and never infinite.
static class Numbers
{
    static readonly char[] _gaps = [' ', ',', '\t', '\n', '\r'];

    public static bool TryRead(string text, out float number) =>
        float.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out number) && float.IsFinite(number);

    public static float Read(string text) => TryRead(text, out var number) ? number : throw new FormatException($"`{text}` is no number");

    /// Set apart by blanks or commas.
    public static float[] ReadAll(string text, int least, int most)
    {
        var numbers = Array.ConvertAll(Words(text), Read);
        return numbers.Length >= least && numbers.Length <= most ? numbers
            : throw new FormatException($"`{text}` should be {(least == most ? "" : $"{least} to ")}{most} numbers");
    }

    public static string[] Words(string text) => text.Split(_gaps, StringSplitOptions.RemoveEmptyEntries);
}
