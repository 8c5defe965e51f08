using System.Numerics;
using Mossmere.Game;
using Mossmere.Stage;

namespace Mossmere.Workshop;

/// Where a finger must go to touch a thing. Points are logical screen pixels, y up.
static class Aim
{
    /// Tried points a side, the middle first.
    const int Tries = 7;

    /// The first visible object of a name, in the order of the tree.
    public static Node At(string name) =>
        AllNodes().FirstOrDefault(node => node.Name == name && BoxOf(node) is { } box && IsOnScreen(box))
        ?? throw new FormatException(AllNodes().Any(node => node.Name == name && BoxOf(node) is not null) ? $"`{name}` is off the screen"
            : AllNodes().Any(node => node.Name == name) ? $"`{name}` is hidden" : $"no `{name}`{Near.Hint(name, AllNodes().Select(node => node.Name))}");

    /// A point where the thing lies in front of all others, else its middle.
    public static Vector2 PointOn(Node node)
    {
        var box = BoxOf(node) ?? throw new FormatException($"`{node.Name}` cannot be seen");
        var points = from y in Steps() from x in Steps() orderby x * x + y * y let point = box.Centre + box.Extents * new Vector2(x, y) where Screen.Contains(point) select point;
        return points.Select(point => (Vector2?)point).FirstOrDefault(point => TakesFinger(node, point!.Value)) ?? box.Centre;
    }

    static IEnumerable<float> Steps() => Enumerable.Range(0, Tries).Select(i => 0.9f * (2f * i / (Tries - 1) - 1));

    /// Whether what is touched there is the thing or a part of it.
    public static bool TakesFinger(Node node, Vector2 screen)
    {
        var front = Interface.At(screen).FirstOrDefault()
            ?? TouchFrame.Under(Camera.Of(node)!.ScreenToWorld(screen)).Select(hit => hit.Node).FirstOrDefault();
        return front?.IsInside(node) == true;
    }

    /// What a thing covers of the screen: its collider or frame, else its pictures. None when it cannot be seen.
    public static Bounds? BoxOf(Node node)
    {
        if (!node.IsActive || Camera.Of(node) is not { } camera) return null;
        var pictures = node.GetAllBelow<Drawable>().FindAll(picture => picture is not Light && picture.Alpha > 0);
        if (pictures.Count == 0) return null;
        var world = node.Get<Collider>()?.Bounds ?? node.Get<Frame>()?.Bounds ?? pictures.Select(picture => picture.Bounds).Aggregate((one, other) => one.Join(other));
        return new(camera.WorldToScreen(world.Min), camera.WorldToScreen(world.Max));
    }

    static Bounds Screen => new(Vector2.Zero, new(Camera.ScreenWidth, Camera.ScreenHeight));

    static bool IsOnScreen(Bounds box) => box.Overlaps(Screen);

    static IEnumerable<Node> AllNodes() => Scene.Roots.SelectMany(WithAllBelow);

    public static IEnumerable<Node> WithAllBelow(Node node) => node.Children.SelectMany(WithAllBelow).Prepend(node);
}
