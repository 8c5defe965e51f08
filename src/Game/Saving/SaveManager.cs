using System.Text.Json;
using Mossmere.Stage;

namespace Mossmere.Game;

/// Keeps everything the game stores: the progress records, the rooms, what belongs to no room, and the respawn queue.
public sealed partial class SaveManager : SceneSingleton<SaveManager>
{
    public const string roomDataKey = "room-", commonDataKey = "common", reDataKey = "re", dataKey = "data", dataKey_Room = "data_room";

    const string FileName = "save.json";

    public enum StatesType { none, saving, reading, playing }

    /// One a run, whichever manager asks.
    static Store? _store;

    MyDataInfo? dataInfo;
    MyDataInfo_Room? dataInfo_Room;
    Routine? frameSaveCoro, _winningsCoro;
    /// Garments that an earlier run won and could no longer put into the drawer.
    List<string> _lostClothes = [];

    public StatesType statesType { get; private set; }
    /// The common things were made in this run. Until then nobody may write "common".
    public bool isReadedCommonData { get; private set; }
    /// The shipped initial data are being made, see the workshop; never in play.
    public bool isSaveInitData;

    static Store Store => _store ??= new(Path.Combine(Theatre.Settings.DataFolder, FileName));

    /// Another program lets nobody look into what the child left.
    public static bool IsHeld => DataFiles.IsHeld(FileName);
    /// This play began without what the child left, so nothing of it is kept: a new painting would replace one that it does not know.
    public static bool IsShut { get; private set; }

    static IEnumerable<string> MapKeys => Enum.GetValues<RoomNameType>().Where(room => room >= RoomNameType.SelectRoom).Select(RoomKey).Append(commonDataKey);
    public static string RoomKey(RoomNameType room) => roomDataKey + room;

    static SaveManager()
    {
        SaveUtils.RegisterRecords();
        Theatre.Opening += static () => IsShut = false;
        Theatre.Closing += () =>
        {
            _store?.Finish();
            _store = null;
        };
    }

    public override void Init()
    {
        if (_store is not null) return;
        IsShut = !Store.IsKept;
        if (Store.Load<Dictionary<int, List<ReSaveData>>>(reDataKey) is { } queue) SpawnManager.Instance.TakeQueue(queue);
        MendRooms();
        UpdateData();
        _lostClothes = [.. DataInfo_Room.freshClothes];
        EventManager.Instance.Register(EventID.DoneLoading, DoneLoading);
    }

    /// Also where nothing is torn, but somebody is written twice.
    static void MendRooms()
    {
        var there = new HashSet<Id>();
        var torn = MapKeys.Where(key => Store.Damaged.Contains(key) | HasTwins(key, there)).ToList();
        if (torn.Count == 0) return;
        var waiting = SpawnManager.Instance.reDataDic.Values.SelectMany(entries => entries).Select(entry => new Id(entry.baseId, entry.insId));
        Store.Save(new Mending(Store, [.. MapKeys], torn, Shipped<DataMap>).Mend(waiting));
    }

    /// False while what the child does cannot be written.
    public bool IsKept => Store.IsKept && PaintingFile.AreKept;

    /// Progress in the whole game.
    public MyDataInfo DataInfo
    {
        get => dataInfo ??= Store.Load<MyDataInfo>(dataKey)?.Checked() ?? MyDataInfo.GetInitData();
        set => dataInfo = value;
    }

    /// Play over all rooms, and the diamonds.
    public MyDataInfo_Room DataInfo_Room
    {
        get => dataInfo_Room ??= Store.Load<MyDataInfo_Room>(dataKey_Room)?.Checked() ?? MyDataInfo_Room.GetInitData();
        set => dataInfo_Room = value;
    }

    public void SaveMyDataInfo() => Store.Save(dataKey, DataInfo);

    /// Both records together: a price and what was bought for it agree, whatever happens. Where a room's things are concerned, its save comes first.
    public void SaveMyDataInfoAndRoom()
    {
        var written = Store.Load<MyDataInfo_Room>(dataKey_Room) ?? MyDataInfo_Room.GetInitData();
        written.TakeWinnings(DataInfo_Room);
        Store.Save(new Dictionary<string, object> { [dataKey] = DataInfo, [dataKey_Room] = written });
    }

    /// Writes at the end of the frame, once however often it is asked for.
    public void FrameSaveMyDataInfo() => SaveAtEndOfFrame(ref frameSaveCoro, SaveMyDataInfo);
    public void FrameSaveWinnings() => SaveAtEndOfFrame(ref _winningsCoro, SaveMyDataInfoAndRoom);

    void SaveAtEndOfFrame(ref Routine? waiting, Action save)
    {
        RoutineUtils.StopRoutine_z(waiting);
        waiting = RoutineUtils.DelayEndFrameCall(this, save);
    }

    /// What is shipped under a key, or none.
    public DataMap? GetInitData(string key) => Shipped<DataMap>(key);
    /// What the child left under a key, else what is shipped.
    public DataMap? GetSavedData(string key) => Saved<DataMap>(key);

    /// Of each room, then of what belongs to none; none where a key has nothing.
    public List<DataMap?> GetAllInitData() => [.. MapKeys.Select(GetInitData)];
    public List<DataMap?> GetAllSaveData() => [.. MapKeys.Select(GetSavedData)];

    static T? Saved<T>(string key) where T : class => (Store.Has(key) ? Store.Load<T>(key) : null) ?? Shipped<T>(key);

    static T? Shipped<T>(string key) where T : class
    {
        var address = $"general/initData/{key}.json";
        if (!MyAssetLoader.Exists(address) || MyAssetLoader.Load<string>(address) is not { } text) return null;
        try { return Store.Read<T>(text, "init" + key); }
        catch (Exception fault) when (fault is ContentFault or JsonException) { Log.Error(fault.Message, address); return null; }
        finally { MyAssetLoader.Release(text); }
    }
}
