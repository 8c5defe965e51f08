using Mossmere.Stage;

namespace Mossmere.Game;

/// The key that goes back presses the button on this object, wherever a finger could. What lies in front is made later, and so has its turn later.
public sealed class BackKey : Component
{
    protected override void OnFrame()
    {
        if (!Fingers.BackPressed || Node.Get<Button>() is not { Clickable: true } button) return;
        var place = SceneProperty.Instance.uiCam.WorldToScreen(Node.Position.Flat());
        if (Interface.At(place).FirstOrDefault() == Node) button.Clicked.Raise();
    }
}
