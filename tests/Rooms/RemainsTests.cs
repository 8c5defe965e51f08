/*
 * Tries out the ruins: the weather machine, the stage, the slab wall, the old fairy, the statue,
 * the bench, the trunk and the bath. A test usually drops something with Put, lets time pass with
 * Theatre.Play and reads the state that results. Many leave the room in the middle of a change and
 * expect it finished on return. Coming back builds the room's objects anew, so a variable taken
 * before it refers to the old ones, while properties such as Remains and Window look theirs up
 * again.
 */
using System.Numerics;
using Mossmere.Stage;

namespace Mossmere.Game.Tests;

/// The ruins as they are shipped.
public sealed class RemainsTests() : ShippedRoom("Remains")
{
    const int Rabbit = 1011, Cat = 1012, Dog = 1014, Fox = 1015, Rain = 10026, Snow = 10028, Apple = 5;

    static RemainsCtrl Remains => The<RemainsCtrl>();

    /// As a finger does it that lets go above the place.
    static Goods Put(Goods thing, Vessel place) => Drop(thing, place.Node.ToWorld(place.GetEndPosInVessel(thing, place.pos)) + new Vector3(0, 0.1f, 0));

    /// <summary>
    /// Makes a fresh thing of this kind; tests that need the one already lying in the room pass it
    /// themselves.
    /// </summary>
    static Goods Put(int baseId, Vessel place) => Put(Make(baseId), place);

    // Weather

    static Vessel Window => The<Rm_SwitchWeatherMachine>().Node.Part<Vessel>("vessel");

    /// <summary>
    /// The weather's enum name is also the name of its node, so renaming either breaks this lookup.
    /// </summary>
    static bool IsSeen(WeatherType weather) => Room.FindChild($"sky/view/bg_special/{weather}")!.IsOn;

    [Fact]
    public void The_ball_in_the_machine_makes_the_weather()
    {
        var rain = Put(All(Rain).Single(), Window);
        Theatre.Play(0.8f);
        // After 0.8 seconds the rain is already there, but the machine takes nothing and the ball
        // cannot be taken out. By two seconds the ball is free again.
        Assert.Equal((WeatherType.rain, true, false, false), (Remains.weatherType, IsSeen(WeatherType.rain), Window.canUseVessel, rain.CanTouch()));
        Theatre.Play(1.2f);
        Assert.True(rain.CanTouch());

        var passed = new List<WeatherType>();
        Remains.onChangeeWeather += (_, weather) => passed.Add(weather);
        var snow = Put(All(Snow).Single(), Window);
        Theatre.Play(3);
        // Listening began after the rain had come. One ball replacing another must lead straight
        // to snow, without none in between.
        Assert.Equal([WeatherType.snow], passed);
        Assert.Equal((false, true, null), (IsSeen(WeatherType.rain), IsSeen(WeatherType.snow), rain.parentVessel));
        Assert.Equal("rooms/Remains/sky_snow", Room.Part<Sprite>("sky/view/wash").Picture);

        // Taking the ball out ends the weather, so it needs a cup that is usable and still empty.
        Put(snow, Scene.FindAll<Rm_WeatherBallVessel>().Find(cup => cup.canUseVessel && !cup.IsFull())!);
        Theatre.Play(3);
        Assert.Equal((WeatherType.none, false), (Remains.weatherType, IsSeen(WeatherType.snow)));
    }

    [Fact]
    public void With_a_friend_in_front_the_machine_and_the_wall_still_have_what_they_wait_for()
    {
        Assert.Same(Window, Offer(All(Rain).Single(), Window).parentVessel);
        var slot = Scene.FindAll<Rm_MudSlabVessel>().Find(slot => slot.tarMudSlabType == RoomNameType.HunterStore)!;
        Assert.Same(slot, Offer(Make(MyConst.mudSlab_gift), slot).parentVessel);
        // An apple offered in the same way must not get in, so it is not enough that something was
        // offered.
        Assert.NotSame(Window, Offer(Make(Apple), Window).parentVessel);
    }

