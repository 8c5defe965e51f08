/*
 * Plays through the mermaid beach room and checks what a player would see, with simulated time
 * from Theatre.Play and simulated fingers from Fingers, Tap and RoomFinger. Small helpers stage a
 * situation, such as Call and Help for the guest on the rock, DropChips for the gull, ThrowIntoSea
 * for swimmers and Dig for the damp sand. A test then lets seconds pass, often leaves the room and
 * returns with LeaveAndComeBack, and looks at the result. Room objects are mostly reached through
 * properties that search again on use, because a reference taken before leaving need not belong to
 * the room that is shown afterwards.
 */
using System.Numerics;
using Mossmere.Stage;
using static Mossmere.Game.MermaidBeachCtrl;

namespace Mossmere.Game.Tests;

/// The mermaid beach as it is shipped.
public sealed class MermaidBeachTests() : ShippedRoom("MermaidBeach")
{
    /// <summary>
    /// Base ids for Make: the first and the last two are the cleaning tools that Help chooses from,
    /// Pear is the fairy that thinks upside down.
    /// </summary>
    const int Lemon = 70, Pear = 2522, Scissors = 3241, VacuumBag = 3242;

    // The rock

    static MB_MerRock Rock => The<MB_MerRock>();
    /// <summary>
    /// Null once the guest has dived home, so Dirt, which goes through it, may be read only while
    /// somebody sits on the rock.
    /// </summary>
    static MB_StuckedAnimal Guest => Rock.stuckedAnimal!;
    static List<MB_Pollutant> Dirt => Guest.Node.GetAllBelow<MB_Pollutant>();

    /// <summary>
    /// Three seconds are enough for the guest to have risen and sat down. Tests that want it
    /// earlier call SitNewMermaidOrAnimal themselves.
    /// </summary>
    internal static void Call(AnimalType type, AnimalHealthState state)
    {
        Rock.SitNewMermaidOrAnimal(type, state);
        Theatre.Play(3);
    }

    /// Holds a tool so that its middle is at a point, as long as it takes.
    static void Hold(Goods tool, Vector2 over, float seconds)
    {
        // Finger 3 keeps clear of fingers 0 and 1, which the other helpers use.
        Fingers.Press(3, Show(tool.Node));
        Theatre.Play(0.1f);
        MoveCam.Instance.GoTo(Rock.pos.X);
        // It slips into the hand.
        for (var i = 0; i < 3; i++)
        {
            // Aims by the remaining error: the finger goes to the tool's touch point plus the way
            // from its collider's middle to the goal. With the middle at (2, 1) and the goal at
            // (5, 1) it moves 3 to the right of the touch point. Repeating this corrects what
            // shifts while the tool settles in the hand.
            Fingers.Move(3, Camera.Main.WorldToScreen(tool.touchPos_W.Flat() + over - tool.this_Coll2D!.Bounds.Centre));
            Theatre.Play(0.2f);
        }
        Theatre.Play(seconds);
        Fingers.Release(3);
        GameUI.Instance.HideAllUI();
        Theatre.Play(0.1f);
    }

    /// Works on every piece of dirt with the tool for it.
    internal static void Help()
    {
        // The state decides both the tool and how long one piece needs it. Plastic has no arm of
        // its own and falls to the scissors with 5 seconds.
        var (toolId, seconds) = Guest.healthState switch
        {
            AnimalHealthState.oil => (Lemon, 1.2f),
            AnimalHealthState.trash => (VacuumBag, 0.8f),
            _ => (Scissors, 5),
        };
        var tool = Make(toolId);
        // The guest is tested first because Dirt reads through it, and cleaning the last piece may
        // send it away. Dirt is searched anew in each round and its first piece taken, so the loop
        // relies on a cleaned piece no longer being found below the guest.
        while (Rock.stuckedAnimal is not null && Dirt is [var piece, ..])
        {
            // Back to one fixed place before each piece, so that the tool is picked up there and
            // not on top of the dirt it has just cleaned.
            tool.pos = new(-8, -3, -6);
            Theatre.Play(0.3f);
            Hold(tool, piece.this_Coll2D!.Bounds.Centre, seconds);
            Assert.True(piece.isCleanFin);
        }
        SpawnManager.Instance.MyDestory(tool, false);
        // Time for the guest to give thanks and leave; callers expect the rock to be empty right
        // after Help.
        Theatre.Play(7);
    }

