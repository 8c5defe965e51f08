using System.Numerics;

namespace Mossmere.Stage;

/// Begins motions, and moves all of them on once a frame.
public static class Tweens
{
    public static Tween MoveTo(this Node node, Vector3 place, float seconds) => throw new NotImplementedException();
    public static Tween MoveXTo(this Node node, float x, float seconds) => throw new NotImplementedException();
    public static Tween MoveYTo(this Node node, float y, float seconds) => throw new NotImplementedException();
    public static Tween LocalMoveTo(this Node node, Vector3 place, float seconds) => throw new NotImplementedException();
    public static Tween LocalMoveXTo(this Node node, float x, float seconds) => throw new NotImplementedException();
    public static Tween LocalMoveYTo(this Node node, float y, float seconds) => throw new NotImplementedException();
    /// The shortest way.
    public static Tween TurnTo(this Node node, float degrees, float seconds) => throw new NotImplementedException();
    public static Tween LocalTurnTo(this Node node, float degrees, float seconds) => throw new NotImplementedException();
    public static Tween LocalAnglesTo(this Node node, Vector3 angles, float seconds) => throw new NotImplementedException();
    /// The whole way, also beyond 360.
    public static Tween LocalTurnBy(this Node node, float degrees, float seconds) => throw new NotImplementedException();
    public static Tween ScaleTo(this Node node, Vector3 scale, float seconds) => throw new NotImplementedException();
    public static Tween ScaleTo(this Node node, float scale, float seconds) => throw new NotImplementedException();
    public static Tween ScaleXTo(this Node node, float x, float seconds) => throw new NotImplementedException();
    public static Tween ScaleYTo(this Node node, float y, float seconds) => throw new NotImplementedException();
    /// Shakes the place; strength an axis, how many shakes, how random (0 to 180 degrees), fading out.
    public static Tween Shake(this Node node, float seconds, Vector3 strength, int shakes = 10, float randomness = 90, bool fade = true) => throw new NotImplementedException();
    public static Tween FadeTo(this Drawable drawable, float alpha, float seconds) => throw new NotImplementedException();
    public static Tween TintTo(this Drawable drawable, Color tint, float seconds) => throw new NotImplementedException();
    /// Any number; ends with its owner (an object or component), if there is one.
    public static Tween Value(object? owner, Func<float> get, Action<float> set, float end, float seconds) => throw new NotImplementedException();
    public static Tween Value(object? owner, Func<Vector3> get, Action<Vector3> set, Vector3 end, float seconds) => throw new NotImplementedException();
    public static Tween Value(object? owner, Func<Color> get, Action<Color> set, Color end, float seconds) => throw new NotImplementedException();
    /// Calls after a time of game or real seconds; a tween that moves nothing.
    public static Tween Delay(object? owner, float seconds, Action call, bool realTime = false) => throw new NotImplementedException();
    public static Sequence Sequence(object? owner) => throw new NotImplementedException();

    /// Ends all motions of an object and its components where they are; nothing completes.
    public static void KillTweens(this Node node) => throw new NotImplementedException();

    /// The object is removed: its motions end without any callback.
    internal static void EndAllOf(Node node) { }
    internal static void RunFrame() { }
    internal static void Clear() { }
}