    /// A child tries them all.
    [Fact]
    public void Every_ball_that_another_one_pushed_out_can_be_taken_again()
    {
        var balls = Scene.FindAll<Rm_WeatherBall>().FindAll(ball => ball.saveEntity.canBeSaved);
        Assert.Equal(7, balls.Count);
        foreach (var ball in balls)
        {
            // Balls may be locked at first, like the one behind the film, so each is released to
            // let it take its turn.
            ball.SetCanTouch(true);
            Put(ball, Window);
            Theatre.Play(3);
            Assert.Same(Window, ball.parentVessel);
        }
        Assert.All(balls, ball => Assert.NotNull(RoomFinger.PointOn(ball.Node)));
        // The balls without a vessel are those that were pushed out. Sorted by x and paired with
        // their right neighbour, they must lie more than 0.5 apart, so that none covers another.
        List<float> row = [.. balls.Where(ball => ball.parentVessel is null).Select(ball => ball.pos.X).Order()];
        Assert.All(row.Zip(row.Skip(1)), next => Assert.True(next.Second - next.First > 0.5f));
    }

    /// A tap, and a way out and back that is over within the second in which the weather changes.
    [Theory, InlineData(0), InlineData(120)]
    public void A_ball_that_is_put_back_makes_its_weather_again(float way)
    {
        var rain = Put(Rain, Window);
        Theatre.Play(3);
        var passed = new List<WeatherType>();
        Remains.onChangeeWeather += (_, weather) => passed.Add(weather);
        var point = Show(rain.Node);
        Fingers.Press(0, point);
        Theatre.Play(0.1f);
        // With 0 the finger just taps. With 120 it lifts the ball out and brings it back in about
        // 0.2 seconds.
        if (way > 0)
        {
            Fingers.Move(0, point + new Vector2(0, way));
            Theatre.Play(0.1f);
            Fingers.Move(0, point);
            Theatre.Play(0.1f);
        }
        Fingers.Release(0);
        Theatre.Play(2);
        Assert.Equal((Window, WeatherType.rain), (rain.parentVessel, Remains.weatherType));
        // A tap must not raise the event at all, while the way out and back raises it twice,
        // ending in rain.
        Assert.Equal(way > 0 ? [WeatherType.none, WeatherType.rain] : [], passed);
    }

    /// While the ball falls, while the weather changes, and later.
    [Theory, InlineData(0), InlineData(0.1f), InlineData(0.7f), InlineData(3)]
    public void Who_leaves_while_the_weather_changes_finds_it(float seconds)
    {
        Put(All(Rain).Single(), Window);
        Theatre.Play(seconds);
        LeaveAndComeBack();
        // Whenever the room was left, coming back must show the finished change: rain on, and its
        // ball in the machine and free to take.
        Assert.Equal((WeatherType.rain, true, true), (Remains.weatherType, IsSeen(WeatherType.rain), Assert.Single(Window.childGoodss).CanTouch()));
        Assert.EndsWith("weather_rain", AudioManager.Instance.ComingMusic);
    }

    [Fact]
    public void Two_balls_are_free_after_a_film_and_stay_so()
    {
        // Gives null once the lock is no longer active, which is how the test sees that the film
        // was watched.
        static Rm_AdsLockArea_WeatherBall? Film() => Scene.FindAll<Rm_AdsLockArea_WeatherBall>().Find(film => film.Node.IsActive && film.areaType == Ho_AdsLockArea.AreaType.Rm_weatherBallVessel3);
        var film = Film()!;
        Assert.False(film.weatherBallVessel.childGoodss[0].CanTouch());
        Tap(film.Node);
        Theatre.Play(10);
        LeaveAndComeBack();
        Assert.Null(Film());
        // This is still the old lock, whose vessel went away with the old room.
        Assert.True(film.weatherBallVessel.IsGone);

        // The lock is inactive now, so it is found by searching inactive nodes too.
        var cup = Scene.FindAll<Rm_AdsLockArea_WeatherBall>(inactiveToo: true).Find(film => film.areaType == Ho_AdsLockArea.AreaType.Rm_weatherBallVessel3)!.weatherBallVessel;
        // The cup is emptied first so that the snow ball can have it. After the restart that ball
        // must lie in a cup and be free, though the cup was once locked.
        Drop(cup.childGoodss[0], new Vector3(8, -4, 0));
        Put(All(Snow).Single(), cup);
        Theatre.Play(1);
        Restart();
        Assert.Null(Film());
        Assert.True(All(Snow).Single() is { parentVessel: Rm_WeatherBallVessel } snow && snow.CanTouch());
    }