    /// <summary>
    /// Three mermaids, one for each kind of dirt, and one animal, which differs in its reward: it
    /// leaves no slab.
    /// </summary>
    [Theory]
    [InlineData(AnimalType.mermaid, AnimalHealthState.oil)]
    [InlineData(AnimalType.mermaid, AnimalHealthState.trash)]
    [InlineData(AnimalType.mermaid, AnimalHealthState.plastic)]
    [InlineData(AnimalType.animal, AnimalHealthState.plastic)]
    public void Who_is_cleaned_with_the_right_tool_is_thankful_and_dives_home(AnimalType type, AnimalHealthState state)
    {
        Call(type, state);
        Assert.All(Dirt, piece => Assert.Equal(state, piece.healthState));
        // Needed beside the check above, since Assert.All passes on an empty list.
        Assert.NotEmpty(Dirt);
        Help();
        Assert.Equal(1, Rock.scoreboard!.nowScore);
        Assert.Null(Rock.stuckedAnimal);
        // The conch must be free again, or no further guest could be called.
        Assert.True(Rock.Node.Part<MyCollButton>("conch").canClick);
        var slab = All(MyConst.mudSlab_fish);
        if (type == AnimalType.mermaid) Assert.NotNull(RoomFinger.PointOn(Assert.Single(slab).Node));
        else Assert.Empty(slab);
    }

    /// From the first call of the conch to the end of the concert, and all by fingers.
    [Fact]
    public void Five_who_were_helped_bring_a_concert_and_lovely_things()
    {
        var conch = Rock.Node.Child("conch")!;
        // The room starts with a dirty guest on the rock, so the first help comes before the first
        // tap on the conch.
        Help();
        // Two ways to end, because the full board goes back to zero when the concert begins. If
        // that happens during a wait, IsFull is already false again and only the singers show that
        // the goal was reached.
        while (!Rock.scoreboard!.IsFull && Scene.FindAll<MB_Mermaid>().Count == 0)
        {
            Tap(conch);
            Theatre.Play(3);
            // A guest may come with nothing to clean. Help would find no dirt and wait just 7
            // seconds, so this one gets 40 to leave by itself.
            if (Guest.healthState == AnimalHealthState.healthy) Theatre.Play(40);
            else Help();
        }
        Assert.Equal(3, Scene.FindAll<MB_Mermaid>().Count);
        var lamp = Rock.shellLightBtns[0];
        MoveCam.Instance.GoTo(lamp.pos.X);
        // One step lets the camera move take effect before the lamp's place is turned into a
        // screen point.
        Theatre.Step();
        RoomFinger.Tap(Camera.Main.WorldToScreen(lamp.Node.Get<Collider>()!.Bounds.Centre));
        Assert.True(lamp.isLighting);
        Theatre.Play(60);
        Assert.Empty(Scene.FindAll<MB_Mermaid>());
        Tap(lamp.Node);
        Assert.False(lamp.isLighting);
        Assert.True(conch.Get<MyCollButton>()!.canClick);
        // SelectMany(All) gathers the goods of all pearl ids. Each reward must offer a point that
        // a finger can reach, not merely exist.
        Assert.All(All(MyConst.mudSlab_fish).Concat(MyConst.MB_pearls.SelectMany(All)), reward => Assert.NotNull(RoomFinger.PointOn(reward.Node)));
    }

    /// <summary>
    /// Cleans oil without tools and without time passing, by 70 strokes on each stain, which is
    /// enough to finish it. Other kinds of dirt are skipped. The stains are listed before the first
    /// stroke, as OnClean may change what hangs below the guest.
    /// </summary>
    static void CleanAll()
    {
        foreach (var stain in Dirt.OfType<MB_Poll_Oil>().ToList())
            for (var i = 0; i < 70; i++) stain.OnClean();
    }

    /// While it rises, when it sits, half cleaned, and happy.
    [Theory, InlineData(0.8f, 0), InlineData(3, 0), InlineData(3, 1), InlineData(3, 3)]
    public void Who_sat_there_when_the_room_was_left_sits_there_again(float seconds, int cleaned)
    {
        // Not through Call, whose 3 seconds would already be past the 0.8 at which the guest is
        // still rising.
        Rock.SitNewMermaidOrAnimal(AnimalType.mermaid, AnimalHealthState.oil);
        Theatre.Play(seconds);
        // Kept as a plain id, because the guest found after the return is compared by value and
        // not by reference.
        var who = Guest.saveEntity.id.baseId;
        foreach (var stain in Dirt.Take(cleaned).Cast<MB_Poll_Oil>().ToList())
            for (var i = 0; i < 70; i++) stain.OnClean();
        LeaveAndComeBack();
        Assert.Equal((who, AnimalHealthState.oil), (Guest.saveEntity.id.baseId, Guest.healthState));
        // Cleaning is not remembered: with 0, 1 or all 3 stains removed before leaving, the guest
        // has 3 again.
        Assert.Equal(3, Dirt.Count);
        Assert.Single(Scene.FindAll<MB_StuckedAnimal>());
        CleanAll();
        Theatre.Play(7);
        Assert.Null(Rock.stuckedAnimal);
    }

