/*
 * Taps, drags and leaves the home with the simulated finger and checks that the room answers,
 * keeps its state and lets nothing get lost. The constructor first clears away hidden finds and
 * locked areas, so each test starts in a fully open room. Most tests then act through Tap or
 * Fingers, let time run with Theatre.Play and compare the scene or the saved data. What is read
 * after a journey is looked up again, as the room is built anew.
 */
using System.Numerics;
using Mossmere.Stage;

namespace Mossmere.Game.Tests;

/// The home as it is shipped, with one finger in it.
public sealed class HomeTests : AtHome
{
    /// <summary>
    /// xUnit makes a new instance for each test, so this runs before every one of them. The 1.1
    /// seconds let the unlocking finish before anything is tapped.
    /// </summary>
    public HomeTests()
    {
        foreach (var hidden in Scene.FindAll<HB_RoomPuzzleTar>()) hidden.SeekOut();
        foreach (var area in Scene.FindAll<Ho_AdsLockArea>()) area.UnlockArea();
        Theatre.Play(1.1f);
    }

    /// <summary>
    /// A wrong path fails here at once, while a node without the wanted part gives null and fails
    /// at its first use.
    /// </summary>
    static T At<T>(string place) where T : class => House.Child(place)!.Get<T>()!;

    /// All that a tap can change in a room.
    static string State() => string.Join(' ',
        [.. Scene.FindAll<TwoLooks>().Select(one => one.isOpened), .. Scene.FindAll<OpenCloseDrawer>().Select(one => one.isOpened),
            .. Scene.FindAll<OpenLight>().Select(one => one.isLighting), .. Scene.FindAll<ClickPlayEffect>().Select(one => one.isPlay),
            .. Scene.FindAll<MyCollButton>().Select(one => one.canClick), .. Scene.FindAll<Bed_Vessel>().Select(one => one.Node.Get<MyCollButton>()?.canClick),
            .. Scene.FindAll<ClickToNod>().Select(one => one.Node.LocalScale.Y),
            Scene.FindAll<ShortLived>().Count, Scene.Find<Ho_Wardrobe>()?.isOpened, Scene.Find<Ho_TelescopeUI>()?.Node.IsOn,
            .. Scene.Find<Ho_BroomCreater>()!.nowBroIdIndexs, SaveManager.Instance.DataInfo_Room.isDay]);

    [Fact]
    public void Whatever_can_be_tapped_can_be_reached_and_answers()
    {
        // Buttons that belong to movable goods are left out. At least 50 must remain, or the test
        // would pass on an almost empty list.
        var buttons = Room.GetAllBelow<MyCollButton>().Where(button => button.Node.GetAbove<Goods>() is null).ToList();
        Assert.True(buttons.Count >= 50, $"{buttons.Count}");
        var dead = new List<string>();
        var isHeard = false;
        // The plain click sound does not count as an answer, since it says nothing about what the
        // button does.
        void Hear(string sound) => isHeard |= !sound.StartsWith("effects/click");
        Sounds.Began += Hear;
        // Where is evaluated as the loop goes on, so a button that an earlier tap has hidden or
        // shown is judged when its turn comes.
        foreach (var button in buttons.Where(button => button.Node.IsActive))
        {
            var before = State();
            isHeard = false;
            Tap(button.Node);
            Theatre.Play(0.1f);
            if (State() == before && !isHeard) dead.Add(button.Node.Path);
            // Whatever this tap has opened is closed again, or it would lie over the next button
            // and make that one look dead.
            if (Scene.Find<Ho_TelescopeUI>() is not null) GameUI.Instance.backBtn!.GoBack();
            Theatre.Play(1);
            Scene.Find<RewardFilm>()?.Node.FindInChild<Button>("closeBtn")!.Clicked.Raise();
            GameUI.Instance.HideAllUI();
        }
        // Taken off before the assertion, so that a failure does not leave the handler on the
        // event.
        Sounds.Began -= Hear;
        Assert.Empty(dead);
    }

    [Fact]
    public void Sixty_things_lie_where_a_child_may_put_them_back()
    {
        SpawnManager.Instance.GetRoomData(out var all, out _);
        var things = all.Select(thing => thing.entityBase).OfType<Goods>().ToList();
        Assert.True(things.Count >= 60, $"{things.Count}");
        var inPlaces = things.Where(thing => thing.parentVessel is not null).ToList();
        Assert.True(inPlaces.Count >= 40, $"{inPlaces.Count}");
        // A thing taken from its place must be able to go back there, so the title of its vessel
        // has to be among those the thing can hit, in one list or the other.
        Assert.All(inPlaces, thing => Assert.Contains(thing.parentVessel!.Mytitle, thing.hitTitles.Concat(thing.hitCharaTitles)));
    }

