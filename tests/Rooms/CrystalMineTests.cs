/*
 * Plays the CrystalMine room with simulated fingers and simulated time, and checks its feather
 * lift, carts, rope line, light puzzle and stone machines. A test sets something going, lets
 * Theatre.Play run for some seconds and then reads the state of the scene. Many then leave the
 * room and come back, often in the middle of a movement, to see what was kept; after that they
 * look things up again by id or type. The room starts with the feather above, and tests of the
 * cave begin by sending it down.
 */
using System.Numerics;
using Mossmere.Stage;

namespace Mossmere.Game.Tests;

/// The crystal mine as it is shipped.
public sealed class CrystalMineTests() : ShippedRoom("CrystalMine")
{
    const int Mao = 1012, Apple = 5;

    static CrystalMineCtrl Mine => The<CrystalMineCtrl>();
    static CM_Feather Feather => Mine.feather;
    static CM_LaserLightPuzzle Cage => The<CM_LaserLightPuzzle>();
    /// <summary>
    /// Reads the camera anew at each use; a test that needs an earlier view must keep a copy in a
    /// variable.
    /// </summary>
    static Vector3 View => Camera.Main.Node.Position;

    /// <summary>
    /// Finds a thing by its saved id after the room was loaded again. It fails when the thing is
    /// lost and also when two carry the same id.
    /// </summary>
    static Goods Again(Id id) => Assert.Single(All(id.baseId), one => one.saveEntity.id == id);

    static void PutInto(Vessel place, Goods goods)
    {
        // The thing is let go 0.1 above the vessel's own position, and the vessel must be its
        // parent as soon as Drop returns.
        Drop(goods, place.pos + new Vector3(0, 0.1f, 0));
        Assert.Same(place, goods.parentVessel);
    }

    static void GoDown()
    {
        // This call toggles, so GoDown must start with the feather above. From below it would send
        // the feather up and the check of isUnder would fail.
        Feather.SwitchUpDown();
        Theatre.Play(3);
        Assert.True(Mine.isUnder);
    }

    // The feather

    /// On the way there, when it has arrived, and on the way back.
    [Theory, InlineData(0.8f, 0, true), InlineData(3, 0, false), InlineData(3, 0.5f, false), InlineData(3, 2, true)]
    public void Who_leaves_on_the_way_is_found_where_it_began(float down, float up, bool isUp)
    {
        // Leaving during a ride puts the feather back where that ride began. After 0.8 seconds
        // down it is found above; after 3 seconds down and 0.5 up it is found below; after 2
        // seconds up the ride is over and it is found above.
        Tap(Feather.Node.FindChild("btn")!);
        Theatre.Play(down);
        // Used only when the feather should be found below, where 3 seconds have brought the view
        // to rest.
        var view = View;
        // Zero stands for no second tap, and the Play after it then adds no time.
        if (up > 0) RoomFinger.TapAt(Feather.Node.FindChild("btn")!);
        Theatre.Play(up);
        LeaveAndComeBack();
        Assert.Equal((isUp, !isUp), (Feather.isUp, Mine.isUnder));
        Assert.Equal(isUp ? Feather.upLPos : Feather.downLPos, Feather.localPos);
        Assert.Equal(isUp ? 0 : view.Y, View.Y, 0.01f);
        Theatre.Play(1);
        Assert.Equal(isUp ? "crystalMine_bg" : "undergroundBg", AudioManager.Instance.GetNowMusicClipName());
    }

    /// A second finger holds the fairy or the animal when the feather sets off.
    [Theory, InlineData(2514, 0.3f), InlineData(2514, 0.6f), InlineData(2514, 0.9f), InlineData(1211, 0.6f)]
    public void Whoever_is_let_go_on_the_way_is_found_in_the_cave(int kind, float after)
    {
        var friend = Make(kind);
        friend.TouchDown();
        Feather.SwitchUpDown();
        Theatre.Play(after);
        // Moves the held friend to the middle of the view as it is at this moment, which may be
        // halfway down, before letting go.
        friend.pos = Camera.Main.Node.Position.Flat().At(0);
        friend.TouchUp();
        Theatre.Play(3);
        // The size is twice the half width and half height, so the box is just what the camera
        // sees. The upper right corner of the friend's collider must lie in it.
        Assert.True(Bounds.Around(Camera.Main.Node.Position.Flat(), 2 * new Vector2(Camera.Main.HalfWidth, Camera.Main.HalfHeight)).Contains(friend.this_Coll2D!.Bounds.Max), $"{friend.pos}");
    }