    /// While the reward flies, and when it lies there.
    [Theory, InlineData(1.8f), InlineData(2.6f), InlineData(5)]
    public void A_reward_is_never_lost_and_the_slab_is_given_once(float seconds)
    {
        // Two mermaids are helped, and the room is left after each. One slab and one pearl must be
        // there at the end, so the second mermaid brings no second slab, and neither reward is
        // lost in flight.
        for (var i = 0; i < 2; i++)
        {
            Call(AnimalType.mermaid, AnimalHealthState.oil);
            CleanAll();
            Theatre.Play(seconds);
            LeaveAndComeBack();
        }
        Assert.NotNull(RoomFinger.PointOn(Assert.Single(All(MyConst.mudSlab_fish)).Node));
        Assert.NotNull(RoomFinger.PointOn(Assert.Single(MyConst.MB_pearls.SelectMany(All)).Node));
        // Each guest counts once, even if the room is left while the reward is still on its way.
        Assert.Equal(2, Rock.scoreboard!.nowScore);
    }

    /// To its end, and left when the board has just filled, when they rise, and when they sing.
    [Theory, InlineData(0), InlineData(0.5f), InlineData(3), InlineData(6)]
    public void A_full_board_is_a_concert(float leftAfter)
    {
        // Four hearts are given directly, so the guest cleaned below brings the fifth and fills
        // the board at once, before any time is played.
        for (var i = 0; i < 4; i++) Rock.GetScoreHeart();
        Call(AnimalType.mermaid, AnimalHealthState.oil);
        CleanAll();
        Assert.True(Rock.scoreboard!.IsFull);
        if (leftAfter > 0)
        {
            Theatre.Play(leftAfter);
            LeaveAndComeBack();
            // After half a second the concert has not begun: the guest must be back with its oil,
            // and cleaning it fills the board again. After 3 or 6 seconds the concert counts as
            // held, so the board is empty and a new guest is seated instead.
            if (leftAfter < 1) CleanAll();
            else Rock.SitNewMermaidOrAnimal(AnimalType.mermaid, AnimalHealthState.oil);
        }
        // Cases 0 and 0.5 see the concert to its end; cases 3 and 6 only check that leaving has
        // used up the full board.
        if (leftAfter < 1)
        {
            Theatre.Play(6);
            Assert.Equal(0, Rock.scoreboard.nowScore);
            Assert.Equal(3, Scene.FindAll<MB_Mermaid>().Count);
            Assert.All(Rock.shellLights, light => Assert.True(light.isOpened));
            Theatre.Play(60);
            Assert.Empty(Scene.FindAll<MB_Mermaid>());
            Assert.True(Rock.Node.Part<MyCollButton>("conch").canClick);
        }
        else Assert.Equal(0, Rock.scoreboard!.nowScore);
        // Holds for all four cases: the shells are shut and usable again, whether the concert
        // ended or was left.
        Assert.All(Rock.shellLights, light => Assert.Equal((false, true), (light.isOpened, light.canUse)));
    }

    /// Before they rise, and while they sing.
    [Fact]
    public void Friends_listen_to_the_singers_from_the_water()
    {
        // Seats a new figure in one of the places around the rock and gives it 2 seconds to
        // settle.
        Goods Sit(int baseId, string place)
        {
            var friend = Make(baseId);
            Rock.Node.Part<Vessel>(place).InVessel(friend);
            Theatre.Play(2);
            return friend;
        }
        List<Goods> friends = [Sit(1012, "people_left"), Sit(1219, "top_right")];
        Rock.StartConcert();
        Theatre.Play(8);
        friends.Add(Sit(1016, "people_right"));
        // All three must have been moved from the rock into the shallows, including the one who
        // sat down during the song. A smaller Z is nearer to the viewer, so they are in front of
        // the rock.
        Assert.All(friends, friend => Assert.Equal((Room.FindChild("place/shallows"), true), (friend.parentVessel?.Node, friend.pos.Z < Rock.pos.Z)));
    }

    // The gull

    static Goods Chips => (Goods)SpawnManager.Instance.GetUsingCacheBaseId(MyConst.MB_chipsItem)![0].entityBase;

    /// <summary>
    /// Carries the chips to a fixed point of the screen and lets go there. The pauses let the hand
    /// take hold and the chips follow before the release.
    /// </summary>
    static void DropChips()
    {
        Fingers.Press(0, Show(Chips.Node));
        Theatre.Play(0.2f);
        Fingers.Move(0, new(1300, 980));
        Theatre.Play(0.3f);
        Fingers.Release(0);
    }

