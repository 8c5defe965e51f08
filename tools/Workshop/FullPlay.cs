using Mossmere.Desktop;
using Mossmere.Game;
using Mossmere.Stage;

namespace Mossmere.Workshop;

/// A room in full play, at the pace of the screen: how long frames take, and what each late one was busy with.
static class FullPlay
{
    const int People = 12, Swimmers = 8;
    /// Frames from one newcomer to the next, and of each part of the play.
    const int Between = 15, Long = 360;
    /// Milliseconds after which a frame comes late, and those from which on it tells why.
    const double Late = FrameTime.Usual, Telling = 25;

    public static void Run(Window window)
    {
        // They come out of the drawer, where they have been all the time.
        SpawnManager.Instance.LoadObj(Cast.Select(static row => row.baseId));
        Measure(window, "at rest", Long, static _ => { });
        foreach (var (what, play) in Parts()) Measure(window, what, Long, play);
        Measure(window, "people", Long, static frame => Bring(frame, People, static person => person.entityBase.saveEntity.Init_FirstRun()));
        MoveCam.Instance.GlideTo(float.MinValue);
        Measure(window, "all views", 3 * Long, static frame => { if (frame == Long / 2) MoveCam.Instance.GlideTo(float.MaxValue); });
    }

    /// What is the room's own. The game is told of every frame of it, from 0 on.
    static IEnumerable<(string What, Action<int> Play)> Parts()
    {
        if (RoomBase.Instance is RemainsCtrl remains)
            foreach (var weather in Enum.GetValues<WeatherType>().Where(static weather => weather != WeatherType.none))
                yield return ($"weather {weather}", First(() => remains.onChangeeWeather.Raise(false, weather)));
        if (RoomBase.Instance is MermaidBeachCtrl { fishSeaVessel: { } sea, merRock: { } rock })
        {
            MoveCam.Instance.GoTo(MoveCam.Fit(sea.Node.Position.X));
            yield return ("swimmers", frame => Bring(frame, Swimmers, person => sea.InVessel((Goods)person.entityBase)));
            yield return ("concert", First(rock.StartConcert));
        }
        if (Scene.Find<ChangeWeather>() is { } sky) yield return ("night falls", First(sky.ChangeDay));
    }

    static IEnumerable<CharaConfigModel> Cast => ConfigManager.Rows<CharaConfigModel>().Take(People);

    static Action<int> First(Action begin) => frame =>
    {
        if (frame == 0) begin();
    };

    /// One after the other, side by side, all in view.
    static void Bring(int frame, int people, Action<GoData> welcome)
    {
        var place = frame / Between;
        if (frame % Between != 0 || place >= people) return;
        var view = Camera.Main.Node.Position;
        var row = Cast.ElementAt(place);
        welcome(SpawnManager.Instance.CreateObject(row.baseId, MyGlobal.Instance.activeRoom_Tf, new(view.X - 8.25f + 1.5f * place, view.Y - 1, -20))!);
    }

    static void Measure(Window window, string what, int frames, Action<int> play)
    {
        var all = new List<FrameTime>();
        for (var i = 0; i < frames; i++)
        {
            var frame = FrameTime.Of(() =>
            {
                // Within the frame, as what a finger does.
                Theatre.HandOver(() => play(i));
                Bench.Draw(window);
            });
            all.Add(frame);
            if (frame.Passed > Telling) Console.WriteLine($"  {what}, frame {i}: {frame}, pictures new to the card {Painter.PicturesNew}");
            frame.Rest();
        }
        Tell(what, [.. all.Select(static frame => frame.Passed)]);
        Tell($"{what}, own work", [.. all.Select(static frame => frame.Work)]);
    }

    static void Tell(string what, double[] times)
    {
        Array.Sort(times);
        var late = times.Count(static time => time > Late);
        Console.WriteLine(FormattableString.Invariant(
            $"{what}: median {times[times.Length / 2]:0.0} ms, 95 % {times[times.Length * 95 / 100]:0.0}, worst {times[^1]:0.0}, over {Late:0.0}: {late} of {times.Length}"));
    }
}