    // Stage

    static Rm_PlayMusicVessel Place(string instrument) => Room.FindChild($"place/stage/{instrument}/player")!.Get<Rm_PlayMusicVessel>()!;

    /// <summary>
    /// The red fairy stands for the whole group; its running animation is compared by name.
    /// </summary>
    static bool IsDancing => Room.FindChild("place/fairy_red")!.GetBelow<Rig>()!.Now?.Name == "wudao";

    static Rm_StageFairy Fairy(RemainsCtrl.StageType style) => Scene.FindAll<Rm_StageFairy>().Single(fairy => fairy.stageType == style);

    [Fact]
    public void A_fairy_dresses_the_stage_and_undresses_it_again()
    {
        void TapAndWait(RemainsCtrl.StageType style)
        {
            // Dressing takes a while, and the wait of 2.2 seconds lets it end before the next tap.
            Tap(Fairy(style).Node);
            Theatre.Play(2.2f);
        }
        TapAndWait(RemainsCtrl.StageType.red);
        TapAndWait(RemainsCtrl.StageType.green);
        Assert.Equal(RemainsCtrl.StageType.green, Remains.stage!.stageType);
        LeaveAndComeBack();
        Assert.Equal((RemainsCtrl.StageType.green, true), (Remains.stage!.stageType, Room.FindChild("place/stage/pillar1/green_dec")!.IsOn));
        Assert.Equal("props/remains/pot_green", Room.Part<Sprite>("place/stage/pot1").Picture);
        // Tapping the fairy whose style is already on brings back the plain stage, def.
        TapAndWait(RemainsCtrl.StageType.green);
        Assert.Equal(RemainsCtrl.StageType.def, Remains.stage!.stageType);
    }

    [Fact]
    public void When_all_four_play_the_fairies_dance()
    {
        Put(Rabbit, Place("drum"));
        Put(Cat, Place("accordion"));
        Put(Dog, Place("harp"));
        Theatre.Play(1);
        // Three of four players are not enough.
        Assert.False(IsDancing);
        var fox = Put(Fox, Place("guitar"));
        Theatre.Play(1);
        Assert.True(IsDancing);
        LeaveAndComeBack();
        Assert.True(IsDancing);
        // The player is fetched from its place because fox belongs to the room before the reload.
        Put(Place("guitar").childGoodss[0], The<Rm_Chair>());
        Assert.False(IsDancing);
        Assert.Null(Put(Apple, Place("guitar")).parentVessel as Rm_PlayMusicVessel);
    }

    /// All loops are equally long and begin at one place, so that they cannot drift apart.
    [Fact]
    public void The_instruments_stay_in_step()
    {
        var lengths = Scene.FindAll<Rm_PlayMusicVessel>().ConvertAll(place => Sounds.Length(AudioManager.Instance.GetAudioClip(place.musicSound)!));
        Assert.Equal(4, lengths.Count);
        // Rules out that the lengths agree merely because the sounds are empty.
        Assert.True(lengths[0] > 1);
        Assert.Single(lengths.Distinct());
    }

    /// <summary>
    /// The border depends on the direction. Coming from 30, the drum is still heard at 20 and
    /// silent at 18; coming from 18, it is silent at 21 and heard at 23. At 43 it is out of reach
    /// on the other side.
    /// </summary>
    [Theory, InlineData(30, 20, 1), InlineData(30, 18, 0), InlineData(18, 21, 0), InlineData(18, 23, 1), InlineData(30, 43, 0)]
    public void The_instruments_are_heard_near_the_stage(float from, float to, float volume)
    {
        MoveCam.Instance.GoTo(30);
        Put(Rabbit, Place("drum"));
        Theatre.Play(1);
        foreach (var x in new[] { from, to })
        {
            MoveCam.Instance.GoTo(x);
            Theatre.Play(1.2f);
        }
        // An audioId above 0 picks the source in use, and the clip tells the drum from other
        // sounds.
        var drum = AudioManager.Instance.SourceItems.Single(item => item.audioId > 0 && item.audioSource.clip == AudioManager.Instance.GetAudioClip(SoundType.vimovale_drum));
        Assert.Equal(volume, drum.audioSource.volume, 0.01f);
        // While the instrument is heard, the music steps back to 0.35; otherwise it has its normal
        // volume.
        Assert.Equal(volume == 1 ? 0.35f : AudioManager.musicVolume, AudioManager.Instance.musicAudioSource.volume, 0.01f);
    }

