using System.Numerics;

namespace Mossmere.Stage;

/// Carries fingers to the interface's elements, before any per-frame hook.
public static class Interface
{
    /// Off = no element is touched or found.
    public static bool TakesTouch { get; set; } = true;

    /// Every touchable element at a screen point, front first, fully transparent ones too, nothing that is clipped away.
    public static List<Node> At(Vector2 screen) => throw new NotImplementedException();

    /// Passes a pointer event on to another element.
    public static void Send(Node element, Func<TouchArea, Action<Pointer>?> what, Pointer pointer) => throw new NotImplementedException();

    internal static void TakeFrame() { }
}
