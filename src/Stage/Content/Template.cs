using System.Collections.Concurrent;
using System.Xml;
using System.Xml.Linq;

namespace Mossmere.Stage;

/// A template file as it is written. Read once, built whenever its object is asked for.
sealed class Template(string address, XElement markup)
{
    static readonly ConcurrentDictionary<string, Template> _read = [];

    public string Address { get; } = address;
    public string File => Address + ".xml";
    public XElement Markup { get; } = markup;

    public static Template Read(string address) => _read.GetOrAdd(address, static address =>
    {
        var file = address + ".xml";
        if (!Assets.Exists(file)) throw new FileNotFoundException(AssetNames.Fault(AssetKind.Template, address));
        try
        {
            using var reader = XmlReader.Create(Assets.PathOf(file)!);
            return new(address, XDocument.Load(reader, LoadOptions.SetLineInfo).Root!);
        }
        catch (XmlException fault) { throw new ContentFault(file, fault.LineNumber, fault.Message); }
    });

    /// With all it builds on, so that nothing is left to read when it is built.
    public static Template ReadWhole(string address)
    {
        var (seen, toRead) = (new HashSet<string> { address }, new Queue<string>([address]));
        while (toRead.TryDequeue(out var next))
            foreach (var other in Read(next).Markup.DescendantsAndSelf().Attributes("from").Select(from => from.Value))
                if (Assets.Exists(other + ".xml") && seen.Add(other)) toRead.Enqueue(other);
        return Read(address);
    }

    public static void Forget() => _read.Clear();
}
