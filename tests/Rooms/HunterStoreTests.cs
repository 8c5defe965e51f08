/*
 * Plays the hunter's store with taps, drops and measured seconds of Theatre time, then checks what
 * the room holds. Many of the tests run the same action for several lengths of time, leave the
 * room there and come back, so that one end state is required whichever phase was cut off. Leaving
 * or restarting loads the room's objects anew, so they are looked up again afterwards through
 * The<T>(), Named or the static properties, and single things are followed by their saved ids.
 * Things are mostly counted before and after with All, which shows both a loss and a double.
 */
using System.Numerics;
using Mossmere.Stage;

namespace Mossmere.Game.Tests;

/// The hunter's store as it is shipped.
public sealed class HunterStoreTests() : ShippedRoom("HunterStore")
{
    /// <summary>
    /// The ids must differ from one another, since each count is expected to rise by exactly one.
    /// </summary>
    static readonly int[] Presents = [7503, 7509, 8502, 13038, 12501, 11502];

    /// <summary>
    /// Inactive nodes are searched too, because the cart is switched off before the bell rings and
    /// after it has been unloaded. Single also fails if a second cart should turn up after coming
    /// back.
    /// </summary>
    static HS_GiftCar Cart => Scene.FindAll<HS_GiftCar>(inactiveToo: true).Single();
    static HS_GiftRope Rope => The<HS_GiftRope>();

    /// Left while the cart comes, when it stands there, while it is being unloaded, and not at all.
    [Theory, InlineData(1, 0.1f), InlineData(5, 0.1f), InlineData(5, 1), InlineData(5, 0)]
    public void The_bell_calls_a_cart_whose_presents_come_once(float seconds, float leftAfter)
    {
        Assert.False(Cart.Node.IsActive);
        // The room may already hold things of these ids, so the counts are compared with these and
        // not with zero.
        var before = Presents.Select(present => All(present).Count).ToList();
        Tap(Rope.Node);
        Theatre.Play(seconds);
        // A value of 0.1 leaves here, before the presents are asked for; 1 leaves below, after the
        // tap on the cart; 0 matches neither and stays.
        if (leftAfter == 0.1f) LeaveAndComeBack();
        // While the cart is called the rope must not answer, also after the room was loaded again,
        // or a second ring could start the visit over.
        Assert.False(Rope.canTouch);
        Tap(Cart.giftBtn.Node);
        Theatre.Play(leftAfter);
        if (leftAfter == 1) LeaveAndComeBack();
        // Long enough for the unloading to end in every case, so the checks below need not know
        // where it was interrupted.
        Theatre.Play(10);
        Assert.False(Cart.Node.IsActive);
        Assert.Equal(before.Select(count => count + 1), Presents.Select(present => All(present).Count));
        // One of each kind must lie free, outside any vessel and in full size; a present caught in
        // the middle of growing would fail on its scale.
        foreach (var present in Presents) Assert.Contains(All(present), one => one.parentVessel is null && one.CanTouch() && one.localScale == one.defScale);

        LeaveAndComeBack();
        // The second ring comes in a new visit, so that the presents were given has to be
        // remembered by the save and not just by the cart object.
        Tap(Rope.Node);
        Theatre.Play(5);
        Assert.False(Cart.Node.IsActive);
    }

    [Fact]
    public void The_shops_figure_keeps_what_it_wears_and_holds()
    {
        var (figure, sponge) = (The<RenModel>(), Make(3239));
        // HitCharaVessel is given no target, only the thing, so the sponge has to be put on the
        // hand's hit point before the call.
        sponge.pos = figure.lHandVessel!.HitPointTf!.Position;
        HitSth.Instance.HitCharaVessel(sponge);
        var garment = (UndressedClothes)Make(MyConst.floorClothesId);
        // The id stands for clothes in general; which garment it is comes from the name set here,
        // and that name is what the figure must still wear at the end.
        garment.SetClothes("jumper");
        garment.pos = figure.First<CharaBodyVessel>(_MyTitleEnum.characters_body)!.HitPointTf!.Position;
        HitSth.Instance.HitCharaVessel(garment);
        LeaveAndComeBack();
        // The old variable would still refer to the figure from before the room was left, so the
        // loaded one is fetched.
        figure = The<RenModel>();
        Assert.Equal(("jumper", 3239), (figure.clothesName, Assert.Single(figure.lHandVessel!.childGoodss).saveEntity.id.baseId));
    }

