/*
 * Plays the fairy island through as a child would: things are made or looked up, let go at a
 * place, tapped or dragged, and then time is run on and the room is asked what came of it.
 * Outcomes hang on how much time has passed, so the seconds played and the order of the steps
 * belong to what is tested. Many tests leave the room, restart or go elsewhere in the middle, to
 * see that what was begun is saved and taken up again. After a return they look their objects up
 * anew, mostly through the small properties, and compare by id, name, picture or place.
 */
using System.Numerics;
using Mossmere.Stage;

namespace Mossmere.Game.Tests;

/// The fairy island as it is shipped.
public sealed class FairyIslandTests() : ShippedRoom("FairyIsland")
{
    /// <summary>
    /// Base ids, as Make takes them and saveEntity.id.baseId gives them back. The first two are
    /// friends, the others are poured into the pool.
    /// </summary>
    const int Human = 1011, Animal = 1211, Star = 6510, Heart = 6511, Orc = 6513, Person = 6514, Beast = 6515;
    /// <summary>
    /// Sprout, Young and Sunflowers or Moonflowers are the ids that one bed shows in turn while its
    /// plant grows.
    /// </summary>
    const int SunBag = 6502, MoonBag = 6505, LooseSun = 6506, LooseBell = 6507, Sprout = 6020, Young = 6021, Sunflowers = 6022, Moonflowers = 6025;
    /// <summary>
    /// The first three are laid on the waterfall's stones, in just this order.
    /// </summary>
    const int Sun = 6520, Bell = 6521, Love = 6522, Moonflower = 6523;
    /// <summary>
    /// An egg and the fairy out of it have different ids, so a test can count them apart and see
    /// one take the place of the other.
    /// </summary>
    const int FoxEgg = 3204, PuffMouseEgg = 3205, PuffMouse = 2555, LilyFrogEgg = 3212, LilyFrog = 2562, BeeBearEgg = 3203, BeeBear = 2553;

    /// <summary>
    /// Lets a second and a half pass after the drop. A test that has to look or leave sooner must
    /// call Drop itself, as the one with the turning key does.
    /// </summary>
    static void LetGo(Goods goods, Vector3 place)
    {
        Drop(goods, place);
        Theatre.Play(1.5f);
    }

    static Vector3 Above(Component place) => place.Node.Position + new Vector3(0, 0.3f, 0);
    /// A child lays the middle of a thing on the picture, so that its foot is below.
    static Vector3 MiddleOn(Component place, float below) => place.Node.Position - new Vector3(0, below, 0);

    // Potions

    static FI_PoolVessel Pool => The<FI_PoolVessel>();
    /// <summary>
    /// Hands the bottle straight to the pool, with no drag and no time passing here. An id that is
    /// no potion fails at the cast.
    /// </summary>
    static void Pour(int bottle) => Pool.PotionWork((FairyIslandCtrl.IFIPotion)Make(bottle));
    /// <summary>
    /// Single asks for exactly one friend in the water, so this also fails when a change of shape
    /// leaves the old body behind or loses the bather. Other things in the pool are passed over.
    /// </summary>
    static int Bather => Pool.childGoodss.Single(goods => goods is IChara).saveEntity.id.baseId;
    static List<FI_BottleEffect> Effects => Scene.FindAll<FI_BottleEffect>();

    [Fact]
    public void Whoever_bathes_in_a_potion_takes_its_shape()
    {
        LetGo(Make(Human), Above(Pool));
        Assert.Equal(Human, Bather);
        Pour(Beast);
        Assert.Equal(Animal, Bather);
        Pour(Person);
        Assert.Equal(Human, Bather);
        Pour(Orc);
        // The orc is known by the shape type in its config entry, where the other two are known by
        // their ids.
        Assert.Equal(CharaShapeType.orc, ((CharaConfigModel)ConfigManager.Instance.GetConfigModelItem(Bather)!).shapeType);
    }

