/*
 * Sends requests through WebRequest and checks the status, text, error and picture that come back.
 * Answered steps the Theatre until a request is done, so results are read only after it. Two tests
 * use the source already in place; the last puts this class there, which echoes the query as its
 * body and answers /page with a 500.
 */
using System.Diagnostics;
using System.Text.Json;
using System.Text;
using Mossmere.Stage;
using Mossmere.Workshop;

namespace Mossmere.Game.Tests;

public sealed class WebRequestTests : IWebSource, IDisposable
{
    readonly FreshStage _stage = new();
    readonly IWebSource _usual = WebRequest.Source;

    public void Dispose()
    {
        WebRequest.Source = _usual;
        _stage.Dispose();
    }

    static WebRequest Answered(WebRequest request)
    {
        // A request must not be done at once, which leaves the caller time to attach to Done.
        Assert.False(request.IsDone);
        // Steps for at most 30 real seconds, then fails instead of hanging. The short sleep leaves
        // time for work on other threads.
        for (var waited = Stopwatch.StartNew(); !request.IsDone && waited.Elapsed.TotalSeconds < 30; Thread.Sleep(1)) Theatre.Step();
        Assert.True(request.IsDone);
        return request;
    }

    [Theory]
    [InlineData("/cpv2/config")]
    [InlineData("/loadingcp/config")]
    [InlineData("/appinfo/mossmere/")]
    [InlineData("/zcp/mossmere")]
    public void Every_shipped_document_and_its_icons_can_be_asked_for(string address)
    {
        using var document = JsonDocument.Parse(Answered(WebRequest.Get(address, ("id", "mossmere"), ("r", "0.5"))).Text);
        var icons = document.RootElement.GetProperty("baseUrl").GetString();
        // The list is called games in some documents and apps in others; both give icon names
        // relative to baseUrl.
        var games = document.RootElement.TryGetProperty("games", out var listed) ? listed : document.RootElement.GetProperty("apps");
        foreach (var game in games.EnumerateArray())
            Assert.Equal(256, Answered(WebRequest.Get(icons + game.GetProperty("icon").GetString())).ToPicture()?.Width);
    }

    /// <summary>
    /// Missing documents and paths that climb out, plain or encoded, end in 404. Other hosts and
    /// schemes give status 0.
    /// </summary>
    [Theory]
    [InlineData("/cpv2/none", 404)]
    [InlineData("/icons/none.png", 404)]
    [InlineData("/../config/Food", 404)]
    [InlineData("/cpv2%2f..%2f..%2fconfig/Food", 404)]
    [InlineData("https://example.com/games", 0)]
    [InlineData("http://apps.example.com/cpv2/config", 0)]
    [InlineData("file:///etc/hostname", 0)]
    public void What_is_not_shipped_is_never_an_answer(string address, int status)
    {
        var request = Answered(WebRequest.Get(address));
        Assert.Equal((false, status, ""), (request.IsSuccess, request.Status, request.Text));
        Assert.NotNull(request.Error);
        Assert.Null(request.ToPicture());
    }

    (int Status, byte[] Body) IWebSource.Get(Uri address) => address.AbsolutePath == "/page" ? (500, "broken"u8.ToArray()) : (200, Encoding.UTF8.GetBytes(address.Query));

    [Fact]
    public void A_query_keeps_its_order_and_cannot_add_to_itself()
    {
        WebRequest.Source = this;
        var heard = 0;
        // The value "1&b=2" is escaped to 1%26b%3D2, so it stays one value and adds no pair b.
        var request = WebRequest.Get("/a", ("z", "1&b=2"), ("a", "ü /"));
        request.Done += _ => heard++;
        Assert.Equal("?z=1%26b%3D2&a=%C3%BC%20%2F", Answered(request).Text);
        Assert.Equal(1, heard);
        Assert.Equal(("status 500", ""), (Answered(WebRequest.Get("/page")) is var page ? (page.Error, page.Text) : default));
    }
}