    /// Left while the stone falls into the slot, or when the compartment is open.
    [Theory, InlineData(0), InlineData(2)]
    public void A_stone_opens_the_compartment_for_good(float seconds)
    {
        var shelf = The<HS_FloorShelf>();
        Assert.False(shelf.Node.Part<MyCollButton>("Closed").canClick);
        var slot = shelf.Node.FindChild("Closed/oreVessel")!;
        // The tuple is evaluated from left to right, so the new stone is already in the count. The
        // expected before - 1 therefore means that this stone is used up: with none in the room
        // before, 1 becomes 0.
        var (stone, before) = (Make(MyConst.oreStone_blue), All(MyConst.oreStone_blue).Count);
        Drop(stone, slot.Position);
        Assert.Equal(slot, stone.parentVessel?.Node);
        Theatre.Play(seconds);
        // With 0 seconds the stone has hardly reached the slot, yet the compartment must be open
        // and the stone gone just as after 2.
        LeaveAndComeBack();
        shelf = The<HS_FloorShelf>();
        Assert.Equal((true, true, before - 1), (shelf.wasUnlocked, shelf.isOpened, All(MyConst.oreStone_blue).Count));
        Assert.NotNull(RoomFinger.PointOn(Named("seal_fish").Node));
        // Once unlocked, the shelf can be shut and opened again with no second stone.
        shelf.ChangeState(false, false);
        shelf.ChangeState(true, false);
        Assert.True(shelf.isOpened);
    }

    // The trader and his cupboard

    const int TinLantern = 15513;

    static HS_TraderCtrl Trader => The<HS_TraderCtrl>();
    static HS_StoreShelfVessel Cupboard => The<HS_StoreShelfVessel>();

    /// What he wants, something else of that kind, and something he does not want at all.
    static (int Wanted, int Alike, int Other) Things()
    {
        // The answer depends on the wish of the moment, so it must be asked before anything is
        // offered. The table needs a second row of the wished kind and one row of another kind, or
        // Find has nothing to give.
        var wants = HunterStoreConfigModel.OfRoom.npcWanderConfigModel;
        var kind = wants.Find(want => want.wanderBaseId == Trader.wanderBaseId)!.wanderType;
        return (Trader.wanderBaseId, wants.Find(want => want.wanderType == kind && want.wanderBaseId != Trader.wanderBaseId)!.wanderBaseId, wants.Find(want => want.wanderType != kind)!.wanderBaseId);
    }

    /// <summary>
    /// Let go half a unit above his vessel, so that the thing falls into it.
    /// </summary>
    static Goods Offer(int baseId) => Drop(Make(baseId), Trader.traderVessel.pos + new Vector3(0, 0.5f, 0));

    /// Left while he takes it, while he puts it away, when the cupboard is open.
    [Theory, InlineData(0.2f), InlineData(1.2f), InlineData(2), InlineData(4)]
    public void Who_leaves_the_happy_trader_may_still_choose(float seconds)
    {
        var (_, alike, _) = Things();
        // Counted before Offer makes one more. The same number at the end means that the offered
        // thing was taken and not handed back.
        var before = All(alike).Count;
        Offer(alike);
        Theatre.Play(seconds);
        Assert.False(Trader.IsWanderSth());
        LeaveAndComeBack();
        // Brings all four moments of leaving to the same state, with the wish fulfilled and the
        // cupboard open.
        Theatre.Play(2);
        Assert.Equal((false, true, before), (Trader.IsWanderSth(), Cupboard.isDoorOpened, All(alike).Count));
        Assert.Equal(6, Cupboard.childGoodss.Count(goods => goods.CanTouch()));

        // Eight units to the left is outside the cupboard, so this counts as the choice. The
        // restart follows directly, and the new wish and the shut door must already be saved by
        // then.
        Drop(Cupboard.childGoodss[0], Cupboard.pos - new Vector3(8, 0, 0));
        Restart();
        Theatre.Play(2);
        Assert.Equal((true, false), (Trader.IsWanderSth(), Cupboard.isDoorOpened));
        Assert.All(Cupboard.childGoodss, goods => Assert.False(goods.CanTouch()));
    }

