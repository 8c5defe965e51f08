using System.Numerics;
using Mossmere.Stage;

namespace Mossmere.Game;

/// A thought over somebody's head stays in sight while its thinker is: below the screen's upper edge and clear of the buttons there, however high the drawer lifts the room.
[NeedsChild("bubble")]
public sealed class StaysInSight : Component
{
    /// The part of the way that is left after a frame.
    const float Slowness = 0.85f;
    /// Units from the upper edge; what ends below is clear of all buttons.
    const float ButtonRow = 1.6f;

    Sprite bubble = null!;
    Vector2 _aside;

    protected override void OnCreated() => bubble = Node.Part<Sprite>("bubble");

    protected override void OnLate()
    {
        Node.LocalPosition = default;
        var home = Node.Position;
        _aside = Vector2.Lerp(WayOut(SceneProperty.Instance.MainCam, home.Flat()), _aside, Slowness);
        Node.Position = home + _aside.At(0);
    }

    /// Out of a corner towards the middle, or down where that is too far from its thinker.
    Vector2 WayOut(Camera camera, Vector2 thinker)
    {
        var (way, box, top) = (Vector2.Zero, bubble.Bounds, camera.ScreenToWorld(new(Camera.ScreenWidth, Camera.ScreenHeight)));
        if (thinker.Y > top.Y || box.Max.Y < top.Y - ButtonRow) return way;
        way.Y = MathF.Min(0, top.Y - box.Max.Y);
        foreach (var corner in GameUI.Instance.Corners)
        {
            var (least, most) = (camera.ScreenToWorld(corner.Min), camera.ScreenToWorld(corner.Max));
            if (box.Max.Y + way.Y <= least.Y) continue;
            var isRight = corner.Centre.X > Camera.ScreenWidth / 2;
            var aside = isRight ? MathF.Min(0, least.X - box.Max.X - way.X) : MathF.Max(0, most.X - box.Min.X - way.X);
            if (MathF.Abs(aside) < box.Size.X) way.X += aside;
            else way.Y = least.Y - box.Max.Y;
        }
        // Over the other side of the head, where the thought's trail leaves the face free.
        var across = 2 * (Node.Parent!.Parent!.Position.X - thinker.X);
        if (across * way.X > 0 && MathF.Abs(across) > MathF.Abs(way.X)) way.X = across;
        return way;
    }
}
