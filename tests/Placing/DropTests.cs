using System.Numerics;
using Mossmere.Stage;
using static Mossmere.Game._MyTitleEnum;

namespace Mossmere.Game.Tests;

/// Where a thing comes to rest that was let go at a point.
public sealed class DropTests : IDisposable
{
    readonly Playroom _room = new();
    readonly Goods _block;

    public DropTests()
    {
        _block = _room.Make<Toys>("things/block_sun", -9);
        _room.Place("table", rock, new(0, 0), new(3, 0.4f), [new(-1.5f, 0.2f), new(1.5f, 0.2f)]);
        _room.Place("board", shelf, new(5, 2), new(3, 1), [new(-1.5f, -0.5f), new(1.5f, -0.5f)]);
        _room.Place("niche", shelf, new(5.5f, 2), new(1, 1), [new(0, -0.4f)], parent: _room.Room.Child("board"));
        _room.Place("curtain", rock, new(5, 2), new(3, 1), []);
        _room.Place("rug", ground, new(-5, -3.5f), new(4, 1), [new(-2, -0.5f), new(2, -0.5f), new(2, 0.5f), new(-2, 0.5f)], rug => (rug.ObjInVessel, rug.onlyInclude) = (false, true));
        _room.Place("group", rock, new(-5, 3), new(3, 2), [new(-1.5f, -1), new(1.5f, -1), new(1.5f, 1.5f), new(-1.5f, 1.5f)]).Node.Add<SortGroup>();
        _room.Place("cellar", shelf, new(1, -4), new(1, 0.2f), []);
        _room.Place("cage", neverIn, new(0, 3), new(9, 0.2f), []);
    }

    public void Dispose() => _room.Dispose();

    /// Its place is seen from what holds it, its depth from the world.
    [Theory]
    [InlineData(0, 2, "table", 0, 0.2f, 0.2f, 0)] // falls past what does not take it
    [InlineData(1.4f, 2, "table", 1.16f, 0.2f, 0.2f, 0)] // lies on it with its whole width
    [InlineData(4, 2.2f, "board", -1, -0.5f, 1.5f, 0)] // the higher kind of those around the point
    [InlineData(5.5f, 2.2f, "niche", 0, -0.4f, 1.6f, 0)] // what stands in it comes first
    [InlineData(-5, 2, "group", 0, -1, 2.97f, 1100)] // a shelf that sorts as one, by its lower edge
    [InlineData(-5, 3.5f, "group", 0, 0.5f, 3.02f, 950)] // inside the outline it stays at its height
    [InlineData(-5, -3.3f, "rug", 0, 0.2f, -3.3f, 0)]
    [InlineData(-5, -2, "", -5, -2.49f, -2.49f, 0)] // falls past what it must be let go in
    [InlineData(3, 0, "", 3, -2.49f, -2.49f, 0)] // nothing below the floor's edge takes it
    [InlineData(3, -4, "", 3, -4, -4, 0)] // on the floor it stays at its height
    [InlineData(3, -5.3f, "", 3, -5, -5, 0)] // never lower than the floor
    [InlineData(12, 0, "", 9.26f, -2.49f, -2.49f, 0)] // nor past the room's end
    public void It_lands_where_a_child_would_expect(float x, float y, string container, float endX, float endY, float depth, int order)
    {
        _block.TouchDown();
        _block.pos = new(x, y, 0);
        _block.TouchUp();
        var goal = _block.endlocalPos;
        Theatre.Play(2);
        Assert.Equal(container, _block.parentVessel?.Node.Name ?? "");
        Assert.Equal(new(endX, endY), _block.localPos.Flat(), Near);
        Assert.Equal(goal, _block.localPos);
        Assert.Equal((depth, order), (MathF.Round(_block.pos.Z, 2), _block.ThisSortingOrder));
        Assert.Empty(_room.Errors);
    }

