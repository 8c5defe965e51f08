/*
 * Drops things on a figure, an animal, a mannequin or a seat and checks where each ends up. A test
 * makes its pieces apart from each other, carries one with Drag to a point taken from a named
 * node, and then reads parentVessel, IsInside or IsActive; most play some time first so the thing
 * can settle. The later tests skip the finger and call InVessel or MyDestory directly, to pin down
 * cleanup and the order of events. The tests share the room in _room, which Dispose closes.
 */
using System.Numerics;
using Mossmere.Stage;

namespace Mossmere.Game.Tests;

/// Who gets a thing that is let go over somebody.
public sealed class TakerTests : IDisposable
{
    readonly Playroom _room = new();
    public void Dispose() => _room.Dispose();

    /// <summary>
    /// Activity is looked at first, so eaten food or a garment that was put on reads as gone
    /// whatever vessel it still names. Without a vessel the answer is floor.
    /// </summary>
    static string PlaceOf(Goods thing) => !thing.Node.IsActive ? "gone" : thing.parentVessel?.Node.Name ?? "floor";

    /// The point is a part of the figure, moved by x and y.
    [Theory]
    [InlineData("food/apple", "LArm/HitArmPoint", 0, 0, "LArm")]
    [InlineData("food/apple", "RArm/HitArmPoint", 0.1f, 0, "RArm")]
    [InlineData("ornaments/sun_hat", "body/HitBodyPoint", -0.2f, -0.3f, "LArm")]
    [InlineData("ornaments/sun_hat", "body/HitBodyPoint", 0.2f, -0.3f, "RArm")]
    [InlineData("food/apple", "mouth", 0, 0, "gone")]
    [InlineData("food/apple", "mouth", 0.4f, 0.4f, "gone")]
    [InlineData("food/apple", "TopHeadPos", 0, 0.1f, "skull")]
    [InlineData("food/apple", "TopHeadPos", 1.5f, 0.5f, "floor")]
    [InlineData("ornaments/sun_hat", "TopHeadPos", 0.3f, 0.3f, "skull")]
    [InlineData("ornaments/heart_glasses", "EyesPos", 0, 0, "skull")]
    [InlineData("ornaments/gold_crown", "EyesPos", 0, 0.1f, "skull")]
    [InlineData("ornaments/heart_glasses", "RArm/HitArmPoint", 0.5f, -0.2f, "RArm")]
    [InlineData("clothes/loose", "body/HitBodyPoint", 0.2f, 0.1f, "gone")]
    [InlineData("clothes/loose", "mouth", 0, 0.6f, "gone")]
    [InlineData("clothes/loose", "LLeg", -0.3f, -0.8f, "gone")]
    [InlineData("clothes/loose", "body/HitBodyPoint", -1.5f, 0, "floor")]
    [InlineData("wings/leaf", "wing", 0, 0, "wing")]
    [InlineData("wings/leaf", "wing", 2.5f, 0, "floor")]
    [InlineData("ornaments/powder_puff", "LArm/HitArmPoint", 0, -0.3f, "LArm")]
    [InlineData("figures/animal_mao", "LArm/HitArmPoint", 0, 0, "LArm")]
    [InlineData("figures/human_gou", "LArm/HitArmPoint", 0, 0, "floor")]
    public void A_thing_goes_to_the_part_it_covers(string kind, string part, float x, float y, string taker)
    {
        var person = _room.Person("human_mao", 0, "dungarees");
        var thing = _room.Make<Goods>(kind, -6);
        // The thing starts at x -6, well away from the person at 0, so only the drop decides. The
        // offset is added to the part's own place: an apple let go 0.4 right of and 0.4 above the
        // mouth is still eaten, while 1.5 and 0.5 off the top of the head it falls to the floor.
        _room.Drag(thing, person.Node.FindChild(part)!.Position.Flat() + new Vector2(x, y));
        Theatre.Play(1);
        Assert.Equal(taker, PlaceOf(thing));
        Assert.Empty(_room.Errors);
    }

    [Theory]
    [InlineData("home/mannequin", "Head"), InlineData("home/mannequin", "LLeg")]
    public void A_mannequin_wears_what_is_let_go_anywhere_on_it(string kind, string part)
    {
        // The garment needs its clothes name before the drop, because that name is what must turn
        // up on the mannequin. No time is played between Drag and the check, so dressing may not
        // wait for later frames.
        var (mannequin, garment) = (_room.Make<RenModel>(kind, 0), _room.Make<UndressedClothes>("clothes/loose", -6));
        garment.SetClothes("jumper");
        _room.Drag(garment, mannequin.Node.FindChild(part)!);
        Assert.Equal("jumper", mannequin.clothesName);
    }

