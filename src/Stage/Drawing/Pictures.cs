using System.Collections.Concurrent;
using System.Numerics;
using SkiaSharp;

namespace Mossmere.Stage;

/// All pictures by address: "food/apple", or in another hue "food/apple@berry". "skin/arm+jumper/arm" is one laid over the other, pivot on pivot.
public static class Pictures
{
    static readonly ConcurrentDictionary<string, Lazy<Picture?>> _known = new();

    static string _folder = "";
    static int _preparations;

    static Pictures()
    {
        PictureMemory.GiveBackBigPieces();
        Theatre.Opening += static () =>
        {
            if (_folder != Theatre.Settings.AssetFolder) _known.Clear();
            _folder = Theatre.Settings.AssetFolder;
            Edition++;
        };
        AssetWatch.Changed += static file =>
        {
            foreach (var address in _known.Keys)
                if (Layers(address).Exists(layer => layer.File == file)) _known.TryRemove(address, out _);
            Edition++;
        };
    }

    /// Another one whenever an address may lead to another picture, for whoever keeps what he found.
    internal static int Edition { get; private set; }

    /// Pixels of the window for one logical pixel, as last drawn.
    internal static float ScreenScale { get; set; } = 1;

    public static bool Exists(string address) => Layers(address).TrueForAll(layer => Assets.Exists(layer.File) && (layer.Hue is null || Hues.IsHue(layer.Hue)));

    /// What it covers around its pivot, in units, y up. Nothing when there is no such picture, which is logged once.
    public static Bounds Box(string address) => Find(address)?.Units ?? default;

    /// Many are being painted. Meanwhile every thread waits long for fresh memory.
    internal static bool AreInTheMaking => _preparations > 0;

    /// Gets a room's pictures ready beside the thread, at the size they are usually shown at; the task ends when all are, or as many as may wait.
    public static Task Prepare(IEnumerable<string> addresses)
    {
        var work = PrepareBeside(addresses);
        if (Theatre.Repeats) work.Wait();
        return work;
    }

    static async Task PrepareBeside(IEnumerable<string> addresses)
    {
        var wanted = addresses.Distinct().ToList();
        if (wanted.Count == 0) return;
        var (made, theatre) = (0L, Theatre.Settings);
        // The rest of the machine keeps the loading screen moving.
        var share = new ParallelOptions { TaskScheduler = Backstage.Threads, MaxDegreeOfParallelism = Theatre.Repeats ? 1 : Math.Max(1, Environment.ProcessorCount / 4) };
        Interlocked.Increment(ref _preparations);
        try
        {
            await Parallel.ForEachAsync(wanted, share, (address, _) =>
            {
                // Another may have opened meanwhile.
                if (theatre == Theatre.Settings && Find(address) is { } picture && Interlocked.Read(ref made) < Atlas.MostWaiting) Interlocked.Add(ref made, picture.Prepare(ScreenScale));
                return ValueTask.CompletedTask;
            });
        }
        finally { Interlocked.Decrement(ref _preparations); }
    }

    /// The same, and brings them onto the graphics card as well, so that showing them takes no longer than showing anything else.
    public static async Task Bring(IEnumerable<string> addresses)
    {
        var wanted = addresses.Distinct().ToList();
        // Told in the very frame in which all are there: they do not stay for long.
        await Prepare(wanted).ConfigureAwait(false);
        if (!Theatre.Repeats) await Supply.Bring(wanted.ConvertAll(Find).OfType<Picture>()).ConfigureAwait(false);
    }

    /// Gets ready all that an object and what hangs below it may show.
    public static Task Prepare(Node node) => Prepare(Of(node));

    /// Gives back the memory that painting a whole room has needed.
    public static void ClearUp()
    {
        if (!Theatre.Repeats) Task.Run(PictureMemory.Trim);
    }

    /// All that objects and what hangs below them may show: first what is nearest to the camera, last what is hidden.
    public static IEnumerable<string> Of(params IEnumerable<Node> nodes)
    {
        var eye = Camera.Main.Node.Position.Flat();
        return nodes.SelectMany(static node => node.GetAllBelow<Drawable>(inactiveToo: true))
            .OrderByDescending(static drawable => drawable.IsActive).ThenBy(drawable => Vector2.Distance(drawable.Node.Position.Flat(), eye))
            .SelectMany(static drawable => drawable.PicturesUsed).Where(static address => address != "");
    }

    /// Before it is shown. Whoever shows it then tells when it is missing.
    internal static void ReadAhead(string address)
    {
        if (address.Length > 0 && Exists(address)) Find(address);
    }

    /// Reads the file when first asked. None, logged once, when it is missing or broken.
    internal static Picture? Find(string address) =>
        address.Length == 0 ? null : (_known.TryGetValue(address, out var picture) ? picture : Begin(address)).Value;

    static Lazy<Picture?> Begin(string address) => _known.GetOrAdd(address, new Lazy<Picture?>(() => Load(address)));

    /// What is wrong with a picture, with its place; none when it can be painted.
    public static string? Fault(string address)
    {
        try
        {
            Paint(address).Dispose();
            return null;
        }
        catch (Exception fault) { return fault is ContentFault ? fault.Message : $"no picture `{address}`: {fault.Message}"; }
    }

    static Picture? Load(string address)
    {
        try { return new(Layers(address).Select(layer => PaperPainter.Measure(layer.File, Read(layer))).Aggregate(SKRect.Union), () => TryPaint(address)); }
        catch (Exception) { return Report(address); }
    }

    static SKPicture? TryPaint(string address)
    {
        try { return Paint(address); }
        catch (Exception) { Report(address); }
        return null;
    }

    /// As it is painted, to be disposed of by whoever asked. None, logged, when that fails.
    internal static (SKPicture Picture, SKRect Box)? Painted(string address) =>
        Find(address) is { } picture && TryPaint(address) is { } painted ? (painted, picture.Box) : null;

    static Picture? Report(string address)
    {
        Log.Error(Fault(address) ?? address);
        return null;
    }

    static SKPicture Paint(string address)
    {
        var layers = Layers(address);
        if (layers is [var only]) return Paint(only);
        using var recorder = new SKPictureRecorder();
        var canvas = recorder.BeginRecording(new(-2000, -2000, 4000, 4000));
        foreach (var layer in layers)
            using (var painted = Paint(layer)) canvas.DrawPicture(painted);
        return recorder.EndRecording();
    }

    static SKPicture Paint(Layer layer) => PaperPainter.Paint(layer.File, Read(layer), layer.Hue);

    static string Read(Layer layer)
    {
        if (layer.Hue is { } hue && !Hues.IsHue(hue)) throw new ContentFault(layer.File, 1, $"no hue `{hue}`{Near.Hint(hue, Hues.Names)}");
        return File.ReadAllText(Assets.PathOf(layer.File) ?? throw new FileNotFoundException("lies outside the asset folder"));
    }

    readonly record struct Layer(string File, string? Hue);

    static List<Layer> Layers(string address) => [.. address.Split('+').Select(layer => layer.IndexOf('@') is >= 0 and var at
        ? new Layer($"art/{layer[..at]}.svg", layer[(at + 1)..])
        : new Layer($"art/{layer}.svg", null))];
}
