/*
 * Plays with the home's props through the game's own calls (drops, taps, presses, clicks on
 * handlers) and checks what they hold, wear or show. Game time moves with Theatre.Play and
 * Theatre.Step, so the seconds given there decide which moment of a cooking, cutting or charging
 * is looked at. Many tests then leave the room or restart, and what is kept must be there again.
 * Things of the home are looked up anew after a return, while what was carried to another room is
 * used through the old reference.
 */
using System.Numerics;
using Mossmere.Stage;
using Mossmere.Workshop;

namespace Mossmere.Game.Tests;

/// The big props of the home, as they are shipped.
public sealed class HomePropsTests : AtHome
{
    /// <summary>
    /// Looked up anew at each use, so it is right after the room was built again. Single throws
    /// unless exactly one wand, active or not, can be saved.
    /// </summary>
    static ShapeWand Wand => Scene.FindAll<ShapeWand>(inactiveToo: true).Single(wand => wand.saveEntity.canBeSaved);

    /// All things of the room and the drawer.
    static List<string> Inventory()
    {
        // Id and name are written together, so a thing that came back under another id counts as
        // one lost and one new. Sorting only steadies the text, as the test compares the lists as
        // sets.
        SpawnManager.Instance.GetRoomData(out var room, out var common);
        return [.. room.Concat(common).Select(thing => thing.entityBase).OfType<Goods>().Select(thing => $"{thing.saveEntity.id} {thing.Node.Name}").Order()];
    }

    /// Takes the broom out of the workshop and lets go of it across somebody's hands.
    static (FlyBroom Broom, Goods Rider) Ride()
    {
        // Both leave their vessels before they are placed, and the broom is put 0.4 above the
        // rider's position. Callers let time run before they look at the flight.
        var (broom, rider) = (The<Ho_FlyBroom>(), Named("human_tuzi"));
        rider.OutVessel(true);
        rider.pos = new(0, -2, 0);
        broom.OutVessel(true);
        broom.pos = new(0, -1.6f, 0);
        // Letting go is what makes the broom look for a rider, so both positions have to be set by
        // now.
        broom.TouchUp();
        return (broom, rider);
    }

    /// What a child can do that takes its time.
    static readonly Dictionary<string, Action> _timed = new()
    {
        ["cook"] = () => Drop(Named("tomato"), The<Ho_PotVessel>().Node),
        ["burn"] = () => Drop(Named("carrot"), The<Ho_FirePlaceVessel>().Node),
        ["turn the mannequins"] = () =>
        {
            // The doors are opened before the figures are moved, and the turning is what a visit
            // then breaks off.
            The<Ho_Wardrobe>().OpenCloseDoor(true, false);
            The<Ho_Wardrobe>().MoveRight();
        },
        ["fly"] = () => Ride(),
        ["sit down to rock"] = () => Drop(Named("rag_doll"), The<Ho_RC_Vessel>().Node),
        ["throw away"] = () => Drop(Named("rag_doll"), The<Trash>().Node),
        ["press a fruit"] = () => Drop(Named("orange"), The<JuiceMachine>().Node),
        ["pour coffee"] = () => Drop(Named("bunny_mug"), House.FindChild("coffee_machine")!.Child("cupVessel")!),
        ["eat"] = () =>
        {
            // A drag by hand: the eater is free of its vessel, the tomato is taken up, moved to
            // the mouth and let go there. The mouth is read after OutVessel, since the animal may
            // have moved by it.
            var (tomato, eater) = (Named("tomato"), Named("animal_xiongmao"));
            eater.OutVessel(true);
            tomato.TouchDown();
            tomato.pos = eater.Node.FindChild("mouth")!.Position;
            tomato.TouchUp();
        },
        ["go to bed"] = () => Drop(Named("human_tuzi"), The<Bed_Vessel>().Node),
        ["make room on a chair"] = () =>
        {
            // Both are dropped on one seat with no time played between them here, so the second
            // meets the first.
            Drop(Named("animal_xiongmao"), House.Child("chair/seat")!);
            Drop(Named("glow_pup"), House.Child("chair/seat")!);
        },
        ["fall from high up"] = () => Drop(Named("block_roof"), new Vector3(20, 5, 0)),
        ["fly to another tab of the drawer"] = () =>
        {
            // The carrot goes straight into the drawer's vessel with no drag, so the drawer is
            // opened first by hand.
            BanShi.Instance.OpenBanshi();
            BanShi.Instance.bagBanVessel.InVessel(Named("carrot"));
        },
        ["charge the wand"] = () =>
        {
            // The stone is laid in before the wand. The loop ends when the wand can no longer be
            // touched, so the seconds of the test count from the charging and not from the drop.
            Drop(Make(MyConst.oreStone_red), House.Child("wand_stump/oreStoneVessel")!);
            Drop(Wand, House.Child("wand_stump/shapeWandVessel")!);
            while (Wand.canTouch) Theatre.Step();
        },
    };

