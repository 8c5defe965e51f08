/*
 * Checks that a node's world pose and its local values agree when it is hung elsewhere, written
 * through a world property, or read under mirrored and vanished scales. The tests build small
 * trees with Place, change one thing and compare what the nodes then report. The constructor opens
 * the theatre before a test makes its nodes, and Dispose closes it afterwards.
 */
using System.Numerics;

namespace Mossmere.Stage.Tests;

public sealed class PoseTests : IDisposable
{
    public PoseTests() => Theatre.Open(new("", ""));
    public void Dispose() => Theatre.Close();

    static Node Place(string name, Node? parent, Vector3 at, float turn, Vector3 scale) =>
        new(name, parent) { LocalPosition = at, LocalTurn = turn, LocalScale = scale };

    static void AssertSame(Matrix3x2 expected, Matrix3x2 actual)
    {
        for (var row = 0; row < 3; row++)
            for (var column = 0; column < 2; column++) Assert.Equal(expected[row, column], actual[row, column], 0.0005);
    }

    [Theory]
    [InlineData(0, 1, 1)]
    [InlineData(30, 1, 1)]
    [InlineData(30, -1, 1)]
    [InlineData(-70, 2, -0.5)]
    [InlineData(200, -0.01, -0.03)]
    public void Hung_elsewhere_it_stays_where_it_is(float turn, float x, float y)
    {
        var parent = Place("parent", null, new(3, -2, 1), turn, new(x, y, 1));
        var child = Place("child", Place("other", null, new(-1, 4, 0), 45, new(1.5f, -1, 1)), new(1, 2, 3), 10, new(1, 2, 1));
        var before = child.WorldPose.Plane;
        child.SetParent(parent);
        AssertSame(before, child.WorldPose.Plane);
        // The plane is a 3 by 2 matrix without depth, so Z is checked apart: 0 from the old parent
        // plus 3 of the child's own.
        Assert.Equal(3, child.Position.Z, 3);
        child.SetParent(null);
        AssertSame(before, child.WorldPose.Plane);
    }

    [Fact]
    public void Out_of_a_parent_without_size_everything_stays_finite()
    {
        var flat = Place("flat", null, new(2, 1, 0), 20, Vector3.Zero);
        var child = Place("child", flat, new(1, 1, 1), 10, Vector3.One);
        child.SetParent(null);
        var back = Place("back", null, new(1, 1, 1), 10, Vector3.One);
        back.SetParent(flat);
        foreach (var node in new[] { child, back })
        {
            node.LocalScale = Vector3.One;
            // One NaN or infinity in any part spoils the sum, so a single check covers them all.
            var all = node.LocalPosition + node.LocalAngles + node.Position + node.WorldScale;
            Assert.True(float.IsFinite(all.X + all.Y + all.Z));
        }
        // The parent's scale of zero swallows the child's own (1, 1, 1), which leaves the parent's
        // place.
        Assert.Equal(new(2, 1, 0), child.Position);
    }

    [Fact]
    public void Any_angle_can_be_written_and_reads_back_full()
    {
        var node = new Node("hand") { LocalTurn = -10 };
        Assert.Equal(350, node.LocalTurn);
        Assert.Equal(-10, Angles.Difference(0, node.LocalTurn), 3);
    }

    [Theory]
    [InlineData(1, 1)]
    [InlineData(-1, 1)]
    [InlineData(1, -1)]
    [InlineData(-1, -1)]
    public void The_world_turn_reads_back_under_mirrored_parents(float x, float y)
    {
        var parent = Place("parent", null, default, 30, new(x, y, 1));
        var child = new Node("child", parent) { Turn = 75 };
        Assert.Equal(75, child.Turn, 3);
        // A scale of -1, -1 draws the same as a half turn, yet the signs must come back as written
        // and the turn as 30, not 210.
        Assert.Equal(new Vector2(x, y), new(parent.WorldScale.X, parent.WorldScale.Y));
        Assert.Equal(30, parent.Turn, 3);
    }
}
