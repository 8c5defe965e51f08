using Mossmere.Game;
using Mossmere.Stage;

namespace Mossmere.Workshop;

/// Builds every room from its layout with the game's own code, and writes what the first visit of each finds.
public static class Bake
{
    /// With verify nothing is written; 1 when a file is not what its layout gives, or something went wrong.
    public static int Run(bool verify = false)
    {
        var (failed, written) = (0, 0);
        void Note(LogEntry entry)
        {
            if (entry.Level != LogLevel.Error) return;
            Console.WriteLine($"{entry.Place} {entry.Text}".Trim());
            failed++;
        }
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
        Log.Written += Note;
        foreach (var room in Enum.GetValues<RoomNameType>())
        {
            var key = KeyOf(room);
            var layout = Path.Combine(Assets.ShippedFolder, "layouts", key.Replace(SaveManager.roomDataKey, "") + ".txt");
            if (File.Exists(layout)) Write($"general/initData/{key}.json", RoomText(Assets.ShippedFolder, room, File.ReadAllText(layout)));
        }
        Write(Pieces.TableFile, Pieces.Table(Assets.ShippedFolder));
        Log.Written -= Note;
        return failed > 0 || verify && written > 0 ? 1 : 0;
    }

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
