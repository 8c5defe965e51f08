/*
 * Plays the dragon restaurant by finger, drop and simulated time, and checks what its pot,
 * deliveries, little dragons, treasure box and other props have become. Helpers such as Cook,
 * Pack, Give and Feed bring about a situation, Theatre.Play lets a number of seconds pass, and the
 * assertions read the scene at that moment, so the durations are part of what is tested. Many
 * tests call LeaveAndComeBack in the middle and then look things up afresh, since what counts is
 * the state that outlasts the visit. Delivery tests begin with the one order card that is on, pack
 * its food in paper of a colour and hand the bag to a dragon.
 */
using System.Numerics;
using Mossmere.Stage;

namespace Mossmere.Game.Tests;

/// The restaurant as it is shipped.
public sealed class DragonRestaurantTests() : ShippedRoom("DragonRestaurant")
{
    /// <summary>
    /// Bread and Sausage make a HotDog in either order. Apple and Sausage match no dish, so that
    /// pair ends as MyConst.DR_failFood.
    /// </summary>
    const int Apple = 5, Sausage = 113, Bread = 131, HotDog = 306;

    /// <summary>
    /// Searched anew at each use, so an empty list means that no bag of either colour is left at
    /// that moment.
    /// </summary>
    static List<Goods> Bags => [.. All(MyConst.DR_foodBag_blue), .. All(MyConst.DR_foodBag_yellow)];

    /// <summary>
    /// Drops the foods one by one half a unit above the pot, with 0.1 seconds after each. When it
    /// returns, the last food has had just 0.1 seconds to fall, and the times that callers play
    /// count from there.
    /// </summary>
    static void Cook(params int[] foods)
    {
        foreach (var baseId in foods)
        {
            Drop(Make(baseId), The<DR_CompFoodPotVessel>().pos + new Vector3(0, 0.5f, 0));
            Theatre.Play(0.1f);
        }
    }

    [Theory, InlineData(Bread, Sausage, HotDog), InlineData(Sausage, Bread, HotDog), InlineData(Apple, Sausage, MyConst.DR_failFood)]
    public void Two_foods_come_out_of_the_pot_as_one_dish(int first, int second, int dish)
    {
        // The shipped room may hold the same foods. Equal counts before and after show that the
        // two made here were used up and that nothing else was.
        var (before, ingredients) = (All(first).Count, All(second).Count);
        Cook(first, second);
        Theatre.Play(1);
        // The pot refuses further food while it cooks: closed one second after Cook, open again
        // after five.
        Assert.False(The<DR_CompFoodPotVessel>().canUseVessel);
        Theatre.Play(4);
        Assert.True(The<DR_CompFoodPotVessel>().canUseVessel);
        var made = Assert.Single(All(dish));
        Assert.Null(made.parentVessel);
        // Cooking a dish also enters it in the saved collection, beside putting it into the room.
        Assert.Contains(SaveManager.Instance.DataInfo.collectHBInfo, found => found.tarBaseId == dish);
        Assert.Equal((before, ingredients), (All(first).Count, All(second).Count));
    }

    /// While the second food falls, while both sink, while the dish is shown, and when it has dropped.
    [Theory, InlineData(0), InlineData(0.5f), InlineData(1.5f), InlineData(3.5f)]
    public void Who_leaves_while_it_cooks_finds_the_dish(float seconds)
    {
        Cook(Bread, Sausage);
        Theatre.Play(seconds);
        LeaveAndComeBack();
        var dish = Assert.Single(All(HotDog));
        Assert.Null(dish.parentVessel);
        Assert.NotNull(RoomFinger.PointOn(dish.Node));
        // Whichever moment was chosen, coming back must finish the cooking: neither the
        // ingredients nor the dish may remain inside the pot.
        Assert.Empty(The<DR_CompFoodPotVessel>().childGoodss);
    }

