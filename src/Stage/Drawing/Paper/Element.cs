/*
 * Turns XML text into a tree of elements that remember their line. The outer `Read` opens the text
 * and turns XML faults into a `ContentFault`; the inner one calls itself for each child.
 * Attributes stay text until `Number` or `List` is asked for them.
 */
using System.Xml;

namespace Mossmere.Stage;

/// One element of a picture file, with the line it stands in.
sealed class Element(string tag, int line)
{
    readonly Dictionary<string, string> _attributes = [];

    public string Tag { get; } = tag;
    public int Line { get; } = line;
    public List<Element> Inside { get; } = [];
    public IEnumerable<string> Attributes => _attributes.Keys;
    public string? this[string name] => _attributes.GetValueOrDefault(name);

    /// <summary>
    /// The other value stands in only for a missing attribute; an empty one is still read as a
    /// number.
    /// </summary>
    public float Number(string name, float otherwise) => this[name] is { } text ? Numbers.Read(text) : otherwise;
    public float[]? List(string name, int least, int most) => this[name] is { } text ? Numbers.ReadAll(text, least, most) : null;

    /// The file's first element with all inside it, or by itself.
    public static Element Read(string file, string text, bool alone = false)
    {
        try
        {
            using var reader = XmlReader.Create(new StringReader(text), new() { DtdProcessing = DtdProcessing.Prohibit });
            reader.MoveToContent();
            return Read(reader, alone);
        }
        catch (XmlException fault)
        {
            throw new ContentFault(file, fault.LineNumber, fault.Message);
        }
    }

    static Element Read(XmlReader reader, bool alone = false)
    {
        var element = new Element(reader.Name, ((IXmlLineInfo)reader).LineNumber);
        while (reader.MoveToNextAttribute()) element._attributes[reader.Name] = reader.Value;
        // Back from the last attribute to its element, as `IsEmptyElement` is false on an
        // attribute: `<a b="1"/>` would then swallow what follows it.
        reader.MoveToElement();
        if (reader.IsEmptyElement || alone) return element;
        // Each child returns standing on its own end tag or empty element, so the next `Read`
        // moves past it. Text and comments are skipped.
        while (reader.Read() && reader.NodeType != XmlNodeType.EndElement)
            if (reader.NodeType == XmlNodeType.Element) element.Inside.Add(Read(reader));
        return element;
    }
}