    /// While the view is still above, or after it has gone down without whoever a finger rests on.
    [Theory, InlineData(0.05f, true), InlineData(2, false)]
    public void Whoever_is_let_go_above_when_the_feather_has_set_off_belongs_to_the_room_above(float after, bool isCarried)
    {
        var friend = Drop(Make(Mao), Feather.pos + new Vector3(4, 2, 0));
        Theatre.Play(1);
        Fingers.Press(0, Show(friend.Node));
        Theatre.Play(0.1f);
        Feather.SwitchUpDown();
        Theatre.Play(after);
        // In the first row the finger drags the friend a little while the view is still above. In
        // the second it rests for two seconds and the view goes down without the friend. Both must
        // end with the friend directly under the room node.
        if (isCarried) Fingers.Move(0, RoomFinger.PlaceOf(friend.Node) + new Vector2(30, 30));
        Theatre.Step();
        Fingers.Release(0);
        Theatre.Play(3);
        Assert.Equal(Room, friend.Node.Parent);
    }

    /// A little fairy, a pet that flies, and a broom with its rider; seen again from below and from above.
    [Theory, InlineData(2513), InlineData(2557), InlineData(9508)]
    public void What_hovers_in_the_cave_stays_there(int kind)
    {
        GoDown();
        var thing = Make(kind);
        thing.pos = View + new Vector3(-4, 1, 4);
        // A broom gets its rider first and is then let go by TouchUp; the other kinds look for a
        // vessel through HitVessel.
        if (thing is FlyBroom broom)
        {
            var rider = Make(Mao);
            rider.pos = thing.pos;
            broom.broomVessel.InVessel(rider);
            thing.TouchUp();
        }
        else thing.HitVessel();
        Theatre.Play(2);
        Assert.True(DrawOrder.Compare(thing.Node, Cage.Node) > 0, "the furniture hides it");
        // Both are kept before leaving, because the thing is looked up again by this id and
        // compared with this place.
        var (id, place) = (thing.saveEntity.id, thing.endlocalPos);
        // Puts the newly found thing into the captured variable, so that the steps after the first
        // check handle the one that is now in the room. The height below -20 tells the cave from
        // the mine above.
        void IsThere()
        {
            thing = Again(id);
            Assert.True(Vector2.Distance(place.Flat(), thing.endlocalPos.Flat()) < 0.01f && thing.pos.Y < -20, $"{thing.Node.Path} {thing.endlocalPos}, not {place}");
            if (thing is FlyBroom there) Assert.Single(there.broomVessel.childGoodss);
        }
        LeaveAndComeBack();
        IsThere();
        Show(thing.Node);
        // The second round leaves with the feather above, so the place has to be kept from there
        // as well.
        Feather.SwitchUpDown();
        Theatre.Play(3);
        LeaveAndComeBack();
        IsThere();
    }

    [Fact]
    public void Night_lies_over_the_mine_but_not_in_the_cave_and_no_longer_when_the_mine_is_left()
    {
        // This one reference is read after the room is loaded again and after another room is
        // entered, so the test relies on the light living on across rooms.
        var night = MyGlobalLight.Instance.Node.Get<Wash>()!;
        The<ChangeWeather>().ChangeDay();
        Theatre.Play(3);
        // The strength is rounded to three digits because a tuple is compared exactly, without a
        // tolerance.
        Assert.Equal((true, 0.3f), (night.IsOn, MathF.Round(night.Alpha, 3)));
        GoDown();
        Assert.False(night.IsOn);
        LeaveAndComeBack();
        Assert.False(night.IsOn);
        Feather.SwitchUpDown();
        Theatre.Play(2);
        Assert.True(night.IsOn);
        Go("HiddenRoom");
        Assert.False(night.IsOn);
    }

    [Fact]
    public void Whoever_steps_on_it_is_carried_down_and_what_is_dropped_below_lies_there_for_good()
    {
        var seat = Feather.Node.GetAllBelow<Vessel>().Single(place => place.Mytitle == _MyTitleEnum.humanSize);
        // Nothing calls SwitchUpDown here: taking the seat is what sends the feather down.
        PutInto(seat, Make(Mao));
        Theatre.Play(4);
        Assert.True(Mine.isUnder);
        var apple = Drop(Make(Apple), View + new Vector3(7, 0, 10));
        Theatre.Play(3);
        var place = apple.pos;
        // The apple must have fallen into the lower half of the view, between its bottom edge and
        // its middle.
        Assert.InRange(place.Y, View.Y - Camera.Main.HalfHeight, View.Y);
        Feather.SwitchUpDown();
        Theatre.Play(2);
        var id = apple.saveEntity.id;
        LeaveAndComeBack();
        // Compared without a tolerance, after a ride up and a reload, so even a small shift on
        // loading fails.
        Assert.Equal(place, Again(id).pos);
    }

