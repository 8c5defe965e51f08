using System.Collections.Concurrent;
using System.Xml;
using System.Xml.Linq;

namespace Mossmere.Stage;

/// A template file as it is written. Read once, built whenever its object is asked for.
sealed class Template(string address, XElement markup)
{
    /// By path: a theatre with other assets may open while this one's are still read.
    static readonly ConcurrentDictionary<string, Template> _read = [];

    public string Address { get; } = address;
    public string File => Address + ".xml";
    public XElement Markup { get; } = markup;

    public static Template Read(string address)
    {
        var file = address + ".xml";
        if (!Assets.Exists(file)) throw new FileNotFoundException(AssetNames.Fault(AssetKind.Template, address));
        return _read.GetOrAdd(Assets.PathOf(file)!, path =>
        {
            try
            {
                using var reader = XmlReader.Create(path);
                return new(address, XDocument.Load(reader, LoadOptions.SetLineInfo).Root!);
            }
            catch (XmlException fault) { throw new ContentFault(file, fault.LineNumber, fault.Message); }
        });
    }

    /// With all it builds on and shows, so that nothing is left to read when it is built. Beside the thread there is time for what its first copy needs, too.
    public static Template ReadWhole(string address, bool isBeside)
    {
        var (seen, toRead) = (new HashSet<string> { address }, new Queue<string>([address]));
        while (toRead.TryDequeue(out var next))
        {
            var elements = Read(next).Markup.DescendantsAndSelf().ToList();
            foreach (var other in elements.Attributes("from").Select(from => from.Value))
                if (Assets.Exists(other + ".xml") && seen.Add(other)) toRead.Enqueue(other);
            if (isBeside) foreach (var name in elements.Select(element => element.Name.LocalName).Distinct()) ComponentClass.Named(name)?.GetReady();
            foreach (var sprite in elements.FindAll(element => element.Name == nameof(Sprite))) Pictures.ReadAhead(sprite.Attribute("picture")?.Value ?? "");
            foreach (var rig in elements.FindAll(element => element.Name == nameof(Rig)))
                foreach (var part in Figure.Load(rig.Attribute("file")?.Value ?? "").Parts) Pictures.ReadAhead(part.Picture);
        }
        return Read(address);
    }

    public static void Forget() => _read.Clear();
}
