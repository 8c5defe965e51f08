using System.Numerics;
using System.Reflection;

namespace Mossmere.Game;

/// What a table holds and where its file is.
[AttributeUsage(AttributeTargets.Field)]
public sealed class ConfigTableAttribute : Attribute
{
    public Type configModleType { get; }
    /// First and last base id; 0 0 for a table without them.
    public Vector2 idRange { get; }
    public string loadPath { get; }
    /// The table whose rows this one shares.
    public ConfigTableType joinTableType { get; }

    public ConfigTableAttribute(Type row, int first, int last, string path) : this(row, path) => idRange = new(first, last);

    public ConfigTableAttribute(Type row, string path) => (configModleType, loadPath) = (row, path);

    public ConfigTableAttribute(ConfigTableType joined)
    {
        var table = Of(joined)!;
        (joinTableType, configModleType, idRange, loadPath) = (joined, table.configModleType, table.idRange, table.loadPath);
    }

    public bool Contains(int tarBaseId) => idRange.X <= tarBaseId && tarBaseId <= idRange.Y;

    /// Of a member of the enumeration, none for `none`.
    public static ConfigTableAttribute? Of(ConfigTableType table) =>
        typeof(ConfigTableType).GetField(table.ToString())?.GetCustomAttribute<ConfigTableAttribute>();
}