    [Fact]
    public void A_little_friend_whose_middle_is_let_go_on_the_leaf_boat_sits_in_it()
    {
        var boat = Room.Part<Toys>("place/pool/float/leaf_boat");
        var friend = boat.Node.FindChild("deck")!.GetBelow<LittleFairy>()!;
        // The friend is found on the deck, so it is taken off first; otherwise the last check
        // would hold without any drop.
        LetGo(friend, new(5, -3, 0));
        LetGo(friend, MiddleOn(boat, 0.3f));
        Assert.True(friend.Node.IsInside(boat.Node));
    }

    [Fact]
    public void A_potion_shines_over_the_bathers_heads_and_is_still_in_the_pool_after_a_journey()
    {
        // Poured while nobody has been put in yet: whoever comes later must still get the effect.
        Pour(Star);
        LetGo(Make(Human), Above(Pool));
        var stars = Assert.Single(Effects);
        // The second potion takes the place of the first. Three seconds on there is again one
        // effect, but with another base id.
        Pour(Heart);
        Theatre.Play(3);
        var hearts = Assert.Single(Effects);
        Assert.NotEqual(stars.saveEntity.id.baseId, hearts.saveEntity.id.baseId);
        // Out of the water the effect ends, here within the eight and a half seconds that LetGo
        // and Play make together.
        LetGo(Pool.childGoodss.Single(goods => goods is IHuman), Pool.pos + new Vector3(6, 0, 0));
        Theatre.Play(7);
        Assert.Empty(Effects);

        // The picture of the water is remembered before leaving. The same picture afterwards, and
        // an effect over a new bather with nothing more poured, show that the potion itself was
        // kept.
        var water = Pool.waterSR!.Picture;
        LeaveAndComeBack();
        Assert.Equal(water, Pool.waterSR!.Picture);
        LetGo(Make(Human), Above(Pool));
        Assert.Single(Effects);
    }

    // Eggs

    static HatchFairyEgg Bed => The<HatchFairyEgg>();

    /// At once, while the leaves open, while the flowers do, while the fairy rises, while the bed tidies itself, and afterwards.
    [Theory, InlineData(0), InlineData(0.6f), InlineData(2), InlineData(4.5f), InlineData(6), InlineData(8), InlineData(14)]
    public void An_egg_in_the_bed_becomes_a_fairy_whenever_one_leaves(float seconds)
    {
        LetGo(Named("leaf_fox"), MiddleOn(Bed.fairyEggVessel, 0.7f));
        Theatre.Play(seconds);
        LeaveAndComeBack();
        Assert.DoesNotContain(All(FoxEgg), egg => egg is PetFairyEgg);
        // Whenever the room was left, one fairy who can be saved must stand for the egg. She is
        // known by the egg id she carries, and a finger must find a point on her.
        var fairy = Assert.Single(Scene.FindAll<PetFairy>(), fairy => fairy.saveEntity.canBeSaved && fairy.eggId.baseId == FoxEgg);
        Assert.NotNull(RoomFinger.PointOn(fairy.Node));

        // A second egg shows that the bed is free again after the return.
        LetGo(Named("bee_bear"), Above(Bed.fairyEggVessel));
        Theatre.Play(8);
        // Three are the two hatched here and the lily frog, who is in the room from the start.
        Assert.Equal(3, Scene.FindAll<PetFairy>().Count(fairy => fairy.saveEntity.canBeSaved));
        // The first fairy has to be off the flower, since the next one comes out there and is
        // looked for alone below.
        Assert.NotEqual(Bed.flower.crePointVessel, fairy.parentVessel);

        GameUI.Instance.HideAllUI();
        Theatre.Play(1);
        var hatched = Assert.Single(Bed.flower.crePointVessel.childGoodss);
        Tap(hatched.Node);
        Theatre.Play(2);
        Assert.NotNull(RoomFinger.PointOn(hatched.Node));
    }