    /// <summary>
    /// Pairs each of the 14 actions with each of the 3 times, which makes 42 cases. Only the key is
    /// handed over, so a failing case is named by its action, and the test fetches the delegate
    /// itself.
    /// </summary>
    public static IEnumerable<object[]> Moments => from action in _timed.Keys from seconds in new[] { 0.1f, 0.7f, 1.5f } select new object[] { action, seconds };

    [Theory, MemberData(nameof(Moments))]
    public void Who_leaves_in_the_middle_finds_everything(string action, float seconds)
    {
        // Taken before the action, because a thing that is being eaten, burnt or thrown away may
        // already be missing once it has begun.
        var before = Inventory();
        _timed[action]();
        Theatre.Play(seconds);
        LeaveAndComeBack();
        // What was used up or thrown away needs some time to return, so six seconds pass before
        // the second count.
        Theatre.Play(6);
        var after = Inventory();
        // The left text names what was lost and the right one what is there in addition. Both must
        // be empty, and a failure shows the names.
        Assert.Equal(("", ""), (string.Join(", ", before.Except(after)), string.Join(", ", after.Except(before))));
        // Being listed is not enough: a thing could be left untouchable, switched off or shrunk to
        // nothing by a broken animation. The slab is left out because it cannot be touched until
        // its vine is cut.
        Assert.All(Scene.FindAll<Goods>().Where(thing => thing.Node.IsInside(Room) && thing.saveEntity.canBeSaved && thing is not MudSlab), thing =>
            Assert.True(thing is { canTouch: true, Node: { IsOn: true, LocalScale.Y: > 0.05f } }, thing.Node.Path));
    }

    [Theory, InlineData("marshmallows"), InlineData("ladle")]
    public void What_is_tapped_above_a_fire_does_not_fall_into_it(string name)
    {
        // The vessel is remembered before the tap, because a fall into the fire would change
        // parentVessel.
        var (thing, place) = (Named(name), Named(name).parentVessel);
        Tap(thing.Node);
        Assert.Same(place, thing.parentVessel);
    }

    /// A sheet of paper would not outlast the visit anyway. No more would a present, but it has diamonds in it.
    [Fact]
    public void Fire_and_soup_refuse_what_would_never_come_back()
    {
        // Base ids of the two things that are made by number; the present has its id in MyConst.
        const int egg = 3200, sheet = 7086;
        foreach (var place in new Vessel[] { The<Ho_FirePlaceVessel>(), The<Ho_PotVessel>() })
        {
            // Makes a thing with CreateObject_Temp, in contrast to Make, and drops it on the fire
            // or pot of this round.
            Goods DropForNow(int baseId) => Drop((Goods)SpawnManager.Instance.CreateObject_Temp(baseId, Room)!.entityBase, place.Node);
            var (won, present, paper) = (Drop(Make(egg), place.Node), DropForNow(MyConst.gift), DropForNow(sheet));
            Theatre.Play(2);
            // After two seconds the egg and the present must still be active and only the paper
            // gone. Both vessels get fresh things, so the pot is not judged by what the fire left
            // over.
            Assert.Equal((true, true, false), (won.Node.IsActive, present.Node.IsActive, paper.Node.IsActive));
        }
    }

    [Fact]
    public void Soup_takes_the_colour_of_its_food_and_is_eaten_with_the_ladle()
    {
        var (pot, ladle) = (The<Ho_PotVessel>(), The<Ho_SoupLadle>());
        // White is the colour of a soup without food, and the later checks need it as the starting
        // point.
        Assert.Equal("#FFFFFF", ladle.waterName);
        Drop(Named("tomato"), pot.Node);
        Drop(Named("block_sun"), pot.Node);
        Theatre.Play(2.5f);
        var red = pot.Soup;
        Assert.NotEqual("#FFFFFF", red);
        // The ladle has to show the very colour of the pot, and both foods must have left the
        // vessel by now, so the colour does not hang on their lying there.
        Assert.Equal((red, 0), (ladle.waterName, pot.childGoodss.Count));
        LeaveAndComeBack();
        // Pot and ladle are compared apart with the remembered colour, since one could keep it
        // while the other went back to white.
        Assert.Equal((red, red), (The<Ho_PotVessel>().Soup, The<Ho_SoupLadle>().waterName));
    }