    /// A child holds a friend by her middle: her feet are below the floor that she is put on.
    [Theory, InlineData(-31.6f, -32.9f), InlineData(-32.8f, -32.9f), InlineData(-35, -41)]
    public void Whoever_is_let_go_before_the_upper_floor_of_the_cave_stands_on_it(float finger, float floor)
    {
        GoDown();
        var friend = Make(Mao);
        friend.TouchDown();
        // The offset is added to the finger's height, as for a friend held by that point. Fingers
        // at -31.6 and -32.8 both lead to the floor at -32.9, while -35 leads to the one at -41.
        friend.pos = new(25, finger + friend.offset.Y, 0);
        friend.TouchUp();
        Theatre.Play(2);
        // The 1d is a tolerance of one unit, so -32.9 accepts heights from -33.9 to -31.9. A plain
        // 1 would be taken as a number of decimal places.
        Assert.Equal(floor, friend.pos.Y, 1d);
    }

    [Fact]
    public void The_view_stays_within_the_cave_wherever_it_is_pulled()
    {
        GoDown();
        // Five pulls along one diagonal and five against it push the view towards opposite limits.
        foreach (var (from, to) in new[] { (new Vector2(100, 100), new Vector2(1800, 900)), (new Vector2(1800, 1000), new Vector2(100, 100)) })
        {
            for (var i = 0; i < 5; i++)
            {
                Fingers.Press(0, from);
                Theatre.Play(0.1f);
                Fingers.Move(0, to);
                Theatre.Play(0.1f);
                Fingers.Release(0);
                Theatre.Play(1.5f);
            }
            // Fit brings a position within the limits of the cave, so a view that it leaves
            // unchanged is already inside them.
            Assert.Equal(The<CM_RectMoveCam>().Fit(View), View);
        }
    }

    [Fact]
    public void A_finger_that_rests_in_the_cave_does_not_hold_the_view_back()
    {
        GoDown();
        Fingers.Press(0, new(1000, 780));
        Theatre.Play(0.1f);
        // Makes sure that the camera mover has really taken hold of the finger. The finger is not
        // released before the feather goes up, which is the case under test.
        Assert.True(The<CM_RectMoveCam>().FingerID >= 0);
        Feather.SwitchUpDown();
        Theatre.Play(2);
        Assert.Equal(0, View.Y);
    }

    [Fact]
    public void The_drawer_leaves_the_view_of_the_cave_where_it_was_however_soon_it_is_shut()
    {
        GoDown();
        var view = View;
        BanShi.Instance.OpenBanshi();
        Theatre.Play(0.1f);
        // The drawer is shut a tenth of a second after it was told to open, while the view may
        // still be moving for it.
        BanShi.Instance.CloseBanShi(0.3f, 0.3f);
        Theatre.Play(2);
        Assert.Equal(The<CM_RectMoveCam>().Fit(View), View);
        Assert.Equal(view.Y, View.Y, 0.1f);
    }

    [Fact]
    public void Whoever_is_only_touched_before_the_feather_does_not_send_it_off()
    {
        GoDown();
        var friend = Make(2501);
        friend.pos = new(18.9f, -32.45f, 0);
        friend.DropInGroundLine(friend.pos.Flat());
        Theatre.Play(2);
        // The friend must stand free beside the feather at first; otherwise the tap would test
        // someone who is already seated.
        Assert.Null(friend.parentVessel);
        Tap(friend.Node);
        Theatre.Play(4);
        Assert.True(Mine.isUnder);
    }

    [Fact]
    public void Whoever_is_only_touched_on_the_feather_does_not_send_it_off_again()
    {
        var rider = Make(Mao);
        PutInto(Feather.Node.GetAllBelow<Vessel>().Single(place => place.Mytitle == _MyTitleEnum.humanSize), rider);
        Theatre.Play(4);
        Assert.True(Mine.isUnder);
        // Taking the seat starts a ride, so a tap that took the rider off and set her down again
        // would bring the feather up within the next four seconds.
        Tap(rider.Node);
        Theatre.Play(4);
        Assert.True(Mine.isUnder);
    }