    [Fact]
    public void The_trader_gives_back_what_he_does_not_want()
    {
        var goods = Offer(Things().Other);
        Theatre.Play(2);
        // A thing of the wrong kind may touch his vessel but must be out of it after two seconds,
        // and neither his wish nor the cupboard may have changed.
        Assert.NotEqual(Trader.traderVessel, goods.parentVessel);
        Assert.True(goods.CanTouch() && Trader.IsWanderSth() && !Cupboard.isDoorOpened);
        Assert.NotNull(RoomFinger.PointOn(goods.Node));
    }

    [Fact]
    public void With_a_friend_in_front_the_trader_and_the_letter_box_still_have_what_they_wait_for()
    {
        // The wished thing and the letter must end in the vessel that waits for them, while the
        // lantern, offered at the same spot, must end elsewhere.
        Assert.Same(Trader.traderVessel, Offer(Make(Things().Wanted), Trader.traderVessel).parentVessel);
        Assert.NotSame(Trader.traderVessel, Offer(Make(TinLantern), Trader.traderVessel).parentVessel);
        Assert.Same(The<HS_LetterBoxVessel>(), Offer(Make(MyConst.HS_letter_01), The<HS_LetterBoxVessel>()).parentVessel);
    }

    [Fact]
    public void One_thing_may_be_taken_from_the_open_cupboard_and_its_place_is_filled_again()
    {
        // Only after a wish of today he surely has another one.
        Trader.ShowHint(-1, 0);
        // Kept now, because the trader has a new wish as soon as something is taken from the
        // cupboard.
        var (wanted, _, _) = Things();
        Offer(wanted);
        Theatre.Play(4);
        var box = Cupboard.childGoodss.OfType<HS_CargoPackBox>().First();
        // The box is a wrapping with an id of its own; tarBaseId is what a tap brings out of it,
        // so that id is the one to count.
        var (inside, before) = (box.tarBaseId, All(box.tarBaseId).Count);
        Tap(box.Node);
        Assert.Equal(before + 1, All(inside).Count);
        // Taking one of the six shuts the door at once and leaves five; the gap is filled only
        // during the four seconds played below.
        Assert.Equal((false, true, 5), (Cupboard.isDoorOpened, Trader.IsWanderSth(), Cupboard.childGoodss.Count));
        Assert.NotEqual(wanted, Trader.wanderBaseId);
        Theatre.Play(4);
        Assert.Equal(6, Cupboard.childGoodss.Count);
        Assert.Single(All(MyConst.mudSlab_gift));
        // The door is shut again, so even the last thing in the list must offer no point for a
        // finger.
        Assert.Null(RoomFinger.PointOn(Cupboard.childGoodss[^1].Node));
    }

    [Fact]
    public void A_tap_makes_the_trader_think_of_something_else_even_when_he_is_interrupted()
    {
        var (wanted, _, other) = Things();
        Tap(Trader.traderVessel.Node);
        // Offered straight after the tap, while he is still thinking, so the refusal cuts into the
        // change of wish. The change has to arrive all the same.
        Offer(other);
        Theatre.Play(4);
        Assert.NotEqual(wanted, Trader.wanderBaseId);
        Tap(Trader.traderVessel.Node);
        // His wish is read after the second tap, so he is offered whatever he wants at that
        // moment. The open cupboard shows that the interruption has not left him stuck.
        Offer(Trader.wanderBaseId);
        Theatre.Play(4);
        Assert.True(Cupboard.isDoorOpened);
    }

    // Letters and postcards

    static HS_WriteLetterCtrl Desk => The<HS_WriteLetterCtrl>();
    /// <summary>
    /// This vessel belongs to the module manager and not to a room, so it can be read from the
    /// store as well as from the lane.
    /// </summary>
    static List<Goods> Travelling => ModuleManager.Instance.movingVesselModule!.movingVessel.childGoodss;

    static void Post(Goods letter) => Drop(letter, The<HS_LetterBoxVessel>().pos + new Vector3(0, 1.5f, 0));

