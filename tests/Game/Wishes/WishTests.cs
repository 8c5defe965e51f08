/*
 * Plays out wishes in a bare room: a figure is given a wish, the finger brings something, and the
 * events of the wander module tell what came of it. The handlers write into one list, so a test
 * compares both the events and their order in a single string. An empty string means that the wish
 * was not granted. The last test gives no wishes itself but lets time pass and counts those that
 * the module hands out.
 */
using System.Numerics;
using Mossmere.Stage;

namespace Mossmere.Game.Tests;

public sealed class WishTests : IDisposable
{
    readonly Playroom _room = new();
    /// <summary>
    /// The test class is built anew for each case, so this starts empty each time.
    /// </summary>
    readonly List<string> _told = [];

    static WanderModule Wishes => ModuleManager.Instance.wanderModule!;

    public WishTests()
    {
        // Asking for the instance and stepping once comes before the subscriptions below, which
        // need the wander module to be there.
        _ = ModuleManager.Instance;
        Theatre.Step();
        // The type is read while the event runs. If the wish was cleared before, the line says
        // "granted none"; for the brush it still says "granted propBrush".
        Wishes.onWanderComplete += figure => _told.Add($"granted {figure.wanderProp.wanderType}");
        Wishes.onWanderRemoved += _ => _told.Add("removed");
    }

    public void Dispose() => _room.Dispose();

    /// The picture in the bubble is no condition; only a hated food is refused. Whoever hears of a wish for the brush still finds it.
    [Theory]
    [InlineData(WanderTarType.food, "food/apple", "mouth", "removed granted none")]
    [InlineData(WanderTarType.food, "food/apple", "LArm/HitArmPoint", "removed granted none")]
    [InlineData(WanderTarType.food, "food/apple", "TopHeadPos", "removed granted none")]
    [InlineData(WanderTarType.food, "food/cucumber", "mouth", "")]
    [InlineData(WanderTarType.food, "food/cucumber", "LArm/HitArmPoint", "")]
    [InlineData(WanderTarType.food, "clothes/loose", "HitBodyPoint", "")]
    [InlineData(WanderTarType.clothes, "clothes/loose", "HitBodyPoint", "removed granted none")]
    [InlineData(WanderTarType.clothes, "food/apple", "mouth", "")]
    [InlineData(WanderTarType.switchShapeWand, "food/apple", "LArm/HitArmPoint", "removed granted none")]
    [InlineData(WanderTarType.propToy, "things/soft_toy", "LArm/HitArmPoint", "removed granted none")]
    [InlineData(WanderTarType.propBrush, "things/brush", "Head", "granted propBrush removed")]
    public void A_wish_is_fulfilled_by_what_was_wished_for(WanderTarType wish, string kind, string part, string told)
    {
        var person = _room.Person("human_mao", 0, "dungarees");
        person.wanderProp.NewWanderTarAndShow(wish);
        Theatre.Play(1);
        // The bubble must have opened first, or its being closed at the end would prove nothing.
        Assert.True(Bubble(person).LocalScale.X > 0.5f);
        var thing = _room.Make<Goods>(kind, -6);
        _room.Press(thing);
        // The first leg takes 60 steps and ends 0.2 above the part, shifted by the distance from
        // the thing's collider centre to its own position. The second leg puts the finger on the
        // part itself, so the thing arrives slowly and from above.
        _room.Carry(person.Node.FindChild(part)!.Position.Flat() + thing.pos.Flat() - thing.this_Coll2D!.Bounds.Centre + new Vector2(0, 0.2f), 1);
        _room.Carry(person.Node.FindChild(part)!.Position.Flat(), 0.5f);
        _room.LetGo();
        Theatre.Play(1);
        Assert.Equal(told, string.Join(' ', _told));
        // A refused thing leaves the bubble open; a granted wish closes it within the second
        // played above.
        Assert.Equal(told == "", Bubble(person).LocalScale.X > 0.5f);
        Assert.Empty(_room.Errors);
    }

    /// Brought there in a moment, held still and let go.
    [Theory]
    [InlineData(WanderTarType.propBrush, "things/brush", "granted propBrush removed")]
    [InlineData(WanderTarType.propSponge, "things/sponge", "removed granted none")]
    [InlineData(WanderTarType.propToy, "things/soft_toy", "removed granted none")]
    [InlineData(WanderTarType.food, "things/brush", "")]
    public void A_tool_that_rubs_nobody_pleases_when_it_is_let_go(WanderTarType wish, string tool, string told)
    {
        var person = _room.Person("human_mao", 0, "dungarees");
        person.wanderProp.NewWanderTarAndShow(wish);
        var thing = _room.Make<WishTool>(tool, -6);
        _room.Press(thing);
        // A tenth of a second is only six steps, too short a way to count as rubbing; the tool
        // then rests for a second and must not have pleased anybody before the release.
        _room.Carry(person.Node.FindChild("HitBodyPoint")!.Position.Flat(), 0.1f);
        Theatre.Play(1);
        Assert.Empty(_told);
        _room.LetGo();
        Assert.Equal(told, string.Join(' ', _told));
    }

