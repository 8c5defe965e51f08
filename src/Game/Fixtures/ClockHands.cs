using Mossmere.Stage;

namespace Mossmere.Game;

/// Shows the time of day, to the minute.
public sealed class ClockHands : Component
{
    /// They point up at a turn of 0.
    public Node? hour, minute;

    protected override void OnFrame()
    {
        var minutes = (int)Clock.LocalNow.TimeOfDay.TotalMinutes;
        minute?.LocalTurn = -6 * (minutes % 60);
        hour?.LocalTurn = -minutes / 2f % 360;
    }
}
