/*
 * Writes a tiny set of assets and first data into a temporary folder and runs the real saving and
 * loading on it. The constructor writes the configurations, templates and shipped records, and
 * then opens the theatre on the title room. From there, Enter moves between rooms, while Restart
 * and Kill close the program and open it again on the same folder. Waiting is done by stepping the
 * theatre until a callback has set a flag. Errors are gathered over the whole life of the object,
 * restarts included.
 */
using System.Numerics;
using Mossmere.Stage;

namespace Mossmere.Game.Tests;

/// A small game of its own in a fresh folder: two rooms with a shelf each, apples and pears, and a drawer that belongs to no room.
public sealed class World : IDisposable
{
    /// <summary>
    /// These numbers must agree with the configurations written in the constructor. Gone has an
    /// entry there, but no template is written for it.
    /// </summary>
    public const int Apple = 1, Pear = 2, Lamp = 3, Gone = 9, Home = 7001, Shelf = 7003;

    readonly string _folder = Directory.CreateTempSubdirectory("world").FullName;
    /// <summary>
    /// Field initialisers run before the constructor's body, so errors of the first opening are
    /// caught, too.
    /// </summary>
    readonly LogLines _errors = new(LogLevel.Error);

    public IReadOnlyList<string> Errors => _errors;
    /// <summary>
    /// Looked up each time, because every opening makes a new drawer; Single throws if there is
    /// none or more than one.
    /// </summary>
    public static Node Drawer => Scene.Roots.Single(root => root.Name == "Drawer");

    public string AssetFolder => Path.Combine(_folder, "assets");
    public string DataFolder => Path.Combine(_folder, "data");

    public World()
    {
        Write("general/config/binary/FoodConfig.bytes", """
            [{"baseId":1,"loadPath":"apple"},{"baseId":2,"loadPath":"pear"},{"baseId":3,"loadPath":"lamp"},{"baseId":9,"loadPath":"gone"}]
            """);
        Write("general/config/binary/HomeConfig.bytes", """[{"baseId":7001,"loadPath":"room"},{"baseId":7003,"loadPath":"shelf"}]""");
        Write("general/config/binary/BanGoodsLockConfig.bytes", "[]");
        Write("general/config/binary/RoomPuzzlePointConfig.bytes", "[]");
        Write("general/config/binary/RoomPropertyConfig.bytes", """[{"roomType":4,"defCamPosX":3}]""");
        Write("apple.xml", "<Node name='apple'><BasicEntity/></Node>");
        Write("pear.xml", "<Node name='pear'><BasicEntity/></Node>");
        Write("lamp.xml", "<Node name='lamp'><MulEntity toSaveEntityList='#bulb #switch'/><Node name='bulb'><BasicEntity/></Node><Node name='switch'><BasicEntity/></Node></Node>");
        Write("room.xml", "<Node name='Home'><RoomBase/><Node name='Left' at='-20 -5'/><Node name='Right' at='20 -5'/></Node>");
        Write("shelf.xml", "<Node name='shelf'><BasicEntity/><Node name='board'/></Node>");
        foreach (var room in new[] { RoomNameType.Home, RoomNameType.Castle })
        {
            // Keeps the numbers of the rooms apart: a room numbered 4 gets 4001 and 4002.
            var first = (int)room * 1000;
            // The path says where a thing belongs. One apple hangs on the board of the shelf by
            // the shelf's own number, as in "7003-4001?board/apple"; the other lies in the room
            // itself.
            Ship(SaveManager.RoomKey(room),
                (Apple, first + 1, $"{Shelf}-{first + 1}?board/apple"), (Apple, first + 2, $"{room}/apple2"),
                (Shelf, first + 1, $"{room}/shelf"), (Home, first + 1, $"{room}"));
        }
        foreach (var room in new[] { RoomNameType.StartRoom, RoomNameType.SelectRoom })
            Ship(SaveManager.RoomKey(room), (Home, (int)room * 1000 + 1, $"{room}"));
        // Belongs to no room; the apple here hangs on the lamp, not directly in the drawer.
        Ship("common", (Pear, 1, "Drawer/pear"), (Lamp, 1, "Drawer/lamp"), (Apple, 1, $"{Lamp}-1?apple"));
        Open();
    }

    public void Dispose()
    {
        // The theatre closes first, while its folder still exists and errors are still heard; the
        // folder goes last.
        Theatre.Close();
        _errors.Dispose();
        Directory.Delete(_folder, recursive: true);
    }