    [Theory, InlineData("things/brush", WanderTarType.propBrush), InlineData("food/apple", WanderTarType.food)]
    public void A_tap_on_what_lies_before_somebody_gives_him_nothing(string kind, WanderTarType wish)
    {
        _room.Person("human_mao", 0).wanderProp.NewWanderTarAndShow(wish);
        var thing = _room.Make<Goods>(kind, 0);
        // Half a unit up and half a unit nearer, so that the thing lies in front of the person and
        // the finger takes it rather than him.
        thing.pos += new Vector3(0, 0.5f, -0.5f);
        // Pressed and released without a Carry between: overlapping the person is not enough to
        // give him something.
        _room.Press(thing);
        _room.LetGo();
        Assert.Empty(_told);
    }

    /// Her mouth is where his hand is.
    [Fact]
    public void The_food_that_a_fairy_wishes_for_is_not_taken_by_the_friend_behind_her()
    {
        var person = _room.Person("human_mao", 0, "dungarees");
        var fairy = _room.Make<LittleFairy>("creatures/rain", 3);
        // Moves the fairy by the gap between his hand and her mouth, so both lie on one point of
        // the screen, and one unit nearer than she was. The drop alone cannot tell them apart.
        fairy.pos += (person.Node.FindChild("LArm/HitArmPoint")!.Position - fairy.mouthVessel!.Node.Position).Flat().At(-1);
        fairy.wanderProp.NewWanderTarAndShow(WanderTarType.food);
        _room.Drag(_room.Make<Goods>("food/apple", -6), fairy.mouthVessel.Node.Position.Flat());
        // Only she has a wish, so these events show that the apple went to her.
        Assert.Equal("removed granted none", string.Join(' ', _told));
    }

    [Fact]
    public void The_animal_at_the_feet_of_somebody_who_wishes_for_food_is_still_fed()
    {
        _room.Person("human_mao", 0).wanderProp.NewWanderTarAndShow(WanderTarType.food);
        // At y -4.4 the cat stands lower, and so nearer, than the person at -4.
        var cat = _room.Make<Chara_Animal>("figures/animal_mao", 0, -4.4f);
        var apple = _room.Make<Goods>("food/apple", -6);
        _room.Drag(apple, cat.Node.FindChild("mouth")!);
        Assert.Same(cat.mouthVessel, apple.parentVessel);
    }

    static Node Bubble(Character person) => person.Node.GetBelow<HintBubble>()!.Node;

    /// Half a minute of peace, then one after the other, six at most; whoever had one rests, and who is packed away or thrown away does not count.
    [Fact]
    public void Wishes_come_one_by_one_and_never_die_out()
    {
        for (var i = 0; i < 9; i++) _room.Make<LittleFairy>("creatures/rain", i - 4);
        var figures = MyGlobal.Instance.activeRoom_Tf!.GetAllBelow<LittleFairy>();
        // Counts afresh at each call, over the list of nine taken once above. Figures switched off
        // drop out through IsActive.
        List<LittleFairy> Wishing() => figures.FindAll(figure => figure.Node.IsActive && figure.wanderProp.wanderType != WanderTarType.none);
        Theatre.Play(29);
        Assert.Empty(Wishing());
        // 31 seconds have now passed, just over the half minute of peace.
        Theatre.Play(2);
        Assert.Single(Wishing());
        Theatre.Play(100);
        Assert.Equal(6, Wishing().Count);
        // All three are picked before anything changes, because the places in a new list would
        // shift once one of them stops wishing.
        var (packed, thrown, pleased) = (Wishing()[0], Wishing()[1], Wishing()[2]);
        packed.Node.IsOn = false;
        // Not destroyed for good but kept for reuse: the next fairy made is the same object, and
        // it must come back without its old wish.
        SpawnManager.Instance.MyDestory(thrown, false);
        Assert.Same(thrown, _room.Make<LittleFairy>("creatures/rain", 0));
        Assert.Equal(WanderTarType.none, thrown.wanderProp.wanderType);
        pleased.wanderProp.RemoveWander(false);
        // Three of the six wishes are gone. Without the packed and the pleased one, at most seven
        // of the nine can wish, so the count gets back to six only if three new wishes come in
        // these 46 seconds.
        Theatre.Play(46);
        Assert.Equal(6, Wishing().Count);
        Assert.DoesNotContain(pleased, Wishing());
        Assert.Empty(_room.Errors);
    }
}
