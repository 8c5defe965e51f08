using Mossmere.Game;
using Mossmere.Stage;

namespace Mossmere.Workshop;

/// Builds every room from its layout with the game's own code, and writes what the first visit of each finds.
public static class Bake
{
    /// With verify, or after a fault, nothing is written; 1 when a file is not what its layout gives, or something went wrong.
    public static int Run(bool verify = false)
    {
        var written = 0;
        void Write(string address, string text)
        {
            var file = Path.Combine(Assets.ShippedFolder, address);
            if (File.Exists(file) && File.ReadAllText(file) == text) return;
            written++;
            Console.WriteLine(verify ? $"{address} is not what its layout gives: run bake" : $"{address} written");
            if (verify) return;
            Directory.CreateDirectory(Path.GetDirectoryName(file)!);
            File.WriteAllText(file, text);
        }
        List<(string Address, string Text)> files = [];
        var faults = Faults.Tell(() => files =
        [
            .. Layouts(Assets.ShippedFolder).Select(static one => ($"general/initData/{KeyOf(one.Room)}.json", RoomText(Assets.ShippedFolder, one.Room, one.Layout))),
            (Pieces.TableFile, Pieces.Table(Assets.ShippedFolder)),
        ]);
        if (faults == 0) foreach (var (address, text) in files) Write(address, text);
        return faults > 0 || verify && written > 0 ? 1 : 0;
    }

    /// The text of every room's layout; that of no room fills the drawer.
    public static IEnumerable<(RoomNameType Room, string Layout)> Layouts(string assets) =>
        from room in Enum.GetValues<RoomNameType>()
        let file = Path.Combine(assets, "layouts", KeyOf(room).Replace(SaveManager.roomDataKey, "") + ".txt")
        where File.Exists(file)
        select (room, File.ReadAllText(file));

    /// The initial data that a layout gives.
    public static string RoomText(string assets, RoomNameType room, string layout)
    {
        using var stage = new FreshStage(assets);
        if (room == RoomNameType.None) new LayoutRoom(room).FillDrawer(layout);
        else new LayoutRoom(room).Build(layout);
        FreshStage.Await(done => SaveManager.Instance.SaveData(false, done.Invoke));
        var map = SaveManager.Instance.GetSavedData(KeyOf(room))!;
        return Store.Write(new Dictionary<string, object> { ["init" + KeyOf(room)] = map });
    }

    /// The drawer's things are numbered like those of no room.
    static string KeyOf(RoomNameType room) => room == RoomNameType.None ? SaveManager.commonDataKey : SaveManager.RoomKey(room);
}
