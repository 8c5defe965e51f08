/*
 * Checks the curve that BezierCurvePointRenderer writes into a Line: how many points it has, where
 * it begins and ends, and that it follows its control nodes when they move.
 */
using System.Numerics;
using Mossmere.Stage;

namespace Mossmere.Game.Tests;

public sealed class RopeTests : IDisposable
{
    readonly Playroom _room = new();

    public void Dispose() => _room.Dispose();

    /// <summary>
    /// The rope's node stands at (3, 3) on purpose: the expected points are those of the control
    /// nodes, without that shift. It is switched on last, when its fields are complete.
    /// </summary>
    Line Rope(int pieces, params Vector2[] points)
    {
        var node = new Node("rope", _room.Room) { IsOn = false, LocalPosition = new(3, 3, 0) };
        var line = node.Add<Line>();
        var rope = node.Add<BezierCurvePointRenderer>();
        (rope.vertexCount, rope.positions) = (pieces, [.. points.Select(point => new Node("point", _room.Room) { Position = point.At(0) })]);
        node.IsOn = true;
        return line;
    }

    /// Ten steps of a tenth are a little more than one.
    [Theory, InlineData(10, 11), InlineData(50, 52), InlineData(0, 3)]
    public void It_has_as_many_pieces_as_wanted_and_ends_on_its_last_point(int pieces, int points)
    {
        var line = Rope(pieces, new(0, 0), new(1, -2), new(2, 0));
        Theatre.Step();
        Assert.Equal((points, new Vector2(0, 0), new Vector2(2, 0)), (line.Points.Count, line.Points[0], line.Points[^1]));
    }

    [Fact]
    public void It_bends_towards_the_points_between_and_goes_along_with_them()
    {
        var line = Rope(2, new(0, 0), new(1, -2), new(2, 0));
        Theatre.Step();
        // With two pieces the second point is halfway along: a quarter of each end plus half of
        // the middle, so (1, -1). Moving the middle to -4 gives (1, -2).
        Assert.Equal(new(1, -1), line.Points[1]);
        line.Node.Get<BezierCurvePointRenderer>()!.positions[1].Position = new(1, -4, 0);
        Theatre.Step();
        Assert.Equal(new(1, -2), line.Points[1]);
    }
}
