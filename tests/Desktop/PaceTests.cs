/*
 * Drives Pace with a clock that the test moves by hand, so that two seconds of play need no real
 * waiting.
 */
using Mossmere.Stage;

namespace Mossmere.Desktop.Tests;

public class PaceTests
{
    /// A second of play on a screen that holds each picture for some time; 0 = it never makes the program wait.
    [Theory]
    [InlineData(60, 10, 60)]
    [InlineData(60, 1, 60)]
    [InlineData(30, 20, 30)]
    [InlineData(144, 2, 60)]
    [InlineData(0, 3, 60)]
    public void Sixty_steps_a_second_on_any_screen(int pictures, double work, int drawn)
    {
        var (now, steps, draws) = (0.0, 0, 0);
        var pace = new Pace(() => now);
        while (now < 2)
        {
            // When no step is due, only this moves the clock; a Rest that stayed at 0 would keep
            // the loop from ending.
            now += pace.Rest / 1000.0;
            if (pace.StepsDue() is not (> 0 and var due)) continue;
            (steps, draws, now) = (steps + due, draws + 1, now + work / 1000);
            // Waits for the screen's next picture: at 30 a second, work until 0.02 ends at 1/30,
            // so two steps fall due for each picture.
            if (pictures > 0) now = (Math.Floor(now * pictures) + 1) / pictures;
        }
        Assert.InRange(steps, 118, 122);
        Assert.InRange(draws / 2, drawn - 8, drawn + 1);
    }

    [Fact]
    public void After_a_sleep_the_game_goes_on_instead_of_running_after_the_clock()
    {
        Theatre.Open(new("", ""));
        var now = 0.0;
        var pace = new Pace(() => now);
        now = 100;
        // 100 seconds would be 6000 steps; 6 are given, a tenth of a second, and the rest is
        // dropped, as the next call shows.
        Assert.Equal(6, pace.StepsDue());
        Assert.Equal(0, pace.StepsDue());
        Assert.Equal(99.9f, Clock.RealNow, 0);
        Theatre.Close();
    }
}
