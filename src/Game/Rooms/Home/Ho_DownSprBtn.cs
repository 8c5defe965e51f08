using Mossmere.Stage;

namespace Mossmere.Game;

/// A button that shows another picture as long as it is pressed.
public sealed class Ho_DownSprBtn : PlayAnimRandomReturn_Click
{
    [Names(AssetKind.Picture)] public string downSpr = "";
    /// Its own if none is named.
    public Sprite? SR;

    string upSpr = "";

    public override void InitAll()
    {
        base.InitAll();
        SR ??= Node.Get<Sprite>()!;
        upSpr = SR.Picture;
    }

    protected override void MouseDown()
    {
        base.MouseDown();
        SR!.Picture = downSpr;
    }

    protected override void MouseUp()
    {
        base.MouseUp();
        SR!.Picture = upSpr;
    }
}
