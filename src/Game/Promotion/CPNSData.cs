using Mossmere.Stage;

namespace Mossmere.Game;

/// What the pages about other games share.
public static class CPNSData
{
    public static Config config { get; private set; } = new();

    /// Hears what was tapped.
    public static Action<string>? OnLogEvent;

    static CPNSData() => Theatre.Closing += () => (config, OnLogEvent) = (new(), null);

    /// The family's computer speaks Chinese.
    public static bool IsZh => DontDestory.MyLanguage.StartsWith("zh", StringComparison.Ordinal);
}