    [Fact]
    public void The_dish_comes_when_the_second_food_has_sunk()
    {
        Cook(Bread);
        // Gives the bread a lead of 0.45 seconds (0.1 in Cook and 0.35 here). When the first check
        // is made the bread has had 0.75 seconds but the sausage just 0.3, so a hot dog by then
        // would mean that the pot had not waited for the second food.
        Theatre.Play(0.35f);
        Cook(Sausage);
        Theatre.Play(0.2f);
        Assert.Empty(All(HotDog));
        Theatre.Play(1);
        Assert.Single(All(HotDog));
    }

    /// It would lie there unseen for ever, and spoil every dish.
    [Fact]
    public void A_potion_that_only_drinking_uses_up_does_not_sink_in_the_pot()
    {
        Cook(MyConst.ML_potionShape, Bread, Sausage);
        Theatre.Play(5);
        // Full scale shows that the potion did not shrink as sunken food does. It was dropped
        // first, so the hot dog also proves that it did not count as one of the two ingredients.
        Assert.Equal(Vector3.One, Assert.Single(All(MyConst.ML_potionShape)).localScale);
        Assert.Single(All(HotDog));
    }

    [Fact]
    public void One_food_waits_in_the_pot_for_another()
    {
        Cook(Bread);
        Theatre.Play(2);
        LeaveAndComeBack();
        // The default vector is zero: food that has sunk is shrunk to nothing but remains a child
        // of the pot. Both must hold after the return, or the sausage would find no partner.
        Assert.Equal(default, Assert.Single(The<DR_CompFoodPotVessel>().childGoodss).localScale);
        Cook(Sausage);
        Theatre.Play(5);
        Assert.Single(All(HotDog));
    }

    /// Left while the first food waits for another, and again while both cook.
    [Fact]
    public void What_lies_on_a_food_in_the_pot_comes_back_with_it()
    {
        var melon = (Food)HitSth.Instance.CutFood((Food)Named("watermelon"))!;
        // The pumpkin lies on the cut melon and reaches the pot with it, without being dropped
        // there itself. Using the melon up must therefore not take the pumpkin along.
        melon.pileVessel!.InVessel(Named("pumpkin"));
        Drop(melon, The<DR_CompFoodPotVessel>().pos + new Vector3(0, 0.5f, 0));
        Theatre.Play(1);
        LeaveAndComeBack();
        Cook(Sausage);
        Theatre.Play(0.5f);
        LeaveAndComeBack();
        Theatre.Play(8);
        foreach (var food in new[] { "watermelon", "pumpkin" }) Show(Named(food).Node);
    }

    // Orders

    static DR_TakeoutStation Counter => The<DR_TakeoutStation>();
    /// <summary>
    /// The counter also keeps cards that are switched off; a card stands for an open order while
    /// its node is on.
    /// </summary>
    static List<DR_FoodMenu> Cards => Counter.foodMenus.FindAll(card => card.Node.IsOn);
    static DR_Deliveryman Dragon(DragonRestaurant.PackPaperType colour) => Scene.FindAll<DR_Deliveryman>().Single(dragon => dragon.paperType == colour);
    static DR_DeliverymanVessel Hands(DR_Deliveryman dragon) => dragon.Node.GetBelow<DR_DeliverymanVessel>()!;
    /// <summary>
    /// Holds while the two colours are numbered 0 and 1: 1 - 0 gives 1, and 1 - 1 gives 0. A third
    /// colour would break it.
    /// </summary>
    static DragonRestaurant.PackPaperType Other(DragonRestaurant.PackPaperType colour) => 1 - colour;

    /// <summary>
    /// Drops the food on the paper of that colour and returns the bag that the paper then holds.
    /// The paper must hold nothing else, so an earlier bag has to be taken away before the same
    /// colour is packed again.
    /// </summary>
    static DR_FoodBag Pack(Goods food, DragonRestaurant.PackPaperType colour)
    {
        var paper = Scene.FindAll<DR_PackPaper>().Single(paper => paper.paperType == colour);
        // Its middle is on the paper.
        Drop(food, paper.pos - new Vector3(0, 0.6f, 0));
        return Assert.IsType<DR_FoodBag>(Assert.Single(paper.childGoodss));
    }