    [Fact]
    public void A_light_wand_shines_in_the_cave_too()
    {
        GoDown();
        var person = (Character)Drop(Make(Mao), View + new Vector3(0, 0, 10));
        person.lHandVessel!.InVessel(Make(3276));
        Theatre.Play(0.5f);
        // The light is known by its scale of 4 among the direct children of the active room. A
        // second child of that scale would make Single throw.
        var light = MyGlobal.Instance.activeRoom_Tf!.Children.Single(child => child.LocalScale.X == 4);
        Assert.InRange(light.Position.Y, View.Y - 1, View.Y + 1);
    }

    [Theory, InlineData(2), InlineData(7)]
    public void Whoever_comes_out_of_the_drawer_lands_in_sight(float aboveBottom)
    {
        const int rabbit = 1011;
        GoDown();
        // Fit turns the far point (100, -100) into the nearest allowed view, in the lower right of
        // the cave. The camera then stands 2 or 7 units above that, near the bottom edge or well
        // away from it.
        Camera.Main.Node.Position = The<CM_RectMoveCam>().Fit(new(100, -100, View.Z)) + new Vector3(0, aboveBottom, 0);
        BanShi.Instance.OpenBanshi();
        Theatre.Play(1);
        var guest = All(rabbit).Single();
        Drop(guest, View + new Vector3(-2, 2, 10));
        Theatre.Play(2);
        // A guest in no vessel passes as well, since null is not a drawer vessel.
        Assert.False(guest.parentVessel is IBagBanContentVessel);
    }

    // The carts

    /// Before it starts, in the mountain, while it is away, on its way back, and back home.
    [Theory, InlineData(0.3f), InlineData(1.8f), InlineData(7), InlineData(11.5f), InlineData(16)]
    public void The_mine_cart_takes_its_rider_along_and_brings_ore(float seconds)
    {
        var rider = Assert.Single(All(Mao));
        // Freed from where the room has put her, so that the cart can take her.
        rider.OutVessel(true);
        // Counted before the ride, so stones that are in the room already do not count as ore from
        // the trip.
        var before = MyConst.oreStoneList.Sum(kind => All(kind).Count);
        PutInto(The<CM_TramcarVessel>(), rider);
        Theatre.Play(seconds);
        // Ore is expected after a whole trip only, which of the rows only the one with 16 seconds
        // reaches.
        if (seconds > 15) Assert.InRange(MyConst.oreStoneList.Sum(kind => All(kind).Count) - before, 2, 5);
        var id = rider.saveEntity.id;
        // Wherever the cart was, loading the room must give back a rider at full size who can be
        // touched, and a cart that can be used.
        LeaveAndComeBack();
        rider = Again(id);
        Assert.Equal((true, 1f), (rider.CanTouch(), rider.endlocalScale.Y));
        Assert.True(The<CM_TramcarVessel>().canUseVessel);
        Theatre.Play(1);
        Assert.All(MyConst.oreStoneList.SelectMany(All), stone => Assert.Equal(1, stone.Node.WorldScale.Y, 0.3f));
    }

    [Fact]
    public void A_second_tap_takes_nobody_off_the_mine_cart()
    {
        var rider = Assert.Single(All(Mao));
        PutInto(The<CM_TramcarVessel>(), rider);
        Theatre.Play(16);
        var finger = Show(rider.Node);
        // The three taps hit the same point of the screen without any time between them, so the
        // later ones meet whatever state the first has left.
        for (var taps = 0; taps < 3; taps++) RoomFinger.Tap(finger);
        Theatre.Play(16);
        Assert.Equal((The<CM_TramcarVessel>(), true), (rider.parentVessel, rider.CanTouch()));
    }

    /// And back after it got off.
    [Fact]
    public void Whoever_a_wand_changes_on_the_mine_cart_can_be_taken_again()
    {
        var rider = Assert.Single(All(Mao));
        PutInto(The<CM_TramcarVessel>(), rider);
        Theatre.Play(2);
        // The change hands back the new shape, and from here on the test follows that one and no
        // longer the rider it began with.
        var animal = CharaShapeCtrl.SwitchShape(rider, CharaShapeType.animal, null)!;
        Theatre.Play(16);
        Drop(animal, animal.pos + new Vector3(-5, 0, 0));
        Assert.True(CharaShapeCtrl.SwitchShape(animal, CharaShapeType.human, null)!.CanTouch());
    }