    /// Wherever it is let go over them.
    [Theory]
    [InlineData(1.2f)]
    [InlineData(0.6f)]
    public void Animals_eat_where_they_sit(float height)
    {
        _room.Stool(3);
        var (animal, hat, apple) = (_room.Make<Chara_Animal>("figures/animal_mao", -3), _room.Make<Goods>("ornaments/sun_hat", 0), _room.Make<Goods>("food/apple", -6));
        // The animal has to sit before the food comes, since the heights below are measured from
        // its seated position. The hat is let go at the same point as the apple and must fall to
        // the floor, which shows that the animal takes food there but wears nothing.
        _room.Drag(animal, new Vector2(3, -1.5f));
        Theatre.Play(1);
        foreach (var thing in new[] { hat, apple }) _room.Drag(thing, animal.pos.Flat() + new Vector2(0, height));
        Theatre.Play(1);
        Assert.Equal(("stool", "floor", "gone"), (PlaceOf(animal), PlaceOf(hat), PlaceOf(apple)));
    }

    /// A free seat first, then one where a thing lies, and only then somebody must get up.
    [Fact]
    public void Two_sit_side_by_side()
    {
        // Both stools hang under one bench node, and the test relies on that: someone dropped at
        // one stool may be moved to the other.
        var bench = new Node("bench", _room.Room);
        var (left, right) = (_room.Stool(2, bench), _room.Stool(4, bench));
        var (hat, mao, gou) = (_room.Make<Goods>("ornaments/sun_hat", 0), _room.Person("human_mao", -3), _room.Person("human_gou", -6));
        _room.Drag(hat, new Vector2(2, -2));
        // Mao is let go over the left seat at x 2, where the hat lies, and still lands on the
        // right one because that is empty.
        _room.Drag(mao, new Vector2(2, -1.5f));
        Theatre.Play(1);
        Assert.Equal((left, right), (hat.parentVessel, mao.parentVessel));
        // Gou aims at x 4, where mao sits. The left seat holds a mere hat, so gou goes there, the
        // hat loses its vessel and mao stays.
        _room.Drag(gou, new Vector2(4, -1.5f));
        Theatre.Play(1);
        Assert.Equal((null, right, left), (hat.parentVessel, mao.parentVessel, gou.parentVessel));
    }

    [Fact]
    public void The_figure_in_front_comes_first()
    {
        // The two stand 0.2 apart sideways and 0.1 in depth, so a point on the head of the first
        // lies over the second as well. The one at -3.1 counts as in front of the one at -3.
        var (behind, before) = (_room.Make<Character>("figures/human_mao", 0, -3), _room.Make<Character>("figures/human_gou", 0.2f, -3.1f));
        var hat = _room.Make<Goods>("ornaments/sun_hat", -6);
        _room.Drag(hat, behind.Node.FindChild("TopHeadPos")!);
        Assert.True(hat.Node.IsInside(before.Node));
    }

    /// Asleep or being painted it eats nothing, but can still be dressed; hanging by its hands it takes nothing with them.
    [Fact]
    public void Who_cannot_eat_or_hold()
    {
        var person = _room.Person("human_mao", 0);
        var (apple, garment) = (_room.Make<Goods>("food/apple", -6), _room.Make<UndressedClothes>("clothes/loose", -4));
        garment.SetClothes("jumper");
        // The face alone makes the figure refuse food. Dressing must leave it as it is, which is
        // why GetNowFace is compared again after the garment is on.
        person.ChangeFace("shuijiao", true);
        _room.Drag(apple, person.mouthVessel!.Node);
        Assert.True(apple.Node.IsActive);
        _room.Drag(garment, person.bodyVessel!.HitPointTf!);
        Assert.Equal(("jumper", "shuijiao"), (person.bodyVessel!.clothesName, person.GetNowFace()));
        // Both hands are marked as hanging, because a free right hand might otherwise take the
        // apple that is let go at the left one.
        person.lHandVessel!.isHang = person.rHandVessel!.isHang = true;
        _room.Drag(apple, person.lHandVessel!.HitPointTf!);
        Theatre.Play(1);
        Assert.Null(apple.parentVessel);
    }

