using Mossmere.Stage;

namespace Mossmere.Game;

/// The icon of another game. A tap opens its page.
[NeedsChild("icon"), NeedsComponent(typeof(Button))]
public sealed class CPItem : Component
{
    /// Icons further to the right wait until they are scrolled near.
    const float LoadsWithin = 1500;
    /// Only taps on the first ones are counted.
    const int Counted = 7;

    string link = "", iconUrl = "";
    bool isStartPageItem, handled;

    public void SetInfo(string link, string iconUrl, bool isStart)
    {
        (this.link, this.iconUrl, isStartPageItem) = (link, iconUrl, isStart);
        Node.IsOn = true;
        if (isStart) LoadIcon();
    }

    protected override void OnFirstFrame() => Node.Get<Button>()!.Does(Open);

    protected override void OnFrame()
    {
        if (!handled && Node.LocalPosition.X + Node.Parent!.LocalPosition.X <= LoadsWithin) LoadIcon();
    }

    void LoadIcon()
    {
        handled = true;
        Node.Part<Sprite>("icon").ShowIcon(iconUrl);
    }

    void Open()
    {
        var place = Node.Parent!.Children.Where(item => item.IsOn).ToList().IndexOf(Node) + 1;
        if (isStartPageItem) CPNSData.OnLogEvent.Raise($"外推荐{place}位置的点击次数");
        else if (place <= Counted) CPNSData.OnLogEvent.Raise($"内推荐{place}位置的点击次数");
        VimoUtils.OpenInStore(link);
    }
}