    /// A second quick tap is not for what stands behind it.
    static void AssertKeepsFinger(MyCollButton busy)
    {
        // The finger goes down on a button that is already at work. It must still be the one and
        // only pressed button; otherwise the press would have gone through to something else.
        Fingers.Press(0, Show(busy.Node));
        Theatre.Step();
        Assert.Equal([busy], TouchFrame.Instance.pressedCollBtn);
        // Finger 0 is lifted again, since the taps that follow need it.
        Fingers.Release(0);
        Theatre.Step();
    }

    /// Left before the seal, while the press goes down, while it goes up, and when the letter has dropped. Without a seal in the press there is no mark.
    [Theory, InlineData(-1, ""), InlineData(0, "mark_crown"), InlineData(0.6f, "mark_crown"), InlineData(3, "mark_crown"), InlineData(3, "")]
    public void A_letter_is_written_and_sealed(float seconds, string mark)
    {
        var before = All(MyConst.HS_letter_01);
        // Holds only for the last case, 3 seconds without a mark: the seal is taken out of the
        // press first. In the case of -1 the seal stays, but the press is never used.
        if (seconds > 0 && mark == "") Named("seal_crown").DropInGroundLine(default);
        Tap(Desk.writeBtn.Node);
        Theatre.Play(1);
        AssertKeepsFinger(Desk.writeBtn);
        // With the second above this makes 8.5 seconds, after which the letter exists but still
        // lies where no finger may take it.
        Theatre.Play(7.5f);
        var letter = (HS_Letter)All(MyConst.HS_letter_01).Except(before).Single();
        Assert.False(letter.CanTouch());
        // The case of -1 skips the press and leaves with the unsealed letter, which must then be
        // free and without a mark.
        if (seconds >= 0)
        {
            Tap(Desk.printBtn.Node);
            AssertKeepsFinger(Desk.printBtn);
            Theatre.Play(seconds);
        }
        // Loading makes a new object, and other letters share the base id, so the instance id is
        // what finds this letter again.
        var id = letter.saveEntity.id.insId;
        LeaveAndComeBack();
        letter = (HS_Letter)All(MyConst.HS_letter_01).Single(one => one.saveEntity.id.insId == id);
        Assert.Equal((mark, true), (letter.markName, letter.CanTouch()));
        Assert.Equal(mark == "" ? "" : "things/" + mark, letter.Node.Part<Sprite>("mark").Picture);
        Assert.NotNull(RoomFinger.PointOn(letter.Node));
    }

    [Fact]
    public void A_letter_is_written_also_when_nobody_waits_for_it()
    {
        var before = All(MyConst.HS_letter_01).Count;
        Tap(Desk.writeBtn.Node);
        Theatre.Play(1);
        Restart();
        // Passing over the old number of letters leaves the new one, as long as it is listed last;
        // Single fails if the writing was lost or done twice.
        Assert.True(All(MyConst.HS_letter_01).Skip(before).Single().CanTouch());
    }

    /// Left at once, while the owl is under way, and when it is back.
    [Theory, InlineData(0), InlineData(2), InlineData(40)]
    public void What_is_posted_is_brought_to_the_lane(float seconds)
    {
        var (letter, card) = ((HS_Letter)Make(MyConst.HS_letter_01), Make(MyConst.HS_postCardCard));
        // A mark is set so that the lane can show that the letter arrived with its contents and
        // not as a fresh one.
        letter.SetMark("mark_moon");
        Post(letter);
        Theatre.Play(1);
        Post(card);
        AssertKeepsFinger(The<HS_Owl>().Node.Get<MyCollButton>()!);
        Theatre.Play(seconds);
        LeaveAndComeBack();
        // Enough for a whole flight even if the room was left at once; then the box is empty and
        // the owl can be tapped again.
        Theatre.Play(40);
        Assert.Empty(The<HS_LetterBoxVessel>().childGoodss);
        Assert.True(The<HS_Owl>().Node.Get<MyCollButton>()!.canClick);
        // The two things are now in no room, so the restart shows that they are saved on the way.
        Restart();
        Assert.Equal(2, Travelling.Count);
        Go("MagicLane");
        Theatre.Play(6);
        Assert.Empty(Travelling);
        // Other cards may lie in vessels of the lane; the one the owl brought is the one that lies
        // free.
        Assert.NotNull(RoomFinger.PointOn(Assert.Single(All(MyConst.HS_postCardCard), thing => thing.parentVessel is null).Node));
        letter = Assert.IsType<HS_Letter>(Assert.Single(All(MyConst.HS_letter_01)));
        Assert.Equal(("mark_moon", true), (letter.markName, letter.CanTouch()));
        Assert.NotNull(RoomFinger.PointOn(letter.Node));
    }

