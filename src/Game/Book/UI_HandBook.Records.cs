using Mossmere.Stage;

namespace Mossmere.Game;

/// What the child has found, for the whole game. It is stored with the next save of the progress.
public sealed partial class UI_HandBook
{
    static List<HandBookConfigModel>? _rows;

    static UI_HandBook() => Theatre.Closing += () =>
    {
        (_rows, _instance, nowTitleType) = (null, null, default);
        pageIndexDic.Clear();
    };

    public static List<HandBookConfigModel> handBookConfigModels => _rows ??=
        [.. ConfigManager.Rows<HandBookConfigModel>()];

    /// Something waits to be seen. Old progress may hold what no page shows any more, or hold it twice.
    public static bool HasNews
    {
        get
        {
            var progress = SaveManager.Instance.DataInfo;
            return progress.collectHBInfo.DistinctBy(entry => entry.tarBaseId).Any(entry => !entry.isRead && handBookConfigModels.Exists(row => row.sortIndex >= 0 && row.tarBaseId == entry.tarBaseId))
                || progress.collectRoomHBInfo.DistinctBy(piece => piece.puzzleType).Any(piece => !piece.isRead
                    && handBookConfigModels.Exists(row => row.roomPuzzleSprName != "" && row.puzzleType == piece.puzzleType));
        }
    }

    /// Records a kind. True = it is new to the child.
    public static bool UnlockTar(int tarBaseId)
    {
        var found = SaveManager.Instance.DataInfo.collectHBInfo;
        // Parts of things have no kind of their own, and neither have the rows of the hidden pieces.
        var row = tarBaseId > 0 ? handBookConfigModels.Find(row => row.sortIndex >= 0 && row.tarBaseId == tarBaseId) : null;
        var isNew = row is not null && !found.Exists(entry => entry.tarBaseId == tarBaseId);
        if (isNew) found.Add(new() { tarBaseId = tarBaseId });
        if (isNew && row!.belongTitle == TitleType.room) MyAnalytics.LogEvent($"收集到{row.puzzleType}的人数");
        EventManager.Instance.Send(EventID.onUpdateHBBtnRedPoint);
        return isNew;
    }
}
