using Mossmere.Stage;

namespace Mossmere.Game;

/// What was done how often and how long. Nothing leaves the machine: the events stand in the log.
public sealed class MyAnalytics : SceneSingleton<MyAnalytics>
{
    /// When the running timed events began.
    static readonly Dictionary<string, float> timer_Dic = [];
    /// Events before it are dropped.
    static bool isAnalyticsInit;

    static MyAnalytics() => Theatre.Closing += () =>
    {
        timer_Dic.Clear();
        isAnalyticsInit = false;
    };

    public void InitAnalytics() => isAnalyticsInit = true;

    public static void LogEvent(string eventName)
    {
        if (isAnalyticsInit) Log.Info(eventName, "analytics");
    }

    /// One timer a name; a second start begins anew.
    public static void StartTime(string eventName) => timer_Dic[eventName] = Clock.RealNow;

    public static void EndTime(string eventName)
    {
        if (!timer_Dic.Remove(eventName, out var start)) Log.Error("Analytics 时间 键名不存在   " + eventName);
        else LogEvent(FormattableString.Invariant($"{eventName} time={Clock.RealNow - start:0.#}"));
    }
}