    /// Each goes its way beside the figure, towards the middle of the room, and the new one stays on.
    [Theory]
    [InlineData("ornaments/sun_hat", "ornaments/wizard_hat", "TopHeadPos", true)]
    [InlineData("ornaments/heart_glasses", "ornaments/snorkel_glasses", "EyesPos", true)]
    [InlineData("ornaments/sun_hat", "ornaments/heart_glasses", "EyesPos", false)]
    [InlineData("food/pear", "ornaments/sun_hat", "TopHeadPos", true)]
    [InlineData("wings/leaf", "wings/bird", "wing", true)]
    [InlineData("food/apple", "food/pear", "LArm/HitArmPoint", true)]
    public void What_clashes_has_to_go(string first, string second, string part, bool clashes)
    {
        var person = _room.Person("human_mao", 3);
        var (one, other) = (_room.Make<Goods>(first, -6), _room.Make<Goods>(second, -3));
        // Closes the right hand for the row with two foods. If it could be used, the pear might go
        // there and nothing would have to leave the left hand.
        if (part.StartsWith("LArm", StringComparison.Ordinal)) person.rHandVessel!.canUseVessel = false;
        // A sun hat goes to the top of the head even when the row names the eyes. So in the third
        // row hat and glasses sit in different places and both must stay.
        _room.Drag(one, person.Node.FindChild(first == "ornaments/sun_hat" ? "TopHeadPos" : part)!);
        Theatre.Play(0.5f);
        Assert.True(one.Node.IsInside(person.Node));
        _room.Drag(other, person.Node.FindChild(part)!);
        // The longer wait gives the thing that was pushed out time to come to rest before its
        // position is read.
        Theatre.Play(1.5f);
        Assert.True(other.Node.IsInside(person.Node));
        Assert.Equal(!clashes, one.Node.IsInside(person.Node));
        // The person stands at x 3 and the middle of the room is at 0, so what was pushed out must
        // lie on the inner side, at least 0.1 away from the figure.
        if (clashes) Assert.InRange(one.pos.X, 0, 2.9f);
    }

    [Fact]
    public void What_vanishes_while_it_is_worn_or_held_leaves_the_place_free()
    {
        var person = _room.Person("human_mao", 3);
        var (hat, apple) = (_room.Make<Goods>("ornaments/sun_hat", -6), _room.Make<Goods>("food/apple", -6));
        var head = person.First<CharaTouVessel>(_MyTitleEnum.characters_Tou)!;
        head.InVessel(hat);
        person.lHandVessel!.InVessel(apple, 0.7f, false);
        // Both are taken away while their vessels still hold them, without OutVessel being called
        // here. The vessels must notice it themselves, or the next hat would meet a stale one and
        // the hand would still report isHold.
        foreach (var thing in new[] { hat, apple }) SpawnManager.Instance.MyDestory(thing, isReal: false);
        head.InVessel(_room.Make<Goods>("ornaments/wizard_hat", -6));
        Assert.Equal((false, false, false), (hat.Node.IsActive, apple.Node.IsActive, person.lHandVessel.isHold));
    }

    [Fact]
    public void The_order_in_which_everybody_hears_of_it()
    {
        var heard = new List<string>();
        var hand = _room.Person("human_mao", 3).lHandVessel!;
        var (old, young) = (_room.Make<Goods>("food/apple", -6), _room.Make<Goods>("food/pear", -3));
        // The old food is in the hand before any handler is attached, so its own arrival does not
        // appear in the list.
        hand.InVessel(old, 0.7f, false);
        Theatre.Play(0.5f);
        string Name(Goods goods) => goods == old ? "old" : "young";
        foreach (var goods in new[] { old, young })
        {
            goods.onInVessel += _ => heard.Add($"{Name(goods)} in");
            // parentVessel is read while the event runs. The expected text "old out of LArm"
            // therefore also proves that the link to the hand is still there when onOutVessel is
            // raised.
            goods.onOutVessel += vessel => heard.Add($"{Name(goods)} out of {goods.parentVessel?.Node.Name}");
        }
        hand.onChildAdded_B += goods => heard.Add($"{Name(goods)} comes");
        hand.onChildAdded += goods => heard.Add($"{Name(goods)} added");
        hand.onChildRemoved_B += goods => heard.Add($"{Name(goods)} leaves");
        hand.onChildRemoved += goods => heard.Add($"{Name(goods)} removed");
        hand.InVessel(young, 0.7f, false);
        // The hand announces the newcomer before the old food leaves, and the newcomer counts as
        // added only after the old one is fully removed. Listeners that use these events depend on
        // this order.
        Assert.Equal(["young comes", "old out of LArm", "old leaves", "old removed", "young in", "young added"], heard);
    }
}