    [Fact]
    public void Mannequins_keep_what_they_wear()
    {
        // The area is unlocked before the doors are opened.
        Room.Part<Ho_AdsLockArea>("house/wardrobe_lock").UnlockArea();
        var wardrobe = The<Ho_Wardrobe>();
        wardrobe.OpenCloseDoor(true, false);
        wardrobe.MoveLeft();
        wardrobe.MoveLeft();
        Theatre.Play(1);
        // The figure with index 1 must now be in the middle, because the next lines put the hat on
        // models[1] and take models[0] as its neighbour.
        Assert.Equal(1, wardrobe.nowModelIndex);
        var (middle, side) = (wardrobe.models[1], wardrobe.models[0]);
        var hat = Named("sun_hat");
        hat.pos = middle.Node.FindChild("HitTouPoint")!.Position;
        // The hat is handed to the hit test directly at the figure's head point, with no finger
        // and no fall.
        HitSth.Instance.HitCharaVessel(hat);
        Theatre.Play(1);
        var (worn, beside) = (middle.GetModelData(), side.GetModelData());
        // Without this a hat that was never put on would go unnoticed, as two bare figures also
        // compare equal after the return.
        Assert.Contains(1511, worn.toushiBaseIds);
        LeaveAndComeBack();
        wardrobe = The<Ho_Wardrobe>();
        Assert.True(wardrobe.isOpened);
        // Equivalent compares the contents, which is needed because the data is read from a figure
        // looked up anew. The neighbour is compared too, so clothes that change places between
        // figures are found.
        Assert.Equivalent(worn, wardrobe.models[wardrobe.nowModelIndex].GetModelData());
        Assert.Equivalent(beside, wardrobe.models[0].GetModelData());
    }

    [Fact]
    public void The_tailors_figure_is_dressed_and_given_things()
    {
        // The figure has a hand and a body vessel, and each gets its thing at its own hit point.
        var (figure, sponge) = (Room.Part<WardrobeClothes_CharaLike_WithHand>("tailor_figure"), Make(3239));
        sponge.pos = figure.lHandVessel!.HitPointTf!.Position;
        HitSth.Instance.HitCharaVessel(sponge);
        var garment = (UndressedClothes)Make(MyConst.floorClothesId);
        // The garment needs its name before it meets the body, as the figure's clothesName is
        // expected to be the same one.
        garment.SetClothes("jumper");
        garment.pos = figure.bodyVessel.HitPointTf!.Position;
        HitSth.Instance.HitCharaVessel(garment);
        LeaveAndComeBack();
        figure = Room.Part<WardrobeClothes_CharaLike_WithHand>("tailor_figure");
        // The figure must wear the jumper by name, but hold the sponge as a thing of its own with
        // base id 3239.
        Assert.Equal(("jumper", 3239), (figure.clothesName, Assert.Single(figure.lHandVessel!.childGoodss).saveEntity.id.baseId));
    }

    [Fact]
    public void A_button_changes_one_part_of_the_broom()
    {
        var workshop = The<Ho_BroomCreater>();
        Assert.Equal([7050, 7059, 7067], The<Ho_FlyBroom>().nowBroBaseIds);
        // Five presses for the third part bring it round to 7067 again, while the single press for
        // the first part moves it from 7050 to 7051. The second part stays at 7059 throughout.
        for (var i = 0; i < 5; i++) workshop.SwitchBro(2);
        workshop.SwitchBro(0);
        Assert.Equal([7051, 7059, 7067], The<Ho_FlyBroom>().nowBroBaseIds);
        var taken = The<Ho_FlyBroom>();
        taken.OutVessel(true);
        // With the broom taken away, this press has to make a new one. It goes on from the
        // workshop's parts, so 7059 becomes 7060, and the taken broom must not change with it.
        workshop.SwitchBro(1);
        var made = Assert.Single(Scene.FindAll<Ho_FlyBroom>(), broom => broom != taken);
        Assert.Equal([7051, 7060, 7067], made.nowBroBaseIds);
        Assert.Equal([7051, 7059, 7067], taken.nowBroBaseIds);
        // Left loose on the floor, so that after the return the two brooms can be told apart: one
        // lies in broomVessel, the other has no parentVessel.
        Drop(taken, new Vector3(0, -3, 0));
        LeaveAndComeBack();
        Assert.Equal([7051, 7060, 7067], ((Ho_FlyBroom)The<Ho_BroomCreater>().Node.Part<Vessel>("broomVessel").childGoodss.Single()).nowBroBaseIds);
        Assert.Equal([7051, 7059, 7067], Scene.FindAll<Ho_FlyBroom>().Single(broom => broom.parentVessel is null).nowBroBaseIds);
    }

