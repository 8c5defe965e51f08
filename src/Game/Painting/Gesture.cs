using System.Globalization;
using System.Xml;

namespace Mossmere.Game;

/// A shape to be known, from a gesture file: `Gesture` with a Name, in it a `Stroke` before each line's `Point`s with X and Y, y down.
public sealed record Gesture(string Name, ShapeCloud Shape, IReadOnlyList<DrawnPoint> Points)
{
    /// Characters; no drawing needs more, and files may come from anywhere.
    public const int LongestFile = 1 << 20;

    /// Throws FormatException or XmlException.
    public static Gesture Read(string text)
    {
        var safely = new XmlReaderSettings { DtdProcessing = DtdProcessing.Prohibit, XmlResolver = null, MaxCharactersInDocument = LongestFile };
        using var reader = XmlReader.Create(new StringReader(text), safely);
        var (name, stroke, points) = ("", -1, new List<DrawnPoint>());
        while (reader.Read())
            if (reader.NodeType != XmlNodeType.Element) continue;
            else if (reader.Name == "Gesture") name = reader.GetAttribute("Name") ?? "";
            else if (reader.Name == "Stroke") stroke++;
            else if (reader.Name == "Point") points.Add(new(Number(reader, "X"), Number(reader, "Y"), stroke));
        if (name.LastIndexOf('~') is >= 0 and var end) name = name[..end];
        return new(name.Replace('_', ' '), ShapeCloud.Of(points) ?? throw new FormatException("draws nothing"), points);
    }

    static float Number(XmlReader reader, string attribute) =>
        float.TryParse(reader.GetAttribute(attribute), NumberStyles.Float, CultureInfo.InvariantCulture, out var number) && float.IsFinite(number)
            ? number : throw new FormatException($"a point's {attribute} is no number");
}
