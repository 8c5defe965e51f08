using System.Numerics;
using Mossmere.Stage;

namespace Mossmere.Workshop;

/// One thing of a room's layout file: `food/apple 640 800 0.8 -10 order=3`, which is a kind, the pixels of the room's picture
/// from its upper left, the scale, the degrees, and fields of its components. Everything after the kind may be left out.
/// A deeper line lies in the thing above it; `Board1: food/apple` lies in that thing's child Board1.
sealed record LayoutThing(int Line, int Depth, string Child, string Kind, float[] Numbers, (string Field, string Text)[] Fields)
{
    public Vector2? At => Numbers.Length > 1 ? new(Numbers[0], Numbers[1]) : null;
    public float? Scale => Numbers.Length > 2 ? Numbers[2] : null;
    public float? Degrees => Numbers.Length > 3 ? Numbers[3] : null;

    /// Of any file among the layouts, with their numbers. Empty ones and comments say nothing.
    public static IEnumerable<(int Number, string Text)> LinesOf(string text) =>
        text.Split('\n').Index().Where(line => line.Item.Trim() is not ("" or ['#', ..])).Select(line => (line.Index + 1, line.Item));

    /// What is wrong in the file is logged with its line and left out.
    public static IEnumerable<LayoutThing> ReadAll(string file, string text)
    {
        foreach (var (number, line) in LinesOf(text))
        {
            LayoutThing thing;
            try { thing = Read(number, line); }
            catch (FormatException fault)
            {
                Log.Error(new ContentFault(file, number, fault.Message).Message);
                continue;
            }
            yield return thing;
        }
    }

    static LayoutThing Read(int number, string line)
    {
        var depth = line.Length - line.TrimStart().Length;
        var words = line.Split(' ', StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries).ToList();
        var child = "";
        if (words[0].EndsWith(':'))
        {
            child = words[0][..^1];
            words.RemoveAt(0);
        }
        if (words.Count == 0) throw new FormatException("the kind of thing is missing");
        var fields = words.Skip(1).Where(word => word.Contains('=')).Select(word => (word[..word.IndexOf('=')], word[(word.IndexOf('=') + 1)..])).ToArray();
        var numbers = words.Skip(1).Where(word => !word.Contains('=')).Select(Templates.Number).ToArray();
        if (numbers.Length is 1 or > 4) throw new FormatException("numbers are x y, then perhaps the scale and the degrees");
        return new(number, depth, child, words[0], numbers, fields);
    }
}
