using Mossmere.Stage;

namespace Mossmere.Game;

/// One of the games on the loading screen. Until one is known it shows its own picture and leads nowhere.
[NeedsChild("icon"), NeedsComponent(typeof(Button))]
public sealed class LoadingCpItemView : Component
{
    Config.GameItem? dataSource;

    protected override void OnFirstFrame() => Node.Get<Button>()!.Does(() =>
    {
        if (dataSource is not null) VimoUtils.OpenInStore(dataSource.link);
    });

    /// None = there are fewer games than places.
    public void SetData(Config.GameItem? dataSource)
    {
        this.dataSource = dataSource;
        Node.IsOn = dataSource is not null;
        if (dataSource is not null) LocalFileManager.Instance.Get(dataSource.icon).GetIcon(picture =>
        {
            if (this.dataSource == dataSource) Node.Part<Sprite>("icon").Live = picture;
        });
    }
}
