/*
 * Plays the magic lane as a child would: shops opened with gems, the cauldron and its potions, the
 * star wheel, the house that turns over and the smaller wonders. The usual path is to drop or tap
 * something, let Theatre play some seconds, perhaps leave and come back, and then count and touch
 * what is there. Brew, Drink, FillWheel, Draw and Guest bring a part of the lane into the state a
 * test needs. Drawing needs a filled wheel that has finished showing how; before that a figure
 * earns nothing.
 */
using System.Numerics;
using Mossmere.Stage;
using static Mossmere.Game.ML_MagicPot;

namespace Mossmere.Game.Tests;

/// The magic lane as it is shipped.
public sealed class MagicLaneTests() : ShippedRoom("MagicLane")
{
    const int Child = 1012, Cat = 9081, Face = 9085, Skin = 9089, Clothes = 9092, LargeGear = 9110, MiddleGear = 9111, SmallGear = 9112;

    static Node Place(string path) => Room.Child("place/" + path)!;

    /// <summary>
    /// Lets go right at the node, not above it.
    /// </summary>
    static Goods Drop(Goods goods, Node place) => Drop(goods, place.Position);

    // The shops

    static ML_Store Shop(RoomNameType way) => Scene.FindAll<ML_Store>().Single(shop => shop.tarRoomType == way);

    [Fact]
    public void A_gem_is_for_a_closed_shop_also_when_a_friend_stands_there()
    {
        var stand = Shop(RoomNameType.Castle).Node.Part<Vessel>("oreStoneVessel");
        // The first gem goes into the stand. The second, offered at the same spot, must not, since
        // the shop is no longer waiting for one.
        Assert.Same(stand, Offer(Make(MyConst.oreStone_blue), stand).parentVessel);
        Assert.NotSame(stand, Offer(Make(MyConst.oreStone_blue), stand).parentVessel);
    }

    /// Left while the gem falls in, and when the door is open.
    [Theory, InlineData(0), InlineData(2)]
    public void A_gem_opens_a_door_and_is_used_up_by_the_way_through_it(float seconds)
    {
        var shop = Shop(RoomNameType.HunterStore);
        // Without a gem a tap on the closed door must not start a change of room.
        Tap(shop.door.Node.Child("Closed")!);
        Assert.False(DontDestory.Instance.IsSwitching);
        // The gem just made is part of the count. It is still there while the door is open and
        // missing only after the way through, hence before and then before - 1.
        var (gem, before) = (Make(MyConst.oreStone_blue), All(MyConst.oreStone_blue).Count);
        Drop(gem, shop.Node.Child("oreStoneVessel")!);
        Theatre.Play(seconds);
        LeaveAndComeBack();

        shop = Shop(RoomNameType.HunterStore);
        Assert.Equal((true, before), (shop.door.isDoorOpen, All(MyConst.oreStone_blue).Count));
        // The gem that paid for the door stays in its slot, but nobody may take it back.
        Assert.False(Assert.Single(shop.Node.Part<Vessel>("oreStoneVessel").childGoodss).canTouch);
        var traveller = Drop(Make(Child), shop.Node.Child("doorVesel")!);
        // Dropping the traveller at the door starts the change of room, which has to be over
        // before anyone is looked for.
        Workshop.Rooms.Await("HunterStore");
        // The traveller is searched below BanShi by its saved id, inactive figures included.
        Assert.Contains(traveller.saveEntity.id, BanShi.Instance.Node.GetAllBelow<Character>(true).Select(figure => figure.saveEntity.id));
        Go("MagicLane");
        // The way through has spent the gem, so the door is shut again for the next visitor.
        Assert.Equal((false, before - 1), (Shop(RoomNameType.HunterStore).door.isDoorOpen, All(MyConst.oreStone_blue).Count));
    }

    // The cauldron

    static ML_MagicPot Pot => The<ML_MagicPot>();