    /// While it comes, while it flies off, and when it is gone.
    [Theory, InlineData(0.2f), InlineData(1.5f), InlineData(2), InlineData(2.5f), InlineData(12)]
    public void A_gull_takes_the_chips_and_leaves_its_egg_once(float seconds)
    {
        DropChips();
        Theatre.Play(seconds);
        LeaveAndComeBack();
        Assert.Empty(Scene.FindAll<MB_SeaGull>());
        // If the room was left before the egg was laid, the chips are dropped once more and the
        // gull gets its full time. If the egg is already there, this is skipped. Either way there
        // must be exactly one.
        if (All(MyConst.petFairyEgg_16).Count == 0)
        {
            DropChips();
            Theatre.Play(12);
        }
        Assert.True(Assert.Single(All(MyConst.petFairyEgg_16)).CanTouch());
        // A second return shows that the chips are there to be touched again and that the egg has
        // not doubled.
        LeaveAndComeBack();
        Assert.NotNull(RoomFinger.PointOn(Chips.Node));
        Assert.Single(All(MyConst.petFairyEgg_16));
    }

    [Fact]
    public void Chips_that_are_picked_up_in_time_stay()
    {
        // The reference is held through the test, which is possible because the room is not left
        // here.
        var resting = ((MermaidBeachCtrl)RoomBase.Instance!).restingGull!;
        DropChips();
        Theatre.Play(0.2f);
        // The resting gull vanishes as soon as the other one sets out, and must come back when the
        // flight is called off.
        Assert.False(resting.IsOn);
        Fingers.Press(0, Show(Chips.Node));
        Theatre.Play(10);
        Assert.Empty(Scene.FindAll<MB_SeaGull>());
        Assert.True(resting.IsOn);
        Assert.True(Chips.CanTouch());
        // The finger holds the chips through all the checks, so they show what happens while the
        // food is out of reach.
        Fingers.Release(0);
    }

    // The deep sea

    static MermaidBeachCtrl Beach => (MermaidBeachCtrl)RoomBase.Instance!;
    static MB_DeepSea Sea => Beach.fishSeaVessel!;
    /// <summary>
    /// More than one figure can bear this name; the one that can be saved is wanted, since it has
    /// to be found again after a return.
    /// </summary>
    static Character Rabbit => Scene.FindAll<Character>().First(figure => figure.Node.Name == "human_tuzi" && figure.saveEntity.canBeSaved);

    /// <summary>
    /// x is counted from the sea's own position, for the camera as for the fall. The goods must
    /// first leave their vessel and hang below the room; then HitVessel drops them from 4 above the
    /// sea's origin.
    /// </summary>
    static void ThrowIntoSea(Goods goods, float x = 9)
    {
        MoveCam.Instance.GoTo(Sea.pos.X + x);
        goods.OutVessel(true);
        goods.HangBelow(Room);
        goods.HitVessel(Sea.pos.Flat() + new Vector2(x, 4));
    }

    /// Falling, struggling, sinking, with the mermaid on her way, in her arm, and swimming again.
    [Theory, InlineData(0.3f), InlineData(1.5f), InlineData(5), InlineData(8.3f), InlineData(9.5f), InlineData(13)]
    public void Whoever_swims_in_the_deep_sea_is_safe_when_the_room_is_left(float seconds)
    {
        ThrowIntoSea(Rabbit);
        Theatre.Play(seconds);
        LeaveAndComeBack();
        // A mermaid on a rescue must not be left over from the earlier visit. The guest on the
        // rock is excepted.
        Assert.DoesNotContain(Scene.FindAll<MB_Mermaid>(), mermaid => mermaid != Rock.stuckedAnimal);
        Assert.Equal(Sea, Rabbit.parentVessel);
        Theatre.Play(1);
        // The height of a swimmer at the surface. Whatever phase was interrupted, it is reached
        // within a second of the return.
        Assert.InRange(Rabbit.localPos.Y, -1.9f, -1.5f);
        // Hands hold nothing while swimming. Leaving the water must undo this, and also clear mpb.
        Assert.False(Rabbit.lHandVessel!.canUseVessel);
        Show(Rabbit.Node);
        Rabbit.OutVessel(true);
        Assert.True(Rabbit.lHandVessel!.canUseVessel);
        Assert.Null(Rabbit.mpb);
    }

