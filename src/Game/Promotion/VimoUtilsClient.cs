/*
 * Carries out the platform calls with the game's own means: waiting sign, alerts and short
 * messages go to `Notes`, and both ways to a store end in `DontDestory.OpenMarket_Link`.
 * `SavePhoto` does nothing and reports nothing.
 */
namespace Mossmere.Game;

/// The game shows everything itself: there is neither a store nor a photo album.
public sealed class VimoUtilsClient : IVimoUtilsClient
{
    const float Short = 2, Long = 3.5f;

    public void ShowLoading() => Notes.Instance.ShowWait(true);
    public void HideLoading() => Notes.Instance.ShowWait(false);
    public void ShowAlert(string title, string message, string[] btns, Action<int>? callback) => Notes.Instance.Ask(title, message, btns, callback);
    public void ShowToast(string message, bool isLong) => Notes.Instance.Say(message, isLong ? Long : Short);
    public void GotoOtherMarket(string url) => OpenStore(url);
    public void SavePhoto(string imgUrl) { }
    public void OpenStore(string link) => DontDestory.OpenMarket_Link(link);
}