    /// <summary>
    /// Takes ingredients that already lie in the room. The short pause between them makes them go
    /// in one after another, in the order given.
    /// </summary>
    static void Brew(params int[] ingredients)
    {
        foreach (var kind in ingredients)
        {
            Drop(All(kind)[0], Pot.Node.Child("potionVessel")!);
            Theatre.Play(0.1f);
        }
    }

    [Fact]
    public void The_later_of_two_of_a_kind_counts_and_keeps_the_colour_of_the_first()
    {
        // Both ingredients decide the race, so one entry is left: index 4 comes from 9083, the
        // colour from the cat.
        Brew(Cat, 9083);
        var race = Assert.Single(Pot.potionInfoList);
        Assert.Equal((PotionTitleType.racial, 4, ((ML_PotionElem)All(Cat)[0]).potionColor), (race.titleType, race.potionIndex, race.potionColor));
    }

    /// While the last ingredient falls, while it sinks, while the bottle rises, and when it stands there.
    [Theory, InlineData(0), InlineData(0.6f), InlineData(1.6f), InlineData(4)]
    public void Who_leaves_while_it_brews_finds_the_bottle_and_all_ingredients(float seconds)
    {
        Brew(Cat, Face, Skin, Clothes);
        // Four ingredients start the brewing, and from then on the pot takes no more until it is
        // done.
        Assert.False(Pot.Node.Part<Vessel>("potionVessel").canUseVessel);
        Theatre.Play(seconds);
        LeaveAndComeBack();
        Theatre.Play(8);
        var bottle = Assert.IsType<ML_PotionShape>(Assert.Single(All(MyConst.ML_potionShape)));
        Assert.Equal((4, bottle.defScale, true), (bottle.potionInfoList.Count, bottle.localScale, bottle.CanTouch()));
        // A bottle that was still a child of the pot could be lost or moved along with it.
        Assert.False(bottle.Node.IsInside(Pot.Node));
        Assert.Empty(Pot.potionInfoList);
        Assert.True(Pot.Node.Part<Vessel>("potionVessel").canUseVessel);
        // The ingredients are not spent: one of each must be back, neither missing nor doubled.
        foreach (var kind in new[] { Cat, Face, Skin, Clothes }) Assert.True(Assert.Single(All(kind)).CanTouch());
    }

    /// It falls from high up while another finger lets go of the last one just above the brew.
    [Fact]
    public void An_ingredient_may_arrive_after_the_last_one()
    {
        Brew(Cat, Face);
        Theatre.Play(2);
        var pot = Pot.Node.Part<Vessel>("potionVessel");
        // Skin starts six units up and the clothes at the brew itself, so the clothes, put in
        // last, arrive first. The pot must wait for the skin and still make just one bottle.
        foreach (var (kind, height) in new[] { (Skin, 6f), (Clothes, 0) })
        {
            var elem = All(kind)[0];
            elem.pos = pot.pos + new Vector3(0, height, 0);
            pot.InVessel(elem);
        }
        Theatre.Play(4);
        Assert.Single(All(MyConst.ML_potionShape));
    }

    /// <summary>
    /// Gives back the child half a second after the bottle reached its mouth. With the default race
    /// the child is inactive by then and an avatar is in its place; with race 0 nothing changes,
    /// although the bottle holds a skin as well.
    /// </summary>
    static Character Drink(int race = 2)
    {
        var child = Drop((Character)Make(Child), new Vector3(5, -4, -4));
        Theatre.Play(1);
        var bottle = (ML_PotionShape)Make(MyConst.ML_potionShape);
        bottle.SetPotionInfo([new() { titleType = PotionTitleType.racial, potionIndex = race }, new() { titleType = PotionTitleType.skin, potionIndex = 3 }]);
        child.mouthVessel!.InVessel(bottle);
        Theatre.Play(0.5f);
        return child;
    }

