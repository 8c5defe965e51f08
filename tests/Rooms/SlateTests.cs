/*
 * Draws on the slate with simulated fingers and looks at the lines and foods that come of it.
 * Fingers are numbered, and what they do reaches the game when Theatre steps or plays; two actions
 * without a step between them arrive together. Sponge and chalks are tried by tapping them or by
 * dragging them over the slate.
 */
using System.Numerics;
using Mossmere.Stage;

namespace Mossmere.Game.Tests;

/// The slate in the restaurant's pantry.
public sealed class SlateTests() : ShippedRoom("DragonRestaurant")
{
    const int Honey = 18, Pizza = 304;

    static DR_Paint_LineRenderer Slate => The<DR_Paint_LineRenderer>();

    static void Draw(string shape, int seed) => RoomFinger.Draw(Show(Slate.Node), new(400, 180), new ClumsyHand(seed).Copy(shape, inOneStroke: true));

    [Fact]
    public void Each_shape_that_is_shown_becomes_a_food_and_the_first_comes_once()
    {
        // The room may hold such foods already, so only the increase by one of each is checked.
        var before = (All(Honey).Count, All(Pizza).Count);
        Draw("heart", 1);
        Theatre.Play(2);
        Assert.Equal(0, Slate.nowIndex);
        foreach (var (i, shape) in Slate.stuffNames.Index())
        {
            Assert.Equal(i, Slate.nowIndex);
            Draw(shape, i);
            Theatre.Play(2);
        }
        // From the last shape the index goes to 1 and not to 0, which passes over the entry at the
        // front.
        Assert.Equal(1, Slate.nowIndex);
        Assert.Equal((before.Item1 + 1, before.Item2 + 1), (All(Honey).Count, All(Pizza).Count));
    }

    [Theory, InlineData(false), InlineData(true)]
    public void The_sponge_wipes_the_slate_tapped_or_dragged_onto_it(bool isDragged)
    {
        Draw("heart", 1);
        // Without a line here its absence at the end would prove nothing.
        Assert.NotNull(Slate.Node.GetBelow<Line>());
        if (isDragged) DragOntoSlate(The<BoardSponge>().Node);
        else Tap(The<BoardSponge>().Node);
        Assert.Null(Slate.Node.GetBelow<Line>());
    }

    [Fact]
    public void A_finger_that_misses_the_last_chalk_does_not_take_the_sponge()
    {
        Draw("heart", 1);
        RoomFinger.Tap(Show(The<MyPaint_Line>().Node.Child("chalk5")!) + new Vector2(65, 0));
        Assert.NotNull(Slate.Node.GetBelow<Line>());
    }

    [Fact]
    public void A_chalk_that_is_dragged_onto_the_slate_draws_with_its_colour()
    {
        var chalk = The<MyPaint_Line>().Node.Child("chalk4")!;
        DragOntoSlate(chalk);
        Assert.Equal(chalk.Get<Brush>()!.color, Slate.Node.GetBelow<Line>()!.Start);
    }

    [Fact]
    public void A_finger_that_draws_while_another_wipes_begins_a_new_line()
    {
        var board = Show(Slate.Node);
        Fingers.Press(0, board);
        Theatre.Step();
        Slate.CleanAllLine();
        foreach (var x in new[] { 50, 100 })
        {
            Fingers.Move(0, board + new Vector2(x, 0));
            Theatre.Step();
        }
        // The press began a line that the wiping took away. The two points are those of the moves
        // to 50 and 100, so the place of the press is not joined to the new line.
        Assert.Equal(2, Slate.Node.GetBelow<Line>()!.Points.Count);
        Fingers.Release(0);
        Theatre.Step();
    }

    /// On a slow computer the last way and the lifting arrive together.
    [Fact]
    public void A_quick_stroke_is_drawn_to_its_end()
    {
        var board = Show(Slate.Node);
        Fingers.Press(0, board);
        Theatre.Step();
        Fingers.Move(0, board + new Vector2(200, 0));
        Fingers.Release(0);
        Theatre.Step();
        // The stroke of 200 pixels is 2 units long. The bounds reach half a brush beyond each end,
        // so one brush size is taken off.
        Assert.Equal(2, Slate.Node.GetBelow<Line>()!.Bounds.Extents.X * 2 - Slate.brushSize, 0.01f);
    }

    [Fact]
    public void A_chalk_draws_though_a_finger_rests_on_the_slate_whose_line_another_one_ended()
    {
        var board = Show(Slate.Node);
        // Finger 2 stays down throughout, finger 1 comes and goes, and finger 0 then drags the
        // chalk.
        Fingers.Press(2, board - new Vector2(100, 0));
        Theatre.Step();
        Fingers.Press(1, board);
        Theatre.Step();
        Fingers.Release(1);
        Theatre.Step();
        var chalk = The<MyPaint_Line>().Node.Child("chalk4")!;
        DragOntoSlate(chalk);
        Assert.Contains(Slate.Node.GetAllBelow<Line>(), line => line.Start == chalk.Get<Brush>()!.color);
        Fingers.Release(2);
        Theatre.Step();
    }

    /// The view stands still meanwhile.
    static void DragOntoSlate(Node tool)
    {
        // The slate is shown first, as that may move the view; only then is the camera's place
        // noted. The tool's point is taken in the same view, so tool and slate must fit on the
        // screen together.
        var (board, camera) = (Show(Slate.Node), Camera.Main.Node.Position);
        Fingers.Press(0, Camera.Main.WorldToScreen(tool.Get<Collider>()!.Bounds.Centre));
        Theatre.Step();
        for (var i = 0; i < 3; i++)
        {
            Fingers.Move(0, board + new Vector2(100 * i, 0));
            Theatre.Step();
        }
        Fingers.Release(0);
        Theatre.Step();
        Assert.Equal((camera, true), (Camera.Main.Node.Position, MoveCam.Instance.canUse));
    }
}