    static void Give(DR_FoodBag bag, DR_Deliveryman dragon)
    {
        Drop(bag, Hands(dragon).pos + new Vector3(0, 0.5f, 0));
        // Checked at once, so that a bag that missed the hands fails here and not later as a
        // delivery that never happened.
        Assert.Equal(Hands(dragon), bag.parentVessel);
    }

    [Theory, InlineData(false), InlineData(true)]
    public void What_was_ordered_is_wrapped_in_its_colour_and_flown_off(bool isOnPlate)
    {
        const int leafPlate = 4110;
        var order = Assert.Single(Cards);
        // Read before the delivery, so that the later look into foodMenuIds does not depend on
        // what the card says by then.
        var (colour, ordered, food) = (order.paperType, order.foodBaseId, Make(order.foodBaseId));
        var served = food;
        if (isOnPlate)
        {
            served = Make(leafPlate);
            served.childVessel[0].InVessel(food);
        }
        var dragon = Dragon(colour);
        Give(Pack(served, colour), dragon);
        Theatre.Play(1);
        // The order is settled early: after one second it is off the card and off the dragon's own
        // list, and the hands are closed. The star, the count of deliveries and the free hands are
        // checked after seven.
        Assert.DoesNotContain(order, Cards);
        Assert.DoesNotContain(ordered, dragon.foodMenuIds);
        Assert.False(Hands(dragon).canUseVessel);
        Theatre.Play(6);
        Assert.Equal((1, 1), (Counter.rewardStarCount, Counter.finishedDeliveryTimes));
        Assert.True(Hands(dragon).canUseVessel);
        Assert.Empty(Hands(dragon).childGoodss);
        Assert.Empty(Bags);
    }

    /// Flown off or thrown away, on a plate.
    [Theory, InlineData(false), InlineData(true)]
    public void What_was_shipped_with_the_room_is_in_its_place_again_after_it_was_packed(bool isThrownAway)
    {
        var order = Assert.Single(Cards);
        // ComesBack picks the copy that belongs to the room; one created by Make would not show
        // whether a shipped thing returns. The plate must also have a single, empty vessel, as the
        // food is laid on it.
        var food = All(order.foodBaseId).Find(food => food.ComesBack)!;
        var plate = Scene.FindAll<Dish>().Find(dish => dish.ComesBack && dish.childVessel is [{ childGoodss.Count: 0 }])!;
        (Id, Node?, Vector3)[] HowTheyLie() => [.. from thing in Scene.FindAll<Goods>()
                                                   where thing.saveEntity.id == food.saveEntity.id || thing.saveEntity.id == plate.saveEntity.id
                                                   orderby thing.saveEntity.id.baseId
                                                   select (thing.saveEntity.id, thing.Node.Parent, thing.endlocalPos)];
        // Compares saved id, parent and resting place, sorted by base id so that both snapshots
        // line up. Things are found by id, not by reference, and a duplicate with the same id
        // would show as an extra row.
        var before = HowTheyLie();
        food.OutVessel(true);
        plate.childVessel[0].InVessel(food);
        var bag = Pack(plate, order.paperType);
        if (isThrownAway) The<Trash>().InVessel(bag);
        else Give(bag, Dragon(order.paperType));
        Theatre.Play(2);
        Theatre.Play(14);
        Assert.Equal(before, HowTheyLie());
    }

    /// At its edge, before the delivery dragon.
    [Fact]
    public void A_bag_that_is_let_go_on_the_bin_is_thrown_away()
    {
        var (bag, bin) = (Pack(Make(Apple), DragonRestaurant.PackPaperType.blue), The<Trash>());
        bag.TouchDown();
        // Moves the bag by the distance between its collider's centre and a point 0.05 inside the
        // bin's right edge and 0.5 below its top. The difference is added to pos because pos need
        // not be the collider's centre.
        bag.pos += (bin.this_Coll2D!.Bounds.Max - new Vector2(0.05f, 0.5f) - bag.this_Coll2D!.Bounds.Centre).At(0);
        bag.TouchUp();
        Assert.Same(bin, bag.parentVessel);
    }