    [Theory, InlineData(false), InlineData(true)]
    public void A_drinker_is_somebody_else_for_a_while(bool isCarried)
    {
        var child = Drink();
        var (place, cat) = (child.pos, The<ML_ShapeAvatar>());
        // Flat leaves the depth out of the comparison, since the cat may stand in another layer
        // than the child.
        Assert.Equal((false, MyConst.ML_shape_cat, place.Flat()), (child.Node.IsActive, cat.saveEntity.id.baseId, cat.pos.Flat()));
        Assert.Empty(All(MyConst.ML_potionShape));
        if (isCarried)
        {
            // Moves the cat two units and the expected place with it: the child must reappear
            // where the cat was left, not where it drank.
            Drop(cat, place += new Vector3(-2, 0, 0));
        }
        Theatre.Play(6);
        Assert.Null(Scene.Find<ML_ShapeAvatar>());
        Assert.Equal((true, true, child.defScale), (child.Node.IsActive, child.CanTouch(), child.localScale));
        Assert.True(Vector3.Distance(place, child.pos) < 0.1f, $"{place} {child.pos}");
    }

    [Fact]
    public void The_witch_becomes_what_was_brewed_for_her()
    {
        var (witch, bottle) = (The<ML_Witch>(), (ML_PotionShape)Make(MyConst.ML_potionShape));
        var place = witch.pos;
        // One entry for each kind of title there is, all with index 2, so that every part of her
        // look changes at once.
        bottle.SetPotionInfo([.. Enum.GetValues<PotionTitleType>().Select(kind => new PotionInfo { titleType = kind, potionIndex = 2 })]);
        Drop(bottle, witch.Node.Child("mouth")!);
        Theatre.Play(1);
        var look = The<ML_ShapeAvatar>().Node.GetBelow<Rig>()!;
        // The pictures of all slots are joined into one text, so a part is found whichever slot
        // carries it.
        var pictures = string.Join(" ", look.Slots.Select(slot => look.PictureIn(slot.Slot)));
        Assert.All(["cat_head@honey", "wuguan2_eyes", "yifu2_body", "yifu2_arm"], part => Assert.Contains(part, pictures));
        Theatre.Play(6);
        Assert.Equal((true, place), (witch.Node.IsActive, witch.pos));
    }

    [Fact]
    public void Who_leaves_meanwhile_does_not_lose_the_drinker()
    {
        // Leaves half a second after the drink, while the child itself is hidden, so both the
        // child and its coming change back depend on what was saved.
        var id = Drink().saveEntity.id;
        LeaveAndComeBack();
        Theatre.Play(6);
        Assert.Null(Scene.Find<ML_ShapeAvatar>());
        var drinker = Assert.Single(All(Child), figure => figure.saveEntity.id == id);
        Assert.True(drinker.Node.IsActive && drinker.CanTouch());
    }

    [Fact]
    public void A_potion_that_changes_nobody_is_not_used_up()
    {
        Drink(race: 0);
        Theatre.Play(2);
        var bottle = Assert.Single(All(MyConst.ML_potionShape));
        // The bottle must be out of the mouth again and in full size, ready for somebody else.
        Assert.Equal((true, bottle.defScale, null), (bottle.CanTouch(), bottle.localScale, bottle.parentVessel));
    }

    // The star wheel

    static ML_MagicCircle Wheel => The<ML_MagicCircle>();

    /// And waits until it has shown how to draw.
    internal static void FillWheel(float seconds = 8)
    {
        // One red gem for each slot of the wheel; there are six, as the later counts show.
        foreach (var slot in Wheel.Node.GetAllBelow<MC_OreVessel>()) Drop(Make(MyConst.oreStone_red), slot.Node);
        // Eight seconds outlast the demonstration. A test that wants to draw during it passes
        // less.
        Theatre.Play(seconds);
    }

