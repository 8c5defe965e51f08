using System.Collections;
using System.Text.RegularExpressions;
using Mossmere.Stage;

namespace Mossmere.Game;

/// Where the game would learn of a newer version. On this platform nobody asks: the store looks after that.
public static partial class MyVersionChecker
{
    const string Lookup = "/store/lookup", Page = ShippedAnswers.Host + "/store/";

    /// Once a launch.
    public static void CheckVersion() { }

    /// At every visit of the title.
    public static void HintNewVersion() { }

    /// Keeps what the store says is the newest.
    public static IEnumerator GetVersion()
    {
        var asked = WebRequest.Get(Lookup, ("id", MyConst.MyGameId.platformID));
        yield return Wait.Until(() => asked.IsDone);
        var version = Version().Match(asked.Text).Groups[1].Value;
        Log.Info("store version-----" + version);
        if (version == "") yield break;
        SaveManager.Instance.DataInfo.storeVersion_ios = version;
        SaveManager.Instance.SaveMyDataInfo();
    }

    public static void RemindUpdate() =>
        MyAlert.ShowAlertDialog(["New Version Available", "A new version is available.Please update now.", "Later", "Update"], button =>
        {
            if (button == MyAlert.android_confirm) DontDestory.OpenMarket_Link(Page + MyConst.MyGameId.platformID);
        });

    [GeneratedRegex("\"version\":\\s*\"([^\"]+)\"")]
    private static partial Regex Version();
}
