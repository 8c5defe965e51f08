using System.Diagnostics;
using Mossmere.Desktop;
using Mossmere.Game;
using Mossmere.Stage;
using static SDL.SDL3;
using Loading = Mossmere.Game.Loading;

namespace Mossmere.Workshop;

/// Measures a room in a real window. The demo is filled up until this many pictures are in view, the front layer among them.
static class Bench
{
    const int DemoPictures = 250, Frames = 600, Things = 300, Saves = 15, People = 12;

    public static int Run(string room, float? cameraX, string? data, bool plays, bool goesRound)
    {
        var folder = data ?? Directory.CreateTempSubdirectory("mossmere-bench").FullName;
        using var window = Window.Open(inWindow: true);
        if (window is null) return 1;
        Theatre.Open(new(Assets.ShippedFolder, folder, Seed: null));
        var entering = Stopwatch.StartNew();
        Rooms.Begin(Rooms.Checked(room));
        Theatre.Step(window.Draw);
        Tell("start.ms", (DateTime.Now - Process.GetCurrentProcess().StartTime).TotalMilliseconds);
        // What is measured is the work, not the wait for the screen.
        SDL_GL_SetSwapInterval(0);
        // The work alone, as it is done behind the loading screen: nobody sees a room that is being built. What the child waits for is told below, as wait.ms.
        while (!Rooms.IsThere) Theatre.Step();
        if (MyGlobal.Instance.activeRoom_Tf is { } place) Pictures.Prepare(place).Wait();
        Draw(window);
        Tell("enter.ms", entering.Elapsed.TotalMilliseconds);
        // As behind the loading screen.
        GC.Collect(GC.MaxGeneration, GCCollectionMode.Forced, blocking: false);
        if (plays) FullPlay.Run(window);
        else if (goesRound) GoRound(window);
        else MeasureAll(window, room, cameraX);
        Theatre.Close();
        if (data is null) Directory.Delete(folder, recursive: true);
        return 0;
    }

    static void MeasureAll(Window window, string room, float? cameraX)
    {
        if (cameraX is { } x) Camera.Main.Node.Position = Camera.Main.Node.Position with { X = x };
        if (Demo.IsOpen) Demo.Crowd(DemoPictures - Painter.PicturesDrawn - 1);
        for (var i = 0; i < Frames / 3; i++) Draw(window);
        Tell("pictures", Painter.PicturesDrawn);
        Measure("frame", () => Draw(window));
        Measure("step", () => Theatre.Step());
        if (!Demo.IsOpen) MeasureSwitches(window, room);
        Tell("memory.mb", Process.GetCurrentProcess().WorkingSet64 / 1e6);
        if (Demo.IsOpen) return;
        BringPeople();
        Measure("with_people", () => Draw(window));
        MeasureSaving();
    }

    public static void Draw(Window window)
    {
        window.TakeEvents(wait: false);
        Theatre.Step(window.Draw);
    }

    static void Measure(string what, Action frame)
    {
        var times = new double[Frames];
        var allocated = GC.GetAllocatedBytesForCurrentThread();
        for (var i = 0; i < Frames; i++)
        {
            var start = Stopwatch.GetTimestamp();
            frame();
            times[i] = Stopwatch.GetElapsedTime(start).TotalMilliseconds;
        }
        allocated = GC.GetAllocatedBytesForCurrentThread() - allocated;
        Array.Sort(times);
        Tell($"{what}.median.ms", times[Frames / 2]);
        if (what != "frame") return;
        Tell("frame.p95.ms", times[Frames * 95 / 100]);
        Tell("alloc.kb", allocated / 1000.0 / Frames);
    }