    /// It would be gone for good.
    [Fact]
    public void A_potion_that_only_drinking_uses_up_is_not_flown_off()
    {
        const int leafPlate = 4110;
        var (order, plate, potion) = (Assert.Single(Cards), Make(leafPlate), Make(MyConst.ML_potionShape));
        // Food and paper colour both match the order, so the potion beside the food is the one
        // reason left for the hands to refuse the bag.
        plate.childVessel[0].InVessel(Make(order.foodBaseId));
        plate.childVessel[0].InVessel(potion);
        Assert.False(Hands(Dragon(order.paperType)).CanInVessel(Pack(plate, order.paperType)));
    }

    /// The other colour, or what nobody ordered.
    [Theory, InlineData(true), InlineData(false)]
    public void A_wrong_bag_costs_a_star_unless_it_is_taken_back(bool isTakenBack)
    {
        // Starts at two, so that a lost star shows as one and a bag taken back in time leaves two.
        Counter.rewardStarCount = 2;
        var order = Assert.Single(Cards);
        // The bag itself is packed as ordered; it is wrong because it goes to the dragon of the
        // other colour.
        var dragon = Dragon(Other(order.paperType));
        var bag = Pack(Make(order.foodBaseId), order.paperType);
        Give(bag, dragon);
        Theatre.Play(2);
        Assert.True(dragon.isMadding);
        if (isTakenBack) Tap(bag.Node);
        Theatre.Play(8);
        Assert.False(dragon.isMadding);
        Assert.Equal(isTakenBack ? 2 : 1, Counter.rewardStarCount);
        Assert.Empty(Hands(dragon).childGoodss);
        // A wrong bag never settles the order, whether it was taken back or not.
        Assert.Contains(order, Cards);
        if (!isTakenBack) Assert.NotNull(RoomFinger.PointOn(bag.Node));
    }

    [Fact]
    public void A_dragon_with_a_wrong_bag_waits_until_the_book_is_shut()
    {
        Counter.rewardStarCount = 2;
        var order = Assert.Single(Cards);
        var bag = Pack(Make(order.foodBaseId), order.paperType);
        Give(bag, Dragon(Other(order.paperType)));
        Theatre.Play(2);
        GameUI.Instance.ShowUI(UIPanelEnum.UI_HandBook);
        // Eight seconds with a wrong bag cost a star in the test above. Here they pass with the
        // book open, so the tap afterwards must still come in time and both stars stay.
        Theatre.Play(8);
        GameUI.Instance.HideAllUI();
        Tap(bag.Node);
        Theatre.Play(8);
        Assert.Equal(2, Counter.rewardStarCount);
    }

    [Fact]
    public void The_same_food_in_both_colours_is_two_orders()
    {
        var first = Assert.Single(Cards);
        var (food, other) = (first.foodBaseId, Other(first.paperType));
        var second = Counter.foodMenus.Find(card => card != first)!;
        second.Node.IsOn = true;
        second.NewMenu(other, food, Counter.foodMenuDetails[0]);
        // Card and dragon each keep the order. A card switched on by hand therefore needs its food
        // entered with the dragon too, or the delivery would not match.
        Dragon(other).foodMenuIds.Add(food);
        Give(Pack(Make(food), other), Dragon(other));
        Theatre.Play(1);
        // The food is the same on both cards, so the colour has to decide which one is settled.
        Assert.Equal([first], Cards);
    }

    /// Not yet in its hands, happy, flying off, coming back.
    [Theory, InlineData(0, 0), InlineData(1, 1), InlineData(2.8f, 1), InlineData(5, 1)]
    public void Who_leaves_during_a_delivery_keeps_the_star_and_loses_nothing(float seconds, int stars)
    {
        var order = Assert.Single(Cards);
        var (colour, ordered) = (order.paperType, order.foodBaseId);
        var before = All(ordered).Count;
        var food = Make(ordered);
        Give(Pack(food, colour), Dragon(colour));
        Theatre.Play(seconds);
        LeaveAndComeBack();
        Assert.Equal(stars, Counter.rewardStarCount);
        // Food and star are exchanged for one another. Left at once, there is no star and the made
        // food still exists (before + 1 - 0); left later, the star is earned and the food is gone
        // (before + 1 - 1).
        Assert.Equal(before + 1 - stars, All(ordered).Count);
        Assert.All(Bags, bag => Assert.NotNull(RoomFinger.PointOn(bag.Node)));
    }