    /// Left while the egg grows, and afterwards.
    [Theory, InlineData(0.5f), InlineData(2)]
    public void The_tree_gives_an_egg_for_a_film_when_it_has_none_left(float seconds)
    {
        var vortex = The<FI_TreeVortex>();
        Assert.False(vortex.adsBtn.Node.IsOn);
        // The tree's one egg is taken away, because the button for a film is off while it hangs
        // there.
        LetGo(vortex.childGoodss.Single(), vortex.pos + new Vector3(2, -3, 0));
        GameUI.Instance.HideAllUI();
        var before = Eggs.Count;
        Tap(vortex.adsBtn.Node);
        // Goes on step by step until one more egg is counted, so that the seconds of the theory
        // run from that moment and not from the tap. The limit of 1000 steps ends the wait if no
        // egg comes, and the count below then fails.
        for (var left = 1000; Eggs.Count == before && left > 0; left--) Theatre.Step();
        Assert.False(vortex.adsBtn.Node.IsOn);
        Theatre.Play(seconds);
        LeaveAndComeBack();
        Assert.Equal(before + 1, Eggs.Count);
        Assert.All(Eggs, egg => Assert.NotNull(RoomFinger.PointOn(egg.Node)));
        Assert.True(The<FI_TreeVortex>().adsBtn.Node.IsOn);
    }

    /// <summary>
    /// Leaves out eggs that are not saved and those lying in the drawer, so that the count before
    /// and after is of eggs in the room.
    /// </summary>
    static List<PetFairyEgg> Eggs => Scene.FindAll<PetFairyEgg>().FindAll(egg => egg.saveEntity.canBeSaved && !egg.Node.IsInside(BanShi.Instance.Node));

    /// <summary>
    /// Asks for exactly one mouse and looks her up at each use, so it still finds her after her
    /// friend has changed shape or the room has changed.
    /// </summary>
    static PetFairy Mouse => Assert.IsType<PetFairy>(Assert.Single(All(PuffMouse)));

    /// Hatched from a won egg; beside a friend or alone.
    static void HatchMouse(Goods? friend = null)
    {
        var mouse = Make(PuffMouse);
        if (friend is null) LetGo(mouse, new(5, -3, 0));
        else friend.Node.GetBelow<CharaPetFairyVessel>()!.InVessel(mouse);
        // Set once she is in the room, since Mouse looks for her there. Three seconds spare the
        // wait for the full span, which the tests below find to be close to 300.
        Mouse.LeaveTime = TimeSpan.FromSeconds(3);
    }

    /// Watched to the end, or left while she flies; what happens to her friend meanwhile is all the same.
    [Theory, InlineData(false, false, 10), InlineData(true, false, 10), InlineData(true, true, 10), InlineData(false, false, 5), InlineData(true, false, 5)]
    public void A_hungry_fairy_leaves_one_egg_where_she_was(bool hasFriend, bool isPutAway, float seconds)
    {
        var friend = hasFriend ? Drop(Make(Human), new(5, -4, 0)) : null;
        HatchMouse(friend);
        // Four seconds outlast the three she was given, so she is already leaving when her friend
        // is put into the drawer.
        Theatre.Play(4);
        if (isPutAway) BanShi.Instance.bagBanVessel.PutInBagBan(friend!);
        // The seconds of the theory count from the hatching: 10 leaves six more to watch, 5 only
        // one, so that the restart comes while she flies.
        Theatre.Play(seconds - 4);
        // The second restart would show an egg that is laid again at each loading, or one that was
        // not saved.
        for (var visit = 0; visit < 2; visit++)
        {
            Restart();
            Assert.Empty(All(PuffMouse));
            var egg = Assert.Single(All(PuffMouseEgg));
            Assert.NotNull(RoomFinger.PointOn(egg.Node));
            // Alone or with a friend she was put at X = 5, so the egg must lie within two and a
            // half of it.
            Assert.Equal(5, egg.pos.X, 2.5f);
        }
    }

