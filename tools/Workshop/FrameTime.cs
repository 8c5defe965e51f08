using System.Diagnostics;

namespace Mossmere.Workshop;

/// Milliseconds of one frame: those that passed, those its thread worked, whatever else the machine did meanwhile, and those for which the collector stopped it.
readonly record struct FrameTime(double Passed, double Work, double Stopped)
{
    public const double Usual = 1000 / 60.0;

    public static FrameTime Of(Action play)
    {
        var (start, worked, stopped) = (Stopwatch.GetTimestamp(), ThreadTime.Now, GC.GetTotalPauseDuration());
        play();
        return new(Stopwatch.GetElapsedTime(start).TotalMilliseconds, ThreadTime.Now - worked, (GC.GetTotalPauseDuration() - stopped).TotalMilliseconds);
    }

    /// The worst of each.
    public static FrameTime Worst(IEnumerable<FrameTime> frames) =>
        frames.Aggregate(static (one, other) => new(Math.Max(one.Passed, other.Passed), Math.Max(one.Work, other.Work), Math.Max(one.Stopped, other.Stopped)));

    /// Until the next one is due.
    public void Rest() => Thread.Sleep(Math.Max(0, (int)(Usual - Passed)));

    public override string ToString() => FormattableString.Invariant($"{Passed:0.0} ms, own work {Work:0.0}, collector {Stopped:0.0}");
}
