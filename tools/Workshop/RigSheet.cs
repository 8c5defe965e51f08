/*
 * Draws rigs in a grid and saves the picture. Cells decides which rig, animation and moment each
 * cell gets, Draw divides the sheet by their count, and Show fits each rig into its cell and poses
 * it.
 */
using System.IO.Enumeration;
using System.Numerics;
using Mossmere.Stage;

namespace Mossmere.Workshop;

/// Rigs on one sheet, for makers to look at: all of `rigs/figures/animal_*` in one animation, all animations of one rig, or one animation from moment to moment.
public static class RigSheet
{
    /// <summary>
    /// Moments run from 0 to 23/24 of the animation; its very end is not drawn.
    /// </summary>
    const int Moments = 24;

    public static void Draw(string address, string animation, string file)
    {
        using var stage = new FreshStage();
        Board.Lay();
        new Node("camera").Add<Camera>();
        var cells = Cells(address, animation).ToList();
        if (cells.Count == 0) throw new FormatException($"nothing to see of {address}");
        // Makes cells nearly square on a 16:9 sheet: 24 cells give 6.53, so 7 columns and 4 rows,
        // each cell about 2.74 by 2.7.
        var columns = (int)Math.Ceiling(Math.Sqrt(cells.Count * 16 / 9.0));
        var rows = (cells.Count + columns - 1) / columns;
        var cell = new Vector2(19.2f / columns, 10.8f / rows);
        for (var i = 0; i < cells.Count; i++)
            Show(cells[i], Bounds.Around(new(-9.6f + cell.X * (i % columns + 0.5f), 5.4f - cell.Y * (i / columns + 0.5f)), cell));
        Painter.Save(file);
    }

    static IEnumerable<(string File, string Animation, float Moment)> Cells(string address, string animation)
    {
        // A pattern goes first, and an empty animation then leaves the choice to Show, which takes
        // each rig's first.
        if (address.Contains('*'))
        {
            foreach (var file in Assets.Addresses("rigs", ".rig").Where(file => FileSystemName.MatchesSimpleExpression(address, file)))
                yield return (file, animation, 0.6f);
            yield break;
        }
        // Made only to read its names, and removed so that it is not in the picture.
        var model = Make(address);
        var names = model.Names;
        model.Node.Remove();
        if (animation == "") foreach (var name in names) yield return (address, name, 0.6f);
        else for (var i = 0; i < Moments; i++) yield return (address, animation, (float)i / Moments);
    }

    static Rig Make(string file)
    {
        var rig = new Node(Path.GetFileName(file)).Add<Rig>();
        rig.File = file;
        return rig;
    }

    /// As large as fits, with its name beneath.
    static void Show((string File, string Animation, float Moment) wanted, Bounds cell)
    {
        var rig = Make(wanted.File);
        var room = cell.Size - new Vector2(0.1f, 0.5f);
        var size = rig.Bounds.Size;
        // Measured before the animation plays, so the moments of one rig share a size. A rig of 4
        // by 2 in a room of 2.64 by 2.2 gets 0.66 * 0.9 = 0.594; the floor of 0.1 prevents
        // division by zero.
        rig.Node.LocalScale = new(Math.Min(1.6f, Math.Min(room.X / Math.Max(0.1f, size.X), room.Y / Math.Max(0.1f, size.Y))) * new Vector2(0.9f), 1);
        // Needs the scale set first, since the bounds are read again here.
        rig.Node.Position = (cell.Centre + new Vector2(0, 0.15f) - rig.Bounds.Centre).At(0);
        var name = wanted.Animation != "" ? wanted.Animation : rig.Names.FirstOrDefault() ?? "";
        if (name != "" && rig.Play(name, blend: 0) is { } play) play.Time = wanted.Moment * play.Length;
        Board.Label($"{rig.Node.Name} {name}", new(cell.Centre.X, cell.Min.Y + 0.15f), 18);
    }
}