    [Fact]
    public void Whoever_rides_a_broom_stays_in_the_air()
    {
        var (broom, rider) = Ride();
        Theatre.Play(1);
        // The rider sits in a vessel of the broom itself, and that is what keeps it flying.
        Assert.Equal((true, broom.broomVessel), (broom.isFlying, rider.parentVessel));
        // Let go far up at 5, a ridden broom has to come down to 2.87 and stay there, compared to
        // two decimals.
        broom.pos = new(0, 5, 0);
        broom.TouchUp();
        Theatre.Play(1);
        Assert.Equal(2.87f, broom.pos.Y, 2);
        LeaveAndComeBack();
        (broom, rider) = (The<Ho_FlyBroom>(), Named("human_tuzi"));
        // No time is played after the return, so the flight and the height must be restored at
        // once and not reached by a new rise.
        Assert.Equal((true, broom.broomVessel), (broom.isFlying, rider.parentVessel));
        Assert.Equal(2.87f, broom.pos.Y, 2);
        // Taking the rider off ends the flight, and the broom falls to the floor, below -2.
        rider.OutVessel(true);
        Theatre.Play(1);
        Assert.False(broom.isFlying);
        Assert.True(broom.pos.Y < -2, $"{broom.pos}");
    }

    /// It is no hat.
    [Fact]
    public void Who_has_a_broom_held_before_the_face_rides_it()
    {
        var (broom, rider) = (The<Ho_FlyBroom>(), (Character)Drop(Named("human_tuzi"), new Vector3(0, -4, 0)));
        Theatre.Play(1);
        broom.TouchDown();
        // Z is set to -10 while X and Y are those of the mouth, so the broom is released right
        // over the face, where a vessel of the character could catch it instead.
        broom.pos = rider.mouthVessel!.pos with { Z = -10 };
        broom.TouchUp();
        Assert.Same(broom.broomVessel, rider.parentVessel);
    }

    [Fact]
    public void A_broom_whose_rider_is_taken_off_stays_in_the_hand()
    {
        var (broom, rider) = Ride();
        Theatre.Play(1);
        Fingers.Press(0, Show(broom.Node));
        Theatre.Play(0.5f);
        // Makes sure that finger 0 really holds the broom before its rider is taken away.
        Assert.Equal(0, broom.FingerID);
        rider.OutVessel(true);
        Theatre.Step();
        // The end of the flight must not take the broom out of the drag: one step later it still
        // has the sorting order of a dragged thing. It may fall only after the release.
        Assert.Equal(MyConst.DragAddSorting, broom.ThisSortingOrder);
        Fingers.Release(0);
        Theatre.Play(1);
        Assert.True(broom.pos.Y < -2, $"{broom.pos}");
    }

    [Fact]
    public void A_broom_that_travelled_in_somebodys_hand_flies_again()
    {
        var (broom, rider) = (The<Ho_FlyBroom>(), (Character)Named("human_tuzi"));
        rider.OutVessel(true);
        rider.lHandVessel!.InVessel(broom);
        Go("Castle");
        // The broom is still below the rider's node in the other room, so both references go on
        // being used.
        Assert.True(broom.Node.IsInside(rider.Node));
        // Both have to be free first. The broom was in the rider's hand, and seating the rider on
        // it would otherwise make each the parent of the other.
        rider.OutVessel(true);
        broom.OutVessel(true);
        broom.broomVessel.InVessel(rider);
        Assert.True(broom.isFlying);
    }

