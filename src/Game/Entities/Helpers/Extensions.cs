/*
 * Tests sequences and disposes collected items; each method accepts a null receiver.
 */
using System.Collections;
using System.Diagnostics.CodeAnalysis;

namespace Mossmere.Game;

/// Is there anything in it?
public static class Extensions
{
    /// <summary>
    /// An empty sequence gives false here.
    /// </summary>
    public static bool isNullOrDefault([NotNullWhen(false)] this IEnumerable? sequence) => sequence is null;
    /// <summary>
    /// Any() starts the enumeration, so a lazy sequence runs up to its first item.
    /// </summary>
    public static bool isNullOrEmpty<T>([NotNullWhen(false)] this IEnumerable<T>? sequence) => sequence is null || !sequence.Any();
    /// <summary>
    /// Null gives false: it counts as missing, not as empty.
    /// </summary>
    public static bool isEmpty<T>(this IEnumerable<T>? sequence) => sequence is not null && !sequence.Any();

    /// Disposes what is in it and empties it.
    public static void ContainerClear<T>(this List<T>? list) where T : IDisposable
    {
        foreach (var item in list ?? []) item?.Dispose();
        list?.Clear();
    }

    public static void ContainerClear<T1, T2>(this Dictionary<T1, T2>? map) where T1 : notnull where T2 : IDisposable
    {
        // Only the values are disposed, not the keys.
        foreach (var item in map?.Values ?? Enumerable.Empty<T2>()) item?.Dispose();
        map?.Clear();
    }
}
