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

    public static int Run(string room, float? cameraX, string? data, bool plays)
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
        while (!Rooms.IsThere) Draw(window);
        // As behind the loading screen.
        if (MyGlobal.Instance.activeRoom_Tf is { } place) Pictures.Prepare(place).Wait();
        Draw(window);
        Tell("enter.ms", entering.Elapsed.TotalMilliseconds);
        if (plays) FullPlay.Run(window);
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

    /// To other places and back, at the pace of the screen: the longest frame while the loading screen is up, and the first of the new room.
    static void MeasureSwitches(Window window, string room)
    {
        var (loading, opening) = (0.0, 0.0);
        foreach (var next in new[] { "Castle", room, "MermaidBeach", "DragonRestaurant", room })
        {
            if (next == MyGlobal.Instance.activeRoomType.ToString()) continue;
            Rooms.Go(next);
            for (var wasShown = false; !Rooms.IsThere || Loading.Instance.IsShown || !wasShown;)
            {
                var start = Stopwatch.GetTimestamp();
                Draw(window);
                var time = Stopwatch.GetElapsedTime(start).TotalMilliseconds;
                if (Loading.Instance.IsShown) (wasShown, loading) = (true, Math.Max(loading, time));
                else if (wasShown) opening = Math.Max(opening, time);
                Thread.Sleep(Math.Max(0, (int)(1000 * Clock.Step - time)));
            }
        }
        Tell("loading.worst.ms", loading);
        Tell("opening.worst.ms", opening);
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
