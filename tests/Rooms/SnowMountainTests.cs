/*
 * Plays through the snow mountain with taps, drops and stretches of game time: the catches of the
 * fishing rod, ice and drifts that break, the cave behind its stone face and the slope where
 * things slide. Several tests leave the room in the middle of an event and expect to find it
 * settled on their return. Coming back can replace the room's objects, so they are looked up again
 * by name or type instead of being used through older references.
 */
using System.Numerics;
using Mossmere.Stage;

namespace Mossmere.Game.Tests;

/// The snow mountain as it is shipped.
public sealed class SnowMountainTests() : ShippedRoom("SnowMountain")
{
    /// <summary>
    /// Single throws unless exactly one thing hangs on the line, and the cast throws unless it is
    /// ice, so each call also checks the catch.
    /// </summary>
    static SM_Ice Caught() => (SM_Ice)The<SM_FishingRod>().Node.Part<Vessel>("follow").childGoodss.Single();

    /// Left before the pull is over, after it, and not at all.
    [Theory, InlineData(0.5f), InlineData(2.5f), InlineData(0)]
    public void The_rod_brings_up_an_egg_and_then_a_key_and_the_ice_around_them_melts_or_bursts(float leftAfter)
    {
        Tap(The<SM_FishingRod>().Node);
        Theatre.Play(2.5f);
        if (leftAfter > 0)
        {
            LeaveAndComeBack();
            Assert.False(The<SM_FishingRod>().canClick);
        }
        var egg = Assert.Single(All(MyConst.petFairyEgg_6));
        Assert.False(egg.CanTouch());
        Drop(Caught(), The<SM_FireShelfVesel>().pos + new Vector3(0, 0.1f, 0));
        // Three seconds above the fire are too few and six are enough, so the melting has to end
        // between the two checks.
        Theatre.Play(3);
        Assert.False(egg.CanTouch());
        Theatre.Play(3);
        // The egg must have its own size again, whatever scale it had inside the ice.
        Assert.Equal((true, egg.defScale), (egg.CanTouch(), egg.localScale));
        Assert.NotNull(RoomFinger.PointOn(egg.Node));

        Tap(The<SM_FishingRod>().Node);
        Theatre.Play(2.5f);
        var (ice, key) = (Caught(), Assert.Single(All(MyConst.key_ice)));
        // The key is still locked before each of the four taps and free after the last. The second
        // between them lets the ice finish its answer to one tap before the next.
        for (var taps = 1; taps <= 4; taps++)
        {
            Assert.False(key.CanTouch());
            Tap(ice.Node);
            Theatre.Play(1);
        }
        Assert.True(key.CanTouch());
        Assert.True(The<SM_FishingRod>().canClick);
    }

    /// Without the key the chest would stay shut.
    [Fact]
    public void After_a_reset_the_rod_brings_up_the_egg_and_the_key_again()
    {
        for (var round = 0; round < 2; round++)
        {
            foreach (var caught in new[] { MyConst.petFairyEgg_6, MyConst.key_ice })
            {
                Tap(The<SM_FishingRod>().Node);
                Theatre.Play(2.5f);
                Assert.Single(All(caught));
                // Taking the block off the line, far from the fire, frees the rod for its next
                // catch without opening the ice.
                Drop(Caught(), new(25, -4, 0));
            }
            Go("SelectRoom");
            // The reset falls between leaving and entering, so that the next entry builds the room
            // afresh and the rod has both things to give once more.
            SaveManager.Instance.ResetRoomData();
            Go("SnowMountain");
        }
    }

    /// In place of the hook it hung from, its thing lies below, and no block comes back.
    [Fact]
    public void Ice_hangs_from_hooks_and_is_gone_when_it_has_burst()
    {
        var ice = Scene.FindAll<SM_Ice>().Single(block => block.parentVessel is SM_HangIceVessel);
        // The top of the block, not its middle, has to meet the height of the hook.
        Assert.Equal(ice.parentVessel!.Node.Children[0].Position.Y, ice.topPoint.Position.Y, 0.01);
        var blocks = Scene.FindAll<SM_Ice>().Count;
        for (var taps = 1; taps <= 4; taps++)
        {
            Tap(ice.Node);
            Theatre.Play(1);
        }
        Theatre.Play(8);
        Assert.Equal(blocks - 1, Scene.FindAll<SM_Ice>().Count);
        Assert.True(Named("music_box").CanTouch());
    }

