using System.Reflection;
using Mossmere.Stage;

namespace Mossmere.Game;

/// The tables' rows, each table read when first asked for.
public sealed class ConfigManager : SceneSingleton<ConfigManager>
{
    static readonly MethodInfo _read = typeof(ConfigManager).GetMethod(nameof(GetConfigDats))!;

    readonly Dictionary<ConfigTableType, List<IConfigModel>> configTableDic = [];
    readonly Dictionary<int, ConfigModel> configTableDic_id = [];

    /// All rows of a table, by their class.
    public static IEnumerable<Row> Rows<Row>() where Row : IConfigModel => Instance.GetConfigModels(TableOf<Row>.Type).Cast<Row>();

    /// The row of a kind, if it is one of that class.
    public static Row? RowOf<Row>(int baseId) where Row : ConfigModel => Instance.GetConfigModelItem(baseId) as Row;

    static class TableOf<Row>
    {
        public static readonly ConfigTableType Type = Enum.GetValues<ConfigTableType>().First(table => ConfigTableAttribute.Of(table)?.configModleType == typeof(Row));
    }

    /// The same list at every call: read it, never change it.
    public List<IConfigModel> GetConfigModels(ConfigTableType tableType)
    {
        if (ConfigTableAttribute.Of(tableType) is not { } table) return [];
        var key = table.joinTableType != ConfigTableType.none ? table.joinTableType : tableType;
        if (configTableDic.TryGetValue(key, out var rows)) return rows;
        rows = (List<IConfigModel>)_read.MakeGenericMethod(table.configModleType).Invoke(null, [table.loadPath])!;
        foreach (var row in rows.OfType<ConfigModel>())
            if (!configTableDic_id.TryAdd(row.baseId, row))
                Log.Error($"BaseId重复了: {row.baseId}   {configTableDic_id[row.baseId].GetType().Name}   {row.GetType().Name}");
        return configTableDic[key] = rows;
    }

    /// The row of a kind; a negative base id names the same kind.
    public ConfigModel? GetConfigModelItem(int baseId)
    {
        var id = Math.Abs(baseId);
        if (configTableDic_id.TryGetValue(id, out var row)) return row;
        foreach (var table in Enum.GetValues<ConfigTableType>())
            if (ConfigTableAttribute.Of(table) is { } data && data.Contains(id))
            {
                GetConfigModels(table);
                break;
            }
        if (configTableDic_id.TryGetValue(id, out row)) return row;
        Log.Error("没这个键" + id);
        return null;
    }

    /// Forgets a table, so that the next to ask gets new rows. Kinds already known keep theirs.
    public void DeleConfigTable(ConfigTableType tableType) => configTableDic.Remove(tableType);

    public void DeleAllConfigTable() => configTableDic.Clear();

    /// The kind whose template's address occurs in a text.
    public int LoadPath2BaseId(string path)
    {
        foreach (var table in Enum.GetValues<ConfigTableType>())
            if (ConfigTableAttribute.Of(table) is not null) GetConfigModels(table);
        foreach (var (id, row) in configTableDic_id)
            if (row.loadPath != "" && path.Contains(row.loadPath)) return id;
        Log.Error("找不到这个路径的BaseId " + path);
        return 0;
    }

    /// Reads a table's file; one that is missing or damaged is logged and has no rows.
    public static List<IConfigModel> GetConfigDats<Row>(string loadPath) where Row : IConfigModel
    {
        if (MyAssetLoader.Load<string>(loadPath) is not { } text) return [];
        try { return [.. (Records.FromText<List<Row>>(text, loadPath) ?? []).Cast<IConfigModel>()]; }
        catch (Exception fault) { Log.Error($"the table cannot be read: {fault.Message}"); return []; }
        finally { MyAssetLoader.Release(text); }
    }
}

/// The same for tables whose rows all have base ids.
public static class ConfigT
{
    public static List<ConfigModel> GetConfigDats<Row>(string loadPath) where Row : ConfigModel =>
        [.. ConfigManager.GetConfigDats<Row>(loadPath).Cast<ConfigModel>()];
}