    [Fact]
    public void Cotton_becomes_a_garment_in_three_seconds()
    {
        var loom = The<Ho_WovenClothes>();
        // Counted before any weaving, to be compared with the count after the first garment.
        var garments = Scene.FindAll<UndressedClothes>().Count;
        Drop(Named("moss_cotton"), loom.cottonVessel.Node);
        Theatre.Play(1.5f);
        // Halfway through, the garment already has its name but cannot be taken yet.
        Assert.Equal(("gardener", false), (loom.yiJiaClothes.clothesName, loom.yiJiaClothes.canTouch));
        LeaveAndComeBack();
        loom = The<Ho_WovenClothes>();
        // Slightly more than the full three seconds are played, so it does not matter whether the
        // weaving starts again or goes on after the return.
        Theatre.Play(3.1f);
        Assert.Equal(("gardener", true, 0), (loom.yiJiaClothes.clothesName, loom.yiJiaClothes.canTouch, loom.cottonVessel.childGoodss.Count));
        // The finished garment still belongs to the loom and adds nothing to the loose garments.
        Assert.Equal(garments, Scene.FindAll<UndressedClothes>().Count);
        Drop(Named("mere_cotton"), loom.cottonVessel.Node);
        Theatre.Play(4);
        Assert.Equal("post", loom.yiJiaClothes.clothesName);
        Tap(loom.yiJiaClothes.Node);
        Assert.True(Scene.FindAll<UndressedClothes>().Find(garment => garment.clothesName == "post")!.CanTouch());
        // The first garment must not be lost, nor be there twice, when the second took its place
        // on the loom.
        Assert.Equal("gardener", Assert.Single(Scene.FindAll<UndressedClothes>(), garment => garment.clothesName == "gardener").clothesName);
        Assert.False(The<Ho_CottonBasketVessel>().canUseVessel);
    }

    [Theory, InlineData(3226, "treasure_box", true), InlineData(3222, "secret_shelf", false)]
    public void A_key_opens_its_lock_and_comes_back(int baseId, string lockedThing, bool staysUnlocked)
    {
        var shelf = House.Child(lockedThing)!.Get<KeyShelf>()!;
        shelf.ChangeState(true, false);
        // 3224 is the key of neither case, and the shelf must stay shut with it.
        Drop(Make(3224), shelf.Node.Child("keyVessel")!);
        Theatre.Play(1.5f);
        Assert.False(shelf.isOpened);
        var key = Drop(Make(baseId), shelf.Node.Child("keyVessel")!);
        Theatre.Play(2.5f);
        // The right key opens the lock, and is then given back: it can be touched and is no longer
        // below the shelf's node.
        Assert.Equal((true, true, false), (shelf.isOpened, key.canTouch, key.Node.IsInside(shelf.Node)));
        shelf.ChangeState(false, false);
        LeaveAndComeBack();
        shelf = House.Child(lockedThing)!.Get<KeyShelf>()!;
        // The two locks differ after a return: the treasure box can still be used, the secret
        // shelf wants its key again.
        Assert.Equal(staysUnlocked, shelf.canUse);
    }

    [Fact]
    public void Scissors_cut_the_vine_and_its_slab_goes_into_the_drawer()
    {
        var (scissors, slab, sleeper) = ((Ho_Scissor)Make(3241), The<MudSlab>(), House.Child("dog_basket")!.Part<Collider>("bed"));
        Assert.False(slab.canTouch);
        // The scissors are placed at the vine's cutting point before they are touched, as the
        // touch begins the cut.
        scissors.pos = The<Ho_ScissorTar>().scPoint.Position;
        scissors.TouchDown();
        Theatre.Play(1);
        // One second is too early. After four in all the slab has to be loose and on the floor.
        Assert.False(slab.canTouch);
        Theatre.Play(3);
        Assert.Equal((true, true), (slab.canTouch, slab.pos.Y < -2));
        // Scissors that come to lie over the bed of the dog basket would cover it.
        Assert.False(scissors.this_Coll2D!.Bounds.Overlaps(sleeper.Bounds), $"{scissors.pos}");
        // Dropped almost straight above the slab, only 0.1 to the side, they must end more than 1
        // away from it and still not over the bed.
        Drop(scissors, slab.pos + new Vector3(0.1f, 2, 0));
        Theatre.Play(1);
        Assert.True(MathF.Abs(scissors.pos.X - slab.pos.X) > 1, $"{scissors.pos} {slab.pos}");
        Assert.False(scissors.this_Coll2D!.Bounds.Overlaps(sleeper.Bounds), $"{scissors.pos}");
        slab.MyOnTouchDown!();
        Theatre.Play(0.5f);
        LeaveAndComeBack();
        // Single also proves that the collected slab was not put back a second time on its vine.
        slab = Assert.Single(Scene.FindAll<MudSlab>(), found => found.slabType == RoomNameType.Home);
        Assert.Equal((false, true, BagBanTitleType.magicProp), (slab.unCollected, slab.parentVessel is IBagBanContentVessel, slab.stuffData.belongTitle));
        Assert.False(The<Ho_ScissorTar>().Node.Child("look/cirrus")!.IsOn);
    }

