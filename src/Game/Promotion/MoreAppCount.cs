/*
 * Asks the makers' service for a list of apps and builds a row of icons from it, each opening its
 * app's link. `Load` waits for the list, `LoadIcons` makes and places the icons, and `Fill` starts
 * a `ShowPicture` routine for each picture. Everything is off at first, and an icon's picture
 * comes on only once it has been fetched.
 */
using System.Collections;
using System.Numerics;
using Mossmere.Stage;

namespace Mossmere.Game;

/// A strip with icons of other games. It stays away until the list has come.
[NeedsChild("Content"), NeedsChild("icon/target/moreapp")]
public sealed class MoreAppCount : Component
{
    sealed class App
    {
        public string icon = "", link = "";
    }

    /// The document; the fields' names are the format.
    sealed class ServerData
    {
        public string baseUrl = "";
        public List<App?> apps = [];
        /// The badge on every icon.
        public string more = "";
    }

    const int Tries = 5;

    public bool m_ifShowMoreAppIcon;
    public int showappIconCount = 4;

    /// Goes on when the page is closed meanwhile.
    protected override void OnFirstFrame()
    {
        foreach (var part in Node.Children) part.IsOn = false;
        RoutineUtils.StartRoutine_z(Load());
    }

    IEnumerator Load()
    {
        // The time of day in `_cache` makes the address differ from one second to the next.
        var asked = WebRequest.Get("/appinfo/mossmere/", ("app_id", MyConst.applicationId), ("platform", "android"),
            ("_cache", $"{Clock.LocalNow:hhmmss}"));
        yield return Wait.Until(() => asked.IsDone);
        // The routine outlives the component, so `IsGone` has to be checked after the wait, before
        // any node is touched.
        if (!asked.IsSuccess || Config.Read<ServerData>(asked.Text) is not { } serverData || IsGone) yield break;
        LoadIcons(serverData);
    }

    void LoadIcons(ServerData serverData)
    {
        // Null entries are dropped first, so that places in the row and places in the list agree.
        var apps = serverData.apps.OfType<App>().ToList();
        var content = Node.Child("Content")!;
        // Copies are made only for an empty row: 6 apps with a limit of 4 give 4 icons. Children
        // already there are used again, and those without an app are turned off below.
        if (content.Children.Count == 0)
            for (var left = Math.Min(apps.Count, showappIconCount); left > 0; left--) Node.Child("icon")!.Copy(content);
        foreach (var (place, icon) in content.Children.Index())
        {
            icon.IsOn = place < apps.Count;
            if (icon.IsOn) Fill(icon.Child("target")!, apps[place], serverData);
        }
        // "icon" is only the pattern for the copies and stays off; without apps the whole strip
        // does.
        foreach (var part in Node.Children) part.IsOn = part.Name != "icon" && apps.Count > 0;
        content.Get<Grid>()!.Arrange();
    }

    void Fill(Node target, App app, ServerData serverData)
    {
        var badge = target.Child("moreapp")!;
        // The badge lies inside the target but is fetched by itself, so either may come first or
        // fail alone.
        target.IsOn = badge.IsOn = false;
        target.Get<Button>()!.Does(() => DontDestory.OpenMarket_Link(app.link));
        RoutineUtils.StartRoutine_z(ShowPicture(target, serverData.baseUrl + app.icon));
        if (m_ifShowMoreAppIcon) RoutineUtils.StartRoutine_z(ShowPicture(badge, serverData.baseUrl + serverData.more));
    }

    /// After a failure it asks again, each time later.
    static IEnumerator ShowPicture(Node shown, string address)
    {
        // Five tries, with 1, 4, 9 and 16 seconds between them. It ends early when the node is
        // gone.
        for (var tried = 1; tried <= Tries && !shown.IsGone; tried++)
        {
            var asked = WebRequest.Get(address);
            yield return Wait.Until(() => asked.IsDone);
            if (asked.ToPicture(Vector2.Zero) is { } picture)
            {
                shown.Get<Sprite>()?.Live = picture;
                shown.IsOn = true;
                yield break;
            }
            yield return Wait.Seconds(tried * tried);
        }
    }
}