    /// One of the first day comes back herself, and an egg to its first place.
    [Fact]
    public void A_fairy_who_has_a_first_place_leaves_nothing_else()
    {
        var (frog, egg) = ((PetFairy)Named("lily_frog"), Named("bee_bear"));
        // Kept before the egg is moved, as the place to which an egg has to come back.
        var place = egg.pos;
        LetGo(egg, Above(Bed.fairyEggVessel));
        Theatre.Play(8);
        GameUI.Instance.HideAllUI();
        frog.FlyAway();
        ((PetFairy)Assert.Single(All(BeeBear))).FlyAway();
        // Time for both to fly off and for their first places to be filled: the frog is there
        // herself without an egg, while the bee bear is gone and her egg lies at its old X.
        Theatre.Play(12);
        Assert.Single(All(LilyFrog));
        Assert.Empty(All(LilyFrogEgg).Concat(All(BeeBear)));
        Assert.Equal(place.X, Assert.Single(All(BeeBearEgg)).pos.X, 0.1f);
    }

    /// Her friend is an animal, or in the drawer of another room.
    [Fact]
    public void Where_nobody_can_feed_a_fairy_her_minutes_begin_anew()
    {
        var friend = Drop(Make(Human), new(5, -4, 0));
        HatchMouse(friend);
        // The change of shape gives back another object, so from here on the test works with that
        // one and no longer with friend.
        var animal = CharaShapeCtrl.SwitchShape(friend, CharaShapeType.animal, null)!;
        // Five seconds are more than her three, yet she stays. Her time has run out and begun
        // again, so with a full span of 300 about 298 are left.
        Theatre.Play(5);
        CharaShapeCtrl.SwitchShape(animal, CharaShapeType.human, null);
        Assert.InRange(Mouse.LeaveTime.TotalSeconds, 295, 300);
        Mouse.LeaveTime = TimeSpan.FromSeconds(3);
        Go("Castle");
        Theatre.Play(5);
        Assert.InRange(Mouse.LeaveTime.TotalSeconds, 295, 300);
    }

    /// Else whoever often looks into the book need never feed her.
    [Fact]
    public void Behind_a_panel_a_fairys_minutes_go_on_but_do_not_end()
    {
        HatchMouse();
        GameUI.Instance.ShowUI(UIPanelEnum.UI_HandBook);
        // Half of her three seconds is gone, which shows that the open panel does not stop the
        // count.
        Theatre.Play(1.5f);
        Assert.InRange(Mouse.LeaveTime.TotalSeconds, 1, 2);
        // Four and a half seconds in all pass the end by one and a half. Instead of flying off she
        // begins a new span, of which about 298.5 are left.
        Theatre.Play(3);
        Assert.InRange(Mouse.LeaveTime.TotalSeconds, 295, 300);
    }

    // Plants

    static Aut_FlowerLand Land => Scene.FindAll<Aut_FlowerLand>()[0];
    /// <summary>
    /// Read anew at each use, so that a check sees what stands in the bed now and not an earlier
    /// stage.
    /// </summary>
    static Aut_Flower Plant => Land.Node.GetBelow<Aut_Flower>()!;
    static int Grown => Plant.saveEntity.id.baseId;

