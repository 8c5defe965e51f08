/*
 * Checks the flat geometry of MyHelper on a square of side 2 and a roof with its ridge at (2, 2).
 * The cases favour edges, ends and misses, where a small change in a comparison shows first.
 */
using System.Numerics;

namespace Mossmere.Game.Tests;

public sealed class MyHelperTests
{
    static readonly Vector2[] Square = [new(0, 0), new(2, 0), new(2, 2), new(0, 2)];
    static readonly Vector3[] Roof = [new(0, 0, 0), new(2, 2, 0), new(4, 0, 0)];

    /// <summary>
    /// The top (1, 2) and right (2, 1) edges are inside, the bottom and left ones outside, so of
    /// two outlines that touch, only one claims a point on the shared edge. The 9 shows that depth
    /// is ignored.
    /// </summary>
    [Theory]
    [InlineData(1, 1, true), InlineData(3, 1, false), InlineData(1, 2, true), InlineData(1, 0, false), InlineData(0, 1, false), InlineData(2, 1, true)]
    public void The_upper_and_right_edges_belong_to_an_outline(float x, float y, bool isInside) =>
        Assert.Equal(isInside, MyHelper.IsInPolygon(new Vector3(x, y, 9), Square));

    /// <summary>
    /// At x = 1 the roof is 1 high: a point at 5 is above it, one exactly at 1 is not. x = 9 lies
    /// past the roof's end, which counts as above, with the ground at -Far.
    /// </summary>
    [Theory]
    [InlineData(1, 5, true, 1), InlineData(1, 0.5f, false, 0), InlineData(1, 1, false, 0), InlineData(9, 1, true, -MyHelper.Far)]
    public void The_ground_lies_below_a_point_that_has_nothing_above_it(float x, float y, bool isAbove, float ground)
    {
        MyHelper.IsInPolygon(new Vector3(x, y, 7), Roof, out var isUp, out var hitPoint);
        Assert.Equal(isAbove, isUp);
        if (isAbove) Assert.Equal(ground, hitPoint.Y);
    }

    /// <summary>
    /// At height 3 the square isn't met, and the result is left = Far and right = -Far. A left
    /// greater than the right therefore means that nothing was found.
    /// </summary>
    [Theory]
    [InlineData(1, 0, 2), InlineData(2, 0, 2), InlineData(0, 0, 2), InlineData(3, MyHelper.Far, -MyHelper.Far)]
    public void An_outline_reaches_from_its_leftmost_to_its_rightmost_edge_at_a_height(float y, float left, float right)
    {
        MyHelper.FindMinMaxX(new(0, y), Square, out var minX, out var maxX);
        Assert.Equal((left, right), (minX, maxX));
    }

    /// A shelf board is one straight line.
    [Fact]
    public void A_flat_floor_has_two_ends()
    {
        MyHelper.FindMinMaxX(new(0, 1), [new(-3, 1), new(4, 1)], out var minX, out var maxX);
        Assert.Equal((-3, 4), (minX, maxX));
    }

    [Fact]
    public void Nearest_points_and_turns()
    {
        Assert.Equal(new(1, 0), MyHelper.pointToLineDist_Point(new(1, 5), new(0, 0), new(2, 0)));
        // Straight down from -3 would miss the segment, so its nearer end is the answer.
        Assert.Equal(new(0, 0), MyHelper.pointToLineDist_Point(new(-3, 1), new(0, 0), new(2, 0)));
        // The middle is 1 away from all four edges; the tie goes to the left one.
        Assert.Equal(new(0, 1), MyHelper.pintoToPolygonMinDist(new(1, 1), Square));
        MyHelper.FindGroundX(new(0, 5, 0), [.. Square.Select(point => new Vector3(point, 0))], out var minX, out var maxX);
        // The right end stops 0.01 short of the edge.
        Assert.Equal((0, 1.99f), (minX, maxX));
        // The first point is the centre and gives the depth; the second turns around it clockwise,
        // from (1, 0) to (0, -1).
        var turned = MyHelper.PointRotate(new(0, 0, 4), new(1, 0, 0), 90);
        Assert.Equal(0, Vector3.Distance(turned, new(0, -1, 4)), 5);
    }
}
