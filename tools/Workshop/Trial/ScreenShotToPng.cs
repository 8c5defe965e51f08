using Mossmere.Stage;

namespace Mossmere.Workshop;

/// Writes the screen as it stands into the data folder, once.
public sealed class ScreenShotToPng : Component
{
    protected override void OnFirstFrame()
    {
        var file = Path.Combine(Theatre.Settings.DataFolder, "Screenshot.png");
        Painter.Save(file);
        Log.Info(file);
        Remove();
    }
}
