using Mossmere.Stage;

namespace Mossmere.Game;

public static class Icons
{
    /// Once the icon has come, the sprite shows it, and whoever asked hears of it. Until then, and when it never comes, everything stays as it is.
    public static void ShowIcon(this Sprite sprite, string url, Action? shown = null) => LocalFileManager.Instance.Get(url).GetIcon(picture =>
    {
        if (sprite.IsGone) return;
        sprite.Live = picture;
        shown.Raise();
    });
}