    /// Nor does it throw away what a child has laid into it.
    [Fact]
    public void Ore_that_nobody_takes_out_of_the_mine_cart_does_not_pile_up_without_end()
    {
        // The list is filled at once; a lazy sequence would make nine new stones every time it is
        // read.
        var stones = Enumerable.Range(0, 9).Select(_ => Make(MyConst.oreStone_red)).ToList();
        stones.ForEach(The<CM_TramcarVessel>().InVessel);
        for (var trips = 0; trips < 8; trips++)
        {
            The<CM_TramcarCtrl>().DriveOut();
            Theatre.Play(16);
        }
        // A trip brings at least two stones, so eight trips without a limit would end at 25 or
        // more. The cart stops at 12, which is three more than the nine laid in, and those nine
        // are still the first, in their old order.
        Assert.Equal(12, The<CM_TramcarVessel>().childGoodss.Count);
        Assert.Equal(stones, The<CM_TramcarVessel>().childGoodss.Take(9));
    }

    [Theory, InlineData(4), InlineData(-4)]
    public void The_hand_cart_rolls_to_the_end_of_its_rail(float way)
    {
        // Other carts of this type can sit elsewhere in the scene, so the one wanted is picked by
        // its grandparent, the room itself.
        var cart = Scene.FindAll<KuangChe>().First(cart => cart.Node.Parent!.Parent == Room);
        var end = way > 0 ? cart.right_Tf : cart.left_Tf;
        Fingers.Press(0, Show(cart.Node));
        Theatre.Play(0.1f);
        // The finger goes 400 pixels past the end of the rail and 200 off it, so the cart must
        // stop at the end by itself.
        Fingers.Move(0, RoomFinger.PlaceOf(end) + new Vector2(100 * way, 200));
        Theatre.Play(0.1f);
        Fingers.Release(0);
        Assert.Equal(end.Position.Flat(), cart.pos.Flat());
        Assert.NotEqual(0, cart.Node.Child("WheelR")!.LocalTurn);
        var place = cart.pos;
        LeaveAndComeBack();
        Assert.Equal(place, Scene.FindAll<KuangChe>().First(cart => cart.Node.Parent!.Parent == Room).pos);
    }

    [Theory, InlineData(-1, true), InlineData(1, false)]
    public void Who_hangs_on_the_line_holds_it_with_one_hand_until_taken_off(float from, bool isRight)
    {
        var line = The<CM_RopeLineVessel>();
        var mao = (Character)Make(Mao);
        // From -1 hangs him 4 units to the left of the line's position, where the right hand must
        // hold; from 1 puts him on the other side, and the left hand must.
        mao.pos = line.pos + new Vector3(4 * from, -2, 0);
        line.InVessel(mao);
        Theatre.Play(1);
        Assert.Equal((isRight, !isRight), (mao.rHandVessel!.isHang, mao.lHandVessel!.isHang));
        var place = mao.pos;
        LeaveAndComeBack();
        // The room has another of this kind, so he is found by the line that he hangs on.
        mao = (Character)All(Mao).Single(one => one.parentVessel is CM_RopeLineVessel);
        Assert.Equal((isRight, !isRight, place), (mao.rHandVessel!.isHang, mao.lHandVessel!.isHang, mao.pos));
        mao.OutVessel(true);
        Assert.False(mao.rHandVessel.isHang || mao.lHandVessel.isHang);
    }

    [Fact]
    public void Who_becomes_an_animal_on_the_line_comes_down()
    {
        var mao = Make(Mao);
        The<CM_RopeLineVessel>().InVessel(mao);
        Theatre.Play(1);
        var cat = CharaShapeCtrl.SwitchShape(mao, CharaShapeType.animal, null)!;
        Theatre.Play(2);
        // The cat must be in no vessel and stand exactly at the ground height for its own
        // position.
        Assert.Equal((null, MyGroundLine.Instance.PointFromGround(cat.pos)), (cat.parentVessel, cat.pos.Y));
    }

    // Light

    static void TurnTo(Node mirror, Node goal)
    {
        // Centres the view halfway between mirror and goal, as far as the cave allows, so that a
        // finger can reach both. This has to come before PlaceOf, which gives places on the
        // screen.
        Camera.Main.Node.Position = The<CM_RectMoveCam>().Fit(Vector3.Lerp(mirror.Position, goal.Position, 0.5f) with { Z = View.Z });
        Fingers.Press(0, RoomFinger.PlaceOf(mirror));
        Theatre.Play(0.1f);
        Fingers.Move(0, RoomFinger.PlaceOf(goal));
        Theatre.Play(0.1f);
        Fingers.Release(0);
        Theatre.Step();
    }

    static void LeadTheLight()
    {
        GoDown();
        PutInto(Cage.mirrors[0].oreVessel, Make(MyConst.oreStone_green));
        Theatre.Play(1);
        // The shelf of the cage follows the last mirror, so the list is one longer than the
        // mirrors and way[i + 1] exists for each of them. With three mirrors the light goes 0 to
        // 1, 1 to 2 and 2 to the shelf.
        List<Node> way = [.. Cage.mirrors.Select(mirror => mirror.Node), Cage.Node.Child("shelf")!];
        for (var i = 0; i < Cage.mirrors.Count; i++) TurnTo(way[i], way[i + 1]);
    }

