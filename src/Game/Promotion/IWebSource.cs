using System.Text.RegularExpressions;
using Mossmere.Stage;

namespace Mossmere.Game;

/// Who answers requests. It is asked beside the thread, and may take its time.
public interface IWebSource
{
    /// The status and what was sent. Throws when nobody is there.
    (int Status, byte[] Body) Get(Uri address);
}

/// The game never goes online: what the makers' services would say is shipped, and their icons are painted when asked for.
public sealed partial class ShippedAnswers : IWebSource
{
    public const string Host = "https://apps.example.com";

    public (int Status, byte[] Body) Get(Uri address)
    {
        if (address.GetLeftPart(UriPartial.Authority) != Host) throw new IOException("there is no way to " + address.Host);
        var body = Icon().Match(address.AbsolutePath) is { Success: true } icon ? Paint("ui/apps/" + icon.Groups[1].Value)
            : Document().Match(address.AbsolutePath) is { Success: true } document ? Read($"general/promotion/{document.Groups[1].Value}.json") : null;
        return body is null ? (404, []) : (200, body);
    }

    static byte[]? Paint(string picture)
    {
        if (!Pictures.Exists(picture)) return null;
        var size = Pictures.Box(picture).Size * 100;
        return LivePicture.Of(picture, (int)size.X, (int)size.Y)?.ToPng();
    }

    static byte[]? Read(string document) => Assets.Exists(document) ? File.ReadAllBytes(Path.Combine(Theatre.Settings.AssetFolder, document)) : null;

    [GeneratedRegex(@"^/icons/(\w+)\.png\z")]
    private static partial Regex Icon();

    [GeneratedRegex(@"^/(\w+/\w+)/?\z")]
    private static partial Regex Document();
}
