/*
 * Runs countdowns in an empty theatre and compares all that they report, in order, as one string.
 * Make must be used for each, since it connects the reports to that record.
 */
using Mossmere.Stage;

namespace Mossmere.Game.Tests;

public sealed class CountDownTests : IDisposable
{
    readonly List<string> _told = [];

    public CountDownTests() => Theatre.Open(new("", ""));

    public void Dispose() => Theatre.Close();

    CountDown Make(bool defCleanEvent = false)
    {
        var count = new CountDown(defCleanEvent);
        count.onSetTextValue += left => _told.Add($"{left.TotalSeconds}");
        count.onCDFin += () => _told.Add("end");
        return count;
    }

    string Told => string.Join(" ", _told);

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Each_second_is_told_and_then_the_end(bool defCleanEvent)
    {
        Make(defCleanEvent).StartCD(TimeSpan.FromSeconds(3));
        Theatre.Play(5);
        Assert.Equal("3 2 1 0 end", Told);
    }

    [Fact]
    public void Nothing_left_ends_at_once()
    {
        var count = Make();
        count.StartCD(TimeSpan.Zero);
        Theatre.Play(2);
        // With no time to run, the end is reported before the 0.
        Assert.Equal("end 0", Told);
        Assert.False(count.IsCding);
    }

    [Fact]
    public void A_pause_keeps_the_fraction_and_more_time_wakes_it()
    {
        var count = Make();
        count.StartCD(TimeSpan.FromSeconds(3));
        Theatre.Play(0.5f);
        count.PauseCD(true);
        Theatre.Play(5);
        Assert.Equal("3", Told);
        count.AddCD(TimeSpan.FromSeconds(10));
        Theatre.Play(0.6f);
        // The pause came with 2.5 seconds left. Ten more make 12.5, told as 13, and 0.6 seconds
        // later 11.9 are told as 12.
        Assert.Equal("3 13 12", Told);
    }

    [Fact]
    public void A_restart_from_its_own_report_counts_on()
    {
        var count = Make();
        // Make's own handler has noted the end before this one runs, so the count is 3 at the
        // first end and 6 at the second, which stops the restarts.
        count.onCDFin += () => { if (_told.Count < 6) count.StartCD(TimeSpan.FromSeconds(1)); };
        count.StartCD(TimeSpan.FromSeconds(1));
        Theatre.Play(5);
        Assert.Equal("1 0 end 1 0 end", Told);
    }
}