    /// One finger, from point to point; a dot between them lifts it.
    internal static void Draw(string points)
    {
        // Worked out afresh at each call, because the place on the screen changes when the camera
        // moves.
        Vector2 At(char point) => Camera.Main.WorldToScreen(Wheel.Node.Child($"point_{point}")!.Position.Flat());
        // The wheel has to be in view before the points are turned into screen places.
        MoveCam.Instance.GoTo(Wheel.pos.X);
        Theatre.Step();
        // "0240" is one stroke from 0 to 2 to 4 and back to 0; "02.24.40" draws the same lines in
        // three strokes with the finger lifted between.
        foreach (var stroke in points.Split('.'))
        {
            Fingers.Press(0, At(stroke[0]));
            Theatre.Step();
            // Every line is cut into twenty small moves with a step after each, so the finger
            // passes along it and does not jump from point to point.
            for (var i = 1; i < stroke.Length; i++)
                for (var step = 1; step <= 20; step++)
                {
                    Fingers.Move(0, Vector2.Lerp(At(stroke[i - 1]), At(stroke[i]), step / 20f));
                    Theatre.Step();
                }
            Fingers.Release(0);
            Theatre.Step();
        }
    }

    /// In one stroke, in three, backwards; and with a line that belongs to no figure.
    [Theory, InlineData("0240", true), InlineData("02.24.40", true), InlineData("42.04.20", true), InlineData("024.23", false), InlineData("02", false)]
    public void A_known_figure_is_worth_something(string points, bool isKnown)
    {
        FillWheel();
        // What counts is the set of lines: the triangle 0, 2, 4 is known in any order and
        // direction, but 24 with a stray 23 is not, nor is 02 alone.
        Draw(points);
        Theatre.Play(4);
        var slab = All(MyConst.mudSlab_hat);
        Assert.Equal(isKnown ? 1 : 0, slab.Count);
        // A known figure uses up all six gems, while an unknown one leaves them for another try.
        Assert.Equal(isKnown ? 0 : 6, All(MyConst.oreStone_red).Count);
        if (isKnown) Assert.NotNull(RoomFinger.PointOn(slab[0].Node));
        Assert.Equal(!isKnown, Wheel.voiceBtn.soundType == SoundType.c_clickMagicCircle);
    }

    /// Left when it lies there, and once while it grows.
    [Theory, InlineData("0240", 3267, 5), InlineData("14.42.25.51", MyConst.floorClothesId, 5), InlineData("01.13.35.50", 2525, 5), InlineData("03.31.05.54", 2529, 1.5f)]
    public void Every_figure_gives_something_that_can_be_taken_beside_the_wheel(string points, int reward, float seconds)
    {
        FillWheel();
        // The lane may already hold things of this kind, so the reward is the one whose id is not
        // in this list.
        var before = All(reward).ConvertAll(thing => thing.saveEntity.id);
        void IsBesideTheWheel()
        {
            var given = Assert.Single(All(reward), thing => !before.Contains(thing.saveEntity.id));
            Assert.NotNull(RoomFinger.PointOn(given.Node));
            Assert.Equal(Wheel.pos.X, given.pos.X, 4.5f);
            // A reward lying on a slot would be in the way of the next gem there.
            Assert.DoesNotContain(Wheel.Node.GetAllBelow<MC_OreVessel>(), slot => given.this_Coll2D!.Contains(slot.this_Coll2D!.Bounds.Centre));
        }
        Draw(points);
        Theatre.Play(seconds);
        // After 1.5 seconds the reward is still growing, so that case is checked only after coming
        // back.
        if (seconds > 3) IsBesideTheWheel();
        LeaveAndComeBack();
        IsBesideTheWheel();
    }

    [Fact]
    public void Who_draws_while_the_wheel_still_shows_how_does_not_push_the_view_away()
    {
        // Shorter than the demonstration, so the first drawing falls into it.
        FillWheel(1.5f);
        Draw("0240");
        Assert.Equal(Wheel.pos.X, Camera.Main.Node.Position.X, 0.01f);
        Theatre.Play(6);
        // Drawing during the demonstration earns nothing, but it must not spoil the wheel either:
        // the same figure counts right afterwards.
        Assert.Empty(All(MyConst.mudSlab_hat));
        Draw("0240");
        Theatre.Play(4);
        Assert.Single(All(MyConst.mudSlab_hat));
    }

