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
    static readonly Color _dark = new(0, 0, 0, 160 / 255f);

    public string headerStr_en = "";
    public float headFontSize_en = 40;
    [Names(AssetKind.Picture)] public string roomThumbSpr = "", frameSpr = "";
    /// Pixels that a piece may be wide and high.
    public float pieceSize = 120;

    public List<PuzzleConfig> puzzleConfigs { get; } = [];
    /// In the order in which they were found.
    public List<HBPuzzleDetail> puzzleDetails { get; private set; } = [];

    public void Init(HB_RoomBan tray)
    {
        var rows = UI_HandBook.handBookConfigModels.FindAll(row => row.roomPuzzleSprName != "" && row.puzzleType.ToString().StartsWith(Node.Name + "_", StringComparison.Ordinal));
        var area = tray.Node.Get<Frame>()!.Local;
        var (places, rests) = (Places(Node.Get<Frame>()!.Local, rows.Count), Places(area, rows.Count));
        var scale = MathF.Min(1, MathF.Sqrt(area.Size.X * area.Size.Y / rows.Count) / pieceSize);
        foreach (var (i, row) in rows.Index())
        {
            var shape = MakeShape(row, places[i]);
            var foot = shape.Node.LocalPosition.Flat() - places[i];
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
        Portrait.Fit(shape, place, new(pieceSize));
        return shape;
    }

    /// Rows of places as evenly as they go into an area.
    static List<Vector2> Places(Bounds area, int count)
    {
        var rows = Math.Max(1, (int)MathF.Round(MathF.Sqrt(count * area.Size.Y / area.Size.X)));
        var columns = Math.Max(1, (count + rows - 1) / rows);
        var cell = area.Size / new Vector2(columns, rows);
        return [.. Enumerable.Range(0, count).Select(i => new Vector2(area.Min.X, area.Max.Y) + cell * new Vector2(i % columns + 0.5f, -(i / columns + 0.5f)))];
    }

    /// What has been laid in its place is there in full colour, the rest are dark shapes.
    public void ShowPlaced()
    {
        foreach (var config in puzzleConfigs)
            config.tarPuzzleSR.Tint = puzzleDetails.Exists(detail => detail.puzzleConfig == config && detail.collectData.isFinPuzzle) ? Color.White : _dark;
    }
}
