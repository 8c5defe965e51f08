/*
 * Plays with cups, kettles, the shape wand, the brush and the pickaxe in a Playroom, by pressing,
 * carrying and letting go, and checks what each does to the figure or thing it is held to. Much
 * depends on time, so the seconds given to Carry and Theatre.Play are part of each case. A figure
 * that changes shape, or a room that is left, gives new objects, which are then looked up by id.
 */
using System.Numerics;
using Mossmere.Stage;

namespace Mossmere.Game.Tests;

public sealed class PropTests : IDisposable
{
    /// <summary>
    /// Base ids for looking things up. The figure has another id once the wand has changed it, so
    /// finding 1112 proves the change.
    /// </summary>
    const int Mao = 1012, MaoOfTheWood = 1112, Wand = 3234;

    readonly Playroom _room = new();
    public void Dispose() => _room.Dispose();

    /// Under the stream for half a second, and no second drink on top.
    /// Under the spout, or under the kettle itself.
    [Theory, InlineData(3.95f), InlineData(3.1f)]
    public void A_cup_is_filled_kept_and_drunk(float held)
    {
        var (cup, kettle, person) = (_room.Make<Cup>("kitchen/tea_cup", 3), _room.Make<Kettle>("kitchen/kettle", 7), _room.Person("human_mao", -4));
        _room.Press(kettle);
        _room.Carry(new(held, -2.3f), 0.2f);
        // With the 0.2 s of the carry this makes 0.4 s under the stream, still too short to fill
        // the cup; the next second fills it.
        Theatre.Play(0.2f);
        Assert.True(cup.isEmpty);
        Theatre.Play(1);
        Assert.Equal((false, kettle.waterName), (cup.isEmpty, cup.waterName));
        _room.Carry(new(7, -3));
        _room.LetGo();
        _room.LeaveAndReturn();
        (cup, person) = (Playroom.Only<Cup>(cup.saveEntity.saveData.id.baseId), Playroom.Only<Character>(Mao));
        Assert.False(cup.isEmpty);
        // With this face the person does not drink, so the cup stays full even at the mouth. Once
        // the face changes, 0.05 s are enough to empty it, without another move of the finger.
        person.ChangeFace("shuijiao", true);
        _room.Press(cup);
        _room.Carry(person.mouthVessel!.Node.Position.Flat());
        Assert.False(cup.isEmpty);
        person.ChangeFace("moren", true);
        Theatre.Play(0.05f);
        Assert.Equal((true, null, "chi"), (cup.isEmpty, cup.waterName, person.GetNowFace()));
        _room.LetGo();
    }

    [Theory, InlineData(0, false), InlineData(1.2f, true)]
    public void A_kettle_that_is_let_go_at_once_fills_the_cup_below_it_but_none_beside_it(float beside, bool isEmpty)
    {
        var (cup, kettle) = (_room.Make<Cup>("kitchen/tea_cup", 3), _room.Make<Kettle>("kitchen/kettle", 7));
        // Let go right over the cup, the kettle fills it without the wait under the stream; 1.2 to
        // the side it does not.
        _room.Drag(kettle, cup.this_Coll2D!.Bounds.Centre + new Vector2(beside, 0));
        Assert.Equal(isEmpty, cup.isEmpty);
    }

    [Fact]
    public void A_kettle_that_is_put_back_on_its_shelf_fills_no_cup_below()
    {
        var (cup, kettle) = (_room.Make<Cup>("kitchen/tea_cup", 3), _room.Make<Kettle>("kitchen/kettle", 7));
        var top = cup.this_Coll2D!.Bounds.Max.Y;
        // The shelf starts at the height of the cup's upper edge and at the same x, so the kettle
        // comes down right above the cup. Being taken by the shelf has to win over pouring.
        var shelf = _room.Place("shelf", _MyTitleEnum.shelf, new(3, top), new(4, 2), [new(-1, 0.1f), new(1, 0.1f)]);
        _room.Drag(kettle, new Vector2(3, top + kettle.this_Coll2D!.Bounds.Extents.Y - 0.1f));
        Assert.Equal((shelf, true), (kettle.parentVessel, cup.isEmpty));
    }

