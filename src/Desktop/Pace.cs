using System.Diagnostics;
using Mossmere.Stage;

namespace Mossmere.Desktop;

/// Tells how many whole steps are due, so that the game runs at sixty a second on any screen.
sealed class Pace
{
    /// A machine that is later than this has been asleep: the game does not run after the clock.
    const int MostSteps = 6;

    readonly Stopwatch _watch = Stopwatch.StartNew();
    double _told, _due;

    public int StepsDue()
    {
        var now = _watch.Elapsed.TotalSeconds * 60;
        _due += now - _told;
        _told = now;
        // A screen of sixty pictures a second is never exactly on time; one step each looks smoother than none and two.
        var steps = (int)(_due + 0.25);
        _due -= steps;
        if (steps <= MostSteps) return steps;
        Clock.LetRealTimePass((steps - MostSteps) / 60.0);
        return MostSteps;
    }

    /// Milliseconds until there is something to do again.
    public int Rest => Math.Max(0, (int)((0.75 - _due) * 1000 / 60));
}
