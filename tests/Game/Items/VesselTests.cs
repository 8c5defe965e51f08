/*
 * Checks what a container accepts, whom it tells of a change, and where a thing goes that has to
 * leave. Most tests use the stool, which has one place, and two blocks: _old goes in first and
 * _new then asks for the same place. They enter by Drag, by InVessel or, as after a read, by
 * InitInVessel; CanInVessel asks without putting anything in. Later asserts in a test build on the
 * settings and contents that the earlier steps left.
 */
using System.Numerics;
using Mossmere.Stage;
using static Mossmere.Game._MyTitleEnum;

namespace Mossmere.Game.Tests;

/// What containers take, tell and give up.
public sealed class VesselTests : IDisposable
{
    readonly Playroom _room = new();
    readonly Goods _old, _new;

    /// <summary>
    /// Both blocks start far to the left, clear of the stool at x 0.
    /// </summary>
    public VesselTests() => (_old, _new) = (_room.Make<Toys>("things/block_sun", -8), _room.Make<Toys>("things/block_arch", -6));
    public void Dispose() => _room.Dispose();

    /// <summary>
    /// The point lies 0.5 above the stool's position at -3, so what lies on it has y -2.5. The room
    /// for one is set before the caller's own settings, which may therefore change it.
    /// </summary>
    Vessel Stool(Action<Vessel>? with = null) => _room.Place("stool", rock, new(0, -3), new(2, 1), [new(0, 0.5f)], stool =>
    {
        stool.maxCount = 1;
        with?.Invoke(stool);
    });

    [Fact]
    public void A_full_one_gives_up_its_oldest_and_tells_everybody_in_order()
    {
        var heard = new List<string>();
        string Name(Goods goods) => goods == _old ? "old" : "new";
        var stool = Stool();
        stool.InVessel(_old);
        Theatre.Play(1);
        // Attached once _old lies on the stool, so its own arrival is not in the list.
        stool.onChildAdded_B += goods => heard.Add($"{Name(goods)} comes");
        stool.onChildAdded += goods => heard.Add($"{Name(goods)} is in");
        stool.onChildAddedFin += goods => heard.Add($"{Name(goods)} lies");
        stool.onChildRemoved_B += goods => heard.Add($"{Name(goods)} leaves, {stool.childGoodss.Count} listed");
        stool.onChildRemoved += goods => heard.Add($"{Name(goods)} is out, {stool.childGoodss.Count} listed");
        stool.onVesselFull += _ => heard.Add("full");
        _old.onOutVessel += _ => heard.Add("old says out");
        _new.onInVessel += _ => heard.Add("new says in");
        _room.Drag(_new, new Vector2(0, -2.7f));
        Theatre.Play(1);
        // The new one is listed before the old one is struck off: 2 when the old one leaves, 1
        // when it is out. The stool reports full after that, and that the new one lies comes last,
        // once it has settled.
        Assert.Equal(["new comes", "old says out", "old leaves, 2 listed", "old is out, 1 listed", "new says in", "new is in", "full", "new lies"], heard);
        Assert.Equal((stool, null), (_new.parentVessel, _old.parentVessel));
    }

    /// Nobody would free it any more.
    [Fact]
    public void A_full_one_does_not_give_up_what_is_locked()
    {
        var stool = Stool();
        stool.InVessel(_old);
        Assert.True(stool.CanInVessel(_new));
        // Room is made by sending the oldest away. With that one locked the stool has to refuse,
        // though it said yes just before.
        _old.SetCanTouch(false);
        Assert.False(stool.CanInVessel(_new));
    }

    /// Where the oldest goes. A tray stands beside, with room for it.
    [Theory]
    [InlineData(SetFull.noMove, false, 0, -2.5f, "")]
    [InlineData(SetFull.useGroundLine, false, 0, -2.5f, "")]
    [InlineData(SetFull.useOutEndPoint, true, 3, -4, "")]
    [InlineData(SetFull.useOutEndPoint, false, 0, -3.4f, "tray")]
    [InlineData(SetFull.toOtherBox, true, 0, -3.4f, "tray")]
    [InlineData(SetFull.outEndPointOtherBox, true, 3, -4, "")]
    public void What_has_to_leave_goes_its_way(SetFull way, bool hasEnd, float x, float y, string place)
    {
        // A leaver stays at (0, -2.5) without a container, goes to the end point at (3, -4), or
        // lands on the tray at -2.9 - 0.5 = -3.4. useOutEndPoint falls back to the tray when there
        // is no end point; toOtherBox takes the tray even when there is one.
        var stool = Stool(stool => stool.howDoWenSetFull = way);
        _room.Place("tray", rock, new(0, -2.9f), new(3, 1), [new(0, -0.5f)]);
        if (hasEnd) new Node("outEndPoint", stool.Node) { Position = new(3, -4, 0) };
        stool.InVessel(_old);
        Theatre.Play(1);
        stool.InVessel(_new);
        Theatre.Play(1);
        Assert.Equal((x, y, place), (MathF.Round(_old.pos.X, 2), MathF.Round(_old.pos.Y, 2), _old.parentVessel?.Node.Name ?? ""));
        // It has come to rest: where it is and where it was sent are the same.
        Assert.Equal(_old.localPos, _old.endlocalPos);
    }

