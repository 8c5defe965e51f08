/*
 * Checks which colliders a point or a ray meets, in what order, and that what is switched off,
 * clipped or removed is not met. Box makes a node with a patch, which gives it a drawing order,
 * and a collider of the given size. The tests ask through Hits or straight from the collider; the
 * last one checks the outline geometry by itself.
 */
using System.Numerics;

namespace Mossmere.Stage.Tests;

public sealed class HitTests : IDisposable
{
    public HitTests()
    {
        Theatre.Open(new("", ""));
        new Node("camera").Add<Camera>();
    }

    public void Dispose() => Theatre.Close();

    static Node Box(string name, Vector2 place, Vector2 size, Node? parent = null)
    {
        var node = new Node(name, parent);
        node.LocalPosition = place.At(0);
        node.Add<Patch>();
        node.Add(new BoxCollider { Size = size });
        return node;
    }

    /// <summary>
    /// Looks straight down and gives name and distance, nearest first, with one decimal at most.
    /// </summary>
    static string Below(Vector2 point) => string.Join(" ", Hits.Along(point, new(0, -1)).Select(hit => $"{hit.Node.Name}:{hit.Distance:0.#}"));

    [Fact]
    public void A_ray_finds_everything_nearest_first_and_front_first_where_it_starts()
    {
        var apple = Box("apple", new(0, 0), new(2, 2));
        var bowl = Box("bowl", new(0.5f, 0), new(2, 2));
        Box("floor", new(0, -5), new(10, 1));
        Box("aside", new(9, 0), new(1, 1));
        // Apple and bowl both hold the starting point, so both are at 0 and the later bowl is in
        // front until Order changes that. The floor's top is at -5 + 0.5, hence 4.5.
        Assert.Equal("bowl:0 apple:0 floor:4.5", Below(default));
        apple.Get<Patch>()!.Order = 1;
        Assert.Equal("apple:0 bowl:0 floor:4.5", Below(default));
        apple.Get<BoxCollider>()!.IsOn = false;
        bowl.IsOn = false;
        Assert.Equal("floor:4.5", Below(default));
        // A collider that is switched off is not hit but still knows its bounds.
        Assert.True(apple.Get<BoxCollider>()!.Bounds.Contains(new(1, 1)));
    }

    [Fact]
    public void A_box_is_where_it_is_drawn_under_turned_mirrored_and_vanished_parents()
    {
        var parent = new Node("parent") { LocalScale = new(-2, 1, 1), LocalTurn = 90 };
        var box = Box("box", new(1, 0), new(1, 1), parent).Get<BoxCollider>()!;
        // Scale comes before turn: (1, 0) becomes (-2, 0) and then (0, -2). The box is now 1 wide
        // and 2 high, from -3 to -1.
        Assert.True(Vector2.Distance(new(0, -2), box.Bounds.Centre) < 1e-4f);
        Assert.True(box.Contains(new(0.4f, -2.9f)));
        Assert.False(box.Contains(new(0.9f, -2)));
        parent.LocalScale = Vector3.Zero;
        Assert.False(box.Contains(new(3, 3)));
    }

    [Fact]
    public void What_a_window_clips_away_cannot_be_touched()
    {
        var window = new Node("window");
        window.Add(new Clip { Size = new(4, 4) });
        Box("half out", new(2, 0), new(2, 2), window);
        Assert.Single(Hits.At(new(1.5f, 0)));
        // The box reaches from 1 to 3, but the window ends at 2.
        Assert.Empty(Hits.At(new(2.5f, 0)));
    }

    [Fact]
    public void What_is_removed_cannot_be_touched_any_more_nor_what_hangs_below_it()
    {
        var plate = Box("plate", default, new(2, 2));
        Box("cake", default, new(1, 1), plate);
        plate.Remove();
        Assert.Empty(Hits.At(default));
    }

    [Fact]
    public void Outlines_know_what_they_hold_and_where_they_are_met()
    {
        List<Vector2> corner = [new(0, 0), new(4, 0), new(4, 1), new(1, 1), new(1, 4), new(0, 4)];
        List<Vector2> square = [new(0, 0), new(2, 0), new(2, 2), new(0, 2)];
        Assert.True(Geometry.Contains(corner, new(0.5f, 3)));
        // The point lies in the notch of the L, inside its bounds but outside its outline.
        Assert.False(Geometry.Contains(corner, new(3, 3)));
        Assert.False(Geometry.IsConvex(corner));
        Assert.True(Geometry.IsConvex(square));
        Assert.Equal(new Vector2(0, 1), Geometry.Meet(new(-1, 1), new(1, 1), square));
        // The line ends at -0.5, short of the edge at 0, so nothing is met.
        Assert.Null(Geometry.Meet(new(-1, 1), new(-0.5f, 1), square));
        var points = Enumerable.Range(0, 400).Select(_ => Geometry.RandomPoint([new(0, 0), new(1, 0), new(0, 1), new(10, 0), new(13, 0), new(10, 1)], [0, 1, 2, 3, 4, 5])).ToList();
        // The triangles have areas of 0.5 and 1.5, so the right one should get three quarters,
        // about 300 of 400. Choosing between them evenly would give about 200.
        Assert.InRange(points.Count(point => point.X >= 10), 260, 340);
        Assert.DoesNotContain(points, point => point.X is > 1 and < 10);
    }
}