    // Slabs

    static List<Rm_MudSlabVessel> Slots => The<Rm_SlabPuzzle>().slabVessels;

    /// <summary>
    /// Select is lazy and First stops at the match, so if the third kind fits, three slabs are made
    /// and two stay behind in the room.
    /// </summary>
    static MudSlab SlabOf(RoomNameType room) => Enumerable.Range(MyConst.mudSlab_wing, 9).Select(kind => (MudSlab)Make(kind)).First(slab => slab.slabType == room);

    static void Fill(IEnumerable<Rm_MudSlabVessel> slots)
    {
        foreach (var slot in slots) Put(SlabOf(slot.tarMudSlabType), slot);
        Theatre.Play(1);
    }

    static Node Tree => Room.FindChild("place/hidden_way/tree")!;

    [Fact]
    public void Nine_slabs_open_the_way_to_the_hidden_room()
    {
        Assert.Equal(9, Slots.Count);
        var home = Slots.Single(slot => slot.tarMudSlabType == RoomNameType.Home);
        // A slab of another room must be refused, or the count of filled slots would mean nothing.
        Put(SlabOf(RoomNameType.Castle), home);
        Assert.Empty(home.childGoodss);
        // Eight filled slots must not reveal the tree; the first one, left out here, completes the
        // nine.
        Fill(Slots.Skip(1));
        Assert.False(Tree.IsOn);
        Fill(Slots.Take(1));
        Assert.All(Slots, slot => Assert.False(Assert.Single(slot.childGoodss).CanTouch()));
        // The tree shows at once but takes no click until the way has opened, hence the five
        // seconds before the tap.
        Assert.True(Tree.IsOn && !Tree.Get<MyCollButton>()!.CanClick());
        Theatre.Play(5);
        Tap(Tree);
        Mossmere.Workshop.Rooms.Await("HiddenRoom");
        Assert.Equal(RoomNameType.HiddenRoom, MyGlobal.Instance.activeRoomType);
        LeaveAndComeBack();
        // On return nothing is played again: the vines are gone and the tree can be clicked right
        // away.
        Assert.True(Tree.IsOn && Tree.Get<MyCollButton>()!.CanClick() && !Room.FindChild("place/hidden_way/greyVines")!.IsOn);
    }

    static Rm_HintFairy OldFairy => The<Rm_HintFairy>();

    /// She answers the tap herself and is not taken in hand.
    [Fact]
    public void The_fairy_with_the_hair_clip_comes_into_the_book_at_a_tap()
    {
        var flutter = The<Rm_LittleFairy_Slip>();
        bool IsKnown() => SaveManager.Instance.DataInfo.collectHBInfo.Exists(entry => entry.tarBaseId == flutter.saveEntity.id.baseId);
        // The entry must be missing beforehand, or the tap would prove nothing.
        Assert.False(IsKnown());
        Tap(flutter.Node);
        Assert.True(IsKnown());
    }

    [Fact]
    public void The_old_fairy_gives_one_hint_and_then_wants_a_stone()
    {
        var picture = OldFairy.Node.Part<Sprite>("hintPar/hintSR");
        var bowl = OldFairy.Node.GetBelow<CM_OreStoneVessel>()!;
        Tap(OldFairy.Node);
        Theatre.Play(1);
        // The first hint costs nothing, and while it shows she takes no further click.
        Assert.Equal((1f, false), (picture.Alpha, OldFairy.canClick));
        Theatre.Play(6);
        Tap(OldFairy.Node);
        Theatre.Play(1);
        // The second tap shows no hint, just the bubble that asks for a stone, and she stays
        // clickable.
        Assert.Equal((0f, true), (picture.Alpha, HintBubble.Below(OldFairy.Node.FindChild("hintBubblePoint")!)!.isHitting));
        Put(MyConst.oreStone_red, bowl);
        Theatre.Play(1);
        Tap(OldFairy.Node);
        Theatre.Play(0.5f);
        LeaveAndComeBack();
        // The room is left half a second after the tap, and the stone must be used up all the
        // same.
        Assert.Empty(OldFairy.Node.GetBelow<CM_OreStoneVessel>()!.childGoodss);
        Assert.False(OldFairy.isFirstHint);
        // Most children give it to her, not to her bowl.
        Assert.IsType<CM_OreStoneVessel>(Offer(Make(MyConst.oreStone_yellow), OldFairy).parentVessel);
    }

