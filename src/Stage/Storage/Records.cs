using System.Collections.Concurrent;
using System.Text;

namespace Mossmere.Stage;

/// Marks a field that is stored although it is not public.
[AttributeUsage(AttributeTargets.Field)]
public sealed class StoredAttribute : Attribute;

/// Takes the place of a record that cannot be read, so that its text is written back as it stood.
/// Register one such class with a base; what it has of the record's fields is filled in.
public interface IKeptRecord
{
    string StoredText { get; set; }
}

/// The closed table of classes that a stored file may name, and the one JSON form of all records:
/// fields (not properties), names as written, a missing one keeps its default, enums as numbers and read by name too.
public static class Records
{
    static readonly ConcurrentDictionary<string, Type> _classes = [];
    static readonly ConcurrentDictionary<Type, Type?> _bases = [];
    static readonly ConcurrentDictionary<Type, Type?> _baseOf = [];

    /// Everything derived from or implementing the base is stored with its class's name.
    public static void Register(Type baseClass, params IEnumerable<Type> classes)
    {
        _bases.TryAdd(baseClass, null);
        _baseOf.Clear();
        foreach (var type in classes)
            if (type.IsAssignableTo(typeof(IKeptRecord))) _bases[baseClass] = type;
            else if (_classes.GetOrAdd(type.Name, type) != type) throw new ArgumentException($"two record classes are called {type.Name}");
    }

    /// With line breaks, every record still stands on one line.
    public static string ToText(object record, bool indented = false) =>
        Encoding.UTF8.GetString(RecordWriter.ToBytes(record, record.GetType(), indented));

    /// Throws a ContentFault with the line that cannot be read.
    public static T? FromText<T>(string text, string file = "") =>
        (T?)new RecordReader(Encoding.UTF8.GetBytes(text), file, Assets.IsThorough).ReadAll(typeof(T));

    /// A kept record as the class that it must have been.
    public static object Restore(IKeptRecord kept, Type to, Damage damage) =>
        new RecordReader(Encoding.UTF8.GetBytes(kept.StoredText), to.Name, namesUnknown: false, damage).ReadAs(to);

    /// Another class with the values of the fields of the same name.
    public static object Convert(object record, Type to)
    {
        var converted = Activator.CreateInstance(to)!;
        var known = RecordFields.Of(record.GetType());
        foreach (var field in RecordFields.Of(to))
            if (Array.Find(known, other => other.Name == field.Name) is { } source)
                try { field.Set(converted, FromBytes(RecordWriter.ToBytes(source.Get(record), source.Type), field.Type, to.Name)); }
                catch (ContentFault) { /* of another kind: keeps its default */ }
        return converted;
    }

    internal static object? FromBytes(ReadOnlySpan<byte> text, Type type, string file, Damage? damage = null) =>
        new RecordReader(text, file, namesUnknown: false, damage).ReadAll(type);

    /// Whether values declared as this type carry their class's name.
    internal static bool IsNamed(Type declared) => BaseOf(declared) is not null;

    internal static Type? ClassNamed(string name) => _classes.GetValueOrDefault(name);

    internal static Type? KeptClassFor(Type declared) =>
        BaseOf(declared) is { } known && _bases[known] is { } kept && kept.IsAssignableTo(declared) ? kept : null;

    static Type? BaseOf(Type declared) => _baseOf.GetOrAdd(declared, static type => _bases.Keys.FirstOrDefault(type.IsAssignableTo));
}
