using Mossmere.Stage;

namespace Mossmere.Game;

/// The sprite beside it shows another picture where nobody speaks Chinese.
[NeedsComponent(typeof(Sprite))]
public sealed class ExLocale : Component
{
    [Names(AssetKind.Picture)] public string enSp = "";

    protected override void OnFirstFrame()
    {
        if (!CPNSData.IsZh) Node.Get<Sprite>()!.Picture = enSp;
    }
}

/// Stays away where nobody speaks Chinese.
public sealed class ZhOnly : Component
{
    protected override void OnFirstFrame() => Node.IsOn &= CPNSData.IsZh;
}
