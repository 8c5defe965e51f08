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
        // What is far moves along.
        for (var i = 0; i < 3; i++)
        {
            MoveCam.Instance.GoTo(Math.Clamp(collider.Bounds.Centre.X, left + half, right - half));
            Theatre.Step();
        }
        var box = collider.Bounds;
        var points = from y in Steps from x in Steps orderby x * x + y * y select box.Centre + box.Extents * new Vector2(x, y);
        foreach (var point in points)
            if (IsTakenAt(point, node) && Camera.Main.WorldToScreen(point) is var screen && IsFree(screen)) return screen;
        return null;
    }

    static bool IsFree(Vector2 screen) => screen is { X: > 0 and < Camera.ScreenWidth, Y: > 0 and < Camera.ScreenHeight } && !DontDestory.IsPointerHitUI(screen);

    /// Nothing that a finger would take or press lies before it; it may be deaf itself for the moment.
    static bool IsTakenAt(Vector2 point, Node node) =>
        TouchFrame.Under(point).FirstOrDefault(hit => hit.Node == node || hit.Node.Get<MyCollButton>()?.CanClick() == true || hit.Node.Get<TouchItem>() is not null).Collider?.Node == node;

    /// As large as fits a part of the screen around a point.
    public static void Draw(Vector2 middle, Vector2 room, List<DrawnPoint> drawing)
    {
        var (left, right, top, bottom) = (drawing.Min(point => point.X), drawing.Max(point => point.X), drawing.Min(point => point.Y), drawing.Max(point => point.Y));
        var scale = Math.Min(room.X / Math.Max(1, right - left), room.Y / Math.Max(1, bottom - top));
        foreach (var stroke in drawing.GroupBy(point => point.Stroke))
        {
            var points = stroke.Where((_, place) => place % 3 == 0).Select(point => middle + scale * new Vector2(point.X - (left + right) / 2, (top + bottom) / 2 - point.Y)).ToList();
            Fingers.Press(0, points[0]);
            Theatre.Step();
            foreach (var point in points)
            {
                Fingers.Move(0, point);
                Theatre.Step();
            }
            Fingers.Release(0);
            Theatre.Play(0.05f);
        }
    }

    /// The object's own place on the screen, whatever lies before it.
    public static Vector2 PlaceOf(Node node) => Camera.Of(node)!.WorldToScreen(node.Position.Flat());

    public static void TapAt(Node node, float then = 0.1f) => Tap(PlaceOf(node), then);

    public static void Tap(Vector2 point, float then = 0.1f)
    {
        Fingers.Press(0, point);
        Theatre.Play(0.1f);
        Fingers.Release(0);
        Theatre.Play(then);
    }
}