    [Fact]
    public void Scissors_that_are_grabbed_again_still_reach_the_vine()
    {
        var (scissors, vine) = ((Ho_Scissor)Make(3241), The<Ho_ScissorTar>());
        // Starts about 0.76 from the vine, so the scissors have a way to go and are let go and
        // grabbed again after only 0.1 seconds of it.
        scissors.pos = vine.scPoint.Position + new Vector3(0.7f, 0.3f, 0);
        scissors.TouchDown();
        Theatre.Play(0.1f);
        scissors.TouchUp();
        scissors.TouchDown();
        Theatre.Play(1);
        // Depth is left out by Flat, and the two cutting points must be less than 0.1 apart.
        Assert.True(Vector2.Distance(scissors.Node.FindChild("scPoint")!.Position.Flat(), vine.scPoint.Position.Flat()) < 0.1f);
    }

    /// Else a sideways pull, which scrolls the drawer, would take them out.
    [Fact]
    public void Scissors_that_leave_in_the_middle_of_a_cut_lie_still_in_the_drawer()
    {
        var scissors = (Ho_Scissor)Make(3241);
        scissors.pos = The<Ho_ScissorTar>().scPoint.Position;
        scissors.TouchDown();
        // One second is in the middle of a cut, when the slab is not yet loose.
        Theatre.Play(1);
        Go("Castle");
        Assert.Equal((true, false), (scissors.parentVessel is IBagBanContentVessel, scissors.canMove));
    }

    [Theory, InlineData(0.1f), InlineData(2)]
    public void An_ore_stone_fills_the_wand_beside_it(float seconds)
    {
        var stump = The<Ho_ChargeShapeWand>().Node;
        var wand = (ShapeWand)Make(3234);
        // Emptied first, so that its power has to come from the stone.
        wand.leftPower = 0;
        var stone = Drop(Named("blue_ore"), stump.Child("oreStoneVessel")!);
        Theatre.Play(1);
        // A stone alone is not used up: after a second it still lies in its vessel.
        Assert.False(stone.IsGone || stone.parentVessel is null);
        var hole = stump.Part<Vessel>("shapeWandVessel");
        Assert.Same(hole, Offer(wand, hole).parentVessel);
        while (wand.canTouch) Theatre.Step();
        Theatre.Play(seconds);
        LeaveAndComeBack();
        // The wand may be back in the room or in the drawer, so both are searched. The highest
        // power must be exactly 3, whether the visit ended early or late in the charging.
        Assert.Equal(3, Scene.FindAll<ShapeWand>().Concat(BanShi.Instance.Node.GetAllBelow<ShapeWand>(true)).Max(found => found.leftPower));
        Assert.DoesNotContain(Scene.FindAll<OreStone>(), found => found.saveEntity.canBeSaved && found.Node.IsInside(House));
    }

    [Fact]
    public void The_portal_stays_open_until_somebody_goes_through()
    {
        // A function and not a variable, because the door is another object after each return.
        static MyCollButton Door() => House.Part<MyCollButton>("portal/look/portalDoor");
        Assert.False(Door().canClick);
        Drop(All(MyConst.oreStone_green)[0], House.Child("portal/visitor/oreStoneVessel")!);
        Theatre.Play(2);
        The<Ho_PortalWindow>().SetPortalLocation(2);
        LeaveAndComeBack();
        Theatre.Play(2);
        Assert.Equal((true, "props/selectroom/corner_castle"), (Door().canClick, House.Part<Sprite>("portal/look/bg").Picture));
        // Two clicks in a row, as by an impatient child, must still lead to a single journey.
        Door().OnMouseClick!();
        Door().OnMouseClick!();
        Rooms.Await("Castle");
        Go("Home");
        Assert.False(Door().canClick);
        // After the journey the portal is shut, its vessel is empty and open to a new stone, and
        // the old stone lies in the secret shelf.
        Assert.True(House.Child("portal/visitor/oreStoneVessel")!.Get<Vessel>() is { childGoodss: [], canUseVessel: true });
        Assert.Contains(House.Child("secret_shelf/Opened/inside")!.Get<Vessel>()!.childGoodss, stone => stone.Node.Name == "green_ore");
    }