    [Fact]
    public void The_first_five_who_fall_in_are_brought_up_by_a_mermaid_and_later_ones_swim_for_a_while()
    {
        // Four falls are already counted, so the first throw below is the fifth, the last with a
        // rescue, and the second throw is the sixth.
        Beach.putInDeepSeaTimes = 4;
        ThrowIntoSea(Rabbit);
        Theatre.Play(7);
        // On the sea floor, in sight.
        Assert.InRange(Rabbit.localPos.Y, -4.1f, -3.6f);
        Theatre.Play(7);
        // 14 seconds after the fall the mermaid has brought the rabbit from the floor to the
        // surface.
        Assert.InRange(Rabbit.localPos.Y, -1.9f, -1.5f);
        ThrowIntoSea(Rabbit, 7);
        Theatre.Play(6);
        // At 6 seconds the fifth was about to lie on the floor; the sixth still swims at the
        // surface.
        Assert.InRange(Rabbit.localPos.Y, -1.9f, -1.5f);
    }

    /// The drawer's handle is far below her there.
    [Fact]
    public void Whoever_is_let_go_deep_in_the_sea_comes_up_just_there()
    {
        MoveCam.Instance.GoTo(Sea.pos.X + 9);
        Theatre.Play(1);
        var cat = Make(1012);
        cat.TouchDown();
        // The position is set by hand between TouchDown and TouchUp, so that the release itself
        // decides where she goes. The offset is added to put her at 9 and -2.9 as seen from the
        // sea.
        cat.pos = (Sea.pos.Flat() + new Vector2(9, -2.9f) + cat.offset).At(0);
        cat.TouchUp();
        Assert.Equal(9, cat.endlocalPos.X, 0.1f);
    }

    [Fact]
    public void Two_who_sank_at_one_place_come_up_side_by_side()
    {
        var cat = Make(1012);
        ThrowIntoSea(Rabbit);
        // The rabbit has a lead of 5 seconds, so the cat sinks to a place that was used just
        // before. The 16 seconds after that suffice for both to rise.
        Theatre.Play(5);
        ThrowIntoSea(cat);
        Theatre.Play(16);
        Assert.True(MathF.Abs(Rabbit.pos.X - cat.pos.X) > 1);
    }

    [Fact]
    public void Nobody_swims_before_the_face_of_one_in_the_boat()
    {
        // Past the first five, so no mermaid comes and the swimmer stays at the surface near the
        // boat.
        Beach.putInDeepSeaTimes = 9;
        var seat = Room.Part<Chair>("place/rowboat/seat1");
        var (rider, swimmer) = (Make(1012), Make(1014));
        seat.InVessel(rider);
        // ThrowIntoSea adds the sea's position again, so the difference gives the seat's own place
        // in the world.
        ThrowIntoSea(swimmer, seat.pos.X - Sea.pos.X);
        Theatre.Play(3);
        Assert.Empty(Eyes.Hidden([rider, swimmer]));
    }

    /// They sink, are brought up again, and make room for each other.
    [Fact]
    public void The_toy_steamer_never_stays_before_a_face()
    {
        var steamer = Named("steam_boat");
        var friends = new[] { Rabbit, Make(1012), Make(1014) };
        // The index gives -2, 0 and 2, so one friend lands to the left of the steamer, one on it
        // and one to the right.
        foreach (var (i, friend) in friends.Index()) ThrowIntoSea(friend, steamer.localPos.X + 2 * (i - 1));
        for (var i = 0; i < 10; i++)
        {
            Theatre.Play(3);
            // Clear means farther apart than half of both widths, less 0.1: with widths of 2 and 3
            // the distance must exceed 2.4. Whoever has sunk below -3 is under the steamer and may
            // be at any distance.
            Assert.All(friends, friend => Assert.True(
                MathF.Abs(friend.pos.X - steamer.pos.X) > (friend.size.X + steamer.size.X) / 2 - 0.1f || friend.localPos.Y < -3, $"{i}: {friend.localPos} {steamer.localPos}"));
        }
    }

    /// Pellets in the sea are eaten, also by the school of the next visit; those on the sand are soon gone.
    [Fact]
    public void Fish_food_is_eaten()
    {
        for (var i = 0; i < 10; i++) ThrowIntoSea(Make(MyConst.MB_fishFood), 3 + i);
        Theatre.Play(1.2f);
        LeaveAndComeBack();
        // Some pellets must outlast the return, or the next check would say nothing about the new
        // visit's school.
        Assert.NotEmpty(All(MyConst.MB_fishFood));
        Theatre.Play(20);
        Assert.Empty(All(MyConst.MB_fishFood));
        // Taken after the return, so that the callbacks are set on the school now in the room. The
        // text records order and number: a second arrival or a missing meal would change it.
        var (school, told) = (The<MB_FishMoveRange>(), "");
        (school.onAddFishFood, school.onRemoveFishFood) = (() => told += "comes ", () => told += "is eaten");
        ThrowIntoSea(Make(MyConst.MB_fishFood));
        Theatre.Play(8);
        Assert.Equal("comes is eaten", told);
        // This one lands on the sand, away from the fish, and must vanish without being eaten.
        Make(MyConst.MB_fishFood).HitVessel(new(0, 0));
        Theatre.Play(12);
        Assert.Empty(All(MyConst.MB_fishFood));
    }

