/*
 * Asks for a rating in one of two languages, then turns the number of the tapped button into a
 * `Paltform`, whose value picks the store page to open. A number that is no member of the enum
 * opens nothing. `OpenHighPraise` skips the question and goes to the Android page at once.
 */
using Mossmere.Stage;

namespace Mossmere.Game;

/// Asks grown-ups to rate the game, and leads to where that is done.
public static class GetHighPraise
{
    /// As the alert's agreeing button is numbered there.
    public enum Paltform { android = MyAlert.android_confirm, ios = 1 }

    const string IosStore = ShippedAnswers.Host + "/store/id";

    /// <summary>
    /// Both lists keep one order, since the alert gets them whole: title, message, declining
    /// button, agreeing button.
    /// </summary>
    static readonly string[] _traditional =
        ["請給個好評吧", "有了大家的支持我們會更加努力的做出更多的精品遊戲，動動小手給個好評吧，謝謝", "稍後提醒", "給好評"];
    static readonly string[] _others =
        ["Rate this game", "Rate this game please! We appreciate your comments as they means a lot to us!", "Remind Me Later", "Rate it Now"];

    /// <summary>
    /// The prefix also takes longer tags such as "zh-Hant-TW", while "zh-CN" falls through to the
    /// English words.
    /// </summary>
    static bool IsTraditional => DontDestory.MyLanguage is "zh-TW" or "zh-HK" or "zh-MO" || DontDestory.MyLanguage.StartsWith("zh-Hant", StringComparison.Ordinal);

    public static void HighPraise()
    {
        Log.Info("求好评");
        MyAlert.ShowAlertDialog(IsTraditional ? _traditional : _others, button => OpenAppStore((Paltform)button));
    }

    public static void OpenAppStore(Paltform paltform)
    {
        if (paltform == Paltform.android) VimoUtils.Jump2Rate();
        if (paltform == Paltform.ios) DontDestory.OpenMarket_Link($"{IosStore}{MyConst.MyGameId.platformID}?mt=8&action=write-review");
    }

    public static void OpenHighPraise() => OpenAppStore(Paltform.android);
}