    /// Left while the last of them is flown off, the row is paid at the next visit.
    [Theory, InlineData(false), InlineData(true)]
    public void Five_orders_are_worth_a_painted_egg(bool isLeft)
    {
        static List<Goods> Nest() => Counter.Node.GetBelow<DR_EggVessel>()!.childGoodss;
        Assert.Equal(3, Nest().Count);
        // Rewards still in the nest are on show but out of a finger's reach.
        Assert.All(Nest(), reward => Assert.Null(RoomFinger.PointOn(reward.Node)));
        for (var delivery = 1; delivery <= 5; delivery++)
        {
            while (Cards.Count == 0) Theatre.Play(1);
            // A new card may take a while to come on, so the loop plays second by second until
            // there is one, and serves whatever it asks for.
            var order = Cards[0];
            var food = Make(order.foodBaseId);
            Give(Pack(food, order.paperType), Dragon(order.paperType));
            Theatre.Play(1);
            if (delivery == 5 && isLeft) LeaveAndComeBack();
            else Theatre.Play(8);
        }
        Theatre.Play(4);
        // The fifth star pays for the egg and sets the row back to zero, while the count of
        // deliveries goes on to five.
        Assert.Equal((0, 5), (Counter.rewardStarCount, Counter.finishedDeliveryTimes));
        // The eggs in the nest have the same name, so they are left out by their parent; one egg
        // must remain, the one given.
        var reward = Assert.Single(Scene.FindAll<Egg>(), one => one.Node.Name.StartsWith("painted_egg", StringComparison.Ordinal) && one.parentVessel is not DR_EggVessel);
        Assert.NotNull(RoomFinger.PointOn(reward.Node));
        // Eaten, it is there for the next row.
        reward.InTrash();
        Theatre.Play(7);
        Assert.Equal(3, Nest().Count);
    }

    [Fact]
    public void The_egg_for_a_second_row_lies_beside_the_first()
    {
        for (var star = 1; star <= 10; star++)
        {
            // Stars are given directly, without deliveries. Rows are full at stars 5 and 10, and
            // each gets six seconds to hand out its egg.
            Counter.OnGetStar(true);
            if (star % 5 == 0) Theatre.Play(6);
        }
        var eggs = Scene.FindAll<Egg>().FindAll(egg => egg.Node.Name.StartsWith("painted_egg", StringComparison.Ordinal) && egg.parentVessel is not DR_EggVessel);
        Assert.Equal(2, eggs.Count);
        // The first egg is left lying where it was put, so the second must be more than half an
        // egg's width away for both to be seen.
        Assert.True(MathF.Abs(eggs[0].pos.X - eggs[1].pos.X) > 0.5f * eggs[0].size.X);
    }

    [Fact]
    public void A_dragon_that_takes_a_bag_before_it_has_landed_stands_among_the_others_again()
    {
        var order = Assert.Single(Cards);
        var dragon = Dragon(order.paperType);
        // The sort order is remembered while the dragon still stands, as the value it must return
        // to after the interrupted flight.
        var (rig, standing) = (dragon.Node.GetBelow<Rig>()!, dragon.Node.Get<SortGroup>()!.Order);
        Give(Pack(Make(order.foodBaseId), order.paperType), dragon);
        while (rig.Now?.Name != "jiangluo") Theatre.Step();
        // Goes 0.3 seconds into the "jiangluo" animation, so that the next bag arrives before the
        // dragon has finished. InVessel puts it straight into the hands for the same reason.
        Theatre.Play(0.3f);
        var wrong = Pack(Make(Apple), Other(order.paperType));
        Hands(dragon).InVessel(wrong);
        Theatre.Play(0.5f);
        Tap(wrong.Node);
        Theatre.Play(3);
        Assert.Equal(standing, dragon.Node.Get<SortGroup>()!.Order);
    }

