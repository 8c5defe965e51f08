using Mossmere.Stage;

namespace Mossmere.Game;

/// The collection book: everything the child has ever touched.
public static class UI_HandBook
{
    static List<HandBookConfigModel>? _rows;

    static UI_HandBook() => Theatre.Closing += () => _rows = null;

    public static List<HandBookConfigModel> handBookConfigModels => _rows ??=
        [.. ConfigManager.Instance.GetConfigModels(ConfigTableType.HandBook).Cast<HandBookConfigModel>()];

    /// Records a kind. True = it is new to the child.
    public static bool UnlockTar(int baseId)
    {
        var found = SaveManager.Instance.DataInfo.collectHBInfo;
        if (found.Exists(entry => entry.tarBaseId == baseId) || !handBookConfigModels.Exists(row => row.tarBaseId == baseId && row.sortIndex >= 0)) return false;
        found.Add(new() { tarBaseId = baseId });
        return true;
    }
}
