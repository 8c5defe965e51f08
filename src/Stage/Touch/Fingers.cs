using System.Numerics;

namespace Mossmere.Stage;

public enum FingerPhase { Began, Moved, Still, Ended, Cancelled }

/// One finger on the screen, readable all frame long. The mouse is finger 0.
public sealed class Finger
{
    public int Id { get; internal set; }
    public FingerPhase Phase { get; internal set; }
    /// Logical screen pixels: 0 0 is the lower left corner, 1920 1080 the upper right one.
    public Vector2 Point { get; internal set; }
}

public static class Fingers
{
    public static IReadOnlyList<Finger> All => throw new NotImplementedException();

    /// What the window, a script or a test tells. Began and ended never fall into one frame: a shorter tap ends in the next.
    public static void Press(int id, Vector2 point) => throw new NotImplementedException();
    public static void Move(int id, Vector2 point) => throw new NotImplementedException();
    public static void Release(int id) => throw new NotImplementedException();
    public static void CancelAll() => throw new NotImplementedException();

    /// The key that goes back; true for the one frame in which it went down.
    public static bool BackPressed => throw new NotImplementedException();
    public static void PressBack() => throw new NotImplementedException();

    internal static void TakeFrame() { }
}
