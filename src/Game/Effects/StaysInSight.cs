using System.Numerics;
using Mossmere.Stage;

namespace Mossmere.Game;

/// A thought over somebody's head stays in sight while its thinker is: within the room, below the screen's upper edge and clear of the buttons there, however high the drawer lifts the room.
/// And it leaves every face free, and while it comes every other thought.
[NeedsChild("bubble")]
public sealed class StaysInSight : Component
{
    /// The part of the way that is left after a frame.
    const float Slowness = 0.85f;
    /// Units from the upper edge; what ends below is clear of all buttons.
    const float ButtonRow = 1.6f;
    /// Seconds until it looks again whether somebody has come behind it.
    const float Patience = 0.5f;
    /// Seconds in which it finds its place among other thoughts. Later they would make way for each other for ever.
    const float Coming = 1.6f;
    /// Degrees.
    const float Lying = 45;

    Sprite bubble = null!;
    Vector2 _aside, _pastOthers;
    /// Where it will be when it has grown and moved; none while nothing is thought.
    Bounds? _cloud;
    /// As high as it lately came with a thinker who floats.
    float _height;
    float _untilLook;
    /// When it has found its place.
    float _hasCome;

    protected override void OnCreated() => bubble = Node.Part<Sprite>("bubble");

    protected override void OnLate()
    {
        var (camera, isUp) = (SceneProperty.Instance.MainCam, Node.Parent!.LocalScale.X > 0);
        // Upright, also over whoever lies.
        (Node.LocalPosition, Node.Turn) = (default, 0);
        var home = Node.Position;
        _height = isUp ? Math.Clamp(_height, home.Y, home.Y + Floating.Rise) : home.Y;
        if (!isUp) (_untilLook, _pastOthers, _cloud) = (0, default, null);
        else if ((_untilLook -= Clock.Step) <= 0) MakeWay(camera, home.Flat());
        var (place, picture) = (home.Flat() + _pastOthers, Pictures.Box(bubble.Picture));
        _aside = Vector2.Lerp(_pastOthers + WayOut(camera, new(place + Largest * picture.Min, place + Largest * picture.Max)), _aside, Slowness);
        Node.Position = home + _aside.At(0);
    }

    /// Its scale. It swells and shrinks all the time, and does not change sides with that.
    float Largest => Node.Parent!.Get<HintBubble>()!.minMaxScale.Y * MathF.Abs(Node.Parent.Parent!.WorldScale.Y);

    /// As little aside or up as it takes, over either side of its thinker's head. Where it is free it stays.
    void MakeWay(Camera camera, Vector2 home)
    {
        const float step = 0.3f, otherSide = 0.2f, friend = 3, resident = 1, thought = 2;
        const int farthest = 8;
        var grown = Largest;
        var (cloud, trail) = (Part(0.65f, 2.4f, 1.1f), Part(0, 0.65f, 0.2f));
        var faces = Face.Around(home);
        var thoughts = Scene.FindAll<StaysInSight>().Where(other => other != this).Select(other => other._cloud).OfType<Bounds>().ToList();
        var across = Across(cloud);
        if (_cloud is null) _hasCome = Clock.Now + Coming;
        if (HidesFace(_pastOthers) > 0 || Clock.Now < _hasCome && IsOnThought(_pastOthers) > 0)
            _pastOthers = (from y in Enumerable.Range(0, farthest + 1)
                           from x in Enumerable.Range(-farthest, 2 * farthest + 1)
                           let way = step * new Vector2(x, y)
                           from place in new[] { (Way: way, Cost: way.Length()), (Way: way with { X = way.X + across }, Cost: way.Length() + otherSide) }
                           select (place.Way, Cost: place.Cost + HidesFace(place.Way) + IsOnThought(place.Way))).MinBy(place => place.Cost).Way;
        (_untilLook, _cloud) = (Patience, cloud.MovedBy(InSight(_pastOthers)));

        Bounds Part(float from, float to, float half) => new(home + grown * new Vector2(-half, from), home + grown * new Vector2(half, to));

        Vector2 InSight(Vector2 way) => way + WayOut(camera, cloud.MovedBy(way));

        float IsOnThought(Vector2 way) => thought * thoughts.Count(cloud.MovedBy(InSight(way)).Overlaps);

        float HidesFace(Vector2 way)
        {
            way = InSight(way);
            return faces.Sum(face => !face.Touches(cloud.MovedBy(way)) && !face.Touches(trail.MovedBy(way)) ? 0 : face.Owner is null ? resident : friend);
        }
    }

    /// To the other side of the thinker's head. Over whoever lies there is none: his feet are there.
    float Across(Bounds thought) => Node.Parent!.Turn is > Lying and < 360 - Lying ? 0 : 2 * (Node.Parent.Parent!.Position.X - thought.Centre.X);

    /// Into the room, and out of a corner towards the middle, or down where that is too far from its thinker.
    Vector2 WayOut(Camera camera, Bounds box)
    {
        box = box.MovedBy(new(0, _height - Node.Parent!.Position.Y));
        var (way, top) = (Vector2.Zero, camera.ScreenToWorld(new(Camera.ScreenWidth, Camera.ScreenHeight)));
        // The ends may already be those of a cave below.
        if (MyGlobal.Instance is { leftRange.Position.X: var left, rightDownRange.Position.X: var right } && Node.Parent!.Parent!.Position.X is var x && x > left && x < right)
            way.X = Math.Clamp(0, left - box.Min.X, right - box.Max.X);
        if (Node.Parent!.Position.Y > top.Y || box.Max.Y < top.Y - ButtonRow) return way;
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
        var across = Across(box);
        if (across * way.X > 0 && MathF.Abs(across) > MathF.Abs(way.X)) way.X = across;
        return way;
    }
}
