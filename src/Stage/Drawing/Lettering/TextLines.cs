using SkiaSharp;

namespace Mossmere.Stage;

/// Words set in lines, in units of the letters.
sealed class TextLines
{
    /// The character without its accent: moss hangs as low on both.
    readonly record struct Placed(char Character, Letter Letter, float X);

    readonly float _spacing;
    /// Lines are painted beside the game, which goes on changing the letters it knows.
    readonly List<(List<Placed> Letters, float Width)> _placed;

    /// Breaks lines where they grow wider than a width; 0 = only where the words say so.
    public TextLines(string words, float width, float spacing)
    {
        _spacing = spacing;
        Lines = [.. words.Replace("\r", "").Split('\n').SelectMany(part => width > 0 ? Wrapped(part, width) : [part])];
        _placed = Lines.ConvertAll(Place);
        Widths = _placed.ConvertAll(line => line.Width);
        Width = Widths.Count > 0 ? Widths.Max() : 0;
    }

    public List<string> Lines { get; }
    public List<float> Widths { get; }
    public float Width { get; }

    IEnumerable<string> Wrapped(string text, float width)
    {
        var line = "";
        foreach (var piece in Pieces(text))
        {
            if (line.Length > 0 && Place((line + piece).TrimEnd()).Width > width)
            {
                yield return line.TrimEnd();
                line = "";
            }
            line += piece;
        }
        yield return line.TrimEnd();
    }

    /// Words with the blank behind them; scripts without blanks may break anywhere.
    static IEnumerable<string> Pieces(string text)
    {
        var start = 0;
        for (var i = 0; i < text.Length; i++)
            if (text[i] == ' ' || text[i] >= '\u2e80')
            {
                yield return text[start..(i + 1)];
                start = i + 1;
            }
        if (start < text.Length) yield return text[start..];
    }

    (List<Placed> Letters, float Width) Place(string line)
    {
        var (x, placed) = (0f, new List<Placed>(line.Length));
        for (var i = 0; i < line.Length; i++)
        {
            var letter = Letters.Of(line[i]);
            if (i > 0) x += Letters.Kern(line[i - 1], line[i]) + _spacing;
            placed.Add(new(Letters.BaseOf(line[i]), letter, x));
            x += letter.Width;
        }
        return (placed, x);
    }

    /// A whole line as strokes and as solid shapes. Hopping letters stand a little aslant, each in its own way.
    public (SKPath Strokes, SKPath Solids) Shape(int line, bool hopping)
    {
        using var strokes = new SKPathBuilder();
        using var solids = new SKPathBuilder();
        var hop = 0;
        foreach (var (character, letter, x) in _placed[line].Letters)
        {
            var (turn, lift) = hopping ? _hops[hop % _hops.Length] : default;
            if (character != ' ') hop++;
            var place = SKMatrix.CreateTranslation(x, lift).PreConcat(SKMatrix.CreateRotationDegrees(turn, letter.Width / 2, -40));
            (letter.IsSolid ? solids : strokes).AddPath(letter.Shape, in place, SKPathAddMode.Append);
        }
        return (strokes.Detach(), solids.Detach());
    }

    static readonly (float Turn, float Lift)[] _hops = [(-3, 0), (2, -3), (-2, 2), (3, -2), (-1, 1), (2, -2), (-3, 1)];

    /// The lower edge of the moss on a headline: scallops, lower on tall letters than on small ones.
    public SKPath Moss(int line)
    {
        const string Tall = "bdfhklßłABCDEFGHIJKLMNOPQRSTUVWXYZÆØŒŁ0123456789!?";
        var (letters, width) = _placed[line];
        using var path = new SKPathBuilder();
        path.MoveTo(-40, -170);
        path.LineTo(-40, -78);
        var x = -40f;
        for (var k = 0; x < width + 40; k++)
        {
            var here = letters.FindLast(letter => letter.Character != ' ' && letter.X <= x + 12).Character;
            if (here == 0 && letters.Count > 0) here = letters[0].Character;
            var (y, step) = (Tall.Contains(here) ? -78 : -47, 12 + k * 7 % 5);
            path.CubicTo(x + 1, y + 13, x + step - 1, y + 12 + k % 3, x + step, y);
            x += step;
        }
        path.LineTo(x, -170);
        path.Close();
        return path.Detach();
    }
}