    // Pool, bench, bath, stand and trunk

    static Rm_PoolOreStoneVessel Statue => The<Rm_PoolOreStoneVessel>();

    /// While the stone falls, while the present is shown, and after it has dropped.
    [Theory, InlineData(0), InlineData(0.5f), InlineData(1.5f), InlineData(4)]
    public void The_statue_takes_a_stones_colour_and_gives_a_ball_for_the_first(float seconds)
    {
        const int notes = 10025;
        Put(MyConst.oreStone_red, Statue);
        Theatre.Play(seconds);
        LeaveAndComeBack();
        Assert.Equal("props/remains/statue@berry", Statue.Node.Get<Sprite>()!.Picture);
        Assert.True(Assert.Single(Statue.childGoodss).CanTouch());
        var ball = Assert.Single(All(notes));
        // Whenever the room was left, there must be exactly one ball, out of the statue's own
        // vessel, where a finger can reach it.
        Assert.True(ball.CanTouch() && ball.parentVessel != Statue.ballDefVessel && RoomFinger.PointOn(ball.Node) is not null);
        // Without its stone the statue turns plain again after a moment.
        Put(Statue.childGoodss[0], The<Rm_Chair>());
        Theatre.Play(1.2f);
        Assert.Equal("props/remains/statue_plain", Statue.Node.Get<Sprite>()!.Picture);
    }

    [Fact]
    public void The_bench_holds_one_person_or_two_small_things()
    {
        var bench = The<Rm_Chair>();
        var (one, two, three) = (Put(Apple, bench), Put(Rain, bench), Put(Snow, bench));
        // The snow ball takes the place of the rain ball while the apple stays, so the newer of
        // the two gives way. A person then clears the whole bench.
        Assert.Equal([one, three], bench.childGoodss);
        Assert.NotSame(bench, two.parentVessel);
        var rabbit = Put(Rabbit, bench);
        Assert.Equal([rabbit], bench.childGoodss);
    }

    [Fact]
    public void The_trunk_stays_open()
    {
        Tap(The<Rm_TreasureBox>().Node);
        LeaveAndComeBack();
        Assert.True(The<Rm_TreasureBox>().Node.Child("Opened")!.IsOn);
        // What lies in the trunk must still be there too, not just the open lid.
        Assert.Equal(2, The<Rm_TreasureBox>().shelfVessel.childGoodss.Count);
    }

    [Theory, InlineData(false), InlineData(true)]
    public void The_bath_lends_wings_to_whoever_has_none(bool hasWings)
    {
        var bath = The<Rm_WaterVessel>();
        var rabbit = All(Rabbit).Single();
        // These wings are the rabbit's own; in the other case the bath has to supply a pair.
        if (hasWings) rabbit.Node.GetBelow<CharaWingVessel>(inactiveToo: true)!.InVessel(Make(MyConst.wing_white));
        Put(rabbit, bath);
        Theatre.Play(2);
        LeaveAndComeBack();
        rabbit = Assert.Single(The<Rm_WaterVessel>().childGoodss);
        var back = rabbit.Node.GetBelow<CharaWingVessel>()!;
        // In the bath there is one pair either way, and the wing vessel is shut so that it cannot
        // be changed.
        Assert.Equal((1, false), (back.childGoodss.Count, back.canUseVessel));
        // Lent wings are not saved, while the rabbit's own are.
        Assert.Equal(hasWings, back.childGoodss[0].saveEntity.canBeSaved);
        Put(rabbit, The<Rm_Chair>());
        Theatre.Play(1);
        // Out of the bath, lent wings disappear and own ones stay, and the vessel opens again in
        // both cases.
        Assert.Equal((hasWings ? 1 : 0, true), (back.childGoodss.Count, back.canUseVessel));
    }
}
