using System.Globalization;
using System.Numerics;

namespace Mossmere.Game;

/// Where a hidden book piece waits in its room.
public sealed class RoomPuzzlePointConfigModel : IConfigModel
{
    public HBRoomPuzzleType puzzleType;
    /// What the piece stands in for; hidden while the piece waits.
    public string tarParPath = "";
    public Vector3 localPos;
    public int order;
    /// The thing whose coming brings the piece.
    public Id parId;
    public string parPath = "";
    /// Where its fitting child is.
    public Vector3 fitTfLPos;
    /// Where it is in the whole room.
    public Vector3 roomPos;

    /// "(1.5, -2, 0)"
    public static Vector3 localPosParser(string text) => ToVector(text);
    public static Vector3 fitTfLPosParser(string text) => ToVector(text);

    /// "7001-4001"
    public static Id parIdParser(string text) => text.Split('-') is [var kind, var number] ? new(int.Parse(kind), int.Parse(number)) : Id.None;

    static Vector3 ToVector(string text)
    {
        var numbers = text.Trim('(', ')').Split(',').Select(part => float.Parse(part.Trim(), CultureInfo.InvariantCulture)).ToArray();
        return new(numbers[0], numbers[1], numbers[2]);
    }
}
