using Mossmere.Stage;

namespace Mossmere.Game;

/// A camera that expands keeps the whole width its pictures were painted for in view: a screen that is less wide shows more above and below.
[NeedsComponent(typeof(Camera))]
public sealed class CamMatchWidth : Component
{
    public float width = 1920, height = 1080;
    public bool isExpand;

    protected override void OnCreated()
    {
        var missing = width / height / (Camera.ScreenWidth / Camera.ScreenHeight);
        if (isExpand && missing > 1) Node.Get<Camera>()!.HalfHeight *= missing;
    }
}