    [Fact]
    public void Ice_over_a_fire_that_is_put_out_does_not_melt()
    {
        var ice = Scene.FindAll<SM_Ice>()[0];
        // On the board above the flames, as a child does it.
        Drop(ice, The<SM_Bonfire>().pos + new Vector3(0, 2.1f, 0));
        Theatre.Play(2);
        The<SM_Bonfire>().ChangeState(false, false);
        // With the two seconds before, the ice has now lain there for eight, longer than the six
        // in which the egg's ice melts over a burning fire.
        Theatre.Play(6);
        Assert.IsType<SM_FireShelfVesel>(ice.parentVessel);
        LeaveAndComeBack();
        The<SM_Bonfire>().ChangeState(true, false);
        Theatre.Play(5);
        Assert.Empty(The<SM_FireShelfVesel>().childGoodss);
    }

    /// Left while the door rolls, and when it stands aside.
    [Theory, InlineData(1), InlineData(6)]
    public void The_cave_opens_when_its_face_is_whole(float seconds)
    {
        var cave = The<SM_RockMenCave>();
        foreach (var slot in cave.Node.GetAllBelow<SM_RockMenVessel>())
        {
            // Asked before each piece is laid, so the cave must still be shut when just one is
            // missing.
            Assert.False(cave.IsUnlockCave());
            Drop(Named("door_piece" + slot.partName), slot.pos + new Vector3(0, 0.1f, 0));
            Theatre.Play(1);
            Assert.Single(slot.childGoodss);
        }
        Theatre.Play(seconds);
        LeaveAndComeBack();
        cave = The<SM_RockMenCave>();
        Assert.True(cave.IsUnlockCave());
        // PointOn gives null when something that takes a finger covers the whole rabbit, so this
        // also fails if the door has come to rest before it.
        Assert.NotNull(RoomFinger.PointOn(Named("cotton_rabbit").Node));
    }

    /// Who belongs to the cave stays in it as long as it is shut; afterwards he travels like others.
    [Fact]
    public void Who_waits_in_the_cage_is_free_when_the_cave_opens()
    {
        // By a finger, and with the drawer.
        bool MayTravel() => The<SM_RockMenCave>().cageVessel!.childGoodss.Cast<BagBanGoods_Back>().SelectMany(friend => new[] { friend.CanBackBan(), friend.CanTouch() }).Distinct().Single();
        // MayTravel also checks that the friends agree: Distinct and Single throw when one friend
        // or one way of travelling differs from the rest, and when the cage is empty.
        Assert.False(MayTravel());
        // Nothing that is pushed through the icicles takes a friend's place.
        Drop(Named("snow_globe"), The<SM_RockMenCave>().cageVessel!.pos + new Vector3(0, 0.5f, 0));
        LeaveAndComeBack();
        Assert.False(MayTravel());
        // Those they carry have stayed with them.
        Assert.Equal(2, The<SM_RockMenCave>().cageVessel!.Node.GetAllBelow<Character>(inactiveToo: true).Count);
        foreach (var slot in The<SM_RockMenCave>().Node.GetAllBelow<SM_RockMenVessel>())
        {
            Drop(Named("door_piece" + slot.partName), slot.pos + new Vector3(0, 0.1f, 0));
            Theatre.Play(1);
        }
        Assert.True(MayTravel());
    }

    [Fact]
    public void What_a_friend_in_the_cave_wishes_for_is_seen_before_the_icicles()
    {
        var wolf = Named("animal_lang");
        ((IWanderProp)wolf).wanderProp.NewWanderTarAndShow(WanderTarType.propToy);
        Theatre.Play(1);
        // Only a picture that is painted at the thought's own point and sorted after it counts as
        // hiding it. The wolf's own pictures are left out, since the bubble belongs to him.
        var thought = wolf.Node.GetBelow<HintBubble>()!.Node.FindChild("hintSR")!;
        Assert.DoesNotContain(The<SM_RockMenCave>().Node.GetAllBelow<Drawable>(), picture =>
            !picture.Node.IsInside(wolf.Node) && picture.IsPaintedAt(thought.Position.Flat()) && DrawOrder.Compare(picture.Node, thought) > 0);
    }

