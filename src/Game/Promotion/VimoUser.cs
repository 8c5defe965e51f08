using Mossmere.Stage;

namespace Mossmere.Game;

/// The makers' accounts for families, as the game sees them.
public interface IVimoUserClient
{
    void ShowUC();
    void ShowPrivacy();
    void ShowProtocol();
    /// The call comes only when a grown-up has proved to be one.
    void ShowParentVerify(Action? callback);
    void ShowPrivacyAtFirst(Action onPrivacyAgreed);
    bool IsLogined();
    void ShowFirstParentSetting();
    void LogEvent(string eventName);
    void LogEvent(string eventName, string propertyName, IConvertible value);
}

/// The way to the family's account, to what becomes of its data, and to what it has to agree to.
public static class VimoUser
{
    static IVimoUserClient? client;

    static VimoUser() => Theatre.Closing += () => client = null;

    /// Once, before the first room.
    public static void DoInit() => client ??= new VimoUserClient();

    static IVimoUserClient Client => client ?? throw new InvalidOperationException("the user centre has not been started");

    public static void ShowUC() => Client.ShowUC();
    public static void ShowPrivacy() => Client.ShowPrivacy();
    public static void ShowProtocol() => Client.ShowProtocol();
    public static void ShowParentVerify(Action? callback) => Client.ShowParentVerify(callback);
    /// Calls before it returns where there is nothing to agree to.
    public static void ShowPrivacyAtFirst(Action callback) => Client.ShowPrivacyAtFirst(callback);
    public static bool IsLogined() => Client.IsLogined();
    public static void ShowFirstParentSetting() => Client.ShowFirstParentSetting();
    public static void LogEvent(string eventName) => Client.LogEvent(eventName);
    public static void LogEvent(string eventName, string propertyName, IConvertible value) => Client.LogEvent(eventName, propertyName, value);
}
