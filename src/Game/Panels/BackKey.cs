using Mossmere.Stage;

namespace Mossmere.Game;

/// The key that goes back presses the button on this object, wherever a finger could. What lies in front is made later, and so has its turn later.
public sealed class BackKey : Component
{
    /// Nothing lies over the button.
    public bool IsInFront => Interface.At(Camera.Of(Node)!.WorldToScreen(Node.Position.Flat())).FirstOrDefault() == Node;

    protected override void OnFrame()
    {
        if (Fingers.BackPressed && Node.Get<Button>() is { Clickable: true } button && IsInFront) button.Clicked.Raise();
    }
}