    /// Left while it falls onto the snow, left on the way, and below. A friend travels with the drawer meanwhile.
    [Theory]
    [InlineData("skis", 0.1f, true), InlineData("skis", 0.8f, true), InlineData("skis", 6, false)]
    [InlineData("human_tuzi", 0.1f, true), InlineData("human_tuzi", 0.8f, true)]
    public void What_is_put_on_the_slope_slides_to_its_foot(string name, float seconds, bool isLeft)
    {
        var (slider, slope) = (Named(name), The<SM_SkiingVessel>());
        // The shortest case starts 1.5 above the slope, so that after 0.1 seconds the thing is
        // still falling; the others start just above the snow and are sliding by the time they are
        // left.
        Drop(slider, slope.points[2].Position + new Vector3(0, seconds == 0.1f ? 1.5f : 0.2f, 0));
        Theatre.Play(seconds);
        if (isLeft)
        {
            Assert.Equal(slope, slider.parentVessel);
            LeaveAndComeBack();
            (slider, slope) = (Named(name), The<SM_SkiingVessel>());
        }
        // Whoever comes back finds the slide finished: the thing is at the last point and no
        // longer belongs to the slope, though it did a moment before.
        Assert.Null(slider.parentVessel);
        Assert.Equal(slope.points[^1].Position.X, slider.pos.X, 0.1);
        Assert.NotNull(RoomFinger.PointOn(slider.Node));
    }

    [Theory]
    [InlineData(7)]
    [InlineData(6)] // where the slope is level, and nobody slides
    public void Friends_on_the_slope_do_not_hide_each_others_faces(int point)
    {
        List<Goods> friends = [Named("human_tuzi"), Named("human_mao"), Named("human_gou"), Named("human_lu")];
        foreach (var friend in friends)
        {
            // All four are dropped at the same spot, one after another, so they have to make room
            // for each other by themselves.
            Drop(friend, The<SM_SkiingVessel>().points[point].Position + new Vector3(-0.2f, 0.2f, 0));
            Theatre.Play(3);
        }
        Assert.Empty(Eyes.Hidden(friends));
    }

    [Fact]
    public void A_drift_gives_what_it_hid_and_never_comes_back()
    {
        var drifts = Scene.FindAll<SM_SnowCreat>().Count;
        for (var taps = 1; taps <= 4; taps++)
        {
            if (taps == 3) LeaveAndComeBack();
            // The drift with the most clicks is the one already begun. At the third tap the room
            // has been left and entered, so its two clicks must have been kept, or four taps would
            // not be enough.
            Tap(Scene.FindAll<SM_SnowCreat>().MaxBy(drift => drift.nowClickCount)!.Node);
            Theatre.Play(0.8f);
        }
        Assert.Equal(drifts - 1, Scene.FindAll<SM_SnowCreat>().Count);
        LeaveAndComeBack();
        Assert.Equal(drifts - 1, Scene.FindAll<SM_SnowCreat>().Count);
        // Which drift is struck depends on the order in which they are found, so either of the
        // hidden things will do.
        Assert.Contains(new[] { "cloud_lamb", "bird_whistle" }, name => Named(name).parentVessel is null && Named(name).CanTouch());
    }

    /// In play, and when the room is left before. The drift and the block of ice do not come back.
    [Theory, InlineData(8), InlineData(1)]
    public void What_was_hidden_in_snow_or_ice_that_is_gone_comes_back_where_that_was(float seconds)
    {
        // Both are found through what they hide, the drift two nodes above the lamb and the ice
        // above the music box's vessel. This has to happen before the taps, which remove them.
        var drift = Named("cloud_lamb").Node.Parent!.Parent!.Get<SM_SnowCreat>()!;
        var ice = (SM_Ice)Named("music_box").parentVessel!.Node.Parent!.Get<Goods>()!;
        // Noted now, because the drift is gone when the place is compared.
        var place = drift.pos;
        for (var taps = 0; taps < 4; taps++)
        {
            Tap(drift.Node);
            Tap(ice.Node);
            Theatre.Play(1);
        }
        foreach (var name in new[] { "cloud_lamb", "music_box" }) Named(name).InTrash();
        Theatre.Play(seconds);
        LeaveAndComeBack();
        Assert.Equal(place.X, Named("cloud_lamb").pos.X, 0.5);
        foreach (var name in new[] { "cloud_lamb", "music_box" })
        {
            Assert.Equal(Named(name).defScale, Named(name).localScale);
            Show(Named(name).Node);
        }
        // A second return must not put back another one beside the first.
        LeaveAndComeBack();
        Assert.Single(All(3201));
    }
}