    // The damp sand

    const int Box = 8509;

    /// Digs at the next wet spot, for so long, so far beside the middle of the view, with the finger so far above the spot; a friend may help with another shovel.
    static void Dig(float seconds, float beside = 0, float above = 0, Goods? another = null)
    {
        var shovel = Scene.FindAll<MB_Shovel>()[0];
        if (another is not null) Fingers.Press(1, Show(another.Node));
        Theatre.Play(0.1f);
        Fingers.Press(0, Show(shovel.Node));
        Theatre.Play(0.1f);
        GameUI.Instance.HideAllUI();
        // Held high it finds no spot on the way.
        Fingers.Move(0, Camera.Main.WorldToScreen(shovel.pos.Flat() + new Vector2(0, 5)));
        MB_DP_DigPoint? spot = null;
        for (var i = 0; i < 1800 && spot is null; i++)
        {
            Theatre.Step();
            spot = Scene.FindAll<MB_DP_DigPoint>().Find(point => point.Node.IsActive);
        }
        // With beside at 8 the spot lies 8 to the right of the middle of the view.
        MoveCam.Instance.GoTo(spot!.pos.X - beside);
        Fingers.Move(0, Camera.Main.WorldToScreen(spot.pos.Flat() + new Vector2(0, above)));
        // The friend's finger goes to the spot itself; above is only for the first shovel.
        if (another is not null) Fingers.Move(1, Camera.Main.WorldToScreen(spot.pos.Flat()));
        Theatre.Play(seconds);
        Fingers.Release(0);
        Fingers.Release(1);
        Theatre.Play(0.1f);
    }

    /// Left at the first stroke, in the middle, and when it is out.
    [Theory, InlineData(0.9f), InlineData(1.7f), InlineData(5)]
    public void The_treasure_comes_up_once_and_its_key_opens_it(float seconds)
    {
        Dig(seconds);
        LeaveAndComeBack();
        // The treasure counts as given from the first stroke, even if the room is left before it
        // is out. The second dig must therefore not bring another, which Assert.Single checks.
        Assert.Equal(0, The<MB_DigPlace>().creStuffDatas[0].canCreTimes);
        Dig(5);
        var box = Assert.Single(All(Box));
        Show(box.Node.FindChild("Closed")!);
        box.OutVessel(true);
        box.HitVessel(new(20, -2));
        Theatre.Play(2);
        var key = Make(MyConst.key_fishBone);
        key.HitVessel(box.pos.Flat() + new Vector2(0, 0.8f));
        Theatre.Play(3);
        LeaveAndComeBack();
        // The box found after the return is a new lookup, so this shows that the opened state was
        // kept and not just seen.
        Assert.True(All(Box)[0].Node.GetBelow<Ho_TreasureBox>()!.isOpened);
        Show(Named("mermaid_cap").Node);
    }

    /// The finger is at the handle, or at the upper edge of the spot.
    [Theory, InlineData(1), InlineData(0.5f)]
    public void A_shovel_digs_where_its_blade_stands(float above)
    {
        Dig(5, above: above);
        Assert.Equal(0, The<MB_DigPlace>().creStuffDatas[0].canCreTimes);
        Assert.True(All(Box)[0].CanTouch());
    }

    /// Wet spots come up right beside it, too.
    [Fact]
    public void What_was_dug_out_stands_there_again_and_leaves_room_for_more()
    {
        Dig(5);
        var place = All(Box)[0].pos;
        LeaveAndComeBack();
        Assert.Equal(place.Y, All(Box)[0].pos.Y, 0.05f);
        var sand = The<MB_DP_Vessel>();
        // A copy is walked through, because OutVessel takes the goods out of this very list.
        sand.childGoodss.ToList().ForEach(found => found.OutVessel(true));
        // Three keys occupy three of the digging places, so that new spots have to find room
        // between them.
        foreach (var spot in new[] { 2, 4, 6 }) sand.TakeOut(MyConst.key_fishBone, The<MB_DigPlace>().Node.Children[spot].Position);
        HashSet<float> places = [];
        // Looks every 2 seconds for 80 seconds and collects where spots appear. One single place
        // would mean that the finds block the rest.
        for (var i = 0; i < 40; i++)
        {
            Theatre.Play(2);
            places.UnionWith(Scene.FindAll<MB_DP_DigPoint>().Where(point => point.Node.IsActive).Select(point => point.pos.X));
        }
        Assert.True(places.Count > 1, string.Join(' ', places));
    }

