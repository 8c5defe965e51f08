/*
 * Gives the game one static entrance to alerts, short messages and store pages, and passes the
 * calls on to a single `VimoUtilsClient`. On top of that it builds the rating and update
 * questions: the language picks an `AlertData`, `Ask` shows it, and agreeing leads to one of the
 * two store jumps.
 */
using Mossmere.Stage;

namespace Mossmere.Game;

/// Small things that the platform shows and opens for the game.
public interface IVimoUtilsClient
{
    void ShowLoading();
    void HideLoading();
    /// The call hears the place of the button tapped, from 0.
    void ShowAlert(string title, string message, string[] btns, Action<int>? callback);
    void ShowToast(string message, bool isLong);
    void GotoOtherMarket(string url);
    void SavePhoto(string imgUrl);
    void OpenStore(string link);
}

/// <summary>
/// The agreeing label comes before the declining one here, the reverse of the order in which `Ask`
/// lays out the buttons. All four are strings, so the compiler does not notice a swap.
/// </summary>
public sealed record AlertData(string title, string message, string btnYes, string btnNo);

/// The platform's alerts, short lines and stores.
public static class VimoUtils
{
    static readonly AlertData rateUsZh = new("请给个好评吧",
        "有了大家的支持我们会更加努力的做出更多的精品游戏，动动小手给个好评吧，谢谢", "给好评", "稍后提醒");
    static readonly AlertData rateUsEn = new("Rate this game", "Rate this game please! We appreciate your comments as they means a lot to us!", "Rate it Now", "Remind Me Later");
    static readonly AlertData newVersionZh = new("新版本发布啦", "新功能，快去体验吧!", "去更新", "稍后");
    static readonly AlertData newVersionEn = new("New Version Available", "A new version is available.Please update now.", "Update", "Later");

    /// <summary>
    /// Already holds a '?', so anything more has to be added with '&amp;', as `Jump2Rate` does.
    /// </summary>
    const string StorePage = "market://details?id=" + MyConst.applicationId;

    static readonly VimoUtilsClient client = new();

    public static void ShowLoading() => client.ShowLoading();
    public static void HideLoading() => client.HideLoading();
    public static void ShowAlert(string title, string message, string[] btns, Action<int>? callback) => client.ShowAlert(title, message, btns, callback);
    public static void ShowToast(string message, bool isLong) => client.ShowToast(message, isLong);
    public static void GotoOtherMarket(string url) => client.GotoOtherMarket(url);
    public static void SavePhoto(string imgUrl) => client.SavePhoto(imgUrl);
    public static void OpenInStore(string link) => client.OpenStore(link);

    /// <summary>
    /// `onClose` is raised only when the player agrees, and before the store opens; after declining
    /// nothing is called.
    /// </summary>
    public static void ShowRateAlert(Action? onClose) => Ask(CPNSData.IsZh ? rateUsZh : rateUsEn, () =>
    {
        onClose.Raise();
        Jump2Rate();
    });

    public static void ShowUpdateHint() => Ask(CPNSData.IsZh ? newVersionZh : newVersionEn, Jump2Update);

    /// <summary>
    /// The array puts declining at 0 and agreeing at 1, and the callback hears that place. Whoever
    /// changes the order must change the number compared below.
    /// </summary>
    static void Ask(AlertData alert, Action agreed) => ShowAlert(alert.title, alert.message, [alert.btnNo, alert.btnYes], button =>
    {
        if (button == 1) agreed();
    });

    public static void Jump2Rate() => OpenInStore(StorePage + "&showAllReviews=true");
    public static void Jump2Update() => OpenInStore(StorePage);
}
