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
        Assert.Equal(1, Slate.nowIndex);
        Assert.Equal((before.Item1 + 1, before.Item2 + 1), (All(Honey).Count, All(Pizza).Count));
    }

    [Theory, InlineData(false), InlineData(true)]
    public void The_sponge_wipes_the_slate_tapped_or_dragged_onto_it(bool isDragged)
    {
        Draw("heart", 1);
        Assert.NotNull(Slate.Node.GetBelow<Line>());
        if (isDragged) DragOntoSlate(The<BoardSponge>().Node);
        else Tap(The<BoardSponge>().Node);
        Assert.Null(Slate.Node.GetBelow<Line>());
    }

    [Fact]
    public void A_chalk_that_is_dragged_onto_the_slate_draws_with_its_colour()
    {
        var chalk = The<MyPaint_Line>().Node.Child("chalk4")!;
        DragOntoSlate(chalk);
        Assert.Equal(chalk.Get<Brush>()!.color, Slate.Node.GetBelow<Line>()!.Start);
    }

    /// The view stands still meanwhile.
    static void DragOntoSlate(Node tool)
    {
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
