using System.Numerics;
using Mossmere.Stage;

namespace Mossmere.Game;

/// A hidden piece on its room's page: its shape, and where it waits on the tray, smaller where many wait.
public sealed record PuzzleConfig(HBRoomPuzzleType puzzleType, Sprite tarPuzzleSR, Vector3 defLPos, float defScale);

/// A piece that the child has found.
public sealed record HBPuzzleDetail(PuzzleConfig puzzleConfig, HBPuzzleCollectData collectData);

/// The shapes of all pieces that a room hides. Its object's name is the room's word in the names of the pieces.
[NeedsComponent(typeof(Frame))]
public sealed class HB_RoomCard : Component
{
    /// Pixels that a piece may be wide and high, and between two rows on the tray.
    const float PieceSize = 120, Gap = 14;
    static readonly Color _dark = new(0, 0, 0, 160 / 255f);

    public string headerStr_en = "";
    public float headFontSize_en = 40;
    [Names(AssetKind.Picture)] public string roomThumbSpr = "", frameSpr = "";

    public List<PuzzleConfig> puzzleConfigs { get; } = [];
    /// In the order in which they were found.
    public List<HBPuzzleDetail> puzzleDetails { get; private set; } = [];

    public void Init(HB_RoomBan tray)
    {
        var rows = UI_HandBook.handBookConfigModels.FindAll(row => row.roomPuzzleSprName != "" && row.puzzleType.ToString().StartsWith(Node.Name + "_", StringComparison.Ordinal));
        var area = tray.Node.Get<Frame>()!.Local;
        var (places, rests) = (PlacesAsInRoom(rows), Places(area, rows.Count));
        // Narrow ones may stand close together, but none on another: a cage on a candle would look like a lamp.
        var scale = MathF.Min(1, MathF.Min(MathF.Sqrt(area.Size.X * area.Size.Y / rows.Count), area.Size.Y / Rows(area, rows.Count) - Gap) / PieceSize);
        foreach (var (i, row) in rows.Index())
        {
            var shape = MakeShape(row, places[row]);
            var foot = shape.Node.LocalPosition.Flat() - places[row];
            puzzleConfigs.Add(new(row.puzzleType, shape, (rests[i] + scale * foot).At(-0.01f * i), scale));
        }
        puzzleDetails = [.. from found in SaveManager.Instance.DataInfo.collectRoomHBInfo.DistinctBy(found => found.puzzleType)
                            let config = puzzleConfigs.Find(config => config.puzzleType == found.puzzleType) where config is not null select new HBPuzzleDetail(config, found)];
    }

    Sprite MakeShape(HandBookConfigModel row, Vector2 place)
    {
        var node = new Node(row.puzzleType.ToString(), Node) { Layer = SceneProperty.UiLayer };
        node.Add<Frame>();
        var shape = node.Add<Sprite>();
        shape.Picture = row.roomPuzzleSprName;
        Portrait.Fit(shape, place, new(PieceSize));
        return shape;
    }

    /// What hides on the left of the room is on the left of the card, what hides high up is above; none covers another.
    Dictionary<HandBookConfigModel, Vector2> PlacesAsInRoom(List<HandBookConfigModel> rows)
    {
        var card = Node.Get<Frame>()!.Local;
        var columns = Columns(card, rows.Count);
        var hidden = HB_RoomPuzzleTar.roomPuzzlePointConfigModelsList.ToDictionary(point => point.puzzleType, point => point.roomPos);
        var fromLeft = rows.OrderBy(row => hidden.GetValueOrDefault(row.puzzleType).X).Index().GroupBy(row => row.Index * columns / rows.Count, row => row.Item);
        var places = new Dictionary<HandBookConfigModel, Vector2>();
        foreach (var column in fromLeft)
            foreach (var (i, row) in column.OrderByDescending(row => hidden.GetValueOrDefault(row.puzzleType).Y).Index())
                places[row] = new Vector2(card.Min.X, card.Max.Y) + card.Size * new Vector2((column.Key + 0.5f) / columns, -(i + 0.5f) / column.Count());
        return places;
    }

    static int Rows(Bounds area, int count) => Math.Max(1, (int)MathF.Round(MathF.Sqrt(count * area.Size.Y / area.Size.X)));

    static int Columns(Bounds area, int count) => Math.Max(1, (count + Rows(area, count) - 1) / Rows(area, count));

    /// Rows of places as evenly as they go into an area.
    static List<Vector2> Places(Bounds area, int count)
    {
        var columns = Columns(area, count);
        var cell = area.Size / new Vector2(columns, Rows(area, count));
        return [.. Enumerable.Range(0, count).Select(i => new Vector2(area.Min.X, area.Max.Y) + cell * new Vector2(i % columns + 0.5f, -(i / columns + 0.5f)))];
    }

    /// What has been laid in its place is there in full colour, the rest are dark shapes.
    public void ShowPlaced()
    {
        foreach (var config in puzzleConfigs)
            config.tarPuzzleSR.Tint = puzzleDetails.Exists(detail => detail.puzzleConfig == config && detail.collectData.isFinPuzzle) ? Color.White : _dark;
    }
}