    [Theory, InlineData(true), InlineData(false)]
    public void What_was_spotted_in_the_sky_comes_down_once(bool leavesRoom)
    {
        const int Rainbow = 2529, Marigold = 2502;
        The<Ho_Te>().OnMouseClick!();
        // The second click must not open a second telescope, which Single checks in the next line.
        The<Ho_Te>().OnMouseClick!();
        foreach (var spot in Assert.Single(Scene.FindAll<Ho_TelescopeUI>()).Node.GetAllBelow<Ho_Te_Stuff>())
            if (spot.tarBaseId is Rainbow or Marigold) spot.OnMouseDown_!();
        // The room is left with the telescope open, or the back key closes it. That key must not
        // bring up the question whether to quit.
        if (leavesRoom) Go("Castle");
        else Fingers.PressBack();
        // Both are shown.
        Theatre.Play(16);
        Assert.Null(Scene.Find<UI_DisplayHBPiece>());
        if (leavesRoom) Go("Home");
        Assert.Null(Scene.Find<QuitPanel>());
        Assert.Null(Scene.Find<Ho_TelescopeUI>());
        Assert.Equal("Nerla", ((BigFairy)Named("marigold")).First<CharaBodyVessel>(_MyTitleEnum.characters_body)!.clothesName);
        Assert.True(Named("rainbow").Node.IsInside(Room));
        // Nothing may come down in front of the telescope or the well, as it would take their
        // taps.
        Assert.All(["telescope", "well"], seen => Assert.False(House.Part<Collider>(seen).Bounds.Overlaps(Named("marigold").this_Coll2D!.Bounds), seen));
        The<Ho_Te>().OnMouseClick!();
        // What has come down is no longer offered in the sky, so it cannot be fetched twice.
        Assert.DoesNotContain(The<Ho_TelescopeUI>().Node.GetAllBelow<Ho_Te_Stuff>(), spot => spot.tarBaseId is Rainbow or Marigold);
    }

    [Theory, InlineData("Left"), InlineData("Right")]
    public void A_fairy_at_the_end_of_the_room_does_not_hide_behind_the_buttons(string end)
    {
        var (fairy, x) = (Named("tulip"), Room.Child(end)!.Position.X);
        // The camera is kept half a view away from either end. If Left were -50 and the half width
        // 10, it would stop at -40, and the fairy would be at the very edge of the picture.
        MoveCam.Instance.GoTo(Math.Clamp(x, Room.Child("Left")!.Position.X + Camera.Main.HalfWidth, Room.Child("Right")!.Position.X - Camera.Main.HalfWidth));
        fairy.HitVessel(new(x, Camera.Main.HalfHeight));
        Theatre.Play(1);
        Assert.False(DontDestory.IsPointerHitUI(Camera.Main.WorldToScreen(fairy.this_Coll2D!.Bounds.Centre)));
    }

    [Fact]
    public void A_tap_throws_nothing_into_the_bin_that_stands_before_it()
    {
        // The pot is tapped after the sink was opened. Press and release at one spot must not
        // count as a drop on what stands there.
        Tap(House.Child("sink")!.Child("Closed")!);
        Theatre.Play(0.5f);
        var pot = Named("pot");
        var place = pot.parentVessel;
        Tap(pot.Node);
        Theatre.Play(1);
        Assert.Equal(place, pot.parentVessel);
    }

    [Theory, InlineData("animal_xiongmao"), InlineData("animal_kaola"), InlineData("animal_houzi")]
    public void Whoever_is_tapped_asleep_stays_in_bed(string name)
    {
        var sleeper = Named(name);
        // Remembered before the tap, since a sleeper who got up or fell would have another vessel
        // or none.
        var bed = sleeper.parentVessel;
        Tap(sleeper.Node);
        Theatre.Play(1);
        Assert.Equal(bed, sleeper.parentVessel);
    }

