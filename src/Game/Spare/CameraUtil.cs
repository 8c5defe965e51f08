using Mossmere.Stage;

namespace Mossmere.Game;

/// A camera that shows half of what its size says, and more on a screen higher than its pictures were painted for.
[NeedsComponent(typeof(Camera))]
public sealed class CameraUtil : Component
{
    public float width = 1920, height = 1080;

    protected override void OnCreated()
    {
        var camera = Node.Get<Camera>()!;
        var old = camera.HalfHeight;
        camera.HalfHeight *= Camera.ScreenHeight / Camera.ScreenWidth / (height / width) * 0.5f;
        Log.Info($"{old} becomes {camera.HalfHeight}", Node.Path);
    }
}
