/*
 * Checks fairies and the places that take small creatures and food: floating, the leaving time of
 * a pet, small mouths, the basket, the seat of a pet and the limbs of a big fairy. Each test
 * furnishes a new Playroom, drags things or puts them straight into a vessel, and lets time run
 * before it looks. After the room was left, things are looked up anew by their kind, since
 * references from before are not relied on.
 */
using Mossmere.Stage;

namespace Mossmere.Game.Tests;

public sealed class FairyTests : IDisposable
{
    const int MothCat = 2550;

    readonly Playroom _room = new();
    public void Dispose() => _room.Dispose();

    /// The room ends at 9.6 and at -5; the top of the screen is 5.4 up.
    [Theory]
    [InlineData("creatures/acorn", 2, 1, 2, 1), InlineData("creatures/acorn", 2, 6, 2, 3.9f), InlineData("creatures/moth_cat", 12, -7, 9.05f, -5)]
    public void A_fairy_floats_where_it_is_let_go(string kind, float x, float y, float restX, float restY)
    {
        var fairy = _room.Make<Goods>(kind, 0, 0);
        fairy.DropInGroundLine(new(x, y));
        // Lets the drop come to its end, so that only the floating is measured below.
        Theatre.Play(0.6f);
        var heights = new List<float>();
        for (var i = 0; i < 240; i++, Theatre.Step()) heights.Add(fairy.pos.Y);
        Assert.Equal(restX, fairy.pos.X, 1);
        // It bobs between its resting height and half a unit above. Let go at 6, the acorn comes
        // down to 3.9 and moves between 3.9 and 4.4; let go at 1, it stays between 1 and 1.5.
        Assert.Equal((restY, restY + 0.5f), (MathF.Round(heights.Min(), 2), MathF.Round(heights.Max(), 2)));
        _room.LeaveAndReturn();
        // The resting height must come back, not the height it had in mid bob, or each return
        // could lift it by up to 0.5.
        Assert.Equal(restY, Playroom.Only<Goods>(fairy.saveEntity.saveData.id.baseId).endlocalPos.Y, 1);
    }

    static PetFairy Pet => Playroom.Only<PetFairy>(MothCat);

    /// Fed with anything it does not hate it stays; what it hates closes its mouth for a while.
    [Fact]
    public void A_pet_fairy_wants_food_every_five_minutes()
    {
        var pet = _room.Make<PetFairy>("creatures/moth_cat", 0, 0);
        pet.LeaveTime = TimeSpan.FromSeconds(10);
        _room.LeaveAndReturn();
        // The time left goes on from where it was; a new start would give five minutes.
        Assert.InRange(Pet.LeaveTime.TotalSeconds, 8, 10);
        Feed(Pet.hbConfigModel!.favFoodIds![0]);
        Assert.InRange(Pet.LeaveTime.TotalMinutes, 4.9, 5);
        Theatre.Play(3);
        // Hated food must not refill this. After 0.3 seconds in Feed and 4 more, about 4.7 of the
        // 9 are left, which the range from 1 to 6 allows.
        Pet.LeaveTime = TimeSpan.FromSeconds(9);
        Feed(Pet.hbConfigModel!.hateFoodIds![0]);
        Assert.False(Pet.Node.Part<AnimalMouth>("mouth").canUseVessel);
        Theatre.Play(4);
        Assert.True(Pet.Node.Part<AnimalMouth>("mouth").canUseVessel);
        Assert.InRange(Pet.LeaveTime.TotalSeconds, 1, 6);
        // Behind a panel nobody can feed it.
        GameUI.Instance.ShowUI(UIPanelEnum.UI_AdsRewardDiamond);
        // Twelve seconds are more than the pet had left, yet it must still be there when the panel
        // closes: its time stands still meanwhile.
        Theatre.Play(12);
        GameUI.Instance.HideAllUI();
        Pet.LeaveTime = TimeSpan.FromSeconds(6);
        Theatre.Play(12);
        Assert.Null(SpawnManager.Instance.GetUsingCacheBaseId(MothCat));
        Assert.Empty(_room.Errors);
    }

    /// <summary>
    /// Goes straight to the mouth without a drag, then gives it a moment to act on the food.
    /// </summary>
    void Feed(int food)
    {
        var meal = (Goods)SpawnManager.Instance.CreateObject(food, _room.Room, new(5, -4, -4))!.entityBase;
        Pet.Node.Part<AnimalMouth>("mouth").InVessel(meal);
        Theatre.Play(0.3f);
    }

