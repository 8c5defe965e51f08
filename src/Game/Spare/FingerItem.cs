using Mossmere.Stage;

namespace Mossmere.Game;

/// Notes a finger for whoever wants to; the touch dispatcher itself does not use it.
public sealed class FingerItem : Component
{
    public int FingerID;
    public bool FingerLeave;
    public Action? BeginEvent, EndedEvent;
}
