/*
 * Puts things and people into containers that react in their own way, and checks where they end
 * up, which pose they take and whether they are let go again. Place builds a container of the
 * wanted type in the test's Playroom; a thing then goes in directly through InVessel or by a
 * finger through Drag. Most results need time to come about, so the theatre plays on before they
 * are read. The Playroom is made anew for each test and disposed after it.
 */
using System.Numerics;
using Mossmere.Stage;
using static Mossmere.Game._MyTitleEnum;

namespace Mossmere.Game.Tests;

/// Containers that do something of their own with what is put in.
public sealed class SpecialVesselTests : IDisposable
{
    readonly Playroom _room = new();
    public void Dispose() => _room.Dispose();

    /// <summary>
    /// The type's name serves as the container's name, so two containers of one type share it. A
    /// frame passes before the caller gets the container.
    /// </summary>
    V Place<V>(Vector2 at, Vector2 size, Vector2[] points, Action<V>? with = null) where V : Vessel, new()
    {
        var made = _room.Place(typeof(V).Name, at, size, points, with);
        Theatre.Step();
        return made;
    }

    /// <summary>
    /// Signed difference from 0 in whole degrees, so that the two arms compare as mirrored values,
    /// -80 and 80.
    /// </summary>
    static float TurnOf(Node? arm) => MathF.Round(Angles.Difference(0, arm!.LocalTurn));

    /// Beside the rope, and the hand, lean and height it hangs with.
    [Theory]
    [InlineData(-0.6f, 0, "r", 22, -0.15f, 0), InlineData(0.6f, 0, "l", 338, 0.15f, 0), InlineData(0.6f, 9, "l", 338, 0.15f, 2), InlineData(-0.6f, -9, "r", 22, -0.15f, -2)]
    public void A_person_holds_on_to_a_rope(float beside, float height, string hand, float lean, float x, float y)
    {
        // The rope's points lie at local y 2 and -2. A person who comes at height 9 or -9 is
        // brought to the nearer end; at height 0 he stays in the middle.
        var rope = Place<Vessel_Rope>(new(0, 0), new(2, 4), [new(0, 2), new(0, -2)]);
        var person = _room.Person("human_mao", -5);
        person.pos = new(beside, height, -4);
        rope.InVessel(person);
        Theatre.Play(1);
        // Whoever is left of the rope, at -0.6, holds it with the right hand, and the other way
        // round.
        Assert.Equal((hand == "l", hand == "r"), (person.lHandVessel!.isHang, person.rHandVessel!.isHang));
        // Somewhere else a toy is let go.
        MyGlobal.Instance.ResetAllArms();
        Theatre.Play(1);
        // The holding arm stays raised through the reset, while the other one hangs at 0.
        Assert.Equal(hand == "l" ? (-80f, 0f) : (0f, 80f), (TurnOf(person.lArmTf), TurnOf(person.rArmTf)));
        // The lean is not signed: 338 is the mirror of 22, as 360 - 22.
        Assert.Equal((lean, x, y), (MathF.Round(person.localAngle.Z), person.localPos.X, person.localPos.Y));
        person.OutVessel(true);
        Assert.False(person.lHandVessel.isHang || person.rHandVessel.isHang);
    }

    /// Put on between the second and the third of four points, 2 units apart.
    [Theory]
    [InlineData(ConveyorVessel.Direction.right, 1, 3, 3.3f), InlineData(ConveyorVessel.Direction.left, 1, -3, 3.3f), InlineData(ConveyorVessel.Direction.right, 4, 3, 1.05f)]
    public void A_conveyor_carries_things_to_its_end(ConveyorVessel.Direction direction, float speed, float end, float seconds)
    {
        // From x 0 to either end it is 3 units: 3 s at speed 1, 0.75 s at speed 4. The expected
        // times lie 0.3 s above that, at 3.3 and 1.05.
        var belt = Place<ConveyorVessel>(new(0, -3), new(7, 2), [new(-3, 0), new(-1, 0), new(1, 0), new(3, 0)], belt => (belt.direction, belt.speed) = (direction, speed));
        var (block, arrived) = (_room.Make<Toys>("things/block_sun", -8), 0);
        belt.onMoveFinished += _ => arrived++;
        belt.InVessel(block, new(0, -2.5f, 0));
        // The arrival is fenced in: not yet 0.1 s before the expected time, but exactly once by
        // 0.05 s after it. The block then still belongs to the belt.
        Theatre.Play(seconds - 0.1f);
        Assert.Equal(0, arrived);
        Theatre.Play(0.15f);
        Assert.Equal((1, end, belt), (arrived, block.localPos.X, block.parentVessel));
    }

