using System.Numerics;
using Mossmere.Stage;
using static Mossmere.Game._MyTitleEnum;

namespace Mossmere.Game.Tests;

/// How lifting, falling and coming back feel: these numbers are the game.
public sealed class MotionTests : IDisposable
{
    readonly Playroom _room = new();
    readonly Goods _block;

    public MotionTests() => _block = _room.Make<Toys>("things/block_sun", 0);
    public void Dispose() => _room.Dispose();

    [Theory]
    [InlineData(4, 0, 1, 0.3f)]
    [InlineData(0.64f, 3, 0.5f, 0.15f)] // a long way aside lengthens a short fall
    [InlineData(0.64f, 2.2f, 0.43f, 0.13f)]
    [InlineData(0.3f, 1, 0.35f, 0.2f)] // a hop
    [InlineData(-1, 0, 0.35f, 0.2f)]
    public void The_time_of_a_fall(float above, float aside, float seconds, float sideways)
    {
        var shelf = _room.Place("shelf", rock, new(0, 0), new(1, 0.1f), []);
        _block.HangBelow(shelf.Node);
        _block.localPos = new(aside, above, 0);
        HitSth.Instance.DropAnim_Nomal(_block, default, shelf);
        Assert.Equal(default, _block.endlocalPos);
        Assert.Equal((seconds, sideways), (MathF.Round(_block.moveY_Tween!.Length, 2), MathF.Round(_block.moveX_Tween!.Length, 2)));
        Theatre.Play(seconds);
        Assert.Equal(default, _block.localPos);
    }

    /// From the finger to the lifted thing: one step.
    [Fact]
    public void A_thing_is_lifted_in_the_frame_of_its_touch()
    {
        Fingers.Press(0, Camera.Main.WorldToScreen(_block.this_Coll2D!.Bounds.Centre));
        Theatre.Step();
        Assert.Equal((200, -10f), (_block.ThisSortingOrder, _block.pos.Z));
        Assert.InRange(_block.Node.LocalScale.X, 1.01f, 1.19f);
        Theatre.Play(0.1f);
        Assert.Equal(1.2f, _block.Node.LocalScale.X, 3);
    }

    /// Also when the next tap comes while it still hops or floats, and before a bath that would take it.
    [Theory]
    [InlineData("things/green_cushion"), InlineData("figures/human_tuzi"), InlineData("creatures/leaf_fox")]
    public void What_is_tapped_again_and_again_stays_where_it_is(string kind)
    {
        var thing = _room.Make<Goods>(kind, 4);
        thing.Init_DoneData();
        var place = thing.endlocalPos.Flat();
        foreach (var title in new[] { rock, humanSize }) _room.Place("bath", title, place, new(2, 2), [new(0, 0.5f)]);
        for (var i = 0; i < 10; i++)
        {
            _room.Press(thing, new(0.2f, 0.2f));
            _room.LetGo();
        }
        Theatre.Play(1);
        Assert.Null(thing.parentVessel);
        Assert.Equal(0, Vector2.Distance(place, thing.endlocalPos.Flat()), 2);
    }

    /// Also where it lies outside of the box that takes things in; but not into one that is thrown away meanwhile.
    [Fact]
    public void What_is_tapped_in_a_place_goes_back_into_it()
    {
        var bed = _room.Place("bed", rock, new(4, 0), new(2, 1), [new(0, -1)]);
        bed.InVessel(_block);
        for (var i = 0; i < 3; i++)
        {
            Theatre.Play(1);
            _room.Press(_block);
            _room.LetGo();
            Assert.Same(bed, _block.parentVessel);
        }
        Theatre.Play(1);
        _room.Press(_block);
        bed.Node.IsOn = false;
        _room.LetGo();
        Assert.Null(_block.parentVessel);
    }

    /// With one finger on the friend, another one throws away what she sits in, or carries it off.
    [Theory, InlineData(true), InlineData(false)]
    public void Nobody_goes_after_the_boat_in_which_she_sat(bool isThrownAway)
    {
        var (boat, friend) = (_room.Make<Toys>("things/leaf_boat", -4), _room.Make<Goods>("creatures/leaf_fox", 4));
        boat.childVessel[0].InVessel(friend);
        Theatre.Play(1);
        _room.Press(friend);
        if (isThrownAway) _room.Place<Trash>("bin", new(-4, -4.5f), new(1, 1), [new(0, 0.5f)]).InVessel(boat);
        else boat.pos = new(4, -4, -4);
        _room.LetGo();
        Theatre.Play(2);
        Assert.Equal((true, null), (friend.Node.IsActive, friend.parentVessel));
        Assert.Equal(-4, friend.pos.X, 0.5f);
    }

    /// A thing shrinks to nothing in the bin.
    [Fact]
    public void A_thing_that_was_thrown_away_is_whole_when_it_is_used_again()
    {
        _room.Place<Trash>("bin", new(4, -3), new(1, 1), [new(0, 0.5f)]);
        _room.Drag(_block, new Vector2(4, -3));
        Assert.False(_block.canTouch);
        Theatre.Play(0.8f);
        Assert.False(_block.Node.IsActive);
        var again = _room.Make<Toys>("things/block_sun", 2);
        Assert.Same(_block, again);
        Assert.Equal((Vector3.One, Vector3.One, true, true, 0), (again.localScale, again.endlocalScale, again.canTouch, again.canMove, again.ThisSortingOrder));
        Assert.Equal((-1, 0f), (again.FingerID, again.Node.Turn));
    }
}
