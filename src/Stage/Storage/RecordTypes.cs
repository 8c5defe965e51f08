/*
 * Finds by reflection what a list or map type holds, caching each answer, and turns simple map
 * keys into text and back.
 */
using System.Collections.Concurrent;
using System.Globalization;

namespace Mossmere.Stage;

/// What lists and maps consist of.
static class RecordTypes
{
    static readonly ConcurrentDictionary<Type, Type> _items = [];
    static readonly ConcurrentDictionary<Type, (Type, Type)> _pairs = [];

    public static Type ItemOf(Type list) => _items.GetOrAdd(list, static type => ArgumentsOf(type, typeof(IList<>))[0]);

    public static (Type Key, Type Value) PairOf(Type map) =>
        _pairs.GetOrAdd(map, static type => ArgumentsOf(type, typeof(IDictionary<,>)) is [var key, var value] ? (key, value) : default);

    /// <summary>
    /// First throws when the type does not implement the interface, and an interface is not among
    /// its own: pass a concrete class such as List&lt;int&gt;, not IList&lt;int&gt;.
    /// </summary>
    static Type[] ArgumentsOf(Type type, Type generic) =>
        type.GetInterfaces().First(known => known.IsGenericType && known.GetGenericTypeDefinition() == generic).GetGenericArguments();

    /// Of flags any sum.
    public static bool IsMember(Type type, object value) => Enum.IsDefined(type, value)
        || type.IsDefined(typeof(FlagsAttribute), false) && (Convert.ToInt64(value) & ~Enum.GetValues(type).Cast<object>().Aggregate(0L, (all, flag) => all | Convert.ToInt64(flag))) == 0;

    public static bool IsSimpleKey(Type key) => key == typeof(string) || key.IsEnum || key.IsPrimitive;

    /// <summary>
    /// Enum keys become their number, so a renamed member still reads; Enum.Parse in KeyFrom takes
    /// number or name. The invariant culture keeps text the same on every machine.
    /// </summary>
    public static string KeyText(object key) =>
        key is Enum member ? member.ToString("D") : Convert.ToString(key, CultureInfo.InvariantCulture)!;

    public static object KeyFrom(string text, Type key) =>
        key.IsEnum ? Enum.Parse(key, text) : Convert.ChangeType(text, key, CultureInfo.InvariantCulture);
}
