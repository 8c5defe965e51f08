using System.Diagnostics;
using Mossmere.Desktop;
using Mossmere.Game;
using Mossmere.Stage;
using static SDL.SDL3;

namespace Mossmere.Workshop;

/// Measures a room in a real window. The demo is filled up until this many pictures are in view, the front layer among them.
static class Bench
{
    const int DemoPictures = 250, Frames = 600;

    public static int Run(string room, float? cameraX, string? data)
    {
        var folder = data ?? Directory.CreateTempSubdirectory("mossmere-bench").FullName;
        using var window = Window.Open(inWindow: true);
        if (window is null) return 1;
        Theatre.Open(new(Assets.ShippedFolder, folder));
        var entering = Stopwatch.StartNew();
        Rooms.Begin(Rooms.Checked(room));
        Theatre.Step(window.Draw);
        Tell("start.ms", (DateTime.Now - Process.GetCurrentProcess().StartTime).TotalMilliseconds);
        // What is measured is the work, not the wait for the screen.
        SDL_GL_SetSwapInterval(0);
        while (!Rooms.IsThere) Draw(window);
        Draw(window);
        Tell("enter.ms", entering.Elapsed.TotalMilliseconds);
        if (cameraX is { } x) Camera.Main.Node.Position = Camera.Main.Node.Position with { X = x };
        if (Demo.IsOpen) Demo.Crowd(DemoPictures - Painter.PicturesDrawn - 1);
        for (var i = 0; i < Frames / 3; i++) Draw(window);
        Tell("pictures", Painter.PicturesDrawn);
        Measure("frame", () => Draw(window));
        Measure("step", () => Theatre.Step());
        Tell("memory.mb", Process.GetCurrentProcess().WorkingSet64 / 1e6);
        if (!Demo.IsOpen) MeasureSaving();
        Theatre.Close();
        if (data is null) Directory.Delete(folder, recursive: true);
        return 0;
    }

    static void Draw(Window window)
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

    static void MeasureSaving()
    {
        static void Time(string what, Action<Action> start)
        {
            var (watch, isDone) = (Stopwatch.StartNew(), false);
            start(() => isDone = true);
            while (!isDone) Theatre.Step();
            Tell(what, watch.Elapsed.TotalMilliseconds);
        }
        Time("save.ms", done => SaveManager.Instance.SaveData(true, () => done()));
        Time("read.ms", done => SaveManager.Instance.ReadData(false, true, () => done()));
    }

    static void Tell(string name, double value) => Console.WriteLine(FormattableString.Invariant($"{name}: {value:0.##}"));
}
