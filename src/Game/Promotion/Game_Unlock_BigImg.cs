using Mossmere.Stage;

namespace Mossmere.Game;

/// A large picture of another game; each time it is seen, of the next one. A tap opens that game's page.
[NeedsComponent(typeof(Button)), NeedsComponent(typeof(Sprite))]
public sealed class Game_Unlock_BigImg : Component
{
    /// One for each picture.
    public List<string> app_Names = [];
    [Names(AssetKind.Picture)] public List<string> sprs = [];

    int nowIndex;

    protected override void OnFirstFrame() => Node.Get<Button>()!.Does(() => AppDetailsCtrl.Instance.Open(app_Names[nowIndex]));
    protected override void OnEnabled() => Node.Get<Sprite>()!.Picture = sprs[nowIndex];
    protected override void OnDisabled() => nowIndex = (nowIndex + 1) % sprs.Count;
}