    /// While the gems fade, while the reward grows, when it has landed.
    [Theory, InlineData(0.2f), InlineData(1.5f), InlineData(4)]
    public void Who_leaves_keeps_the_reward_and_finds_the_wheel_empty(float seconds)
    {
        FillWheel();
        Draw("0240");
        Theatre.Play(seconds);
        LeaveAndComeBack();
        var slab = Assert.Single(All(MyConst.mudSlab_hat));
        Assert.Equal((slab.defScale, true), (slab.localScale, slab.CanTouch()));
        Assert.Empty(All(MyConst.oreStone_red));
        FillWheel();
        // The gems of the first round faded away. New ones must be fully visible and not take over
        // that fading.
        Assert.All(All(MyConst.oreStone_red), gem => Assert.Equal(1, gem.Node.Get<Sprite>()!.Alpha));
        Draw("0240");
        Theatre.Play(4);
        // The second drawing uses up its gems again, yet there is still only one slab.
        Assert.Single(All(MyConst.mudSlab_hat));
        Assert.Empty(All(MyConst.oreStone_red));
    }

    // The house that turns over

    [Fact]
    public void Who_stands_in_the_house_is_as_big_when_the_child_comes_back()
    {
        var doll = Drop(Named("nest_doll"), The<ML_InvertRoom>().Node.Child("ground")!);
        Theatre.Play(2);
        // Scale and place are compared exactly, so a scale of the house that was applied once more
        // on loading would show.
        var (scale, place) = (doll.localScale, doll.pos);
        LeaveAndComeBack();
        doll = Named("nest_doll");
        Assert.Equal(("ground", scale, place), (doll.parentVessel?.Node.Name, doll.localScale, doll.pos));
    }

    [Fact]
    public void When_no_gear_is_missing_the_lever_turns_the_house_over()
    {
        var (house, lever) = (The<ML_InvertRoom>(), Place("topsy_house/lever_foot/lever").Get<MyCollButton>()!);
        Drop(All(LargeGear)[0], Place("topsy_house/gears/large_slot"));
        Drop(All(SmallGear)[0], Place("topsy_house/gears/small_slot1"));
        Theatre.Play(5);
        // Two of the three gears are in, and that is not enough for the lever.
        Assert.False(lever.canClick);
        Drop(All(MiddleGear)[0], Place("topsy_house/gears/small_slot2"));
        Theatre.Play(5);
        var toy = Drop(Make(9504), house.Node.Child("ground")!);
        Theatre.Play(1);
        Tap(lever.Node);
        Theatre.Play(2);
        // The house is turned by mirroring it, with a vertical scale of -1, which also affects
        // everything standing in it.
        Assert.Equal((true, -1), (house.isInvert, house.Node.LocalScale.Y));
        // The toy is picked up in the mirrored house and carried out. It must then be upright and
        // in its own size, with nothing left of the house's scale.
        Fingers.Press(0, Show(toy.Node));
        Theatre.Step();
        Fingers.Move(0, new(700, 90));
        Theatre.Play(0.5f);
        Fingers.Release(0);
        Theatre.Play(2);
        Assert.Equal((Vector3.One, 0), (toy.Node.WorldScale, toy.Node.Turn));

        LeaveAndComeBack();
        // That the house stood on its head is not kept, but the gears are, so the lever works at
        // once.
        Assert.Equal((false, 1), (The<ML_InvertRoom>().isInvert, The<ML_InvertRoom>().Node.LocalScale.Y));
        Assert.True(Place("topsy_house/lever_foot/lever").Get<MyCollButton>()!.canClick);
    }

    // Small wonders

    [Fact]
    public void The_key_is_free_when_the_last_scrap_is_gone()
    {
        var (chair, key) = (The<ML_KeyChair>(), Named("key_star"));
        // Four of the five scraps, so that one still holds the key.
        foreach (var scrap in chair.paperScraps.Take(4)) scrap.ToSuction();
        Assert.False(key.canTouch);
        LeaveAndComeBack();
        (chair, key) = (The<ML_KeyChair>(), Named("key_star"));
        Assert.Equal((1, false), (chair.Node.GetAllBelow<ML_PaperScrap>().Count, key.canTouch));
        // The index is still 4 although the other scraps are gone: the list keeps their places
        // after loading.
        chair.paperScraps[4].ToSuction();
        Assert.NotNull(RoomFinger.PointOn(key.Node));
    }