    /// Something tall has its foot far below the mouth, and honey is held upside down.
    [Theory, InlineData("creatures/poppy", "food/pear"), InlineData("creatures/moth_cat", "food/ice_cream"), InlineData("figures/animal_mao", "food/honey_jar")]
    public void What_is_held_to_a_small_mouth_by_its_middle_is_eaten(string eater, string food)
    {
        var mouth = _room.Make<Goods>(eater, 0).Node.GetBelow<AnimalMouth>()!;
        var meal = _room.Make<Goods>(food, -4, 1);
        _room.Drag(meal, mouth.Node);
        // Checked with no time played, while the meal is held in the mouth and not yet gone.
        Assert.Same(mouth, meal.parentVessel);
    }

    /// Its feet are then below the basket. Of two who sleep there both heads are seen, which are to the left.
    [Fact]
    public void An_animal_that_is_let_go_on_a_basket_sleeps_in_it()
    {
        var basket = Assets.Load<Node>("templates/home/dog_basket")!.Copy(_room.Room);
        basket.Position = new(0, -3, -3);
        var bed = basket.GetBelow<NapVessel>()!;
        // The basket is copied from its template and not made by SpawnManager, so the test has to
        // set up the bed itself.
        bed.InitAll();
        foreach (var kind in new[] { "figures/animal_mao", "figures/animal_lu" })
        {
            _room.Drag(_room.Make<Goods>(kind, -6), bed.Node);
            Theatre.Play(0.5f);
        }
        Assert.Equal(2, bed.childGoodss.Count);
        var (left, right) = (bed.childGoodss.MinBy(animal => animal.pos.X)!, bed.childGoodss.MaxBy(animal => animal.pos.X)!);
        // They lie more than 1 apart, and the right one comes later in the drawing order, so it
        // may cover the body of the left one but not its head.
        Assert.True(right.pos.X - left.pos.X > 1 && DrawOrder.Compare(right.Node, left.Node) > 0);
        // Two sleepers and three foods would be five, but the bed keeps four. The sleepers must
        // not be the ones that make way.
        foreach (var food in new[] { "food/banana", "food/cupcake", "food/apple" }) bed.InVessel(_room.Make<Goods>(food, 0, 0));
        Theatre.Play(1);
        Assert.Equal(4, bed.childGoodss.Count);
        // The first argument is the larger set: both animals must be among those in the bed.
        Assert.Subset(bed.childGoodss.ToHashSet(), new HashSet<Goods> { left, right });
    }

    /// Its place must not stay closed for ever.
    [Fact]
    public void Leaving_while_a_fairy_flies_away()
    {
        var seat = CharaPetFairyVessel.AddFairyVessel(_room.Person("human_mao", 0));
        var pet = _room.Make<PetFairy>("creatures/moth_cat", 3, 0);
        seat.InVessel(pet);
        pet.FlyAway();
        Theatre.Play(1);
        Assert.False(seat.canUseVessel);
        // The seat is closed while the pet is on its way. Saving cannot wait for that, so this
        // event has to end the flight at once: seat open and empty, pet gone.
        EventManager.Instance.Send(EventID.SaveRoomData_Before);
        Assert.True(seat.canUseVessel);
        Assert.Empty(seat.childGoodss);
        Assert.Null(SpawnManager.Instance.GetUsingCacheBaseId(MothCat));
    }

    [Fact]
    public void A_big_fairy_moves_its_limbs_only_when_they_are_needed()
    {
        var fairy = _room.Make<BigFairy>("creatures/blossom", 0);
        Node[] limbs = [fairy.lArmTf!, fairy.rArmTf!, fairy.lLegTf!, fairy.rLegTf!];
        Assert.All(limbs, limb => Assert.False(limb.IsOn));
        fairy.LArmHoldRotate(true);
        Theatre.Play(0.3f);
        // Only the raised arm is asked about here; pressing then turns on all four limbs.
        Assert.Equal((true, -37f), (limbs[0].IsOn, MathF.Round(Angles.Difference(0, limbs[0].LocalTurn))));
        _room.Press(fairy);
        Assert.All(limbs, limb => Assert.True(limb.IsOn));
        _room.Carry(new(2, 1));
        _room.LetGo();
        Theatre.Play(1);
        // The left arm goes off as well, though it was raised before the drag.
        Assert.All(limbs, limb => Assert.False(limb.IsOn));
    }
}
