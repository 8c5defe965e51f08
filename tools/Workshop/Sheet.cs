using System.Numerics;
using Mossmere.Stage;

namespace Mossmere.Workshop;

/// All pictures, or all templates, of a folder on one sheet, each with its name.
public static class Sheet
{
    /// Units from one thing to the next.
    const float Cell = 2.4f;
    const int WidestSheet = 3840;

    /// The folder is one of pictures, "food", or of templates, "templates/food".
    public static void Draw(string folder, string outFile)
    {
        using var stage = new FreshStage();
        Board.Lay();
        var things = Things(folder.TrimEnd('/'));
        if (things.Count == 0) throw new FormatException($"nothing is in `{folder}`");
        var columns = (int)MathF.Ceiling(MathF.Sqrt(things.Count * 16 / 9f));
        var rows = Math.Max((things.Count + columns - 1) / columns, columns * 9 / 16f);
        new Node("Camera").Add<Camera>().HalfHeight = rows * Cell / 2;
        for (var i = 0; i < things.Count; i++)
            Put(things[i], new((i % columns - (columns - 1) / 2f) * Cell, (rows / 2 - 0.5f - i / columns) * Cell));
        var width = (int)Math.Min(WidestSheet, rows * Cell * 100 * 16 / 9) / 16 * 16;
        Theatre.Step(() => Painter.Save(outFile, width, width * 9 / 16));
    }

    static List<Node> Things(string folder) => folder.StartsWith("templates")
        ? [.. Assets.Addresses(folder, ".xml").Select(address => Named(Assets.Load<Node>(address)?.Copy() ?? new Node("?"), address))]
        : [.. Assets.Addresses("art/" + folder, ".svg").Select(address => Pictured(address["art/".Length..]))];

    static Node Named(Node thing, string address)
    {
        thing.Name = address;
        // What the game would do with it needs a room.
        foreach (var part in thing.GetAllBelow<Component>(inactiveToo: true))
            if (part.GetType().Assembly != typeof(Component).Assembly) part.IsOn = false;
        return thing;
    }

    static Node Pictured(string address)
    {
        var node = new Node(address);
        node.Add<Sprite>().Picture = address;
        return node;
    }

    /// As big as it fits, but not much over its own size.
    static void Put(Node thing, Vector2 place)
    {
        var boxes = thing.GetAllBelow<Drawable>().ConvertAll(drawable => drawable.Bounds);
        var box = boxes.Count > 0 ? boxes.Aggregate((one, other) => one.Join(other)) : default;
        var scale = Math.Min(1.5f, Cell * 0.8f / Math.Max(0.1f, Math.Max(box.Size.X, box.Size.Y)));
        thing.LocalScale *= new Vector3(scale, scale, 1);
        thing.Position = (place + new Vector2(0, Cell * 0.06f) - (box.Centre - thing.Position.Flat()) * scale).At(0);
        Board.Label(thing.Name[(thing.Name.LastIndexOf('/') + 1)..], place - new Vector2(0, Cell * 0.43f), 22);
    }
}