    [Fact]
    public void A_tap_unpacks_a_bag()
    {
        var food = Make(Apple);
        var bag = Pack(food, DragonRestaurant.PackPaperType.blue);
        Theatre.Play(0.5f);
        LeaveAndComeBack();
        // Bag and food are both looked up again after the return; the food is found through the
        // bag's packVessel, which shows that the contents were saved with it.
        bag = Assert.IsType<DR_FoodBag>(Assert.Single(All(MyConst.DR_foodBag_blue)));
        food = Assert.Single(bag.packVessel.childGoodss);
        // Packed food is switched off and thus cannot be seen or touched until the tap lets it
        // out.
        Assert.False(food.Node.IsActive);
        Tap(bag.Node);
        Theatre.Play(1);
        Assert.Empty(All(MyConst.DR_foodBag_blue));
        Assert.NotNull(RoomFinger.PointOn(food.Node));
    }

    // The little dragons

    const int Rabbit = 1011, Dog = 1013;

    static List<DR_DragonBaby> Babies => Scene.FindAll<DR_DragonBaby>();
    static List<DR_DragonLockedBtn> Locks => Scene.FindAll<DR_DragonLockedBtn>();
    /// One of them is still to be found.
    static List<DR_FoodChair> Chairs => Scene.FindAll<DR_FoodChair>().FindAll(chair => chair.Node.IsActive);

    static Goods Seat(int figure, DR_FoodChair chair)
    {
        var guest = Make(figure);
        chair.chairVessel.InVessel(guest);
        return guest;
    }

    /// <summary>
    /// Puts a newly made piece straight into the mouth, so feeding depends neither on what lies in
    /// the room nor on a finger's aim. It does not check whether the food is the wanted one.
    /// </summary>
    static void Feed(DR_DragonBaby baby, int food)
    {
        var piece = Make(food);
        baby.Node.Part<AnimalMouth>("mouth").InVessel(piece);
    }

    [Fact]
    public void Each_guest_is_begged_by_one_little_dragon()
    {
        var guests = Chairs.ConvertAll(chair => Seat(chair == Chairs[0] ? Rabbit : Dog, chair));
        Theatre.Play(6);
        // Which little dragon goes to which chair is left open, so both sides are sorted by place.
        // Equal lists mean that each chair has one beggar: two at the same chair would leave
        // another chair out.
        Assert.Equal(Chairs.OrderBy(chair => chair.pos.X), Babies.Select(baby => baby.tarFoodChair).OfType<DR_FoodChair>().OrderBy(chair => chair.pos.X));
        LeaveAndComeBack();
        Theatre.Play(6);
        Assert.Equal(Chairs.Count, Babies.Count(baby => baby.tarFoodChair is not null));
        // With the guests set down on the ground there is nobody to beg from, so the little
        // dragons must give up their chairs and go back to their own places.
        foreach (var chair in Chairs) chair.chairVessel.childGoodss[0].DropInGroundLine(new(-8, -4));
        Theatre.Play(10);
        Assert.All(Babies, baby => Assert.Equal((DR_DragonBaby.DragonBabyState.withMom, null), (baby.nowStateType, baby.tarFoodChair)));
        Assert.All(Babies, baby => Assert.True(Vector2.Distance(baby.defLPos.Flat(), baby.localPos.Flat()) < 0.6f));
    }

    /// A finger holds them by the middle.
    [Fact]
    public void Whoever_comes_to_the_end_of_the_table_without_a_chair_sits_down_on_the_next_free_one()
    {
        var end = The<DR_MissingChair>().this_Coll2D!.Bounds.Centre;
        foreach (var chair in Chairs.OrderBy(chair => chair.pos.X))
        {
            var guest = Make(Rabbit);
            guest.TouchDown();
            // A held guest's position differs from its middle by its offset. Adding that puts the
            // middle on the missing chair, as a finger would.
            guest.pos = end.At(0) + guest.offset.At(0);
            guest.TouchUp();
            // Guests stay seated through the loop, so each new one must pass over the taken chairs
            // and get the next in order of x.
            Assert.Same(chair.chairVessel, guest.parentVessel);
        }
    }

