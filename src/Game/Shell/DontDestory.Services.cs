using System.Numerics;
using System.Text.RegularExpressions;
using Mossmere.Stage;

namespace Mossmere.Game;

/// Small services that everybody uses: what part of the interface is hit, the click, the language, and the way to a store.
public sealed partial class DontDestory
{
    const string IgnoreUI = "IgnoreUI";

    const string StoreScheme = "market", OtherStore = "other.store";

    /// The family's, as in "en" or "zh-CN".
    public static string MyLanguage => Host.Language;

    /// Always the English texts, pictures and voices.
    public bool Iszh => false;

    public float HalfScreenWidth_World => SceneProperty.Instance.HalfScreenWidth_World;

    /// Elements with IgnoreUI in their name do not count.
    public static bool IsPointerHitUI(Vector2 mousePosition) => Interface.At(mousePosition).Exists(hit => !hit.Name.Contains(IgnoreUI));
    public static bool IsPointerHitUI(float x, float y) => IsPointerHitUI(new Vector2(x, y));

    /// Whether anything but these objects is hit; what hangs below them counts.
    public static bool IsPointerHitUI(Vector2 mousePosition, Node[] ignoreTarget) => Interface.At(mousePosition).Exists(hit => !ignoreTarget.Contains(hit));

    /// Whether an element is hit in the one and outside the other; none = any.
    public static bool IsPointerHitUI(Vector2 mousePosition, Node? hitParUI, Node? ignoreParUI) => Interface.At(mousePosition)
        .Exists(hit => (ignoreParUI is null || !hit.IsInside(ignoreParUI)) && (hitParUI is null || hit.IsInside(hitParUI)));

    /// All elements hit, front first.
    public static bool IsPointerHitUI(Vector2 mousePosition, out List<Node> hits) => (hits = Interface.At(mousePosition)).Count > 0;

    /// One of four clicks.
    public void PlayClickSound() => AudioManager.Instance.PlaySound(AudioManager.RandomSoundType(SoundType.click1, SoundType.click2, SoundType.click3, SoundType.click4));

    /// The game is never left: a sheet tells what would open. Addresses come from elsewhere, and some are no pages.
    public static void OpenMarket_Link(string marketLink)
    {
        if (Uri.TryCreate(marketLink, UriKind.Absolute, out var link) && link.Scheme is "https" or StoreScheme) Notes.Instance.ShowAddress(marketLink);
        else Log.Error("is no page that may be opened", marketLink);
    }

    public static void OpenMarket_BkgName(string BkgName)
    {
        if (AppName().IsMatch(BkgName)) OpenMarket_Link($"{StoreScheme}://details?id={BkgName}");
        else Log.Error("is no name of an app", BkgName);
    }

    /// The same in another store, of which the name of its app is known.
    public static void RateToOther(string appPkg, string marketPkg)
    {
        if (AppName().IsMatch(marketPkg)) OpenMarket_BkgName(appPkg);
        else Log.Error("is no name of a store", marketPkg);
    }

    public static void OpenOtherMarket(string appID) => RateToOther(appID, OtherStore);

    [GeneratedRegex(@"^[A-Za-z0-9._]+\z")]
    private static partial Regex AppName();
}