    /// Whether the small one comes last or the big one.
    [Theory, InlineData(true), InlineData(false)]
    public void A_small_thing_does_not_vanish_behind_a_bigger_one(bool smallFirst)
    {
        var (ball, berry) = (_room.Make<Toys>("things/beach_ball", -9), _room.Make<Food>("food/strawberry", 9));
        foreach (var thing in smallFirst ? new Goods[] { berry, ball } : [ball, berry])
        {
            thing.TouchDown();
            thing.pos = new(-2, thing == berry ? -3.7f : -4, 0);
            thing.TouchUp();
            Theatre.Play(3);
        }
        Assert.True(berry.pos.Z < ball.pos.Z, $"{berry.pos} {ball.pos}");
        Assert.Empty(_room.Errors);
    }

    /// One berry lies before the hat, a row of them would hide it.
    [Theory, InlineData(1, false), InlineData(4, true)]
    public void A_wide_thing_does_not_vanish_in_a_full_crate(int berries, bool isBefore)
    {
        List<Goods> row = [.. Enumerable.Range(0, berries).Select(place => _room.Make<Food>("food/strawberry", 9 + place))];
        foreach (var (place, berry) in row.Index()) _room.Drag(berry, new Vector2(-0.9f + 0.6f * place, 2));
        var hat = _room.Make<TouShi>("ornaments/sun_hat", 20);
        _room.Drag(hat, new Vector2(0, 2));
        Theatre.Play(2);
        Assert.All(row.Append(hat), thing => Assert.Equal("table", thing.parentVessel?.Node.Name));
        Assert.Equal(isBefore, hat.pos.Z < row[0].pos.Z);
    }

    /// A floor as rooms have it: an outline at the picture's corner.
    [Fact]
    public void What_lies_on_the_floors_back_edge_stays_there()
    {
        var floor = _room.Room.Child(MyGroundLine.ObjectName)!;
        floor.Get<BoxCollider>()!.Remove();
        floor.Position = new(-43.86f, 5.4f, 0);
        floor.Add(new ShapeCollider { Points = [new(0, -8.22f), new(76.8f, -8.22f), new(76.8f, -11), new(0, -11)] });
        // Falls from different heights end by a hair above or below the edge.
        for (var height = 0f; height < 2; height += 0.1f)
        {
            var landed = MyGroundLine.Instance.PointFromGround(new(3, height, 0));
            Assert.Equal(-2.82f, MyGroundLine.Instance.PointFromGround(new(3, landed, 0)), 2);
        }
    }

    [Fact]
    public void What_would_be_hidden_behind_furniture_lies_before_it()
    {
        var wardrobe = new Node("wardrobe", _room.Room) { Position = new(7, -3.2f, -3.2f) };
        wardrobe.Add<SortGroup>();
        wardrobe.Add(new Sprite { Picture = "props/home/big_wardrobe", Size = new(200, 300) });
        float Land(float x)
        {
            _room.Drag(_block, new Vector2(x, -1));
            Theatre.Play(1);
            return _block.pos.Y;
        }
        Assert.Equal(-3.25f, Land(7), 2);
        // Half of it can be seen.
        Assert.Equal(-2.49f, Land(8), 2);
    }

    /// Side by side at one depth the last covers the others, and still does when the room is entered again.
    [Theory]
    [InlineData("table", 0, 2), InlineData("group", -5, 3.2f), InlineData("floor", 3, 0)]
    public void What_was_put_down_last_lies_in_front(string place, float x, float y)
    {
        var roof = _room.Make<Toys>("things/block_roof", -8);
        static bool IsBefore(int one, int other) => DrawOrder.Compare(Playroom.Only<Goods>(one).Node, Playroom.Only<Goods>(other).Node) > 0;
        var (first, second) = (_block.saveEntity.id.baseId, roof.saveEntity.id.baseId);
        foreach (var thing in new[] { roof, _block })
        {
            _room.Drag(thing, new Vector2(x, y));
            Theatre.Play(1.5f);
        }
        Assert.True(place == "floor" || _block.parentVessel?.Node.Name == place && roof.parentVessel?.Node.Name == place);
        Assert.True(IsBefore(first, second));
        _room.LeaveAndReturn();
        Assert.True(IsBefore(first, second));
    }

