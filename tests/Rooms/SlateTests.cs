using System.Numerics;
using System.Xml.Linq;
using Mossmere.Stage;

namespace Mossmere.Game.Tests;

/// The slate in the restaurant's pantry.
public sealed class SlateTests() : ShippedRoom("DragonRestaurant")
{
    const int Honey = 18, Pizza = 304;

    static DR_Paint_LineRenderer Slate => The<DR_Paint_LineRenderer>();

    /// As large as it is shown.
    static void Draw(string shape, int seed)
    {
        var lines = XDocument.Parse(Assets.Load<string>($"general/gestures/{shape}.xml")!).Root!.Elements("Stroke")
            .Select(stroke => stroke.Elements("Point").Select(point => new Vector2((float)point.Attribute("X")!, (float)point.Attribute("Y")!)).ToArray()).ToArray();
        var drawing = new ClumsyHand(seed).Copy(lines, inOneStroke: true);
        var middle = Show(Slate.Node);
        var (left, right, low, high) = (drawing.Min(point => point.X), drawing.Max(point => point.X), drawing.Min(point => point.Y), drawing.Max(point => point.Y));
        var points = drawing.Where((_, place) => place % 3 == 0).Select(point => middle + 180 / (high - low) * new Vector2(point.X - (left + right) / 2, (low + high) / 2 - point.Y)).ToList();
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

    [Fact]
    public void The_sponge_wipes_the_slate()
    {
        Draw("heart", 1);
        Assert.NotNull(Slate.Node.GetBelow<Line>());
        Tap(The<BoardSponge>().Node);
        Assert.Null(Slate.Node.GetBelow<Line>());
    }
}