    /// Whoever stands at the jetty's edge moves it to the front, where there is no wood any more.
    [Fact]
    public void A_small_thing_behind_a_big_one_on_the_jetty_comes_to_lie_on_the_grass()
    {
        var (panda, apple) = (Named("animal_xiongmao"), Named("apple"));
        panda.OutVessel(true);
        // The panda hangs from the ground and not from its old parent before it gets its position
        // at the edge.
        panda.HangBelow(RoomBase.Instance!.GroundPar);
        (panda.pos, panda.localAngle) = (new(-39.4f, -2.65f, -2.65f), default);
        var place = MyGroundLine.Instance.RestingPlace(apple, panda.pos + new Vector3(0, 0.3f, 0));
        Assert.Equal(MyGroundLine.Instance.PointFromGround(place), place.Y, 0.02f);
        // The panda stands at -2.65, so a place below -3 is in front of and lower than the edge.
        // The check before it proves that the place lies on the ground line.
        Assert.True(place.Y < -3, $"{place.Y}");
    }

    [Fact]
    public void It_stays_as_it_was_left()
    {
        Tap(At<OpenCloseShelf>("cold_box").closed_Obj!);
        Tap(House.Child("round_lamp_green")!);
        // Indoors the sun is behind the wall.
        Show(House.Child("well")!);
        Tap(Room.FindChild("sun")!);
        // Gives the change to night time to end before its darkness is remembered.
        Theatre.Play(3);
        Assert.True(At<OpenCloseShelf>("cold_box").isOpened);
        var (dark, cheese) = (MyGlobalLight.Instance.endFade, At<Vessel>("cold_box/Opened/high").childGoodss.ConvertAll(thing => thing.Node.Name));
        Assert.Equal(0.35f, dark, 3);
        Go("Castle");
        // Each room has its own darkness at night, 0.3 here and 0.35 at home, and the return must
        // bring back the one of the home.
        Assert.Equal(0.3f, MyGlobalLight.Instance.endFade, 3);
        Go("Home");
        Assert.Equal((true, false, dark), (At<OpenCloseShelf>("cold_box").isOpened, At<OpenLight>("round_lamp_green").isLighting, MyGlobalLight.Instance.endFade));
        // Names are compared and not objects, because the shelf is filled with new ones.
        Assert.Equal(cheese, At<Vessel>("cold_box/Opened/high").childGoodss.ConvertAll(thing => thing.Node.Name));
        Assert.True(Scene.Find<ChangeWeather>()!.moon_Obj!.IsActive);
    }

    /// The sun cannot be tapped on its way, and not through the house.
    [Fact]
    public void One_tap_brings_one_night()
    {
        var weather = Scene.Find<ChangeWeather>()!;
        var changes = new List<bool>();
        weather.onChangeDayNight += (isDay, _) => changes.Add(isDay);
        var sun = weather.sun_Tf!;
        var place = Show(sun);
        for (var i = 0; i < 10; i++)
        {
            // All ten taps go to the place where the sun was first, and only one of them may
            // change the day.
            RoomFinger.Tap(place);
        }
        Theatre.Play(1);
        Assert.Equal([false], changes);
        // The sun has gone back to its start, ready for the next day, though it is night.
        Assert.Equal(weather.sunStartPos, sun.LocalPosition);
        Assert.All(weather.night.Take(8), night => Assert.Equal(1, night.Alpha));
        // Moved behind the house, the sun must not take the tap, and the list of changes keeps its
        // one entry.
        sun.Position = sun.Position with { X = -20 };
        RoomFinger.TapAt(sun);
        Assert.Single(changes);
    }

    [Fact]
    public void The_basket_never_gets_empty()
    {
        var basket = House.Child("radish_basket")!;
        for (var i = 1; i <= 3; i++)
        {
            var from = Show(basket);
            Fingers.Press(0, from);
            Theatre.Play(0.1f);
            // The pull is longer each time, 160, 220 and 280 to the left, so each carrot is let go
            // at another place.
            Fingers.Move(0, from + new Vector2(-100 - 60 * i, 40));
            Theatre.Play(0.2f);
            var carrot = Assert.IsType<Food>(Assert.Single(TouchFrame.Instance.pressedTouchItems));
            // A carrot that came back would fill the room, as the basket already gives a new one
            // each time.
            Assert.False(carrot.ComesBack);
            Fingers.Release(0);
            Theatre.Play(1);
            Assert.Null(carrot.parentVessel);
        }
    }

