/*
 * Checks which of several overlapping things is in front, both in the drawn picture and by
 * DrawOrder.Compare, whose result is positive when its first node lies in front. The scenes are
 * squares of one colour each, so the colour seen at a point names the winner. The tests go from
 * order, depth and place in the tree to nested SortGroups, then to canvases and cameras, which
 * outrank the order of what they hold.
 */
namespace Mossmere.Stage.Tests;

public sealed class OrderTests : DrawnScene
{
    /// <summary>
    /// Red is made first, so green wins when all is equal. In the last case green has the smaller
    /// depth, 0 against 1, but its order of -1 is below red's 0, and red stays in front.
    /// </summary>
    [Theory]
    [InlineData(0, 0, 0, 0, true)] // later in the tree
    [InlineData(1, 0, 0, 0, false)] // higher order
    [InlineData(0, -1, 0, 0, false)] // smaller depth
    [InlineData(0, 1, 0, -1, false)] // order before depth
    public void The_later_square_is_in_front(int order, float depth, float laterDepth, int laterOrder, bool later)
    {
        var (red, green) = (Square(Red), Square(Green));
        (red.Order, green.Order) = (order, laterOrder);
        red.Node.LocalPosition = new(0, 0, depth);
        green.Node.LocalPosition = new(0, 0, laterDepth);
        Assert.Equal(later ? Green : Red, Seen(0, 0));
        Assert.Equal(later, DrawOrder.Compare(green.Node, red.Node) > 0);
    }

    [Fact]
    public void Nested_groups_are_drawn_in_the_order_that_touch_compares()
    {
        // A fixed seed gives the same tree in each run, so a failure can be repeated. Another
        // sequence of calls to chance makes another tree.
        var chance = new Random(5);
        var parents = new List<Node> { new("Room") };
        var squares = new List<Patch>();
        for (var i = 0; i < 40; i++)
        {
            // The blue part is the square's mark: it rises by 5 / 255, about 0.02, from one to the
            // next, well above the tolerance of 0.001 below. The fortieth has 200 / 255.
            var square = Square(new(0, 0, (i + 1) * 5 / 255f), parent: parents[chance.Next(parents.Count)]);
            square.Order = chance.Next(3);
            square.Node.LocalPosition = new(0, 0, chance.Next(3));
            if (chance.Next(3) == 0) square.Node.Add(new SortGroup { Order = chance.Next(3), IsBackdrop = chance.Next(3) == 0, IsFree = chance.Next(5) == 0 });
            parents.Add(square.Node);
            squares.Add(square);
        }
        // The arguments are swapped to put the frontmost first.
        squares.Sort((one, other) => DrawOrder.Compare(other.Node, one.Node));
        foreach (var frontmost in squares)
        {
            Assert.Equal(frontmost.Tint.B, Seen(0, 0).B, 0.001f);
            // Peels the pile from the front. The patch is switched off and not its node, so that
            // squares below it in the tree stay visible for their own turn.
            frontmost.IsOn = false;
        }
    }

    /// A pair of winged neighbours at one depth.
    [Fact]
    public void A_backdrop_lies_behind_its_owners_neighbours()
    {
        // Each green wing is 5 wide and reaches over the other figure's body: the second spans
        // -0.5 to 4.5 and so covers the point 0.
        var (one, other) = (Winged(0, Red), Winged(2, Blue));
        Assert.Equal([Red, Blue], SeenAt(new(0, 0), new(2, 0)));
        // Once nearer by 1, the second figure lies before the first as a whole, and its wing hides
        // the red body.
        other.LocalPosition = other.LocalPosition with { Z = -1 };
        Assert.Equal([Green, Blue], SeenAt(new(0, 0), new(2, 0)));
        Assert.True(DrawOrder.Compare(other.Children[1], one.Children[0]) > 0);

        static Node Winged(float x, Color color)
        {
            var figure = new Node("figure") { Position = new(x, 0, 0) };
            figure.Add<SortGroup>();
            _ = Square(color, parent: figure);
            Square(Green, size: 5, parent: figure).Node.Add(new SortGroup { Order = 9, IsBackdrop = true });
            return figure;
        }
    }

    [Fact]
    public void A_free_group_lies_before_what_hides_its_owner()
    {
        var (figure, screen) = (new Node("figure"), Square(Red));
        figure.Add<SortGroup>();
        screen.Order = 1;
        // The 9 counts among the figure's own parts, while the figure as a whole lies below the
        // screen's 1. IsFree takes the button out of that bond.
        var button = new SortGroup { Order = 9, IsFree = true };
        Square(Green, parent: figure).Node.Add(button);
        Assert.Equal(Green, Seen(0, 0));
        button.IsFree = false;
        Assert.Equal(Red, Seen(0, 0));
    }

    [Fact]
    public void A_higher_canvas_hides_a_lower_one_and_one_switched_off_shows_nothing()
    {
        var (lower, higher) = (new Node("lower").Add<Canvas>(), new Node("higher").Add<Canvas>());
        (lower.Order, higher.Order) = (1, 2);
        Square(Green, parent: higher.Node);
        // The order of 5 is weighed inside the lower canvas and does not lift the square above the
        // higher one.
        Square(Red, parent: lower.Node).Order = 5;
        Assert.Equal(Green, Seen(0, 0));
        higher.IsOn = false;
        Assert.Equal(Red, Seen(0, 0));
    }

    [Fact]
    public void The_camera_of_a_higher_depth_draws_in_front_and_only_its_layers()
    {
        // The new camera draws layer 5 alone and the scene's own camera all others, so each square
        // is seen by one camera.
        var panels = new Node("panels").Add<Camera>();
        (panels.Depth, panels.LayerMask, Camera.LayerMask) = (1, 1 << 5, ~(1 << 5));
        var panel = Square(Green);
        panel.Node.Layer = 5;
        var item = Square(Red);
        item.Order = 300;
        // Moves the red square to -3 on the screen, while the green one stays in the middle
        // because its camera has not moved. SeenAt thus takes places on the screen here, not in
        // the world.
        Camera.Node.Position = new(3, 0, 0);
        Assert.Equal([Green, Red], SeenAt(new(0.5f, 0), new(-3.5f, 0)));
        Assert.True(DrawOrder.Compare(panel.Node, item.Node) > 0);
    }
}
