using System.Diagnostics;
using Mossmere.Stage;

namespace Mossmere.Desktop;

/// Tells how many whole steps are due, so that the game runs at sixty a second on any screen. Tests bring a watch of their own, in seconds.
sealed class Pace(Func<double>? watch = null)
{
    /// A machine that is later than this has been asleep: the game does not run after the clock.
    const int MostSteps = 6;
    /// A screen of sixty pictures a second is never exactly on time; one step each looks smoother than none and two.
    const double Early = 0.25;

    readonly Func<double> _watch = watch ?? Running();
    double _told;

    static Func<double> Running()
    {
        var watch = Stopwatch.StartNew();
        return () => watch.Elapsed.TotalSeconds;
    }

    double Due => _watch() * 60 - _told;

    public int StepsDue()
    {
        var steps = Math.Max(0, (int)(Due + Early));
        _told += steps;
        if (steps <= MostSteps) return steps;
        Clock.LetRealTimePass((steps - MostSteps) / 60.0);
        return MostSteps;
    }

    /// Milliseconds until there is something to do again; none when the screen has already kept the program waiting.
    public int Rest => Math.Max(0, (int)Math.Ceiling((1 - Early - Due) * 1000 / 60));
}
