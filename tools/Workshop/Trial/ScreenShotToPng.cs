using Mossmere.Stage;

namespace Mossmere.Workshop;

/// Writes the screen into the data folder, without what it lies on, and is gone.
public sealed class ScreenShotToPng : Component
{
    protected override void OnFirstFrame()
    {
        var file = Path.Combine(Theatre.Settings.DataFolder, "Screenshot.png");
        Node.IsOn = false;
        Painter.Save(file);
        Node.IsOn = true;
        Log.Info(file);
        Remove();
    }
}
