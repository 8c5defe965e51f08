using Mossmere.Stage;

namespace Mossmere.Game;

/// Tells what a finger does to an element, and can let the element below feel it too.
public sealed class UIHandler : TouchArea
{
    public bool canUse = true;
    public bool isPassEventNext;

    public Action<Pointer>? onMouseDown, onMouseUp, onMouseClick, onDrag;

    public UIHandler()
    {
        Down += pointer => Tell(onMouseDown, area => area.Down, pointer);
        Up += pointer => Tell(onMouseUp, area => area.Up, pointer);
        Click += pointer => Tell(onMouseClick, area => area.Click, pointer);
        Drag += pointer => Tell(onDrag, area => area.Drag, pointer);
    }

    void Tell(Action<Pointer>? handlers, Func<TouchArea, Action<Pointer>?> what, Pointer pointer)
    {
        if (canUse) handlers.Raise(pointer);
        if (!isPassEventNext) return;
        var elements = Interface.At(pointer.Point);
        // Where this one is not among them, the first gets it.
        var next = elements.IndexOf(Node) + 1;
        if (next < elements.Count) Interface.Send(elements[next], what, pointer);
    }
}