    /// With a target that takes it, with none, and with another shelf below.
    [Theory]
    [InlineData(true, false, 5, -3), InlineData(false, false, 0, -2.5f), InlineData(false, true, 0, -1.8f)]
    public void A_pass_through_keeps_nothing(bool hasTarget, bool isReInVessel, float x, float y)
    {
        // The target stands there in all three cases, but the door knows it in the first alone.
        // Without it the block falls past the shelf at -1.8 down to -2.5, unless isReInVessel lets
        // that shelf take it.
        var target = Place<Vessel>(new(5, -3), new(2, 1), [new(0, 0)]);
        Place<Vessel>(new(0, -1.8f), new(3, 0.5f), [new(-1, 0), new(1, 0)]);
        var door = Place<EndToTargetVessel>(new(0, 1), new(2, 2), [new(0, -0.5f)], door => (door.targetVessel, door.isReInVessel) = (hasTarget ? target : null, isReInVessel));
        var block = _room.Make<Toys>("things/block_sun", -8);
        _room.Drag(block, new Vector2(0, 1.5f));
        Theatre.Play(2);
        Assert.Empty(door.childGoodss);
        Assert.Equal((x, y), (MathF.Round(block.pos.X, 1), MathF.Round(block.pos.Y, 1)));
    }

    [Fact]
    public void A_board_hands_on_to_another_place()
    {
        var target = Place<MiniPlayVessel>(new(5, -3), new(2, 1), [new(0, 0)]);
        Place<EndToTargetMiniPlayVessel>(new(0, 1), new(2, 2), [new(0, -0.5f)], door => door.targetVessel = target);
        var block = _room.Make<Toys>("things/block_sun", -8);
        _room.Drag(block, new Vector2(0, 1.5f));
        Theatre.Play(2);
        // The block belongs to the target and lies at its point, not at the board where it was let
        // go.
        Assert.Equal((target, new Vector2(5, -3)), (block.parentVessel, block.pos.Flat()));
    }

    [Theory]
    [InlineData(hangCooker, true), InlineData(broom, false)]
    public void A_hook_takes_what_has_a_point_for_it(_MyTitleEnum kind, bool takes)
    {
        // With onlyInclude set the hook's kind decides: the same ladle is taken under hangCooker
        // and refused under broom.
        var hook = Place<CustomPointSpecialVessel>(new(3, 0), new(1, 1), [new(0, 0)], hook => (hook.Mytitle, hook.putInEase, hook.onlyInclude) = (kind, Ease.OutQuad, true));
        var node = new Node("ladle", _room.Room) { Position = new(-5, -4, -4) };
        node.Add(new BoxCollider { Size = new(1, 2), Offset = new(0, 1) });
        new Node("originPoint", node) { LocalPosition = new(0, 1.9f, 0) };
        var ladle = node.Add<Toy_CustomPointHitSpecial>();
        // The ladle is put together here and not by the Playroom, so the test calls both inits
        // itself, once the collider and the originPoint are there.
        ladle.InitAll();
        ladle.InitCycle();
        _room.Drag(ladle, new Vector2(3, -0.8f));
        Theatre.Play(1);
        // A tap leaves it there.
        _room.Press(ladle);
        _room.LetGo();
        Theatre.Play(1);
        Assert.Equal(takes ? hook : null, ladle.parentVessel);
        // It is the originPoint that comes to lie on the hook, not the ladle's own position 1.9
        // below it.
        if (takes) Assert.Equal(new Vector2(3, 0), ladle.OriginPoint.Position.Flat());
    }

    [Fact]
    public void A_holder_gives_its_thing_its_own_pose()
    {
        // The holder's first child stands for the place in it. Turn and scale are set there, and
        // the block has to take them over.
        var holder = Place<Vessel_PRS>(new(3, -3), new(2, 2), [new(0, 0)]);
        (holder.Node.Children[0].LocalTurn, holder.Node.Children[0].LocalScale) = (30, new(0.5f));
        var block = _room.Make<Toys>("things/block_sun", -8);
        holder.InVessel(block);
        Theatre.Play(1);
        Assert.Equal((30f, 0.5f), (MathF.Round(block.localAngle.Z), block.localScale.X));
    }

    [Theory]
    [InlineData(1, true), InlineData(0.6f, true), InlineData(0.3f, false)]
    public void A_small_shelf_takes_what_stands_out_a_little(float width, bool takes)
    {
        var block = _room.Make<Toys>("things/block_sun", -8);
        // Widths are parts of the block's own width, and addRange grants another half. 0.6 + 0.5
        // covers the block, 0.3 + 0.5 = 0.8 does not.
        var shelf = Place<LittleShelfVessel>(new(3, 0), new(width * block.size.X, 2), [new(0, 0)], shelf => shelf.addRange = new(0.5f * block.size.X, 0));
        Assert.Equal(takes, shelf.CanInVessel(block));
    }

    [Fact]
    public void In_the_saddle_only_one_leg_is_seen()
    {
        var saddle = Place<Chair_RideHorse>(new(3, -3), new(2, 2), [new(0, 0)]);
        var person = _room.Person("human_mao", -5);
        saddle.InVessel(person);
        Theatre.Play(1);
        // Leaving the saddle has to switch the left leg on again, or it would stay unseen
        // afterwards.
        Assert.False(person.lLegTf!.IsOn);
        person.OutVessel(true);
        Assert.True(person.lLegTf.IsOn);
    }
}
