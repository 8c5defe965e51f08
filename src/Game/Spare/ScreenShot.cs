using Mossmere.Stage;
using SkiaSharp;

namespace Mossmere.Game;

/// Takes a picture of what one camera sees.
public static class ScreenShot
{
    /// The rectangle is in logical pixels, from the upper left.
    public static SKImage CaptureCamera(Camera camera, SKRectI rect)
    {
        var others = Scene.FindAll<Camera>().FindAll(other => other != camera);
        others.ForEach(other => other.IsOn = false);
        using var all = Painter.Take();
        others.ForEach(other => other.IsOn = true);
        return all.Subset(rect);
    }
}
