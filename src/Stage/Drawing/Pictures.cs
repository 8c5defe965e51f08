using System.Collections.Concurrent;
using SkiaSharp;

namespace Mossmere.Stage;

/// All pictures by address: "food/apple", or in another hue "food/apple@berry".
public static class Pictures
{
    static readonly ConcurrentDictionary<string, Lazy<Picture?>> _known = new();

    static string _folder = "";

    static Pictures()
    {
        PictureMemory.GiveBackBigPieces();
        Theatre.Opening += static () =>
        {
            if (_folder != Theatre.Settings.AssetFolder) _known.Clear();
            _folder = Theatre.Settings.AssetFolder;
        };
        AssetWatch.Changed += static file =>
        {
            foreach (var address in _known.Keys)
                if (Split(address).File == file) _known.TryRemove(address, out _);
        };
    }

    /// Pixels of the window for one logical pixel, as last drawn.
    internal static float ScreenScale { get; set; } = 1;

    public static bool Exists(string address)
    {
        var (file, hue) = Split(address);
        return Assets.Exists(file) && (hue is null || Hues.IsHue(hue));
    }

    /// What it covers around its pivot, in units, y up. Nothing when there is no such picture, which is logged once.
    public static Bounds Box(string address) => Find(address) is { Box: var box }
        ? new(new(box.Left / 100, -box.Bottom / 100), new(box.Right / 100, -box.Top / 100))
        : default;

    /// Gets a room's pictures ready beside the thread, at the size they are usually shown at; the task ends when all are.
    /// Meant for a loading screen: pictures no longer in use make room for them, which may hold up one frame.
    public static Task Prepare(IEnumerable<string> addresses)
    {
        Atlas.Tidy();
        return Task.WhenAll(addresses.Distinct().Select(address => Task.Run(() => Find(address)?.Prepare(ScreenScale))));
    }

    /// The same for all that an object and what hangs below it may show.
    public static Task Prepare(Node node) =>
        Prepare(node.GetAllBelow<Drawable>(inactiveToo: true).SelectMany(drawable => drawable.PicturesUsed).Where(address => address != ""));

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
        try { return new(PaperPainter.Measure(Split(address).File, Read(address)), () => TryPaint(address)); }
        catch (Exception) { return Report(address); }
    }

    static SKPicture? TryPaint(string address)
    {
        try { return Paint(address); }
        catch (Exception) { Report(address); }
        return null;
    }

    static Picture? Report(string address)
    {
        Log.Error(Fault(address) ?? address);
        return null;
    }

    static SKPicture Paint(string address) => PaperPainter.Paint(Split(address).File, Read(address), Split(address).Hue);

    static string Read(string address)
    {
        var (file, hue) = Split(address);
        if (hue is not null && !Hues.IsHue(hue)) throw new ContentFault(file, 1, $"no hue `{hue}`{Near.Hint(hue, Hues.Names)}");
        return File.ReadAllText(Assets.PathOf(file) ?? throw new FileNotFoundException("lies outside the asset folder"));
    }

    static (string File, string? Hue) Split(string address) => address.IndexOf('@') is >= 0 and var at
        ? ($"art/{address[..at]}.svg", address[(at + 1)..])
        : ($"art/{address}.svg", null);
}