    /// A finger that rests at the edge would pull the view along.
    [Fact]
    public void What_was_dug_out_stays_in_sight_and_shows_its_key_at_a_touch()
    {
        Dig(7, beside: 8);
        var chest = All(Box)[0].Node;
        // The distance to the camera is still the 8 it was set to, so the view did not follow the
        // finger and the chest is in sight.
        Assert.Equal(8, chest.Position.X - Camera.Main.Node.Position.X, 0.5f);
        var bubble = chest.GetBelow<HintBubble>()!;
        // In a pause of its thoughts.
        for (var i = 0; i < 1000 && bubble.localScale.X > 0; i++) Theatre.Step();
        Tap(chest.FindChild("Closed")!);
        Theatre.Play(0.5f);
        Assert.True(bubble.localScale.X > 0.8f);
    }

    /// The shovel is taken away between the last stroke and its end.
    [Fact]
    public void A_hole_closes_when_it_is_empty()
    {
        // At 2.8 seconds the last stroke is done but the spot is still open, which the next check
        // makes sure of.
        Dig(2.8f);
        Assert.True(Assert.Single(Scene.FindAll<MB_DP_DigPoint>(), point => point.Node.IsActive).IsDugOut);
        Theatre.Play(4.5f);
        Assert.DoesNotContain(Scene.FindAll<MB_DP_DigPoint>(), point => point.Node.IsActive && point.IsDugOut);
    }

    [Fact]
    public void Two_who_dig_at_one_place_do_not_lift_the_treasure_into_the_air()
    {
        var first = Scene.FindAll<MB_Shovel>()[0];
        // A second shovel of the same kind, 2 to the right of the first, for the friend's finger.
        var second = Drop(Make(first.saveEntity.id.baseId), first.pos + new Vector3(2, 0, 0));
        Theatre.Play(1);
        Dig(8, another: second);
        var chest = Assert.Single(All(Box));
        // Its line is where it stands in the sand.
        Assert.Equal(0.4f * chest.size.Y, chest.mpb!.Height - chest.pos.Y, 0.05f);
    }

    /// The open drawer lifts the room, and hands reach below its picture.
    [Theory, InlineData("soft_sand", 20), InlineData("shallows", 56), InlineData("deep_water", 76)]
    public void Whoever_is_let_go_below_the_picture_gets_into_what_is_there(string place, float x)
    {
        var figure = Make(1012);
        // -7 is below the picture, and x alone tells which of the three places is meant.
        figure.HitVessel(new(x, -7));
        Assert.Equal(Room.Child("place")!.Child(place), figure.parentVessel?.Node);
    }

    /// Also after a visit elsewhere; and it is gone with whoever climbs out.
    [Fact]
    public void Sand_is_heaped_before_whoever_is_buried()
    {
        // Looked up on each call, so the same check works before and after the room is left.
        static Vessel Sand() => Room.Part<MB_BuryInSandVessel>("place/soft_sand");
        static int Heaps() => Sand().Node.Children.Count(child => child.Name == "heap" && child.IsOn);
        Make(1012).HitVessel(Sand().pos.Flat());
        Theatre.Play(2);
        Assert.Equal(1, Heaps());
        LeaveAndComeBack();
        Assert.Equal(1, Heaps());
        Sand().childGoodss.OfType<Character>().Single().OutVessel(true);
        Assert.Equal(0, Heaps());
    }

    [Fact]
    public void A_toy_in_the_sand_lies_behind_the_face_of_whoever_is_buried_before_it()
    {
        var sand = Room.Part<MB_BuryInSandVessel>("place/soft_sand");
        var toy = sand.childGoodss.Find(thing => thing.Node.Name == "wooden_turtle")!;
        Make(1012).HitVessel(toy.pos.Flat());
        Theatre.Play(2);
        // Nearer to the viewer by more than 0.1, so the toy cannot cover the face.
        Assert.True(sand.childGoodss.OfType<Character>().Single().pos.Z < toy.pos.Z - 0.1f);
    }

    /// She is let go while she thinks.
    [Theory, InlineData("soft_sand"), InlineData("shallows"), InlineData("rowboat/bottom")]
    public void The_pear_fairy_hangs_upside_down_to_think_but_not_with_her_face_in_sand_water_or_boat(string place)
    {
        var fairy = Make(Pear);
        // Read from the time in the running animation: she hangs upside down between 6 and 8.4.
        bool IsUpsideDown() => fairy.Node.GetBelow<Rig>()!.Now!.Time is > 6 and < 8.4f;
        Theatre.Play(7);
        // Proves first that she does turn over when free; without it the checks below could pass
        // for the wrong reason.
        Assert.True(IsUpsideDown());
        Room.Part<Vessel>($"place/{place}").InVessel(fairy);
        // The window is 2.4 seconds long, so a look each second cannot miss it.
        for (var second = 0; second < 15; second++)
        {
            Theatre.Play(1);
            Assert.False(IsUpsideDown());
        }
    }

