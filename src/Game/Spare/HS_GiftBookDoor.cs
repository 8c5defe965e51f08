/*
 * Keeps one of two child nodes on and the other off, by a single flag.
 */
using Mossmere.Stage;

namespace Mossmere.Game;

/// A door of the deliveries: shows "Opened" or "Closed".
[NeedsChild("Opened"), NeedsChild("Closed")]
public sealed class HS_GiftBookDoor : Component
{
    Node openedObj = null!, closedObj = null!;

    public void Init(bool isOpen)
    {
        (openedObj, closedObj) = (Node.Child("Opened")!, Node.Child("Closed")!);
        ChangeState(isOpen);
    }

    /// <summary>
    /// Needs Init to have run, which finds both children.
    /// </summary>
    public void ChangeState(bool isOpen) => (openedObj.IsOn, closedObj.IsOn) = (isOpen, !isOpen);
}
