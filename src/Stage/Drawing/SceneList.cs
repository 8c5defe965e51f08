using System.Numerics;

namespace Mossmere.Stage;

/// Reads a scene that a maker wrote as a list: "picture x y [scale] [degrees]", in pixels from the upper left corner of the screen,
/// later lines in front. Pictures are files seen from the list's own folder.
public static class SceneList
{
    /// Hangs one object for each line below a parent, which should stand in the middle of the screen.
    public static void Build(string file, string text, Node parent)
    {
        var line = 0;
        foreach (var row in text.Split('\n'))
        {
            line++;
            var words = row.Split('#')[0].Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries);
            if (words.Length == 0) continue;
            try
            {
                if (words.Length is < 3 or > 5) throw new FormatException("a line is: picture x y [scale] [degrees]");
                Place(AddressOf(file, words[0]), Element.Numbers(string.Join(' ', words[1..]), 2, 4), parent);
            }
            catch (FormatException fault) { throw new ContentFault(file, line, fault.Message); }
        }
    }

    static void Place(string address, float[] numbers, Node parent)
    {
        if (!Pictures.Exists(address)) throw new FormatException($"no picture `{address}`");
        var node = new Node(address, parent)
        {
            LocalPosition = new((numbers[0] - Camera.ScreenWidth / 2) / 100, (Camera.ScreenHeight / 2 - numbers[1]) / 100, 0),
            LocalTurn = numbers.Length > 3 ? -numbers[3] : 0,
        };
        if (numbers.Length > 2) node.LocalScale = new(numbers[2], numbers[2], 1);
        node.Add<Sprite>().Picture = address;
    }

    /// "../props/table.svg" in the list ui/panel.txt is the picture props/table.
    static string AddressOf(string file, string picture)
    {
        var path = new Stack<string>(file.Split('/')[..^1]);
        foreach (var part in picture.EndsWith(".svg") ? picture[..^4].Split('/') : picture.Split('/'))
            if (part == "..") path.TryPop(out _);
            else path.Push(part);
        return string.Join('/', path.Reverse());
    }
}