    /// A sunflower gives its blossoms one by one, a moonflower all at once.
    [Theory, InlineData(SunBag, Sunflowers, Sun, 3), InlineData(MoonBag, Moonflowers, Moonflower, 1)]
    public void A_seed_that_is_watered_twice_blooms_and_every_blossom_can_be_picked(int bag, int plant, int blossom, int taps)
    {
        Land.SeedingFlower(bag);
        Theatre.Play(1);
        Assert.Equal(Sprout, Grown);
        // Two waterings and 32 seconds make the sprout a young plant; one more and 47 seconds
        // bring it to bloom.
        Land.Water();
        Land.Water();
        Theatre.Play(32);
        Assert.Equal(Young, Grown);
        Land.Water();
        Theatre.Play(47);
        Assert.Equal(plant, Grown);
        for (var picked = 1; picked <= taps; picked++)
        {
            // Takes the first part that can still be touched, so each round goes to a blossom not
            // yet picked.
            Tap(Plant.Node.GetAllBelow<DragToCreateSth>().First(part => part.canTouch).Node);
            // Three blossoms come in the end. With three taps the sum gives 1, 2, 3; with one tap
            // it gives 3 at once. It multiplies before dividing, since picked / taps alone would
            // be 0 for the first two.
            Assert.Equal(3 * picked / taps, All(blossom).Count);
        }
        Assert.Equal(FlowerStates.nothing, Land.nowStates);
    }

    /// Minutes that the clock on the wall moved on meanwhile, and what stands there then.
    [Theory, InlineData(0, Sprout, 21), InlineData(3 * 24 * 60, Young, 0), InlineData(-3 * 24 * 60, Sprout, 21)]
    public void Plants_grow_by_the_clock_on_the_wall(int minutes, int found, int secondsLeft)
    {
        Land.SeedingFlower(SunBag);
        Theatre.Play(1);
        Land.Water();
        // The clock is moved while the child is in another room, so the growth has to be worked
        // out on coming back.
        Go("SelectRoom");
        Clock.SetDate(Clock.UtcNow.AddMinutes(minutes));
        Go("FairyIsland");
        Theatre.Play(0.5f);
        Assert.Equal(found, Grown);
        // Three days forward the plant is already young and nothing more is waited for. Three days
        // back it is still a sprout, and needs the same 21 seconds as with the clock untouched.
        Theatre.Play(secondsLeft);
        Assert.Equal((Young, false), (Grown, Land.IsCding));
    }

    [Fact]
    public void A_loose_seed_grows_in_a_bed_is_eaten_in_the_marsh_and_fades_elsewhere()
    {
        LetGo(Make(LooseSun), Above(Land));
        Assert.Equal(FlowerStates.seeding, Land.nowStates);
        Theatre.Play(30);
        Assert.Empty(All(LooseSun));
        // Beside the bed the seed is still there after LetGo's second and a half, and gone eleven
        // seconds later.
        LetGo(Make(LooseSun), Land.pos + new Vector3(-3, -1, 0));
        Assert.Single(All(LooseSun));
        Theatre.Play(11);
        Assert.Empty(All(LooseSun));
    }

    // The marsh

    /// High in the air, and with the bag right before the mud: pixels from the top.
    [Theory, InlineData(300), InlineData(900)]
    public void Seeds_that_are_poured_over_the_marsh_fall_into_the_mud(int fromTop)
    {
        var marsh = The<FI_PathFindVessel>();
        // The finger presses the bag and stays down until the release below, while the camera
        // travels on to the marsh.
        Fingers.Press(0, Show(Named("seeds_bell").Node));
        Theatre.Play(0.1f);
        MoveCam.Instance.GoTo(marsh.pos.X);
        Theatre.Step();
        // Worked out only after the camera has moved, because a place on the screen depends on
        // where it looks. Y counts from the bottom, so the distance from the top is taken from the
        // height of the screen.
        Fingers.Move(0, RoomFinger.PlaceOf(marsh.Node) with { Y = Camera.ScreenHeight - fromTop });
        Theatre.Play(3);
        Assert.InRange(All(LooseBell).Count, 10, 20);
        Assert.All(All(LooseBell), seed => Assert.Same(marsh, seed.parentVessel));
        Fingers.Release(0);
        Theatre.Play(0.1f);
        // A seed may still be falling, so the height noted is the one where its fall ends, and
        // after the return it must lie there. The saved id is the key, as it outlasts the visit.
        var heights = All(LooseBell).ToDictionary(seed => seed.saveEntity.id, seed => seed.endlocalPos.Y);
        LeaveAndComeBack();
        Assert.All(All(LooseBell), seed => Assert.Equal(heights[seed.saveEntity.id], seed.localPos.Y, 0.01f));
    }