    [Theory]
    [InlineData("#FF0000", false, "#FF0000"), InlineData("#nothing", true, "#nothing"), InlineData("Soup", true, "Soup"), InlineData("", true, "")]
    public void A_drink_without_a_picture_leaves_the_cup_empty(string drink, bool isEmpty, string name)
    {
        var cup = _room.Make<Cup>("kitchen/tea_cup", 3);
        cup.ChangeCupState(drink);
        // The name is kept even if no picture belongs to it, but the cup counts as empty and its
        // white part stays off.
        Assert.Equal((isEmpty, name, !isEmpty), (cup.isEmpty, cup.waterName, cup.Node.Child("cupWhite")!.IsOn));
    }

    ShapeWand WandOn(Character person)
    {
        var wand = _room.Make<ShapeWand>("things/shape_wand", 7);
        _room.Press(wand);
        // Half a second to the head and 0.7 s there put the wand on before the finger lets go. The
        // check makes sure that callers start with a wand that sits on the figure.
        _room.Carry(person.Node.FindChild("HitTouPoint")!.Position.Flat(), 0.5f);
        Theatre.Play(0.7f);
        _room.LetGo();
        Assert.True(wand.Node.IsInside(person.Node));
        return wand;
    }

    static void Tap(SW_Pre preview) => RoomFinger.TapAt(preview.Node);

    [Fact]
    public void The_wand_changes_a_figure_for_a_point_of_power()
    {
        var person = _room.Person("human_mao", 0);
        var wand = WandOn(person);
        // One point is left, so this change uses up the last, and the second half can show a wand
        // without power.
        wand.leftPower = 1;
        Tap(wand.Node.GetAllBelow<SW_Pre>()[0]);
        Theatre.Play(0.5f);
        // The hand is locked while the change is under way.
        Assert.False(person.lHandVessel!.canUseVessel);
        Theatre.Play(2);
        var orc = Playroom.Only<Character>(MaoOfTheWood);
        // The wand has come off the figure: it can be touched again and lies about 1 to the left
        // or right.
        Assert.Equal((0, true, 1f), (wand.leftPower, wand.canTouch, MathF.Round(MathF.Abs(wand.pos.X))));
        Assert.Empty(wand.Node.GetAllBelow<SW_Pre>());
        _room.Press(wand);
        _room.Carry(orc.Node.FindChild("HitTouPoint")!.Position.Flat(), 0.5f);
        Theatre.Play(0.5f);
        // Without power the wand no longer settles on a head. A bubble that asks for charging
        // shows over it instead.
        Assert.False(wand.Node.IsInside(orc.Node));
        _room.LetGo();
        Theatre.Play(4);
        var bubble = wand.Node.GetAllBelow<HintBubble>().Single();
        Assert.Equal("ui/hint/chargeSahpeWand", bubble.Node.Part<Sprite>("hintSR").Picture);
        Assert.InRange(bubble.localScale.X, 0.8f, 1.2f);
    }

    [Fact]
    public void A_wand_that_was_left_on_a_head_still_shows_the_other_shapes()
    {
        WandOn(_room.Person("human_mao", 0));
        _room.LeaveAndReturn();
        // The previews have to be there again after the return, although the wand was not put on
        // anew.
        Tap(Playroom.Only<ShapeWand>(Wand).Node.GetAllBelow<SW_Pre>()[0]);
        Theatre.Play(2);
        _ = Playroom.Only<Character>(MaoOfTheWood);
    }

    /// Also in the second before its own change.
    [Theory]
    [InlineData(CharaShapeType.orc, false), InlineData(CharaShapeType.animal, false), InlineData(CharaShapeType.animal, true)]
    public void A_wand_does_not_vanish_with_a_figure_that_a_potion_changes(CharaShapeType shape, bool isWorking)
    {
        var person = _room.Person("human_mao", 0);
        var wand = WandOn(person);
        if (isWorking) Tap(wand.Node.GetAllBelow<SW_Pre>()[0]);
        var changed = CharaShapeCtrl.SwitchShape(person, shape, null)!;
        Theatre.Play(2);
        // All three points are left, even where the wand's own change had been tapped: the potion
        // came first, so the wand spends nothing and only comes off.
        Assert.Equal((false, true, true, 3), (wand.IsGone, wand.Node.IsActive, wand.canTouch, wand.leftPower));
        Assert.False(wand.Node.IsInside(changed.Node));
        Assert.Empty(wand.Node.GetAllBelow<SW_Pre>());
    }