    /// As the chair's thought has it.
    [Fact]
    public void Whoever_brings_the_vacuum_bag_quickly_and_lets_go_has_cleaned_the_chair()
    {
        var chair = The<ML_KeyChair>();
        var bag = Drop(Make(MyConst.prop_vacuum), chair.pos + new Vector3(-3, -1, 0));
        Theatre.Play(1);
        Fingers.Press(0, Show(bag.Node));
        Theatre.Step();
        // One single jump onto the chair and 0.15 seconds there, far less than the cleaning needs.
        // Letting go must clean the rest.
        Fingers.Move(0, Camera.Main.WorldToScreen(chair.Node.Get<Collider>()!.Bounds.Centre));
        Theatre.Play(0.15f);
        Fingers.Release(0);
        Theatre.Play(1);
        Assert.DoesNotContain(false, chair.paperScrapCleanList);
    }

    [Fact]
    public void The_owl_lays_its_egg_on_the_third_flight_and_only_once()
    {
        void Fly()
        {
            var owl = The<ML_Plumet>();
            var perch = owl.Node.Parent;
            Tap(owl.Node);
            Theatre.Play(8);
            Assert.NotEqual(perch, owl.Node.Parent);
            Assert.True(owl.canClick);
        }
        // Four flights: the egg comes on the third, and the fourth must not bring another.
        for (var i = 0; i < 4; i++) Fly();
        Assert.NotNull(RoomFinger.PointOn(Assert.Single(All(MyConst.petFairyEgg_12)).Node));
        // The name is kept, because the perch node itself is a new object after loading.
        var perch = The<ML_Plumet>().Node.Parent!.Name;
        LeaveAndComeBack();
        Assert.Equal(perch, The<ML_Plumet>().Node.Parent!.Name);
        // Three more flights after loading would lay a second egg if only the count and not the
        // egg were remembered.
        for (var i = 0; i < 3; i++) Fly();
        Assert.Single(All(MyConst.petFairyEgg_12));

        Go("SelectRoom");
        // Done from the room selection, while the lane is not open. Afterwards the egg is gone and
        // three flights earn one again.
        SaveManager.Instance.ResetRoomData();
        Go("MagicLane");
        Assert.Empty(All(MyConst.petFairyEgg_12));
        for (var i = 0; i < 3; i++) Fly();
        Assert.Single(All(MyConst.petFairyEgg_12));
    }

    /// Left while it carries them, or not.
    [Theory, InlineData(0.5f), InlineData(6)]
    public void What_was_posted_in_the_store_comes_with_the_owl(float seconds)
    {
        Go("HunterStore");
        var letter = Make(MyConst.HS_letter_01);
        var before = All(MyConst.HS_letter_01).Count;
        // Puts the letter straight into the travelling vessel, without the letter box and the
        // store's owl; the restart then shows that it is saved there.
        ModuleManager.Instance.movingVesselModule!.AddInMovingVessel(letter);
        Restart();
        Go("MagicLane");
        Theatre.Play(seconds);
        // Half a second is within the flight. The letter must then be delivered by the loading,
        // once and in full size.
        if (seconds < 1) LeaveAndComeBack();
        letter = Assert.Single(All(MyConst.HS_letter_01));
        Assert.Equal((true, letter.defScale), (letter.CanTouch(), letter.localScale));
        Assert.NotNull(RoomFinger.PointOn(letter.Node));
        Assert.True(The<ML_Plumet>().canClick);
    }

    [Fact]
    public void Sniffers_fetch_the_coins_that_people_lose()
    {
        var child = Drop(Make(Child), new Vector3(44, -4, -4));
        Theatre.Play(60);
        // Coins that come back by themselves belong to the room and may stay; lost ones must all
        // have been fetched within the minute.
        Assert.DoesNotContain(All(MyConst.ML_coin), coin => !coin.ComesBack);
        LeaveAndComeBack();
        Drop(Make(MyConst.ML_coin), Place("sniff_house/sniffPoint"));
        Theatre.Play(1.5f);
        Assert.Contains(Scene.FindAll<ML_Sniff>(), sniff => sniff.Node.IsActive);
    }

