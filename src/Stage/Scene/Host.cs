namespace Mossmere.Stage;

/// What the program around the game lends it. In tests and in the workshop nobody answers, and nothing happens.
public static class Host
{
    /// The family's, as in "en" or "zh-CN".
    public static string Language { get; set; } = "en";

    /// Strength from 0 to 1, and seconds. Desktop computers have nothing to do it with.
    public static Action<float, float>? Vibrating;
    public static Action? Quitting;
    /// The family has come back to the window.
    public static Action? FocusGained;
    /// Nobody sees the game any more, and nothing more may be heard of the family.
    public static Action? PutAway;
    /// While nobody sees it the game stands still, unless this tells that it has something to finish.
    public static Func<bool>? IsFinishing;

    public static void Vibrate(float strength, float seconds) => Vibrating.Raise(strength, seconds);

    /// Ends the program in the orderly way, after this frame.
    public static void Quit() => Quitting.Raise();
}
