namespace Mossmere.Game;

/// The identifiers under which the app is known to a store and to advertisers. Settings; all empty where there are none.
public sealed record MyID
{
    public string platformID { get; init; } = "";
    public string Ad_appId { get; init; } = "";
    public string Ad_banner { get; init; } = "";
    public string Ad_interstitial { get; init; } = "";
    public string Ad_video { get; init; } = "";
    public string Ad_native { get; init; } = "";
    public string Ad_splash { get; init; } = "";
    public string Ad_open { get; init; } = "";
}
