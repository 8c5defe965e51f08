using Mossmere.Stage;

namespace Mossmere.Game;

/// All other games of the makers. The page slides up; the way out appears when it has arrived.
[NeedsChild("btnClose"), NeedsChild("dark"), NeedsChild("newGameItem"), NeedsChild("featuredGameItem"), NeedsChild("itemTpl"), NeedsChild("listContainer"), NeedsChild("content")]
public sealed class CPDetail : Component
{
    const float EndY = 19, Seconds = 0.5f;

    Button btnClose = null!;
    Node content = null!;

    static Config.ConfigData Games => CPNSData.config.config;

    protected override void OnCreated()
    {
        content = Node.Child("content")!;
        btnClose = Node.FindButton("btnClose", () => Node.IsOn = false);
        // Beside the page.
        Node.Part<TouchArea>("dark").Click += _ =>
        {
            if (btnClose.IsActive) btnClose.Clicked.Raise();
        };
        Present("newGameItem", Games.newGame, "更新位置的点击次数");
        Present("featuredGameItem", Games.feature, "热门推荐的点击次数");
        var listContainer = content.FindChild("listContainer")!;
        foreach (var game in Games.detailList) content.Child("itemTpl")!.Copy(listContainer).Get<CPItem>()!.SetInfo(game.link, game.icon, false);
    }

    /// A large card; without a game it stays away.
    void Present(string card, Config.GameItem? game, string eventName)
    {
        var button = content.FindButton(card, () =>
        {
            CPNSData.OnLogEvent.Raise(eventName);
            VimoUtils.OpenInStore(game!.link);
        }).Node;
        button.IsOn = game is not null;
        if (game is not null) button.Children[0].Get<Sprite>()!.ShowIcon(game.icon);
    }

    protected override void OnEnabled()
    {
        var margin = Margin(Camera.ScreenWidth / Camera.ScreenHeight);
        var frame = content.Get<Frame>()!;
        (frame.AnchorMin, frame.AnchorMax) = (new(0.5f, margin), new(0.5f, 1 - margin));
    }

    /// The part of the screen above and below the page. Narrower screens leave more.
    public static float Margin(float aspect) => aspect >= 1.77f ? 0.05f : 0.1f - 0.05f * Math.Clamp((aspect - 1.33f) / 0.44f, 0, 1);

    public void Show()
    {
        (Node.IsOn, btnClose.Node.IsOn) = (true, false);
        content.KillTweens();
        content.LocalPosition = content.LocalPosition with { Y = -Camera.ScreenHeight / 2 };
        content.LocalMoveYTo(EndY, Seconds).OnComplete(() => btnClose.Node.IsOn = true);
    }
}
