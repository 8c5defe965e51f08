/*
 * Checks movers that are bound to an area: a toy fish that can be taken, a scenery fish, and a
 * creature walking on a navigation mesh. Pond builds the water for the fish and IsWater tells
 * whether a place is in it. The tests run the theatre for seconds at a time and then check
 * position, facing and arrivals.
 */
using System.Numerics;
using Mossmere.Stage;

namespace Mossmere.Game.Tests;

public sealed class SwimmingTests : IDisposable
{
    readonly Playroom _room = new();
    public void Dispose() => _room.Dispose();

    /// An L, so that a quarter of the box is land.
    R Pond<R>() where R : SwimRange, new()
    {
        // The land is the upper right quarter, x from 2 to 4 and y from -2 to 0. A range that used
        // just the bounding box would let a fish swim there.
        Vector2[] outline = [new(0, -4), new(4, -4), new(4, -2), new(2, -2), new(2, 0), new(0, 0)];
        var pond = new Node("pond", _room.Room).Add<R>();
        pond.range_Tfs = [.. outline.Select(corner => new Node("corner", _room.Room) { Position = corner.At(0) })];
        (pond.lRangePoint, pond.rRangePoint) = (pond.range_Tfs[4], pond.range_Tfs[1]);
        pond.lRangePoint = new Node("l", _room.Room) { Position = new(0, 0, 0) };
        return pond;
    }

    /// <summary>
    /// Allows a small margin at the edges. For example (3, -1) is land, as x is beyond 2.01 and y
    /// above -1.89, while (3, -3) is water.
    /// </summary>
    static bool IsWater(Vector3 at) => at is { X: >= -0.01f and <= 4.01f, Y: >= -4.01f and <= 0.11f } && (at.X <= 2.01f || at.Y <= -1.89f);

    [Fact]
    public void A_taken_fish_looks_where_it_goes_stays_where_it_is_let_go_and_swims_back()
    {
        Pond<FishMoveRange>();
        var fish = _room.Make<FishMove>("home/toy_fish", 1, -1);
        Theatre.Play(1);
        _room.Press(fish);
        _room.Carry(new(5, 2));
        // A positive x scale means facing right. The sign must follow the finger while the fish is
        // carried.
        Assert.True(fish.Node.LocalScale.X > 0);
        _room.Carry(new(-5, 2));
        Assert.True(fish.Node.LocalScale.X < 0);
        _room.LetGo();
        Theatre.Play(0.5f);
        // Half a second after it is let go outside the pond the fish is still there; the swim back
        // is checked after 8 more seconds.
        Assert.Equal((-5f, 2f, -1f), (MathF.Round(fish.pos.X), MathF.Round(fish.pos.Y), fish.Node.LocalScale.X));
        // Twice quickly: one fish, one way.
        _room.Press(fish);
        _room.LetGo();
        Theatre.Play(8);
        Assert.True(IsWater(fish.pos), $"{fish.pos}");
        _room.LeaveAndReturn();
        // The room was built again, so the fish has to be fetched anew by its id; the old variable
        // points to the former object.
        fish = Playroom.Only<FishMove>(7085);
        Theatre.Play(8);
        Assert.True(IsWater(fish.pos), $"{fish.pos}");
        Assert.Equal(1, MathF.Abs(fish.Node.LocalScale.X));
        Assert.Empty(_room.Errors);
    }

    [Fact]
    public void Nobody_goes_on_reaching_for_a_fish_that_was_let_go()
    {
        var (fish, person) = (_room.Make<FishMove>("home/toy_fish", -4), _room.Person("human_mao", 2));
        _room.Drag(fish, person.lHandVessel!.HitPointTf!);
        Theatre.Play(0.5f);
        // The arm must be back at a turn of 0, rounded to whole degrees, instead of still pointing
        // at the fish.
        Assert.Equal(0, MathF.Round(Angles.Difference(0, person.lArmTf!.LocalTurn)));
    }

    [Fact]
    public void A_scenery_fish_turns_to_where_it_swims_and_keeps_its_size()
    {
        var fish = new Node("fish", _room.Room) { Position = new(1, -3, 5), LocalScale = new(0.5f) };
        fish.Add(new Port_FishMove { fishMoveRange = Pond<Port_FishMoveRange>() });
        var (before, turns) = (fish.Position.X, new HashSet<float>());
        for (var i = 0; i < 60 * 60; i++)
        {
            Theatre.Step();
            // Steps of 0.005 or less are ignored, since they say too little about the direction to
            // compare it with the facing.
            if (MathF.Abs(fish.Position.X - before) > 0.005f) Assert.Equal(fish.Position.X > before, fish.LocalScale.X > 0);
            before = fish.Position.X;
            turns.Add(fish.LocalScale.X);
        }
        // Just two values may have occurred over the whole run, so turning flips the sign and
        // never passes through other sizes.
        Assert.Equal([-0.5f, 0.5f], turns.Order());
        Assert.Equal(5, fish.Position.Z);
    }

    /// To a place outside it goes as far as its ground reaches.
    [Fact]
    public void A_creature_walks_within_its_ground_until_a_finger_takes_it()
    {
        // Two triangles form a rectangle from x -4 to 4 and y -5 to -3. The target at x 7 lies
        // outside it, so the walk has to end at 4.
        _room.Room.Add(new NavMesh { corners = [new(-4, -5), new(4, -5), new(4, -3), new(-4, -3)], triangles = [0, 1, 2, 0, 2, 3] });
        var pet = _room.Make<Toys>("things/coin", -3);
        var (agent, arrivals) = (pet.Node.Add<NavAgent>(), 0);
        agent.onArrived += () => arrivals++;
        agent.StartNav(new(7, -4, 0));
        Theatre.Play(2);
        Assert.True(agent.isNav && pet.pos.X is > 0 and < 3);
        Theatre.Play(4);
        Assert.Equal((false, 1, 4f, -4f), (agent.isNav, arrivals, MathF.Round(pet.pos.X), MathF.Round(pet.pos.Y)));
        agent.StartNav(new(-3, -4, 0));
        Theatre.Play(0.5f);
        _room.Press(pet);
        _room.LetGo();
        Theatre.Play(3);
        // Touching the creature ends its second walk without an arrival, so the count stays at 1.
        Assert.Equal((false, 1), (agent.isNav, arrivals));
    }
}
