/*
 * Answers the account calls locally: the pages are short notes with one button, nobody is ever
 * logged in, and events go on to `MyAnalytics`. Only the parent check does real work, by way of
 * the gate in `CPManager`.
 */
using Mossmere.Stage;

namespace Mossmere.Game;

/// There are no accounts on this machine, nothing is kept about anybody, and so there is nothing to agree to.
public sealed class VimoUserClient : IVimoUserClient
{
    static readonly string[] _close = ["All right"];

    public void ShowUC() => Tell("No account needed", "Mossmere keeps nothing about you.");
    public void ShowPrivacy() => Tell("Privacy", "Mossmere does not go online.\nWhat your child plays stays on this computer.");
    public void ShowProtocol() => Tell("Terms", "Play as long as you like.\nNothing here costs money.");
    public void ShowFirstParentSetting() => Tell("For grown-ups", "There is nothing to set up.\nThe sign on the title tells more about the game.");

    /// <summary>
    /// A refusal is not reported to the caller. After a success the callback is handed to the
    /// theatre rather than run inside the gate's own call.
    /// </summary>
    public void ShowParentVerify(Action? callback) => CPManager.Instance.ShowParentVerify(isGrownUp =>
    {
        if (isGrownUp) Theatre.HandOver(callback.Raise);
    });

    /// <summary>
    /// Runs within this call, so the caller must have everything ready before it asks.
    /// </summary>
    public void ShowPrivacyAtFirst(Action onPrivacyAgreed) => onPrivacyAgreed();
    public bool IsLogined() => false;

    public void LogEvent(string eventName) => MyAnalytics.LogEvent(eventName);
    /// <summary>
    /// Event "play" with property "level" and value 3 is logged as "play level=3".
    /// </summary>
    public void LogEvent(string eventName, string propertyName, IConvertible value) =>
        MyAnalytics.LogEvent($"{eventName} {propertyName}={value}");

    static void Tell(string title, string message) => Notes.Instance.Ask(title, message, _close, null);
}
