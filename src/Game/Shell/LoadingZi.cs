using Mossmere.Stage;

namespace Mossmere.Game;

/// Shows another of its pictures each time it is seen.
public sealed class LoadingZi : Component
{
    [Names(AssetKind.Picture)] public List<string> hint_en = [];
    public Sprite? SR;

    protected override void OnEnabled()
    {
        SR ??= Node.Get<Sprite>();
        if (SR is not null && hint_en.Count > 0) SR.Picture = Chance.AnyOf(hint_en);
    }
}