    /// Also when the room is left on the way.
    [Theory, InlineData(0.5f), InlineData(3)]
    public void The_belt_takes_letters_to_the_letter_box_and_drops_the_rest_before_it(float seconds)
    {
        var (letter, seal, belt) = (Make(MyConst.HS_letter_01), Named("seal_leaf"), The<HS_PostBelt>());
        foreach (var thing in new[] { letter, seal })
        {
            Drop(thing, belt.pos + new Vector3(-1, 0.3f, 0));
            Assert.Equal(belt, thing.parentVessel);
        }
        Theatre.Play(seconds);
        // Whatever still runs is brought to its end at once. After 0.5 seconds this cuts the ride
        // short, and the things must end up where a full ride takes them.
        FinishNow.RunAll();
        Assert.Empty(belt.childGoodss);
        Assert.IsType<HS_LetterBoxVessel>(letter.parentVessel);
        Assert.Null(seal.parentVessel);
        // The place the seal is bound for is checked, not where it is now, since it may still be
        // falling.
        Assert.InRange(seal.endlocalPos.X, belt.pos.X + 2, belt.pos.X + 4);
    }

    [Fact]
    public void A_small_fairy_rides_on_the_belt_and_flies_on_from_its_end()
    {
        var (fairy, belt) = (The<LittleFairy>(), The<HS_PostBelt>());
        Drop(fairy, belt.pos + new Vector3(-1, 0.3f, 0));
        Assert.Equal(belt, fairy.parentVessel);
        Theatre.Play(5);
        Assert.Null(fairy.parentVessel);
        // The fairy must be about as high as the belt; one that dropped like a seal would be
        // lower.
        Assert.InRange(fairy.pos.Y, belt.pos.Y - 0.1f, belt.pos.Y + 1);
        Assert.InRange(fairy.pos.X, belt.pos.X + 2, belt.pos.X + 4);
    }

    [Fact]
    public void The_crocodile_eats_letters_and_nothing_else()
    {
        var jaws = The<HS_CrocodileVessel>();
        Assert.False(jaws.CanInVessel(Make(TinLantern)));
        var before = All(MyConst.HS_letter_01).Count;
        // Runs twice, with 3 and then about 0.3 seconds: the first letter is eaten in peace, the
        // second is still in the jaws when the room is left. Both must be gone.
        for (var seconds = 3f; seconds > 0; seconds -= 2.7f)
        {
            Drop(Make(MyConst.HS_letter_01), jaws.pos + new Vector3(0, 0.5f, 0));
            Theatre.Play(seconds);
        }
        LeaveAndComeBack();
        Assert.Equal(before, All(MyConst.HS_letter_01).Count);
    }

    // The rack

    static List<int> BoardsInView() => [.. The<HS_GiftBanCtrl>().Node.GetAllBelow<HS_GiftBanVessel>().Index()
        .Where(board => board.Item.Node.LocalPosition.Y < 7).OrderBy(board => board.Item.Node.LocalPosition.Y).Select(board => board.Index)];

    [Fact]
    public void The_rack_turns_both_ways_with_all_that_lies_on_it()
    {
        var rack = The<HS_GiftBanCtrl>();
        var drum = Named("toy_drum");
        // The boards are named by their order in the rack and listed from the bottom up. Each tap
        // on the upper button brings in the board before the lowest, with 4 coming before 0 as on
        // a ring: 4, 0, 1 and then 3, 4, 0.
        foreach (var expected in new[] { new[] { 4, 0, 1 }, [3, 4, 0] })
        {
            Tap(rack.upBtn.Node);
            Theatre.Play(2);
            Assert.Equal(expected, BoardsInView());
        }
        Assert.NotNull(RoomFinger.PointOn(drum.Node));
        Tap(rack.downBtn.Node);
        // The turn is not finished when the room is left, but the boards must be found in their
        // final places.
        Theatre.Play(0.5f);
        LeaveAndComeBack();
        Assert.Equal([4, 0, 1], BoardsInView());
    }

