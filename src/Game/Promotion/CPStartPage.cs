/*
 * Fills the title's rack from the config that CPNSData shares, at once if it has been read, else
 * when OnReady is raised. Everything starts switched off, and OnConfigReady switches on what the
 * config has a game or picture for. The tap handlers raise an event for the statistics before they
 * open anything.
 */
using Mossmere.Stage;

namespace Mossmere.Game;

/// Other games in a rack on the title. It stays away until there is something to show.
[NeedsChild("btnHot"), NeedsChild("btnFeatured/icon"), NeedsChild("itemContainer"), NeedsChild("itemTpl"), NeedsChild("rack")]
public sealed class CPStartPage : Component
{
    Button btnHot = null!, btnFeatured = null!;
    Node itemContainer = null!;

    static Config.ConfigData Games => CPNSData.config.config;

    protected override void OnFirstFrame()
    {
        itemContainer = Node.Child("itemContainer")!;
        btnHot = Node.FindButton("btnHot", ShowAll);
        btnFeatured = Node.FindButton("btnFeatured", OpenFeatured);
        btnHot.Node.IsOn = btnFeatured.Node.IsOn = Node.Child("rack")!.IsOn = false;
        if (CPNSData.config.isReady) OnConfigReady();
        else CPNSData.config.OnReady += OnConfigReady;
    }

    /// <summary>
    /// The config is static and would go on calling a removed page.
    /// </summary>
    protected override void OnRemoved() => CPNSData.config.OnReady -= OnConfigReady;

    void OnConfigReady()
    {
        // A later OnReady would copy the items into the rack a second time.
        CPNSData.config.OnReady -= OnConfigReady;
        if (Games is { rec: null, games.Count: 0 }) return;
        // A child's first way into the game is not interrupted, nor is its opening story.
        if (IsActive && SaveManager.Instance.DataInfo.watchedOPAnim) CPManager.Instance.ShowRecDetail();
        Node.Child("rack")!.IsOn = true;
        // Comes on only once its icon is there, so no empty button shows.
        if (Games.rec is { } rec) btnFeatured.Node.Part<Sprite>("icon").ShowIcon(rec.icon, () => btnFeatured.Node.IsOn = true);
        if (Games.hoticon == "") btnHot.Node.IsOn = true;
        else btnHot.Node.Get<Sprite>()!.ShowIcon(Games.hoticon, () => btnHot.Node.IsOn = true);
        // Places outside `games` are skipped: with five games, reclist [2, 9] gives one item.
        foreach (var game in Games.startPageList) Node.Child("itemTpl")!.Copy(itemContainer).Get<CPItem>()!.SetInfo(game.link, game.icon, true);
        itemContainer.Get<Grid>()!.Arrange();
    }

    static void ShowAll()
    {
        CPNSData.OnLogEvent.Raise("弹窗推荐按钮点击次数");
        CPManager.Instance.ShowRecDetail();
    }

    static void OpenFeatured()
    {
        CPNSData.OnLogEvent.Raise("热门推荐按钮点击次数");
        VimoUtils.OpenInStore(Games.rec!.link);
    }
}