    [Fact]
    public void What_lies_on_a_lid_falls_when_the_box_is_opened()
    {
        // The seat is below the closed look of the chest, so a doll that stayed on it would vanish
        // with the lid.
        var doll = Assert.Single(At<Vessel>("toy_chest/Closed/seat2").childGoodss);
        Tap(At<OpenCloseShelf>("toy_chest").closed_Obj!);
        Theatre.Play(1);
        Assert.True(doll.Node.IsActive);
        Assert.NotNull(RoomFinger.PointOn(doll.Node));
    }

    /// Only where the finger is, and only when the guides are done.
    [Fact]
    public void The_fairy_bell_tells_what_it_is_for()
    {
        // Read from the saved counts, where a sound that was never played counts as 0.
        int Times() => SaveManager.Instance.DataInfo_Room.voicePlayTimesDic.GetValueOrDefault(SoundType.c_clickCaptureFairy);
        var (bell, guides) = (House.Child("fairy_bell/captureVessel/look")!, NoobGuideCtrl.Instance);
        guides.finNoobGuideList.Clear();
        Tap(bell);
        Assert.Equal(0, Times());
        guides.FinishAGuide(NoobGuideCtrl.NoobGuideEnum.seleRoom);
        guides.FinishAGuide(NoobGuideCtrl.NoobGuideEnum.home);
        Fingers.Press(1, Show(bell));
        Theatre.Play(0.1f);
        Assert.Equal(1, Times());
        // Finger 1 still rests on the bell, but the tap is on the well and must not be counted for
        // the bell.
        Tap(House.Child("well")!);
        Assert.Equal(1, Times());
    }

    /// Bought before the guide was done, it is locked for the guide again, and the diamonds come back once.
    [Fact]
    public void The_guides_outfit_is_never_paid_twice()
    {
        var (progress, play) = (SaveManager.Instance.DataInfo, SaveManager.Instance.DataInfo_Room);
        // Sets up the odd case: the guide is open, its find is already collected, and the outfit
        // is gone from the locked list as if bought. The row is kept for its price.
        NoobGuideCtrl.Instance.finNoobGuideList.Remove(NoobGuideCtrl.NoobGuideEnum.home);
        progress.collectRoomHBInfo.Add(new() { puzzleType = HBRoomPuzzleType.home_YiZi });
        var row = progress.banLockGoodsList.Single(row => row.clothesName == "ban11");
        progress.banLockGoodsList.Remove(row);
        var diamonds = play.diamond;
        Go("Castle");
        Go("Home");
        Assert.Equal(diamonds + row.diamondPrice, play.diamond);
        Assert.Single(progress.banLockGoodsList, row => row.clothesName == "ban11");
        Assert.Empty(progress.collectRoomHBInfo);
        // A second round trip must not pay the price back again.
        Go("Castle");
        Go("Home");
        Assert.Equal(diamonds + row.diamondPrice, play.diamond);
    }

    /// Though the seat is tilted, has a depth of its own, and the toy is still falling and turning when it comes to hang there.
    [Fact]
    public void What_is_written_of_a_toy_is_how_it_lies()
    {
        var seat = House.Child("rocking_chair/chair/seat")!;
        // Tilted before its bounds are read, so the toy is dropped just under the upper edge of
        // the tilted seat.
        seat.Parent!.LocalTurn = -8;
        var box = seat.Get<Collider>()!.Bounds;
        var toy = Drop(Scene.FindAll<Toys>().First(toy => toy.Node.Name == "rag_doll"), new Vector3(box.Centre.X, box.Max.Y - 0.1f, 0));
        Assert.Equal(seat, toy.parentVessel?.Node);
        Theatre.Play(2);
        // The place and angle noted for the toy must be those it really has after two seconds,
        // within 0.01 and half a degree, or it would lie differently after a return.
        Assert.Equal(0, Vector3.Distance(toy.endlocalPos, toy.localPos), 0.01f);
        Assert.Equal(0, Angles.Difference(toy.endlocalAngle.Z, toy.localAngle.Z), 0.5f);
    }
}
