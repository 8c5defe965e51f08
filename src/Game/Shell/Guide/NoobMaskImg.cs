using Mossmere.Stage;

namespace Mossmere.Game;

/// An invisible cover with one hole: fingers reach only the element it names.
public sealed class NoobMaskImg : TouchArea
{
    /// None = nothing can be reached.
    public Frame? executeRectTf;

    public NoobMaskImg()
    {
        Down += pointer => PassOn(area => area.Down, pointer);
        Up += pointer => PassOn(area => area.Up, pointer);
        Click += pointer => PassOn(area => area.Click, pointer);
    }

    void PassOn(Func<TouchArea, Action<Pointer>?> what, Pointer pointer)
    {
        if (executeRectTf is { IsGone: false } opening && opening.Bounds.Contains(pointer.Camera.ScreenToWorld(pointer.Point)))
            Interface.Send(opening.Node, what, pointer);
    }
}
