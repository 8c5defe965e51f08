using System.Collections.Concurrent;
using System.Reflection;

namespace Mossmere.Stage;

/// One stored field of a class.
sealed class RecordField(string name, FieldInfo field)
{
    public string Name { get; } = name;
    public Type Type { get; } = field.FieldType;
    public object? Get(object record) => field.GetValue(record);
    public void Set(object record, object? value) => field.SetValue(record, value);
}

/// What is stored of a class: its public fields and those marked, the base class's first.
static class RecordFields
{
    const BindingFlags Own = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    static readonly ConcurrentDictionary<Type, RecordField[]> _known = [];

    public static RecordField[] Of(Type type) => _known.GetOrAdd(type, Find);

    static RecordField[] Find(Type type)
    {
        if (IsPlainValue(type)) return [.. type.GetFields(Own).Select(field => new RecordField(PlainName(field), field))];
        var inherited = type.BaseType is { } above && above != typeof(object) && above != typeof(ValueType) ? Of(above) : [];
        var own = type.GetFields(Own).Where(field => field.IsPublic && !field.IsInitOnly || field.IsDefined(typeof(StoredAttribute)));
        return [.. inherited, .. own.Select(field => new RecordField(field.Name, field))];
    }

    /// Vectors, colours and the like: all they consist of, as x, y, r, g.
    static bool IsPlainValue(Type type) => type.IsValueType && type.Namespace is "System.Numerics" or "Mossmere.Stage";

    static string PlainName(FieldInfo field) =>
        field.Name.TrimStart('<') is var name && name.IndexOf('>') is > 0 and var end ? name[..end].ToLowerInvariant() : name.ToLowerInvariant();
}