    [Fact]
    public void The_bird_comes_for_seeds_and_sits_on_its_perch_again()
    {
        var (bird, marsh) = (The<FI_SeedEater_Bird>(), The<FI_PathFindVessel>());
        var perch = bird.parentVessel;
        // Within a second she has left the perch for the marsh, so the room is then left in the
        // middle of her meal.
        Theatre.Play(1);
        Assert.Equal(marsh, bird.parentVessel);
        LeaveAndComeBack();
        Theatre.Play(25);
        Assert.DoesNotContain(marsh.childGoodss, goods => goods is FI_SpillSeed);
        Assert.NotNull(perch);
        // Compared by the name of the node, because perch belongs to the visit before.
        Assert.Equal("top", The<FI_SeedEater_Bird>().parentVessel?.Node.Name);
    }

    [Fact]
    public void The_bird_comes_down_beside_its_perch_when_a_friend_sits_there()
    {
        var (bird, friend, perch) = (The<FI_SeedEater_Bird>(), Make(Animal), Room.FindChild("bird_perch")!.Part<Vessel>("top"));
        Theatre.Play(1);
        // Her place is taken while she is away at the marsh.
        perch.InVessel(friend);
        Theatre.Play(25);
        // The friend keeps the perch and the bird sits in no vessel, but she must still be within
        // reach of a finger.
        Assert.Equal((perch, null), (friend.parentVessel, bird.parentVessel));
        Assert.NotNull(RoomFinger.PointOn(bird.Node));
        // The first round checks before leaving, the next two after a return, so a wrong saved
        // place that shows only at the second loading is found too.
        for (var visit = 0; visit < 3; visit++)
        {
            (bird, perch) = (The<FI_SeedEater_Bird>(), Room.FindChild("bird_perch")!.Part<Vessel>("top"));
            Assert.Equal(Animal, Assert.Single(perch.childGoodss).saveEntity.id.baseId);
            Assert.True(bird.pos.Y < perch.pos.Y - 1, $"{bird.pos}");
            LeaveAndComeBack();
        }
    }

    [Fact]
    public void Who_steps_into_the_mud_sinks_waves_and_can_be_pulled_out()
    {
        var (person, marsh) = ((Character)Make(Human), The<FI_PathFindVessel>());
        LetGo(person, Above(marsh));
        Assert.Equal(marsh, person.parentVessel);
        // Measured after LetGo has let the person come to rest, so the difference below is the
        // sinking alone.
        var ground = person.pos.Y;
        Theatre.Play(12);
        Assert.True(person.pos.Y < ground - 0.5f);
        Assert.False(person.lHandVessel!.canUseVessel);
        // Eight units to the left is out of the mud. The hand can hold things again, and the arm
        // that waved is back within a degree of its rest.
        LetGo(person, marsh.pos + new Vector3(-8, 0, 0));
        Theatre.Play(1);
        Assert.True(person.lHandVessel.canUseVessel);
        Assert.Equal(0, person.lArmTf!.LocalTurn, 1f);
    }

    // Flowers open the cave, its key opens the cages