    /// While the crystal melts, and when it has burst.
    [Theory, InlineData(0.5f), InlineData(3)]
    public void Light_that_is_led_to_the_cage_frees_who_sleeps_in_it(float seconds)
    {
        var sleeper = Assert.Single(Cage.Node.Part<Vessel>("cageVessel").childGoodss);
        Assert.False(sleeper.CanTouch());
        LeadTheLight();
        Theatre.Play(seconds);
        // Leaving while the crystal still melts must count as freed, just as when it has burst.
        // The sleeper and the crystal slab must then each be there once, neither lost nor doubled.
        LeaveAndComeBack();
        Assert.True(Cage.isUnlockCage);
        Assert.True(Assert.Single(All(sleeper.saveEntity.id.baseId)).CanTouch());
        Assert.True(Assert.Single(All(MyConst.mudSlab_crystal)).CanTouch());
    }

    [Fact]
    public void Without_light_the_cage_closes_again_around_whoever_is_in_it()
    {
        LeadTheLight();
        Theatre.Play(2);
        Assert.True(Cage.isUnlockCage);
        GameUI.Instance.HideAllUI();
        // Turning the second mirror to the cage instead of the third mirror breaks the chain of
        // light.
        TurnTo(Cage.mirrors[1].Node, Cage.Node);
        Theatre.Play(2);
        TurnTo(Cage.mirrors[1].Node, Cage.mirrors[2].Node);
        Theatre.Play(4);
        // The light was away for about two seconds and then came back; four more seconds show that
        // this has stopped the closing.
        Assert.True(Cage.isUnlockCage);
        TurnTo(Cage.mirrors[1].Node, Cage.Node);
        // This time the light stays away. The cage is still open after two seconds and shut after
        // four, so the wait begins anew and ends between the two.
        Theatre.Play(2);
        Assert.True(Cage.isUnlockCage);
        Theatre.Play(2);
        Assert.False(Cage.isUnlockCage);
        var sleeper = Assert.Single(Cage.Node.Part<Vessel>("cageVessel").childGoodss);
        LeaveAndComeBack();
        Assert.False(Cage.Node.Part<Vessel>("cageVessel").childGoodss.Single().CanTouch());
    }

    // The machines

    [Theory, InlineData(MyConst.oreStone_blue), InlineData(MyConst.CM_spOreStone)]
    public void The_chameleon_colours_any_stone(int kind)
    {
        var bowl = The<CM_OreColorShift>().Node.Part<Vessel>("oreVessel");
        var stone = Make(kind);
        // The cut stone is made blue, so that turning red is a real change for it as well.
        if (stone is CM_SpOreStone cut) cut.SwitchOreShape(SpOreShapeType.heart, SpOreColorType.blue);
        PutInto(bowl, stone);
        Theatre.Play(1);
        var order = stone.ThisSortingOrder;
        Tap(The<CM_OreColorShift>().Node.Child("red")!);
        Theatre.Play(1);
        // Read from the bowl again, which holds good whether the stone was recoloured or another
        // was put in its place.
        stone = Assert.Single(bowl.childGoodss);
        Assert.Equal((SpOreColorType.red, order), (Assert.IsAssignableFrom<IOreStone>(stone).oreColorType, stone.ThisSortingOrder));
    }

    /// It tells what to press, and the flash comes while it still speaks.
    [Fact]
    public void The_chameleon_answers_again_after_a_flash()
    {
        var chameleon = The<CM_OreColorShift>().Node.Part<MyCollButton>("chameleon");
        Tap(chameleon.Node);
        // Follows the first tap with no time between, so the flash begins while the chameleon is
        // still answering.
        Tap(The<CM_OreColorShift>().Node.Child("red")!);
        Theatre.Play(5);
        Assert.True(chameleon.canClick);
    }