    /// In the second before the change: nothing changes, nothing is spent, nothing stays locked.
    [Fact]
    public void Leaving_before_the_wand_has_worked()
    {
        var wand = WandOn(_room.Person("human_mao", 0));
        Tap(wand.Node.GetAllBelow<SW_Pre>()[0]);
        // Half of the second before the change, so the room is left while the hand is locked and
        // the wand is at work.
        Theatre.Play(0.5f);
        _room.LeaveAndReturn();
        Theatre.Play(2);
        wand = Playroom.Only<ShapeWand>(Wand);
        Assert.Equal((3, true, true), (wand.leftPower, wand.canTouch, Playroom.Only<Character>(Mao).lHandVessel!.canUseVessel));
    }

    /// Only the face of whoever is rubbed, and only once. Let go there, it is no hat.
    [Fact]
    public void A_tool_pleases_whom_it_rubs()
    {
        var (brush, person) = (_room.Make<PropBrush>("things/brush", 6), _room.Person("human_mao", 0));
        _room.Press(brush);
        _room.Carry(person.Node.FindChild("TopHeadPos")!.Position.Flat());
        // Holding still is not rubbing, however long it lasts: the face has not changed after 5 s.
        Theatre.Play(5);
        Assert.Equal("moren", person.GetNowFace());
        // The strokes go from 0.5 left to 0.5 right of the head, as i % 2 - 0.5 gives -0.5 and 0.5
        // in turn.
        for (var i = 0; i < 4; i++) _room.Carry(person.Node.FindChild("TopHeadPos")!.Position.Flat() + new Vector2(i % 2 - 0.5f, 0), 0.2f);
        Assert.Equal("kaixin", person.GetNowFace());
        _room.LetGo();
        Theatre.Play(1);
        Assert.False(brush.Node.IsInside(person.Node));
    }

    /// Pulled away it stops, and begins anew as long as it is held.
    [Fact]
    public void A_pickaxe_knocks_by_itself()
    {
        var stone = new Node("stone", _room.Room) { Position = new(0, -4, -4) };
        stone.Add(new BoxCollider { Size = new(1.5f, 1.5f) });
        _ = new Node("knockPoint", stone);
        var seat = stone.Add<OreStoneSeat>();
        seat.InitAll();
        // The seat is built by hand here, so it also has to be entered by hand among the targets
        // that a dragged thing can hit.
        MyGlobal.AllDragHitTars.Add(seat);
        var pickaxe = _room.Make<PropPickaxe>("things/pickaxe", 6);
        _room.Press(pickaxe);
        Assert.Equal(1, pickaxe.Node.LocalScale.X);
        _room.Carry(new(0.3f, -3));
        Theatre.Play(1.5f);
        // Two knocks are left after 1.5 s, and the pickaxe is held fast at the stone while it
        // works: its point is at the seat's place, to one decimal.
        Assert.Equal((2, false), (seat.leftKnockTimes, pickaxe.canMove));
        Assert.Equal(0, Vector2.Distance(pickaxe.Node.FindChild("knockFitPoint")!.Position.Flat(), new(0, -4)), 1);
        // Pulled 4 away it is free again, and the second that follows takes no further knock. Back
        // at the stone it uses up the last two and is then released by itself.
        _room.Carry(new(4, -3), 0.1f);
        Theatre.Play(1);
        Assert.Equal((2, true), (seat.leftKnockTimes, pickaxe.canMove));
        _room.Carry(new(0.3f, -3));
        Theatre.Play(5);
        Assert.Equal((0, true), (seat.leftKnockTimes, pickaxe.canMove));
        _room.LetGo();
    }
}
