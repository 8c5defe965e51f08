using System.Numerics;
using Mossmere.Game;
using Mossmere.Stage;

namespace Mossmere.Workshop;

/// What the rooms hide: `layouts/pieces.txt` names a piece of the collection book and the thing of the room that is invisible until it is found,
/// `home_FenHua house/pink_flower`. The table tells where that stands.
static class Pieces
{
    const string LayoutFile = "layouts/pieces.txt";

    public static string TableFile { get; } = ConfigTableAttribute.Of(ConfigTableType.RoomPuzzlePoint)!.loadPath;

    /// A row for every piece; those without a thing are hidden nowhere.
    public static string Table(string assets)
    {
        var rows = Enum.GetValues<HBRoomPuzzleType>().Where(piece => piece != HBRoomPuzzleType.none).ToDictionary(piece => piece, piece => new RoomPuzzlePointConfigModel { puzzleType = piece });
        var hidden = LayoutThing.LinesOf(File.ReadAllText(Path.Combine(assets, LayoutFile)));
        foreach (var room in hidden.GroupBy(line => line.Text.Split('_')[0])) Fill(rows, assets, Enum.Parse<RoomNameType>(room.Key, ignoreCase: true), room);
        return $"[\n{string.Join(",\n", rows.Values.Select(row => Records.ToText(row)))}\n]\n";
    }

    static void Fill(Dictionary<HBRoomPuzzleType, RoomPuzzlePointConfigModel> rows, string assets, RoomNameType room, IEnumerable<(int Number, string Text)> lines)
    {
        using var stage = new FreshStage(assets);
        new LayoutRoom(room).Build(File.ReadAllText(Path.Combine(assets, "layouts", $"{room}.txt")));
        foreach (var (number, line) in lines)
            if (line.Split(' ', StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries) is [var name, var path] && Enum.TryParse<HBRoomPuzzleType>(name, out var piece)
                && MyGlobal.Instance.activeRoom_Tf!.Child(path) is { } thing) Describe(rows[piece], thing);
            else Log.Error(new ContentFault(LayoutFile, number, $"no such piece, or nothing there: `{line}`").Message);
    }

    /// The piece stands in the middle of what is seen of the thing, which grows from its own foot.
    static void Describe(RoomPuzzlePointConfigModel row, Node thing)
    {
        var piece = new Node("book_piece", thing.Parent);
        var seen = thing.GetAllBelow<Drawable>().Where(part => part.Bounds.Size != default && part.Alpha > 0).Select(part => part.Bounds).Aggregate((one, other) => one.Join(other));
        piece.Position = seen.Centre.At(thing.Position.Z);
        row.roomPos = Rounded(piece.Position);
        row.localPos = Rounded(piece.LocalPosition);
        row.fitTfLPos = Rounded(piece.ToLocal(thing.Position));
        row.order = (thing.GetSortingOrder() ?? 0) + 1;
        row.parPath = SaveCtrl.GetHierarchyPath(piece);
        row.tarParPath = thing.Get<IEntityBase>()?.saveEntity.id is { baseId: > 0, insId: > 0 } own ? $"{own}?" : SaveCtrl.GetHierarchyPath(thing);
        row.parId = SaveCtrl.AnchorOf(row.tarParPath)!.Value;
        piece.Remove();
    }

    static Vector3 Rounded(Vector3 place) => new(MathF.Round(place.X, 2), MathF.Round(place.Y, 2), MathF.Round(place.Z, 2));
}