    /// Not left; while the cover closes; while the mole works; when it has cut the stone.
    [Theory, InlineData(0), InlineData(0.5f), InlineData(3), InlineData(5.3f)]
    public void The_mole_cuts_the_stone_into_the_shape_on_its_cover(float leftAfter)
    {
        // These look the mole up at every call, so the same steps work before and after the room
        // is loaded again.
        CM_OreShapeShift Mole() => The<CM_OreShapeShift>();
        Vessel Belly() => Mole().Node.Part<Vessel>("oreStoneVessel");
        void Pull()
        {
            Tap(Mole().Node.Child("cover")!);
            Tap(Mole().Node.Child("controlStick")!);
        }
        PutInto(Belly(), Make(MyConst.oreStone_green));
        if (leftAfter > 0)
        {
            // A row of 0.5 leaves after half a second without a pull. A row of 3 waits 2 seconds,
            // pulls and leaves 1 second later; 5.3 leaves 3.3 seconds after the pull.
            Theatre.Play(MathF.Min(leftAfter, 2));
            if (leftAfter > 2) Pull();
            Theatre.Play(MathF.Max(0, leftAfter - 2));
            LeaveAndComeBack();
        }
        Theatre.Play(2);
        // Pulled again in every row, even where the stone may be cut already; the end must be one
        // square green stone all the same.
        Pull();
        Theatre.Play(6);
        Assert.Equal(0, Mole().Node.LocalTurn, 0.01f);
        Assert.Equal(Mole().endlocalPos.Y, Mole().localPos.Y, 0.01f);
        var cut = Assert.IsType<CM_SpOreStone>(Assert.Single(Belly().childGoodss));
        Assert.Equal((SpOreShapeType.square, SpOreColorType.green, true, false), (cut.oreShapeType, cut.oreColorType, cut.CanTouch(), cut.ComesBack));
        Assert.NotNull(RoomFinger.PointOn(cut.Node));
    }

    [Theory, InlineData(true), InlineData(false)]
    public void The_tortoise_shakes_its_head_at_a_wrong_stone(bool isWrong)
    {
        var (slot, stone) = (The<CM_SpecificOreStoneVessel>(), (CM_SpOreStone)Make(MyConst.CM_spOreStone));
        var (shape, color) = (slot.nextWandData.shapType, slot.nextWandData.colorType);
        // A wrong stone has the right shape and another colour: blue where red is asked for, and
        // red in place of anything else.
        stone.SwitchOreShape(shape, !isWrong ? color : color == SpOreColorType.red ? SpOreColorType.blue : SpOreColorType.red);
        var tortoise = The<CM_WandCreateMachine>().Node.Part<MyCollButton>("tortoise");
        Tap(tortoise.Node);
        stone.pos = slot.Node.Position with { Z = -6 };
        var point = Show(stone.Node);
        Fingers.Press(0, point);
        Theatre.Step();
        // The finger moves by only five pixels, so the stone is let go almost exactly over the
        // slot.
        Fingers.Move(0, point + new Vector2(0, 5));
        Theatre.Step();
        Fingers.Release(0);
        Theatre.Play(0.1f);
        Assert.Equal(isWrong, tortoise.Node.GetBelow<Rig>()!.Now?.Name == "yaotou");
        Theatre.Play(1);
        if (isWrong) Assert.True(tortoise.canClick);
        // A refused stone must also move clear of the slot, or it would cover it.
        if (isWrong) Assert.False(stone.this_Coll2D!.Bounds.Overlaps(slot.this_Coll2D!.Bounds), $"{stone.pos} hides the slot");
        LeaveAndComeBack();
        // One handler must be left after coming back: a second would mean that the room that was
        // left is still listening.
        Assert.Single(TouchFrame.Instance.onTouchUp!.GetInvocationList());
    }

    [Theory, InlineData("color_machine"), InlineData("shape_machine")]
    public void With_a_friend_in_front_a_machine_still_has_its_stone_and_the_friend_the_next_one(string machine)
    {
        var place = Room.FindChild(machine)!.GetBelow<CM_OreStoneVessel>()!;
        var stone = Offer(Make(MyConst.oreStone_blue), place);
        // The machine holds a stone by now, so the next goes to the friend. The check after it
        // shows that the first was not pushed out, and the last that an apple is not taken by the
        // machine.
        Assert.IsAssignableFrom<CharaInsideVessel>(Offer(Make(MyConst.oreStone_blue), place).parentVessel);
        Assert.Same(place, stone.parentVessel);
        Assert.NotSame(place, Offer(Make(Apple), place).parentVessel);
    }

    [Fact]
    public void A_stone_that_is_taken_out_of_a_machine_can_be_given_to_the_friend_before_it()
    {
        var (place, stone) = (Room.FindChild("color_machine")!.GetBelow<CM_OreStoneVessel>()!, Make(MyConst.oreStone_blue));
        PutInto(place, stone);
        var friend = Drop(Make(Mao), place.pos + new Vector3(3.4f, -2, 0));
        Theatre.Play(1);
        Fingers.Press(0, Show(stone.Node));
        Theatre.Play(0.1f);
        Fingers.Move(0, RoomFinger.PlaceOf(friend.Node.FindChild("HitArmPoint")!));
        Theatre.Play(0.5f);
        Fingers.Release(0);
        Theatre.Step();
        // Any vessel other than a hand gives null here, so the check fails instead of throwing.
        Assert.Equal(friend, (stone.parentVessel as CharaHandVessel)?.Bearer);
    }