    /// <summary>
    /// Finds the spot by its name below "place/" and lets go a little above it, so the thing falls
    /// in.
    /// </summary>
    static Goods Drop(Goods thing, string place) => Drop(thing, Room.FindChild("place/" + place)!.Position + new Vector3(0, 1.5f, 0));

    /// Left while it still burns or dissolves, or is awaited, and not at all.
    [Theory]
    [InlineData("camp_fire", "bird_kite", 0.1f), InlineData("camp_fire", "bird_kite", 0.8f), InlineData("camp_fire", "bird_kite", 3), InlineData("camp_fire", "bird_kite", 0)]
    [InlineData("camp_kettle", "carrot", 0.1f), InlineData("camp_kettle", "carrot", 1), InlineData("camp_kettle", "carrot", 0), InlineData("camp_fire", "ham_roll", 0.4f)]
    public void What_the_camp_uses_up_comes_back(string place, string name, float leftAfter)
    {
        var thing = Named(name);
        var (baseId, start) = (thing.saveEntity.id.baseId, thing.pos);
        var count = All(baseId).Count;
        // Makes sure the place has really taken the thing before any time is played.
        Assert.Equal(place, Drop(thing, place).parentVessel?.Node.Name);
        Theatre.Play(leftAfter);
        if (leftAfter > 0) LeaveAndComeBack();
        Theatre.Play(10);
        Assert.Equal(count, All(baseId).Count);
        // Looked up by name, because what comes back may be another object than the one used up.
        var back = Named(name);
        Assert.True(Vector3.Distance(start, back.pos) < 0.1f, $"{start} {back.pos}");
        Assert.Equal((true, back.defScale), (back.CanTouch(), back.localScale));
        Assert.Empty(Room.FindChild("place/" + place)!.Get<Vessel>()!.childGoodss);
    }

    [Fact]
    public void Figures_animals_and_what_was_painted_do_not_burn()
    {
        var card = (HS_PostCardCard)Named("postcard");
        // Painting on the card is what should save it from the fire.
        card.SetCardTex(new LivePicture(8, 8));
        foreach (var thing in new[] { Make(1011), Make(1212), card })
        {
            Drop(thing, "camp_fire");
            Theatre.Play(2);
            Assert.Equal((null, thing.defScale), (thing.parentVessel, thing.localScale));
            // Being out of the vessel is not enough: each must lie lower than the fire, where it
            // can be taken.
            Assert.True(thing.pos.Y < Room.FindChild("place/camp_fire")!.Position.Y && thing.CanTouch(), $"{thing.Node.Name} {thing.pos}");
        }
    }

    [Fact]
    public void A_ham_roll_grows_with_its_slices_and_is_small_again_when_it_comes_back()
    {
        var roll = (Food_Cut)Named("ham_roll");
        // The height without slices, against which both later heights are measured.
        var height = roll.this_Coll2D!.Bounds.Size.Y;
        foreach (var slice in new[] { 502, 620, 631 }) roll.pileVessel!.InVessel(Make(slice));
        Theatre.Play(1);
        // Takes away the topmost slice, 631, so 502 and 620 must be left in this order after the
        // restart.
        roll.pileVessel!.childGoodss[^1].OutVessel(true);
        Theatre.Play(0.5f);
        Restart();
        roll = (Food_Cut)Named("ham_roll");
        Assert.Equal([502, 620], roll.pileVessel!.childGoodss.Select(slice => slice.saveEntity.id.baseId));
        // Two slices add 0.32 together, so the collider has to be fitted again after loading and
        // not only when a slice is put on.
        Assert.Equal(height + 0.32f, roll.this_Coll2D!.Bounds.Size.Y, 2);
        roll.InTrash();
        Theatre.Play(10);
        roll = (Food_Cut)Named("ham_roll");
        Assert.Equal(height, roll.this_Coll2D!.Bounds.Size.Y, 2);
        Assert.Empty(roll.pileVessel!.childGoodss);
        Assert.Equal(0.44f, roll.Node.Child("upper")!.LocalPosition.Y, 2);
    }
}