    [Fact]
    public void Three_flowers_raise_the_waterfall_and_the_key_behind_it_opens_the_cages()
    {
        var (fall, cage) = (The<FI_WaterFall>(), Scene.FindAll<FI_Cage>()[0]);
        Assert.False(fall.waterCaveVessel.IsActive);
        // Zip pairs stones and flowers by their order: the sun goes on the first, the bell on the
        // second, the love flower on the third.
        foreach (var (stone, flower) in fall.stoneVessels.Zip([Sun, Bell, Love])) LetGo(Make(flower), MiddleOn(stone, 1.3f));
        Assert.True(fall.waterCaveVessel.IsActive);
        Theatre.Play(3);
        LeaveAndComeBack();
        fall = The<FI_WaterFall>();
        Assert.True(fall.waterCaveVessel.IsActive);

        cage = Scene.FindAll<FI_Cage>()[0];
        var prisoner = Assert.Single(cage.Node.GetAllBelow<Chara_Animal>());
        Assert.False(prisoner.canTouch);
        var key = Named("key_flower");
        Show(key.Node);
        LetGo(key, cage.Node.Child("keyVessel")!.Position);
        Assert.True(cage.wasUnlocked);
        Assert.True(prisoner.canTouch);
        Assert.True(prisoner.CanBackBan());
        Theatre.Play(1);
        GameUI.Instance.HideAllUI();
        Theatre.Play(1);
        // The key is not used up: after the opening it can still be reached.
        Assert.NotNull(RoomFinger.PointOn(key.Node));

        // Whoever is in the cave comes out before the water shuts it, but not when a flower is only tapped.
        Goods[] guests = [Make(Human), Make(Animal)];
        foreach (var guest in guests) LetGo(guest, fall.waterCaveVessel.Position + new Vector3(0, 0.3f, 0));
        Tap(fall.stoneVessels[0].childGoodss[0].Node);
        Theatre.Play(1);
        Assert.All(guests, guest => Assert.True(guest.Node.IsInside(fall.waterCaveVessel)));
        // Now the flower is really carried off. The cave is inactive four seconds later, and
        // guests still inside would have vanished with it.
        LetGo(fall.stoneVessels[0].childGoodss[0], fall.stoneVessels[0].pos + new Vector3(-2, 0, 0));
        Theatre.Play(4);
        Assert.False(fall.waterCaveVessel.IsActive);
        Assert.All(guests, guest => Assert.NotNull(RoomFinger.PointOn(guest.Node)));
    }

    /// While the key goes in, while it turns, and when the cage has opened.
    [Theory, InlineData(0.3f), InlineData(0.9f), InlineData(2)]
    public void Who_leaves_while_a_key_turns_has_it_still(float seconds)
    {
        var cage = Scene.FindAll<FI_Cage>()[0];
        Show(cage.needKeyVoiceBtn!.Node);
        // Drop and not LetGo, whose second and a half would pass the first two moments of the
        // theory.
        var key = Drop(Make(MyConst.key_flower), cage.Node.Child("keyVessel")!.Position);
        Theatre.Play(seconds);
        // The test does not say at which moment the cage opens. It asks that lock, key and
        // prisoner agree after the return with what was seen before it.
        var wasOpened = cage.wasUnlocked;
        LeaveAndComeBack();
        cage = Scene.FindAll<FI_Cage>()[0];
        Assert.Equal(wasOpened, cage.wasUnlocked);
        key = All(MyConst.key_flower).Single(key => key.Node.IsActive);
        Assert.NotNull(RoomFinger.PointOn(key.Node));
        // Where no animal is found below the cage it counts as free, so that passes only for a
        // cage that was opened.
        Assert.Equal(wasOpened, cage.Node.GetBelow<Chara_Animal>()?.canTouch ?? true);
    }

    // Small things

    [Theory, InlineData(0), InlineData(0.3f), InlineData(1)]
    public void A_dessert_is_there_whenever_one_leaves_and_the_next_waits_until_it_is_taken(float seconds)
    {
        var stand = The<FI_ClickGetStuff>();
        // The stand must be emptied first, since with a dessert on it no click is taken, as the
        // last check shows.
        LetGo(stand.tarVessel.childGoodss.Single(), stand.pos + new Vector3(3, -1, 0));
        Tap(stand.Node);
        Theatre.Play(seconds);
        LeaveAndComeBack();
        stand = The<FI_ClickGetStuff>();
        var dessert = Assert.Single(stand.tarVessel.childGoodss);
        Assert.NotNull(RoomFinger.PointOn(dessert.Node));
        Assert.False(stand.canClick);
    }

