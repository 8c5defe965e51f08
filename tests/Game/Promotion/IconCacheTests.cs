/*
 * Tests the cache that keeps downloaded icons on the disk. The class puts itself in as the web
 * source, so that it can count requests and see how many run at once, and passes them on to the
 * shipped answers. Show asks for icons and steps the theatre until they have arrived.
 */
using System.Diagnostics;
using System.Text;
using Mossmere.Stage;

namespace Mossmere.Game.Tests;

public sealed class IconCacheTests : IWebSource, IDisposable
{
    const string Icons = "https://apps.example.com/icons/";

    readonly string _data = Directory.CreateTempSubdirectory("icons").FullName;
    readonly ShippedAnswers _shipped = new();
    readonly List<string> _asked = [];
    readonly List<string> _shown = [];
    int _now, _most;

    public IconCacheTests()
    {
        WebRequest.Source = this;
        Open();
    }

    public void Dispose()
    {
        WebRequest.Source = _shipped;
        Theatre.Close();
        Directory.Delete(_data, recursive: true);
    }

    void Open()
    {
        Theatre.Open(new(Assets.ShippedFolder, _data, Seed: null));
        LocalFileManager.Instance.DoInit();
    }

    (int Status, byte[] Body) IWebSource.Get(Uri address)
    {
        _most = Math.Max(_most, Interlocked.Increment(ref _now));
        // Requests come from several threads at once, and a List does not bear that without a
        // lock.
        lock (_asked) _asked.Add(address.Segments[^1]);
        // Keeps the request open long enough for others to overlap with it, so that _most means
        // something.
        Thread.Sleep(20);
        Interlocked.Decrement(ref _now);
        return _shipped.Get(address);
    }

    /// Asks for icons and waits until so many have been shown.
    void Show(int count, params string[] names)
    {
        _shown.Clear();
        _asked.Clear();
        foreach (var name in names) LocalFileManager.Instance.Get(Icons + name).GetIcon(_ => _shown.Add(name));
        // Gives up after 30 real seconds, so that a lost icon fails the test instead of hanging
        // it.
        for (var waited = Stopwatch.StartNew(); _shown.Count < count && waited.Elapsed.TotalSeconds < 30; Thread.Sleep(1)) Theatre.Step();
        Assert.Equal(count, _shown.Count);
    }

    [Fact]
    public void Icons_are_fetched_once_three_at_a_time_whatever_fails()
    {
        Show(3, "no1.png", "no2.png", "no3.png", "cloud_baker.png", "whale_bus.png", "cloud_baker.png");
        // Six icons are asked for, but cloud_baker.png twice, which makes five requests. The three
        // that fail show nothing; the baker is shown twice and the bus once.
        Assert.Equal(5, _asked.Count);
        Assert.InRange(_most, 1, 3);
        Open();
        Show(2, "cloud_baker.png", "whale_bus.png");
        Assert.Empty(_asked);
    }

    [Fact]
    public void What_is_damaged_in_the_cache_is_fetched_anew_and_nothing_else_is_read()
    {
        Show(2, "cloud_baker.png", "whale_bus.png");
        // Until the game ends, they may still be on their way to the disk.
        Open();
        var index = Path.Combine(_data, LocalFileManager.FILE);
        var good = File.ReadAllBytes(index);
        Assert.Equal(40, good[0]);
        // The first byte of the index is the length of the name after it: 40 characters, with
        // which the cached file's own name begins. Three bytes replace that icon.
        File.WriteAllBytes(Directory.GetFiles(Path.Combine(_data, LocalFileManager.CACHE_DIR), $"{Encoding.ASCII.GetString(good, 1, 40)}")[0], [1, 2, 3]);
        // Adds an entry whose name, 6 + 9 = 15 characters long, leads out of the cache folder.
        File.WriteAllBytes(index, [.. good, 15, .. "../../save.json"u8, 1, (byte)'a', 200, 200, 200, 200, 200, 200]);
        Open();
        Show(2, "cloud_baker.png", "whale_bus.png");
        Assert.Single(_asked);
    }
}
