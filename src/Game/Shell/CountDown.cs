using System.Collections;
using Mossmere.Stage;

namespace Mossmere.Game;

/// Counts whole seconds down while the game runs, until whoever waits for its end is gone. What goes into the pool stops it.
public sealed class CountDown(bool defCleanEvent = false)
{
    TimeSpan leftTime;
    float timer;
    Routine? cdCoro;

    /// The seconds left: at the start, then after each second.
    public Action<TimeSpan>? onSetTextValue;
    public Action? onCDFin;

    /// False while stopped or paused.
    public bool IsCding { get; set; }

    public void StartCD(TimeSpan leftTime)
    {
        if (IsCding) StopCD();
        (IsCding, this.leftTime) = (true, leftTime);
        cdCoro?.Stop();
        // The first step runs in here and may end the count.
        var counting = RoutineUtils.StartRoutine_z(Count());
        if (IsCding) cdCoro = counting;
        onSetTextValue.Raise(leftTime);
    }

    public void StopCD()
    {
        (IsCding, timer, leftTime) = (false, 0, TimeSpan.Zero);
        cdCoro?.Stop();
        cdCoro = null;
        if (defCleanEvent) CleanAllEvent();
    }

    public void PauseCD(bool isPause) => IsCding = !isPause;

    /// Also wakes a stopped or paused count.
    public void AddCD(TimeSpan addTime)
    {
        leftTime += addTime;
        if (!IsCding) StartCD(leftTime);
    }

    public TimeSpan GetLeftCD() => leftTime;
    /// Without a report.
    public void SetLeftCD(TimeSpan left) => leftTime = left;

    public void CleanAllEvent() => (onSetTextValue, onCDFin) = (null, null);

    IEnumerator Count()
    {
        for (; ; )
        {
            if (onCDFin?.Target is Component { IsGone: true } || IsCding && Step()) yield break;
            yield return null;
        }
    }

    /// At most one second a frame. True when the count has ended.
    bool Step()
    {
        timer += Clock.Step;
        if (timer >= 1)
        {
            timer--;
            leftTime -= TimeSpan.FromSeconds(1);
            onSetTextValue.Raise(leftTime);
        }
        if (!IsCding || leftTime > TimeSpan.Zero) return !IsCding;
        var finished = onCDFin;
        StopCD();
        finished.Raise();
        return true;
    }
}