    [Fact]
    public void A_star_falls_at_every_tap_on_the_night_sky()
    {
        static List<Move_Star> Stars() => Scene.FindAll<Move_Star>();
        foreach (var x in new[] { 300, 700 })
        {
            Fingers.Press(0, new(x, 1010));
            Theatre.Play(0.1f);
            Fingers.Release(0);
            Theatre.Play(0.1f);
        }
        // The heights are noted early, so that a moment later each star can be compared with
        // itself, in the same order.
        var heights = Stars().ConvertAll(star => star.Node.Position.Y);
        Theatre.Play(0.2f);
        Assert.Equal(2, heights.Count);
        Assert.All(Stars().Zip(heights), fall => Assert.True(fall.First.Node.Position.Y < fall.Second && fall.First.Node.LocalScale.X > 0.3f));
        Theatre.Play(2);
        // Stars are passing things and must clear themselves away.
        Assert.Empty(Stars());
    }

    [Fact]
    public void A_present_is_unpacked_once()
    {
        Assert.Empty(All(9501));
        Tap(The<ML_LaneGift>().Node);
        Theatre.Play(2);
        LeaveAndComeBack();
        // The present itself remains, but what was in it must be there just once.
        Assert.Single(Scene.FindAll<ML_LaneGift>());
        Assert.NotNull(RoomFinger.PointOn(Assert.Single(All(9501)).Node));
    }

    [Fact]
    public void A_fairy_taken_from_a_roof_stays_with_the_child_and_no_other_of_her_kind_comes()
    {
        while (Guest() is null) Theatre.Play(1);
        var fairy = Guest()!;
        Theatre.Play(1);
        // The base id names her kind and the whole id this very fairy; both are needed below.
        var id = fairy.saveEntity.id;
        Drop(fairy, new Vector3(44, -3, -3));
        Theatre.Play(1);
        LeaveAndComeBack();
        Assert.Contains(All(id.baseId), one => one.saveEntity.id == id);
        // Two minutes in steps of two seconds, long enough for several guests, none of whom may be
        // of her kind while she is in the lane.
        for (var i = 0; i < 60; i++)
        {
            Theatre.Play(2);
            Assert.NotEqual(id.baseId, Guest()?.saveEntity.id.baseId);
        }
    }

    /// <summary>
    /// The first fairy sitting on any of the roof points, or null when all are empty; the tests
    /// play on until there is one.
    /// </summary>
    static LittleFairy? Guest() => The<MagicLane>().fairyPointVessels.SelectMany(point => point.childGoodss).OfType<LittleFairy>().FirstOrDefault();

    [Fact]
    public void A_fairy_that_is_only_tapped_sits_down_again_and_flies_on()
    {
        while (Guest() is null) Theatre.Play(1);
        var fairy = Guest()!;
        Theatre.Play(1);
        Tap(fairy.Node);
        Theatre.Play(1);
        // A tap lifts her for a moment only: after a second the same fairy must be on a roof point
        // again.
        Assert.Equal(fairy, Guest());
        Theatre.Play(8);
        // She has left the lane altogether, not just her seat.
        Assert.Empty(All(fairy.saveEntity.id.baseId));
        Assert.Null(Guest());
    }

    [Fact]
    public void The_cash_register_stays_open()
    {
        // Looked up at each use, so it also finds the new register after coming back.
        static OpenCloseShelf Till() => The<ML_JokeCashRegister>().Node.Get<OpenCloseShelf>()!;
        Tap(Till().Node);
        Assert.True(Till().isOpened);
        LeaveAndComeBack();
        // The state and the picture are checked separately, since a loaded shelf could count as
        // open and still look shut.
        Assert.True(Till().isOpened && Till().Node.Child("Opened")!.IsOn);
    }
}