    [Fact]
    public void Fruit_grows_again_where_it_was_picked()
    {
        var tree = The<FI_TreeFood>();
        var before = tree.childGoodss.Count;
        Tap(tree.childGoodss[0].Node);
        Theatre.Play(8);
        Assert.Equal(before, tree.childGoodss.Count);
        // One fruit fewer is still seen after LetGo's second and a half, and the full number after
        // eight seconds more.
        LetGo(tree.childGoodss[0], tree.pos + new Vector3(4, -5, 0));
        Assert.Equal(before - 1, tree.childGoodss.Count);
        Theatre.Play(8);
        Assert.Equal(before, tree.childGoodss.Count);
    }

    [Theory, InlineData(502, true), InlineData(4109, false)]
    public void Food_hangs_on_a_tree_but_no_plate(int baseId, bool hangs)
    {
        var thing = Make(baseId);
        LetGo(thing, The<FI_TreeFood>().this_Coll2D!.Bounds.Centre.At(-5));
        Assert.Equal(hangs, thing.parentVessel is FI_TreeFood);
    }

    /// By the middle, as a finger holds it.
    [Theory, InlineData(5), InlineData(Human), InlineData(Animal)]
    public void Things_and_friends_hang_on_the_rope_where_they_were_put(int baseId)
    {
        var rope = The<FI_SwingRopeVessel>();
        var guest = Make(baseId);
        guest.TouchDown();
        // Moved by hand between touch down and touch up, with the guest's offset added to the
        // place, since LetGo knows nothing of it.
        guest.pos = rope.pos + new Vector3(0.2f, -1.5f, 0) + guest.offset.At(0);
        guest.TouchUp();
        Theatre.Play(1);
        Assert.Equal(rope, guest.parentVessel);
        var height = guest.pos.Y;
        LeaveAndComeBack();
        Assert.Equal(height, The<FI_SwingRopeVessel>().childGoodss.Single().pos.Y, 0.2f);
    }

    /// Between two who hang there.
    [Fact]
    public void A_small_friend_on_the_rope_is_seen_also_when_the_room_is_entered_again()
    {
        // The human is hung up after the animal, yet the animal must come later in the drawing
        // order, before leaving as well as after the return.
        foreach (var kind in new[] { Animal, Human })
        {
            LetGo(Make(kind), The<FI_SwingRopeVessel>().pos - new Vector3(0, 1.5f, 0));
            Theatre.Play(1);
        }
        for (var visit = 0; visit < 2; visit++)
        {
            var friends = The<FI_SwingRopeVessel>().childGoodss;
            Assert.True(DrawOrder.Compare(friends.Single(friend => friend is Chara_Animal).Node, friends.Single(friend => friend is Character).Node) > 0);
            LeaveAndComeBack();
        }
    }

    /// The owl's door after a film.
    [Fact]
    public void Somebody_knocks_and_the_door_shuts_again()
    {
        var doors = Scene.FindAll<FI_WakeUpAnimal>();
        // Exactly one door is out of reach at first, and it must be the owl's.
        Assert.Equal("owl_house", doors.Single(door => RoomFinger.PointOn(door.Node) is null).Node.Name);
        The<Ho_AdsLockArea>().UnlockArea();
        // The list is gone through twice, so each door is also opened again after it has shut.
        foreach (var door in doors.Concat(doors))
        {
            Tap(door.Node);
            Theatre.Play(1.2f);
            Assert.True(door.Node.Child("opened")!.IsOn);
            Theatre.Play(4);
            Assert.True(door.Node.Child("closed")!.IsOn);
        }
    }
}
