namespace Mossmere.Game;

/// A figure that the magic circle knows, and what it gives.
public sealed class ML_MagicCircleData
{
    public int tarBaseId;
    /// Of a garment.
    public string clothesName = "";
    /// Its lines: "01-12-20" is a triangle.
    public string lines = "";

    public List<ML_MagicCircle.Int2> circlePoints => field ??= circlePointsParser(lines);

    public static List<ML_MagicCircle.Int2> circlePointsParser(string text) =>
        [.. text.Split('-', StringSplitOptions.RemoveEmptyEntries).Select(line => new ML_MagicCircle.Int2(line[0] - '0', line[1] - '0'))];
}

public sealed partial class MagicLaneConfigModel
{
    public List<ML_MagicCircleData> circleData = [];
}