    /// While the table sinks, while the stars fly, while the wand rises, and when it is there. A friend stands before it.
    [Theory, InlineData(0.2f), InlineData(1), InlineData(2), InlineData(4)]
    public void The_stone_that_is_asked_for_becomes_a_wand(float seconds)
    {
        CM_SpecificOreStoneVessel Slot() => The<CM_SpecificOreStoneVessel>();
        // Kept from the start, since the slot asks for something else once the wand is made.
        var recipe = Slot().nextWandData;
        var before = All(recipe.baseId).Count;
        var stone = (CM_SpOreStone)Make(MyConst.CM_spOreStone);
        stone.SwitchOreShape(recipe.shapType, recipe.colorType == SpOreColorType.red ? SpOreColorType.blue : SpOreColorType.red);
        // The right shape in a wrong colour is refused. After the next call, which passes the
        // wanted colour and none as the shape, the same stone is accepted.
        Assert.False(Slot().CanInVessel(stone));
        stone.SwitchOreShape(SpOreShapeType.none, recipe.colorType);
        Assert.Same(Slot(), Offer(stone, Slot()).parentVessel);
        Theatre.Play(0.5f + seconds);
        LeaveAndComeBack();
        Theatre.Play(4);
        Assert.Equal(before + 1, All(recipe.baseId).Count);
        Assert.All(All(recipe.baseId), wand => Assert.NotNull(RoomFinger.PointOn(wand.Node)));
        // The new wand is the one with ComesBack false; those that the room had before must come
        // back.
        Assert.Single(All(recipe.baseId), wand => !wand.ComesBack);
        Assert.Empty(Slot().childGoodss);
        Assert.NotEqual(recipe, Slot().nextWandData);
    }

    /// While the table sinks.
    [Fact]
    public void A_tap_on_the_stone_that_is_asked_for_makes_no_second_wand_and_takes_no_other_stone()
    {
        var slot = The<CM_SpecificOreStoneVessel>();
        var recipe = slot.nextWandData;
        var before = All(recipe.baseId).Count;
        var stone = (CM_SpOreStone)Make(MyConst.CM_spOreStone);
        stone.SwitchOreShape(recipe.shapType, recipe.colorType);
        PutInto(slot, stone);
        var finger = Show(stone.Node);
        // The tap falls 0.45 seconds after the stone was put in, at the point where the stone
        // could be touched before.
        Theatre.Play(0.45f);
        RoomFinger.Tap(finger);
        Theatre.Play(8);
        var next = Make(MyConst.CM_spOreStone).saveEntity.id;
        LeaveAndComeBack();
        // The stone made afterwards must still be there after loading, so the slot has not taken
        // it for a second wand.
        Again(next);
        Assert.Equal(before + 1, All(recipe.baseId).Count);
    }

    /// Its table sank when it was taken.
    [Fact]
    public void The_wand_of_the_machine_comes_back_into_sight()
    {
        var table = The<CM_WandCreateMachine>().Node.Child("liftTable/wandVessel")!.Get<Vessel>()!;
        // The height is noted while the wand still lies there, because the table sinks once it is
        // taken.
        var (kind, height) = (Assert.Single(table.childGoodss).saveEntity.id.baseId, table.pos.Y);
        table.childGoodss[0].OutVessel(true);
        Theatre.Play(2);
        // Throws away the only wand of its kind, so the one that lies on the table later must have
        // come back.
        Assert.Single(All(kind)).InTrash();
        Theatre.Play(8);
        Assert.Single(table.childGoodss);
        Assert.Equal(height, table.pos.Y, 0.01f);
    }

    [Fact]
    public void After_a_film_the_opened_rocks_are_whole_again()
    {
        var rock = Mine.stoneSeatList[0];
        // Knocks as often as the rock itself asks for, which is what makes its node go off.
        for (var left = rock.defKnockTimes; left > 0; left--) rock.OnKnock();
        Assert.False(rock.Node.IsOn);
        Mine.ResetAllStoneSeat();
        // The rock needs this time before its scale is compared exactly with the one it started
        // from.
        Theatre.Play(1.2f);
        Assert.Equal((true, rock.defLocalScale), (rock.Node.IsOn, rock.localScale));
    }
}