    /// <summary>
    /// An id with no copy in the room would be a wish or an order that can't be met from what lies
    /// there, so each one in both lists needs at least one.
    /// </summary>
    [Fact]
    public void Whatever_is_begged_for_or_ordered_lies_in_this_room() =>
        Assert.DoesNotContain(MyConst.DR_dragonBabyWanderFoods.Concat(MyConst.DR_deliveryFoods), food => All(food).Count == 0);

    /// Left when the key is shown, or when it lies there.
    [Theory, InlineData(1), InlineData(4)]
    public void Once_each_had_what_it_wants_the_treasures_are_free_and_the_key_is_given(float seconds)
    {
        Assert.Equal(2, Locks.Count);
        foreach (var baby in Babies)
        {
            // The apple stands for food that isn't wanted: it is eaten without fulfilling the
            // wish. This needs a tarHintBaseId other than Apple for each little dragon.
            Feed(baby, Apple);
            Assert.False(baby.isFulfillWander);
            // Checked before each wish is met, the last included, so the locks may not open for
            // some of the little dragons alone.
            Assert.Equal(2, Locks.Count);
            Feed(baby, baby.tarHintBaseId);
            Assert.True(baby.isFulfillWander);
        }
        Theatre.Play(seconds);
        Assert.Empty(Locks);
        LeaveAndComeBack();
        Assert.Empty(Locks);
        Assert.All(Babies, baby => Assert.True(baby.isFulfillWander));
        // Inactive copies are left out, so one visible key and one visible egg seed must be there
        // and within reach.
        foreach (var treasure in new[] { MyConst.key_redGem, MyConst.seed_egg }) Assert.NotNull(RoomFinger.PointOn(Assert.Single(All(treasure), one => one.Node.IsActive).Node));
    }

    [Fact]
    public void The_hungry_ones_guard_what_a_finger_is_on()
    {
        // The first one has had its wish and must stay out of the guarding that the others begin
        // when a finger rests on a lock.
        Feed(Babies[0], Babies[0].tarHintBaseId);
        Fingers.Press(0, Show(Locks[0].Node));
        Theatre.Play(3);
        Assert.Equal(Babies.Skip(1), Babies.Where(baby => baby.nowStateType == DR_DragonBaby.DragonBabyState.stoppingDrag));
        Assert.All(Babies.Skip(1), baby => Assert.True(Vector2.Distance(baby.pos.Flat(), Locks[0].pos.Flat()) < 4));
        // The last of them is fed while the finger is still there.
        foreach (var baby in Babies.Skip(1)) Feed(baby, baby.tarHintBaseId);
        // The finger still rests on the lock here, so the little dragons must go home because they
        // are fed and not because it was lifted.
        Theatre.Play(10);
        Fingers.Release(0);
        Assert.All(Babies, baby => Assert.Equal(DR_DragonBaby.DragonBabyState.withMom, baby.nowStateType));
    }

    [Fact]
    public void The_mother_warms_what_is_held_in_her_fire()
    {
        var mother = The<DR_DragonMom>();
        void TapOn(string button)
        {
            Tap(mother.Node.Child(button)!);
            Theatre.Play(1.2f);
        }
        TapOn("headBtn");
        // Before she stands up, a tap on her head gives no fire. The tap on her body has to come
        // first.
        Assert.False(mother.fireColl2D!.IsOn);
        TapOn("bodyBtn");
        Assert.True(mother.isStandup);
        LeaveAndComeBack();
        mother = The<DR_DragonMom>();
        Assert.True(mother.isStandup);

        var (held, lying) = (Make(Apple), Make(Apple));
        held.pos = mother.fireColl2D!.Node.Position + new Vector3(-1.6f, 0.6f, -2);
        // Both apples are made alike and lie 0.8 apart; the finger on one of them is what the test
        // sets between them.
        lying.pos = held.pos - new Vector3(0.8f, 0, 0);
        TapOn("headBtn");
        Fingers.Press(5, Show(held.Node));
        Theatre.Play(1.8f);
        Assert.NotNull(held.Node.GetBelow<Effect>());
        Assert.Null(lying.Node.GetBelow<Effect>());
        Fingers.Release(5);
        Theatre.Play(8);
        // The effect must wear off by itself once the apple is let go.
        Assert.Null(held.Node.GetBelow<Effect>());
    }