    // The fish

    /// All of them, in the water, and none of them twice after a visit elsewhere.
    [Fact]
    public void A_school_swims_in_the_deep_sea()
    {
        // The second round runs after a return and would find too many fish if the school were
        // added twice.
        for (var visits = 0; visits < 2; visits++)
        {
            List<MB_Fish> fishs = Scene.FindAll<MB_Fish>();
            Assert.Equal(configModel!.seaFishData.Sum(kind => kind.fishCount), fishs.Count);
            var before = fishs.ConvertAll(fish => fish.pos.X);
            Theatre.Play(14);
            Assert.All(fishs.Zip(before), fish => Assert.NotEqual(fish.First.pos.X, fish.Second));
            // Compares each fish with the nearest point of the mesh; up to 0.15 beside it still
            // counts as in the water.
            Assert.All(fishs, fish => Assert.InRange(Vector2.Distance(The<NavMesh>().Nearest(fish.pos.Flat()), fish.pos.Flat()), 0, 0.15f));
            LeaveAndComeBack();
        }
    }

    /// Nobody takes it while it is puffed up, and it is not stuck when the room is left then.
    [Theory, InlineData(false), InlineData(true)]
    public void A_balloon_fish_puffs_itself_up(bool isLeft)
    {
        // The fish is looked up anew for each check, as the second case leaves the room in
        // between.
        Tap(The<MB_Balloonfish>().Node);
        Theatre.Play(0.5f);
        Assert.False(The<MB_Balloonfish>().CanTouch());
        if (isLeft) LeaveAndComeBack();
        else Theatre.Play(4);
        Assert.True(The<MB_Balloonfish>().CanTouch());
    }

    // The ship, the hut and the lounger

    [Fact]
    public void The_thought_of_whoever_lies_in_the_sun_hangs_upright_and_close_to_her_face()
    {
        var cat = (Character)Make(1012);
        The<MB_LieDownChair>().InVessel(cat);
        Theatre.Play(1);
        ((IWanderProp)cat).wanderProp.NewWanderTarAndShow(WanderTarType.propToy);
        Theatre.Play(2);
        var thought = cat.Node.GetBelow<HintBubble>()!.Node.FindChild("bubble")!;
        Assert.Equal(0, Angles.Difference(0, thought.Turn), 0.1f);
        var eyes = cat.Node.GetAllBelow<Rig>().Select(face => face.BoxOf("eyes")).OfType<Bounds>().First();
        // Three heights on the middle line of the eyes, bottom, centre and top, must not be
        // covered by a painted part of the bubble.
        Assert.All([eyes.Min.Y, eyes.Centre.Y, eyes.Max.Y], y => Assert.False(thought.Get<Sprite>()!.IsPaintedAt(new(eyes.Centre.X, y))));
        Assert.Equal(eyes.Centre.X, thought.Position.X, 1.5f);
    }

    [Fact]
    public void The_ships_wheel_takes_in_the_sail()
    {
        static Node Sail() => Room.FindChild("place/ship/sail")!;
        Show(The<MB_Helm>().Node);
        // Both are taken before the wheel is touched; the sail's first height is the measure for
        // the checks below.
        var (middle, height) = (The<MB_Helm>().pos.Flat(), Sail().LocalScale.Y);
        // A point on a circle of 0.7 around the wheel's middle, counted clockwise from the top: 0
        // is straight above, a quarter turn is to the right.
        Vector2 Rim(float turn) => Camera.Main.WorldToScreen(middle + new Vector2(MathF.Sin(turn), MathF.Cos(turn)) * 0.7f);
        Fingers.Press(0, Rim(0));
        // Half a turn in small steps with a frame between them, so the wheel can follow the finger
        // round instead of seeing one jump.
        for (var turn = 0f; turn < MathF.PI; turn += 0.1f)
        {
            Theatre.Step();
            Fingers.Move(0, Rim(turn));
        }
        Fingers.Release(0);
        Theatre.Play(0.1f);
        Assert.InRange(Sail().LocalScale.Y, 0, height / 5);
        LeaveAndComeBack();
        Assert.InRange(Sail().LocalScale.Y, 0, height / 5);
    }

    [Fact]
    public void The_hut_opens_without_a_film()
    {
        var hut = Room.Part<OpenCloseShelf>("place/hut");
        Tap(hut.Node.Child("Closed")!);
        // The hut must be open right after the tap, with no rewarded ad running.
        Assert.Equal((true, false), (hut.isOpened, RewardedAds.Instance.IsBusy));
    }
}
