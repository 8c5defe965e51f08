using System.Numerics;
using Mossmere.Stage;

namespace Mossmere.Game.Tests;

/// A finger that looks for things in the room and touches them where nothing lies before them.
static class RoomFinger
{
    static readonly float[] Steps = [.. Enumerable.Range(-5, 11).Select(step => step * 0.18f)];

    /// Brings it into view and finds a point on the screen where the finger takes it; none where something covers all of it.
    public static Vector2? PointOn(Node node)
    {
        var collider = node.Get<Collider>()!;
        var (half, left, right) = (Camera.Main.HalfWidth, MyGlobal.Instance.leftRange!.Position.X, MyGlobal.Instance.rightDownRange!.Position.X);
        MoveCam.Instance.GoTo(Math.Clamp(collider.Bounds.Centre.X, left + half, right - half));
        Theatre.Step();
        // What is far has moved along.
        var box = collider.Bounds;
        var points = from y in Steps from x in Steps orderby x * x + y * y select box.Centre + box.Extents * new Vector2(x, y);
        foreach (var point in points)
            if (IsTakenAt(point, node) && Camera.Main.WorldToScreen(point) is var screen && IsFree(screen)) return screen;
        return null;
    }

    static bool IsFree(Vector2 screen) => screen is { X: > 0 and < Camera.ScreenWidth, Y: > 0 and < Camera.ScreenHeight } && !DontDestory.IsPointerHitUI(screen);

    /// Nothing that a finger would take or press lies before it; it may be deaf itself for the moment.
    static bool IsTakenAt(Vector2 point, Node node) =>
        Hits.At(point).FirstOrDefault(hit => hit.Node == node || hit.Node.Get<MyCollButton>()?.CanClick() == true || hit.Node.Get<TouchItem>() is not null).Collider?.Node == node;

    public static void Tap(Vector2 point)
    {
        Fingers.Press(0, point);
        Theatre.Play(0.1f);
        Fingers.Release(0);
        Theatre.Play(0.1f);
    }
}