    /// Left while the key is on its way, while it turns, and when the box is open.
    [Theory, InlineData(0.3f, false), InlineData(0.9f, false), InlineData(1.5f, true)]
    public void The_key_opens_the_treasure_box_for_good(float seconds, bool isOpen)
    {
        foreach (var baby in Babies) Feed(baby, baby.tarHintBaseId);
        Theatre.Play(5);
        var box = The<Ho_TreasureBox>();
        Tap(box.closed_Obj!);
        // A tap without the key leaves the box shut.
        Assert.False(box.isOpened);
        var key = Assert.Single(All(MyConst.key_redGem), one => one.Node.IsActive);
        Drop(key, box.Node.GetBelow<KeyVessel>()!.pos);
        Assert.IsType<KeyVessel>(key.parentVessel);
        Theatre.Play(seconds);
        LeaveAndComeBack();
        box = The<Ho_TreasureBox>();
        // Left after 0.3 or 0.9 seconds, the box is shut as if the key had not been used; left
        // after 1.5, it is open and stays so. In each case the key must lie free again, not stuck
        // in the lock.
        Assert.Equal((isOpen, isOpen), (box.isOpened, box.canUse));
        key = Assert.Single(All(MyConst.key_redGem), one => one.Node.IsActive);
        Assert.Null(key.parentVessel);
        Assert.NotNull(RoomFinger.PointOn(key.Node));
    }

    [Fact]
    public void Flowers_and_the_claw_stay_as_they_were_tapped()
    {
        Tap(The<DR_PurpleFlower>().Node);
        Tap(The<DR_BlueFlower>().Node);
        Tap(The<DR_DragonClaw>().Node);
        LeaveAndComeBack();
        // One tap leaves the purple flower and the claw at true but the blue flower at false, and
        // these values must outlast the visit.
        Assert.Equal((true, false, true), (The<DR_PurpleFlower>().isOpen, The<DR_BlueFlower>().isZhan, The<DR_DragonClaw>().isShowClaw));
    }

    /// Taken while it looks out it is free; otherwise it hides again, also when the room is left, or below a finger that has waited too long.
    [Theory, InlineData(0.2f, true), InlineData(0, false), InlineData(5, false)]
    public void A_monster_can_be_caught_while_it_looks_out(float fingerRests, bool isCaught)
    {
        var barrel = The<DR_GuaiVessel>();
        Assert.All(barrel.childGoodss, monster => Assert.False(monster.CanTouch()));
        Theatre.Play(5);
        var peeking = Assert.Single(barrel.childGoodss, monster => monster.CanTouch());
        // The monster is found by this id after the return, as the reference from before may no
        // longer be the one in the room.
        var id = peeking.saveEntity.id.baseId;
        // Zero means that no finger comes at all and the room is left while the monster looks out.
        // With 0.2 the finger pulls it away in time; with 5 it has hidden before the finger moves.
        if (fingerRests > 0)
        {
            Fingers.Press(0, Show(peeking.Node));
            Theatre.Play(fingerRests);
            Fingers.Move(0, new(400, 900));
            Theatre.Play(0.5f);
            Fingers.Release(0);
            Theatre.Play(1);
        }
        LeaveAndComeBack();
        var monster = Assert.Single(All(id));
        // On a slow machine it may be looking out again.
        if (isCaught) Assert.True(monster.CanTouch());
        Assert.Equal(!isCaught, monster.parentVessel is DR_GuaiVessel);
    }

    [Fact]
    public void A_cup_put_below_the_coffee_dragon_is_filled()
    {
        var cup = Scene.FindAll<Cup>().First(cup => cup.isEmpty);
        Drop(cup, The<DR_CoffeeMachine>().Node.Child("vessel")!.Position + new Vector3(0, 0.3f, 0));
        Theatre.Play(0.3f);
        // Filling takes time: the cup is still empty after 0.3 seconds and holds coffee after 2.3.
        Assert.True(cup.isEmpty);
        Theatre.Play(2);
        Assert.Equal("Coffee", cup.waterName);
    }
}