    /// What comes back while the room is built must not land on what the magnifying glass has still to find.
    [Theory, InlineData("rose_cushion", "swing/look/seat1", false), InlineData("rose_cushion", "swing/look/seat1", true), InlineData("nest_doll", "toy_chest/Closed/seat2", false)]
    public void A_toy_that_comes_back_takes_nobodys_seat(string name, string place, bool isRoomLeft)
    {
        const int mao = 1012;
        Chair Seat() => House.FindChild(place)!.Get<Chair>()!;
        Drop(Named(name), The<Trash>().Node);
        Theatre.Play(1);
        // Somebody else takes the seat while the toy is away, so the toy has to come back without
        // a vessel and still be within reach of a finger.
        Seat().InVessel(Make(mao));
        if (isRoomLeft) LeaveAndComeBack();
        Theatre.Play(9);
        Assert.Equal((mao, null), (Assert.Single(Seat().childGoodss).saveEntity.id.baseId, Named(name).parentVessel));
        Assert.NotNull(RoomFinger.PointOn(Named(name).Node));
    }

    [Fact]
    public void Whoever_rocks_sits_also_after_a_restart()
    {
        // A sitter is known by the bent left leg: more than 5 degrees from straight, to either
        // side.
        static bool Sits() => MathF.Abs(Angles.Difference(0, Named("human_tuzi").Node.FindChild("LLeg")!.LocalTurn)) > 5;
        Drop(Named("human_tuzi"), The<Ho_RC_Vessel>().Node);
        Theatre.Play(1);
        Assert.True(Sits());
        Restart();
        Theatre.Play(1);
        Assert.True(Named("human_tuzi").parentVessel is Ho_RC_Vessel && Sits());
        Named("human_tuzi").OutVessel(true);
        Theatre.Play(1);
        Assert.False(Sits());

        // One would hide the other.
        foreach (var goods in new[] { Make(1211), Make(1212), Named("rag_doll") }) Drop(goods, The<Ho_RC_Vessel>().Node);
        Theatre.Play(1);
        // Three are dropped on the same seat, and only one may stay in the vessel.
        Assert.Single(The<Ho_RC_Vessel>().childGoodss);
    }

    [Fact]
    public void Whoever_sits_in_the_cup_flower_is_there_when_it_opens_again()
    {
        // Clicks the flower itself and waits until it has moved. Each call turns it round: open,
        // closed, and open again after the return.
        void Tap()
        {
            The<Ho_CupFlower>().OnMouseClick!();
            Theatre.Play(1.5f);
        }
        Tap();
        var fairy = Drop(Named("tulip"), The<Ho_CupFlower>().Node.Child("inside")!);
        Theatre.Play(1);
        Assert.Equal(The<Ho_CupFlower>().Node, fairy.parentVessel?.Node.Parent);
        Tap();
        // Hidden with the closed flower, the fairy must still be kept as its guest over the visit.
        Assert.False(fairy.Node.IsActive);
        LeaveAndComeBack();
        Tap();
        Assert.True(Named("tulip") is { canTouch: true, Node.IsActive: true, parentVessel: not null });
    }

    [Fact]
    public void What_a_sleeper_holds_does_not_hang_below_the_hammock()
    {
        var (sleeper, toy) = ((Character)Named("human_tuzi"), Named("rag_doll"));
        sleeper.OutVessel(true);
        // The toy is given to the left hand but expected in the right one once she lies, and
        // higher than she is.
        sleeper.lHandVessel!.InVessel(toy, 1, false);
        Drop(sleeper, House.Child("hammock/look/sleep")!);
        Theatre.Play(1);
        Assert.Equal(("sleep", sleeper.rHandVessel), (sleeper.parentVessel?.Node.Name, toy.parentVessel));
        Assert.True(toy.pos.Y > sleeper.pos.Y);
    }

    /// Also when the game begins, and she is laid down a moment after she took it.
    [Fact]
    public void What_a_sleeper_holds_lies_as_she_does()
    {
        (Character, Goods) Found() => ((Character)Named("human_tuzi"), Named("spinning_top"));
        var (sleeper, toy) = Found();
        sleeper.OutVessel(true);
        sleeper.rHandVessel!.InVessel(toy, 1, false);
        Drop(sleeper, House.Child("hammock/look/sleep")!);
        Theatre.Play(1);
        // The toy has to turn with the sleeper, compared to a tenth of a degree, and again after
        // the restart with both looked up anew.
        Assert.Equal(sleeper.Node.Turn, toy.Node.Turn, 0.1f);
        Restart();
        Theatre.Play(1);
        (sleeper, toy) = Found();
        Assert.Equal(("sleep", sleeper.rHandVessel), (sleeper.parentVessel?.Node.Name, toy.parentVessel));
        Assert.Equal(sleeper.Node.Turn, toy.Node.Turn, 0.1f);
    }
}
