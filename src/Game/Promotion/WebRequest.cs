using System.Numerics;
using System.Text;
using Mossmere.Stage;

namespace Mossmere.Game;

/// A page, document or picture asked for by its address. The answer comes some frames later, between two frames:
/// a routine waits for it with `Wait.Until(() => request.IsDone)`, others listen to `Done`.
public sealed class WebRequest
{
    const int MostBytes = 8 << 20;

    /// Requests of an earlier run are never answered.
    static int _run;

    byte[] _body = [];

    static WebRequest() => Theatre.Closing += () => _run++;

    WebRequest(string address) => Address = address;

    public static IWebSource Source { get; set; } = new ShippedAnswers();

    public string Address { get; }
    public bool IsDone { get; private set; }
    /// What went wrong; none when there is an answer. An error page is no answer.
    public string? Error { get; private set; }
    /// As the web counts: 200 is well, 404 is not there, 0 is nobody there.
    public int Status { get; private set; }
    public bool IsSuccess => IsDone && Error is null;

    public ReadOnlySpan<byte> Bytes => _body;
    public string Text => Encoding.UTF8.GetString(_body);

    public event Action<WebRequest>? Done;

    /// An address that begins with '/' is one of the makers' services. The query is written in the order given.
    public static WebRequest Get(string address, params IEnumerable<(string Key, string Value)> query)
    {
        if (address.StartsWith('/')) address = ShippedAnswers.Host + address;
        var asked = string.Join('&', query.Select(static part => $"{Uri.EscapeDataString(part.Key)}={Uri.EscapeDataString(part.Value)}"));
        var request = new WebRequest(asked == "" ? address : $"{address}{(address.Contains('?') ? '&' : '?')}{asked}");
        var run = _run;
        var asking = Task.Run(() => request.Ask(run));
        if (Theatre.Repeats) asking.Wait();
        return request;
    }

    /// PNG or JPEG. None, logged, when the answer is no picture.
    public LivePicture? ToPicture(Vector2? pivot = null) => IsSuccess ? LivePicture.Read(_body, pivot) : null;

    void Ask(int run)
    {
        var (status, body, error) = Answer();
        Theatre.HandOver(() =>
        {
            if (run == _run) End(status, body, error);
        });
    }

    (int Status, byte[] Body, string? Error) Answer()
    {
        if (!Uri.TryCreate(Address, UriKind.Absolute, out var address) || address.Scheme != Uri.UriSchemeHttps) return (0, [], "is no address that may be asked");
        try
        {
            var (status, body) = Source.Get(address);
            return (status, body, status != 200 ? $"status {status}" : body.Length > MostBytes ? "is too large" : null);
        }
        catch (Exception fault) { return (0, [], fault.Message); }
    }

    void End(int status, byte[] body, string? error)
    {
        (Status, Error, IsDone) = (status, error, true);
        if (error is null) _body = body;
        Done.Raise(this);
    }
}
