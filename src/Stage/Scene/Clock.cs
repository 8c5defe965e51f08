namespace Mossmere.Stage;

/// The one clock. It moves only when the theatre takes a step, so tests turn it by hand.
public static class Clock
{
    public const float Step = 1f / 60f;

    /// How many steps a time lasts. Whatever is timed counts like this, or what lasts equally long would end apart.
    public static long StepsIn(float seconds) => (long)Math.Clamp(Math.Round(seconds * 60.0), 0, 1e9);

    static DateTime _start = DateTime.UtcNow;
    static double _realLead;

    /// Steps taken since the theatre opened.
    public static long Steps { get; private set; }

    /// Seconds of game time.
    public static float Now => (float)(Steps / 60.0);

    /// Seconds that a watch on the wall would count; the same as game time unless the machine fell behind.
    public static float RealNow => (float)(Steps / 60.0 + _realLead);

    public static DateTime UtcNow => _start.AddSeconds(Steps / 60.0 + _realLead);
    public static DateTime LocalNow => UtcNow.ToLocalTime();

    /// Sets the date and time of day without moving game time.
    public static void SetDate(DateTime utc) => _start = utc.AddSeconds(-(Steps / 60.0 + _realLead));

    /// Tells how far the wall's watch has run ahead of the steps, after the machine was too slow or asleep.
    public static void LetRealTimePass(double seconds) => _realLead += Math.Max(0, seconds);

    internal static void Reset()
    {
        Steps = 0;
        _realLead = 0;
        _start = DateTime.UtcNow;
    }

    internal static void Advance() => Steps++;
}
