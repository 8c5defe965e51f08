using System.Collections;
using System.Collections.Concurrent;
using System.Reflection;

namespace Mossmere.Game;

/// Marks a record's field that is the thing's own field or property of that name or of the one given, private or not: it is saved and comes back without further code. Lists are copied.
[AttributeUsage(AttributeTargets.Field)]
public sealed class OfThingAttribute(string? name = null) : Attribute
{
    public string? Name { get; } = name;
    /// The template tells it: it is saved, and no record changes it.
    public bool IsAsMade { get; set; }
}

/// Copies the marked fields between a record and its thing.
static class ThingFields
{
    const BindingFlags Own = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    static readonly ConcurrentDictionary<(Type Record, Type Thing), Pair[]> _pairs = [];

    public static void Keep(BaseSaveData record, IEntityBase thing)
    {
        foreach (var pair in PairsOf(record, thing)) pair.Field.SetValue(record, CopyOf(pair.Get(thing)));
    }

    public static void GiveBack(BaseSaveData record, IEntityBase thing)
    {
        foreach (var pair in PairsOf(record, thing).Where(pair => !pair.IsAsMade)) pair.Set(thing, CopyOf(pair.Field.GetValue(record)));
    }

    static Pair[] PairsOf(BaseSaveData record, IEntityBase thing) => _pairs.GetOrAdd((record.GetType(), thing.GetType()), types =>
        [.. types.Record.GetFields().Where(field => field.IsDefined(typeof(OfThingAttribute))).Select(field => PairOf(field, types.Thing))]);

    /// The record of another class of thing is told from a fitting one by this exception, see BaseSaveEntity.Apply.
    static Pair PairOf(FieldInfo field, Type thing)
    {
        var mark = field.GetCustomAttribute<OfThingAttribute>()!;
        var name = mark.Name ?? field.Name;
        for (var type = thing; type is not null; type = type.BaseType)
        {
            if (type.GetField(name, Own) is { } own && own.FieldType == field.FieldType) return new(field, own.GetValue, own.SetValue, mark.IsAsMade);
            if (type.GetProperty(name, Own) is { CanWrite: true } property && property.PropertyType == field.FieldType)
                return new(field, property.GetValue, property.SetValue, mark.IsAsMade);
        }
        throw new InvalidCastException($"{thing.Name} has no {name} that {field.DeclaringType!.Name} could keep");
    }

    static object? CopyOf(object? value) => value is IList ? Activator.CreateInstance(value.GetType(), value) : value;

    sealed record Pair(FieldInfo Field, Func<object, object?> Get, Action<object, object?> Set, bool IsAsMade);
}