    /// Neither into a box on it, nor into the hand of somebody who stands on it.
    [Fact]
    public void Nothing_goes_into_what_it_carries()
    {
        // The box hangs on the block's node, so box and person travel along when the block is
        // moved.
        var (box, person) = (_room.Place("box", rock, new(-8, -4), Vector2.One, [default], parent: _old.Node), _room.Person("human_mao", -8));
        box.InVessel(person);
        Theatre.Play(1);
        _old.pos = new(3, 2, 0);
        // Shifts the person until the hand's hit point lies in the middle of the block. By place
        // alone the hand would now be a match.
        person.pos += (_old.this_Coll2D!.Bounds.Centre - person.lHandVessel!.HitPointTf!.Position.Flat()).At(0);
        Assert.Null(HitSth.Instance.HitCharaVessel(_old));
        box.InVessel(_old);
        Theatre.Play(2);
        // The box has refused its own carrier, which falls from y 2 to -2.5 and belongs to nobody.
        Assert.Equal((null, -2.5f), (_old.parentVessel, MathF.Round(_old.pos.Y, 1)));
        Assert.Empty(_room.Errors);
    }

    [Fact]
    public void It_takes_only_what_fits()
    {
        var stool = Stool();
        // Changes one thing and asks again. The settings pile up from line to line, so the order
        // of the asserts matters: the width of 0.3 stays until the end and does no harm once
        // limitWidth is off.
        bool Takes(Action set)
        {
            set();
            return stool.CanInVessel(_new);
        }
        Assert.True(Takes(() => stool.limitWidth = stool.limitHeight = true));
        Assert.False(Takes(() => stool.Node.Get<BoxCollider>()!.Size = new(0.3f, 1)));
        Assert.True(Takes(() => stool.limitWidth = false));
        Assert.False(Takes(() => stool.maxCount = 0));
        Assert.False(Takes(() =>
        {
            (stool.maxCount, stool.canOverride) = (1, false);
            stool.InVessel(_old);
        }));
        Assert.True(Takes(() => stool.canOverride = true));
        Assert.False(Takes(() => stool.Mytitle = yijia));
    }

    /// A read finds more things in it than it can hold: the last one drops anew.
    [Fact]
    public void A_read_puts_back_what_has_room()
    {
        var stool = Stool();
        foreach (var goods in new[] { _old, _new })
        {
            // Puts the blocks under the stool without InVessel, the way a read leaves them, and
            // then lets each find its container. The order of the calls decides who gets the one
            // place.
            goods.Node.SetParent(stool.Node);
            goods.localPos = new(0.3f, 0.5f, 0);
            goods.InitInVessel();
        }
        Theatre.Play(1);
        Assert.Equal([_old], stool.childGoodss);
        // A thing that was read keeps its place of 0.3 and is not drawn to the stool's point at 0.
        Assert.Equal(0.3f, _old.localPos.X);
        Assert.Null(_new.parentVessel);
        Assert.InRange(_new.pos.Y, -5, -2.49f);
    }

    [Fact]
    public void A_lid_lifts_while_something_is_over_it()
    {
        var bin = _room.Place<Trash>("bin", new(4, -3), new(1, 1), [new(0, 0.5f)]);
        var lid = new Node("Gaizi", bin.Node) { LocalPosition = new(0, 1, 0) };
        _room.Press(_new);
        // Straight above the bin, but still in the hand: being over it is enough to lift the lid,
        // by 0.3 from 1 to 1.3.
        _room.Carry(new(4, 0));
        Theatre.Play(0.3f);
        Assert.Equal(1.3f, lid.LocalPosition.Y, 3);
        _room.Carry(new(0, 0), 0.1f);
        Theatre.Play(0.3f);
        // The lid waits before it closes. It is still fully up 0.3 s after the block was carried
        // off and down again 0.5 s later.
        Assert.Equal(1.3f, lid.LocalPosition.Y, 3);
        Theatre.Play(0.5f);
        Assert.Equal(1, lid.LocalPosition.Y, 3);
    }
}