    public void Write(string address, string text)
    {
        var path = Path.Combine(AssetFolder, address);
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        File.WriteAllText(path, text);
    }

    /// Ships a room's first data.
    public void Ship(string key, params (int BaseId, int InsId, string ParPath)[] things)
    {
        SaveUtils.RegisterRecords();
        var map = new DataMap();
        foreach (var (baseId, insId, parPath) in things)
        {
            // The kind of record follows the template: a room and a lamp of several parts have
            // their own, the rest are basic.
            BaseSaveData record = baseId == Home ? new RoomBaseSaveData() : baseId == Lamp ? new MulSaveData() : new BasicSaveData();
            record.SetId(baseId, insId);
            record.parPath = parPath;
            map.Add(baseId, record);
        }
        // The entry inside repeats the key: "common" gives common.json with "initcommon" in it.
        Write($"general/initData/{key}.json", Store.Write(new Dictionary<string, object> { ["init" + key] = map }));
    }

    /// The program starts and shows the title, which needs nothing of the drawer.
    public void Open()
    {
        Theatre.Open(new(AssetFolder, DataFolder));
        // Camera and drawer are no part of the rooms' data, so they must be made anew before
        // anything is read.
        new Node("Camera").Add<Camera>();
        new Node("Drawer");
        Read(RoomNameType.StartRoom, isReadAllData: false);
    }

    /// Closed in the orderly way, and started again.
    public void Restart()
    {
        Theatre.Close();
        Open();
    }

    /// The power goes: nothing more is written, and the program starts again.
    public void Kill()
    {
        var file = Path.Combine(DataFolder, "save.json");
        // Taken before closing, because whatever the closing writes must be undone. Without an
        // earlier save, the file is deleted, so the next start finds only the shipped data.
        var stored = File.Exists(file) ? File.ReadAllBytes(file) : null;
        Theatre.Close();
        if (stored is null) File.Delete(file);
        else File.WriteAllBytes(file, stored);
        Open();
    }

    /// As the loading screen does it: the room being played is written and removed, the next one is built.
    public void Enter(RoomNameType room)
    {
        var isWritten = false;
        SaveManager.Instance.SaveData(isDeleRoom: true, () => isWritten = true);
        StepUntil(() => isWritten);
        // Reached only when the old room is written. The common data, the drawer's content, is
        // read along with the first room entered and not again until the program restarts.
        Read(room, isReadAllData: !SaveManager.Instance.isReadedCommonData);
    }

    /// The same, but so many frames later it is still under way.
    public static void BeginToEnter(RoomNameType room, int frames)
    {
        // Reading starts inside the callback and nobody waits for it, so the test gets control
        // back in the middle of saving or loading. With 0 frames, no step is taken at all.
        SaveManager.Instance.SaveData(isDeleRoom: true, () =>
        {
            MyGlobal.Instance.activeRoomType = DontDestory.Instance.nextSceneName = room;
            SaveManager.Instance.ReadData(!SaveManager.Instance.isReadedCommonData, isAsync: true, null);
        });
        for (var left = frames; left > 0; left--) Theatre.Step();
    }

    static void Read(RoomNameType room, bool isReadAllData)
    {
        var isThere = false;
        // The room is set before reading starts, since ReadData is not told which one to read.
        MyGlobal.Instance.activeRoomType = DontDestory.Instance.nextSceneName = room;
        SaveManager.Instance.ReadData(isReadAllData, isAsync: true, () => isThere = true);
        StepUntil(() => isThere);
    }

    /// Templates are loaded beside the steps, so a step may have to wait for them.
    static void StepUntil(Func<bool> isDone)
    {
        // At most 1000 steps, with a pause of a millisecond at every tenth, which leaves the
        // loading beside it some real time. If it is done already, no step is taken.
        for (var left = 1000; !isDone(); left--)
        {
            Assert.True(left > 0, "it never ended");
            Theatre.Step();
            if (left % 10 == 0) Thread.Sleep(1);
        }
    }

    public IEntityBase Create(int baseId, Node? parent = null, Vector3? position = null) =>
        SpawnManager.Instance.CreateObject(baseId, parent ?? MyGlobal.Instance.activeRoom_Tf, position)!.entityBase;

    /// <summary>
    /// Only for things known to be live; without one, the access throws.
    /// </summary>
    public static IEntityBase Live(int baseId, int insId) => SpawnManager.Instance.GetUsingGoData(baseId, insId)!.entityBase;
}