    /// To other places and back: what the child waits for, from the tap to the open room, the longest frame while the loading screen is up, and of the new room's first seconds.
    static void MeasureSwitches(Window window, string room)
    {
        var (loading, opening, longest) = (new List<FrameTime>(), new List<FrameTime>(), TimeSpan.Zero);
        foreach (var next in new[] { "Castle", room, "MermaidBeach", "DragonRestaurant", room })
            if (next != MyGlobal.Instance.activeRoomType.ToString() && Switch(window, next, loading, opening) is var wait && next == room && wait > longest) longest = wait;
        Tell("wait.ms", longest.TotalMilliseconds);
        Tell("loading.worst.ms", FrameTime.Worst(loading).Passed);
        Tell("opening.worst.ms", FrameTime.Worst(opening).Passed);
    }

    /// Through all rooms, twice: what is never given back adds up.
    static void GoRound(Window window)
    {
        RoomNameType[] rooms = [.. Bake.Layouts(Assets.ShippedFolder).Select(static layout => layout.Room).Where(static room => room != RoomNameType.None)];
        foreach (var room in rooms.Concat(rooms).Where(static room => room != MyGlobal.Instance.activeRoomType))
        {
            var (loading, opening) = (new List<FrameTime>(), new List<FrameTime>());
            var switching = Switch(window, room.ToString(), loading, opening);
            Console.WriteLine(FormattableString.Invariant($"{room}: there after {switching.TotalSeconds:0.0} s; loading, worst {FrameTime.Worst(loading)}; opening, worst {FrameTime.Worst(opening)}"));
            Tell("memory.mb", Process.GetCurrentProcess().WorkingSet64 / 1e6);
        }
    }

    /// Goes there at the pace of the screen, tells how long it took, and stays for two seconds.
    static TimeSpan Switch(Window window, string room, List<FrameTime> loading, List<FrameTime> opening)
    {
        var (start, there) = (Stopwatch.GetTimestamp(), default(TimeSpan?));
        Rooms.Go(room);
        for (var left = 120; left > 0;)
        {
            var frame = FrameTime.Of(() => Draw(window));
            if (Loading.Instance.IsShown) loading.Add(frame);
            else if (Rooms.IsThere)
            {
                there ??= Stopwatch.GetElapsedTime(start);
                opening.Add(frame);
                left--;
            }
            frame.Rest();
        }
        return there!.Value;
    }

    /// Dressed, side by side, all in view.
    static void BringPeople()
    {
        var people = ConfigManager.Rows<CharaConfigModel>().Take(People);
        foreach (var (place, row) in people.Index())
        {
            var view = Camera.Main.Node.Position;
            var person = SpawnManager.Instance.CreateObject(row.baseId, MyGlobal.Instance.activeRoom_Tf, new(view.X - 8.25f + 1.5f * place, view.Y - 1, -20))!;
            person.entityBase.saveEntity.Init_FirstRun();
        }
    }

    /// The room is filled up with its own things, then written with all that goes with it, and read into records.
    static void MeasureSaving()
    {
        SpawnManager.Instance.GetRoomData(out var things, out _);
        var kinds = things.FindAll(thing => thing.entityBase is not RoomBase).ConvertAll(thing => thing.entityBase.saveEntity.id.baseId);
        for (var i = things.Count; i < Things; i++) SpawnManager.Instance.CreateObject(kinds[i % kinds.Count], MyGlobal.Instance.activeRoom_Tf);
        SpawnManager.Instance.GetRoomData(out things, out _);
        Tell("things", things.Count);
        Time("save.ms", () => FreshStage.Await(done => SaveManager.Instance.SaveData(false, done.Invoke)));
        Time("read.ms", () => SaveManager.Instance.GetSavedData(SaveManager.RoomKey(MyGlobal.Instance.activeRoomType)));
        Tell("saved.kb", new FileInfo(Path.Combine(Theatre.Settings.DataFolder, "save.json")).Length / 1000.0);
    }

    static void Time(string what, Action work)
    {
        var times = new double[Saves];
        for (var i = 0; i < Saves; i++)
        {
            var watch = Stopwatch.StartNew();
            work();
            times[i] = watch.Elapsed.TotalMilliseconds;
        }
        Array.Sort(times);
        Tell(what, times[Saves / 2]);
    }

    static void Tell(string name, double value) => Console.WriteLine(FormattableString.Invariant($"{name}: {value:0.##}"));
}