    /// What is put down with care, or only tapped, stays where it is.
    [Theory]
    [InlineData("table", 0, 2), InlineData("group", -5, 3.2f), InlineData("floor", 3, 0)]
    public void What_is_let_go_on_one_spot_comes_to_lie_side_by_side(string place, float x, float y)
    {
        List<Goods> pile = [_block, _room.Make<Toys>("things/block_sun", -8), _room.Make<Toys>("things/block_sun", -7)];
        foreach (var thing in pile)
        {
            _room.Drag(thing, new Vector2(x, y));
            Theatre.Play(1.5f);
        }
        Assert.True(place == "floor" || pile.TrueForAll(thing => thing.parentVessel?.Node.Name == place));
        Assert.All(pile, one => Assert.All(pile.Where(other => other != one), other => Assert.InRange(MathF.Abs(one.pos.X - other.pos.X), 0.4f * one.size.X, 2.5f * one.size.X)));
        var beside = _block.pos.X + 0.4f * _block.size.X;
        _room.Drag(pile[1], new Vector2(9, -4));
        _room.Drag(pile[2], new Vector2(beside, y));
        Theatre.Play(1.5f);
        Assert.Equal(beside, pile[2].pos.X, 0.05f);
    }

    /// Between two friends she stays where she was let go when all faces are seen there, else she stands just beside one of them.
    [Theory, InlineData(1.5f, 0.05f), InlineData(1, 2.8f)]
    public void Nobody_goes_farther_from_the_finger_than_needed(float apart, float farthest)
    {
        foreach (var (name, x) in new[] { ("tuzi", -apart), ("mao", apart), ("lu", 0f) })
        {
            var friend = _room.Make<Character>("figures/human_" + name, -9);
            _room.Drag(friend, new Vector2(x, x == 0 ? -2.6f : -2.2f));
            Theatre.Play(1.5f);
            Assert.InRange(MathF.Abs(friend.pos.X - x), 0, x == 0 ? farthest : 0.05f);
        }
    }

    /// There is floor behind where it was let go, but not beside that.
    [Fact]
    public void What_comes_to_lie_beside_others_does_not_hang_in_the_air()
    {
        _room.Room.Child(MyGroundLine.ObjectName)!.Get<BoxCollider>()!.Size = new(1, 0.02f);
        new Node(MyGroundLine.ObjectName, _room.Room) { Position = new(0, -3.5f, 0) }.Add(new BoxCollider { Size = new(40, 0.02f) });
        _room.Room.Child("table")!.Remove();
        foreach (var thing in new[] { _block, _room.Make<Toys>("things/block_sun", 9) })
        {
            thing.TouchDown();
            thing.pos = default;
            thing.TouchUp();
            Theatre.Play(2);
            Assert.Equal(thing == _block ? -2.5f : -3.5f, thing.pos.Y, 0.05f);
        }
    }

    [Fact]
    public void Many_find_room_on_a_ladder()
    {
        _room.Place("ladder", rock, new(-2, 3), new(1, 2), [new(-0.1f, 0), new(0.1f, 0), new(0.1f, 2), new(-0.1f, 2)]);
        foreach (var thing in new[] { _block, _room.Make<Toys>("things/block_roof", -8), _room.Make<Toys>("things/block_sun", -7) })
        {
            _room.Drag(thing, new Vector2(-2, 3.5f));
            Theatre.Play(1.5f);
            Assert.Equal("ladder", thing.parentVessel?.Node.Name);
            Assert.InRange(thing.localPos.Y, 0, 2);
        }
    }

    static bool Near(Vector2 one, Vector2 other) => Vector2.Distance(one, other) < 0.02f;
}
