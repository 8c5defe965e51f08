/*
 * Works the machines and small things of the home and checks what they give, when they refuse, and
 * what is kept when the room is left. Things are looked up by name or type, dropped on their
 * places or tapped, and time is run on until the answer is due. After LeaveAndComeBack they are
 * looked up again, because some states are saved, as the juice in a mug, and others begin anew, as
 * the juice in the jug. Bell and Caught belong together: the one holds the fairy who came, the
 * other is the saved list of those caught.
 */
using System.Numerics;
using Mossmere.Stage;

namespace Mossmere.Game.Tests;

/// What makes drinks, washes, prints, tells and catches, in the home as it is shipped.
public sealed class HomeMachinesTests : AtHome
{
    static Ho_CaptureVessel Bell => The<Ho_CaptureVessel>();
    static List<int> Caught => SaveManager.Instance.DataInfo_Room.wasCaptureLittleFairys;

    [Fact]
    public void A_fruit_becomes_juice_in_the_machine_the_jug_and_the_cup()
    {
        var (jug, mug, machine) = ((Kettle)Named("jug"), (Cup)Named("bunny_mug"), The<JuiceMachine>());
        Assert.Equal("orange", jug.waterName);
        Assert.False(machine.CanInVessel(Named("carrot")));
        // The jug is taken out and put at the origin, so that the grape goes in with nothing to
        // catch its juice.
        jug.OutVessel(true);
        jug.pos = default;
        Drop(Named("grape_purple"), machine.Node);
        // The machine keeps no fruit among its children and the jug is still orange. The grape
        // juice is in it a second after it is put back.
        Assert.Equal(("orange", 0), (jug.waterName, machine.childGoodss.Count));
        Drop(jug, machine.juiceKettleVessel!.Node);
        Theatre.Play(1);
        Assert.Equal("grape_Purple", jug.waterName);
        mug.Fill(jug.waterName);
        LeaveAndComeBack();
        Assert.Equal("grape_Purple", ((Cup)Named("bunny_mug")).waterName);
        // The mug keeps its grape juice over the return, while the jug is filled with orange
        // again.
        Assert.Equal("orange", ((Kettle)Named("jug")).waterName);
    }

    [Fact]
    public void Whoever_holds_the_jug_over_a_glass_fills_it()
    {
        var (jug, glass) = (Named("jug"), (Cup)Named("tall_glass"));
        var stream = jug.Node.FindChild("waterColl")!;
        jug.TouchDown();
        Theatre.Play(0.3f);
        // Moves the jug by the distance between its stream and a point one and a half above the
        // glass, so the stream and not the jug hangs over it. The stream is measured after the jug
        // has been held for a moment.
        jug.pos += glass.pos + new Vector3(0, 1.5f, 0) - stream.Position;
        Theatre.Play(1.2f);
        Assert.Equal("orange", glass.waterName);
        jug.TouchUp();
    }

    [Theory]
    [InlineData(1, "Coffee"), InlineData(0.7f, null)]
    public void A_cup_is_full_of_coffee_when_it_stood_long_enough(float seconds, string? drink)
    {
        var (mug, place) = ((Cup)Named("bunny_mug"), House.FindChild("coffee_machine")!.Child("cupVessel")!);
        Drop(mug, place);
        Theatre.Play(seconds);
        // Taken out after 0.7 seconds the cup has nothing in it, after one second it has coffee.
        // In both cases the coffee of the machine has shrunk to nothing a second later.
        mug.OutVessel(true);
        Theatre.Play(1);
        Assert.Equal((drink, 0f), (mug.waterName, place.Child("Coffee")!.LocalScale.Y));
    }

    [Fact]
    public void The_bath_foams_until_the_last_one_has_got_out()
    {
        static (bool, bool) Bath() => (The<BathTub>().bubble_Part!.IsOn, The<BathTub>().water_Part!.IsOn);
        var tub = House.Child("bath_tub")!;
        var (one, other) = (Drop(Named("human_tuzi"), tub.Child("seat1")!), Drop(Named("human_mao"), tub.Child("seat2")!));
        Assert.Equal((true, true), Bath());
        one.OutVessel(true);
        Assert.Equal((true, true), Bath());
        LeaveAndComeBack();
        // A moment must pass after the return before foam and water are asked for.
        Theatre.Play(0.1f);
        Assert.Equal((true, true), Bath());
        Named("human_mao").OutVessel(true);
        Assert.Equal((false, false), Bath());
    }

    /// An animal, a pet and a small fairy, who nods off. In older saves the seats were lower.
    [Theory, InlineData(1228), InlineData(2551), InlineData(2513)]
    public void A_small_bather_looks_out_of_the_foam(int kind)
    {
        var bather = Make(kind);
        bather.TouchDown();
        Theatre.Play(0.2f);
        bather.pos = The<BathWater>().this_Coll2D!.Bounds.Centre.At(0);
        bather.TouchUp();
        Theatre.Play(2);
        var foam = The<BathTub>().bubble_Part!;
        // The foam is there, but its picture has no paint where the bather's mouth is.
        Assert.Equal((true, false), (foam.IsOn, foam.Get<Sprite>()!.IsPaintedAt(bather.Node.GetBelow<AnimalMouth>()!.Node.Position.Flat())));
        Assert.All(The<BathWater>().childGoodss, toy => Assert.True(toy.SeenBox.Max.Y + 0.1f < bather.Node.GetBelow<AnimalMouth>()!.Node.Position.Y, toy.Node.Name));
        var place = bather.pos;
        // The bather is saved 0.35 too high. On coming back the height must be that of the seat
        // and not the saved one.
        bather.localPos += new Vector3(0, 0.35f, 0);
        LeaveAndComeBack();
        Assert.Equal(place.Y, Scene.FindAll<BathSeat>().SelectMany(seat => seat.childGoodss).Single().pos.Y, 0.05f);
    }

    [Fact]
    public void Nobody_flushes_under_a_sitter()
    {
        static bool CanFlush() => The<Ho_DownSprBtn>().canClick;
        Drop(Named("human_tuzi"), House.FindChild("flushBtn")!.Child("seat")!);
        Assert.False(CanFlush());
        LeaveAndComeBack();
        // The sitter is saved too, so after a moment the button must be barred again without
        // anybody sitting down anew.
        Theatre.Play(0.1f);
        Assert.False(CanFlush());
        Named("human_tuzi").OutVessel(true);
        Assert.True(CanFlush());
    }

    [Fact]
    public void Ten_sheets_come_off_the_roll_and_one_more_for_each_in_the_bin()
    {
        var roll = The<ToiletPaper>();
        Theatre.Play(0.1f);
        var sheets = new List<Goods>();
        // A sheet is taken as long as the roll offers one. The bound of 20 ends the loop if the
        // roll never runs out, and the count of ten then fails.
        while (roll.createdPaper is { } sheet && sheets.Count < 20)
        {
            sheet.MyOnTouchDown.Raise();
            sheet.HitVessel(new(20, -3));
            sheets.Add(sheet);
        }
        Assert.Equal(10, sheets.Count);
        // One sheet in the bin gives the empty roll one more.
        sheets[3].onInTrash.Raise();
        Assert.NotNull(roll.createdPaper);
        LeaveAndComeBack();
        Theatre.Play(0.1f);
        // The count is not kept: after the return the roll has given just its first sheet.
        Assert.Equal(1, The<ToiletPaper>().createdCount);
    }

    /// Those that nobody takes away do not pile up without end.
    [Fact]
    public void Twelve_photos_lie_at_the_camera_and_what_is_taken_away_stays()
    {
        var taken = new List<Goods>();
        // NaN equals no angle, so the first photo passes. Later ones must lie at another turn than
        // the photo before.
        var turn = float.NaN;
        for (var i = 0; i < 15; i++)
        {
            Tap(The<TakePicture>().Node);
            Theatre.Play(2);
            var printed = The<TakePicture>().Node.GetOfChildren<Goods>().Last();
            Assert.NotEqual(turn, printed.Node.LocalTurn);
            turn = printed.Node.LocalTurn;
            // Only the first two photos are carried away; the others stay where they were printed.
            if (i >= 2) continue;
            taken.Add(printed);
            printed.HitVessel(new(15, -3));
        }
        var photos = Scene.FindAll<Goods>().FindAll(photo => photo.Node.Name == "photo");
        // Of 15 photos two are taken away and 13 stay at the camera. One of these goes, as twelve
        // is the limit there, and 12 + 2 makes 14.
        Assert.Equal(14, photos.Count);
        Assert.Empty(taken.Except(photos));
        Assert.All(photos, photo => Assert.NotNull(photo.Node.Part<Sprite>("Photo").Live));
    }

    [Fact]
    public void What_still_answers_a_tap_takes_no_second_one()
    {
        var (camera, flower) = (The<TakePicture>().Node, The<Ho_flower_lf>().Node);
        // The second tap comes 0.7 seconds after the first, while the camera is still busy, so
        // only one photo is there.
        for (var i = 0; i < 2; i++)
        {
            Tap(camera);
            Theatre.Play(0.7f);
        }
        Assert.Single(camera.GetAllBelow<Goods>());
        Tap(flower);
        Tap(flower);
        Assert.Single(flower.GetAllBelow<Goods>());
    }

    /// <summary>
    /// Hours after noon lose twelve, so 15 is said as 3, while noon stays 12 and midnight is 0.
    /// Minutes are split into words that exist: 45 becomes 40 and 5, but 30 and 5 are one word
    /// each.
    /// </summary>
    [Theory]
    [InlineData(15, 5, "now 3 5 pm"), InlineData(0, 0, "now 0 0 am"), InlineData(12, 45, "now 12 40 5 pm"), InlineData(7, 30, "now 7 30 am")]
    public void The_clock_says_what_time_it_is(int hour, int minute, string words) => Assert.Equal(words, string.Join(' ', TellingTime.SpeakTime(hour, minute)));

    [Fact]
    public void A_fairy_comes_for_what_she_likes()
    {
        const int strawberryFairy = 2519;
        Drop(Named("strawberry"), Bell.Node);
        Theatre.Play(1);
        LeaveAndComeBack();
        Assert.Equal([strawberryFairy], Caught);
        Assert.Equal(strawberryFairy, Assert.Single(Bell.childGoodss).saveEntity.id.baseId);
        // She is no bait, and makes room for the next.
        Bell.CatchForFilm(hadBait: false);
        Assert.Equal(2, Caught.Count);
        // Exactly one fairy is in the bell and it is the second caught, so the first has made
        // room.
        Assert.Equal(Caught[1], Assert.Single(Bell.childGoodss).saveEntity.id.baseId);
        LeaveAndComeBack();
        Assert.Equal((2, 1), (Caught.Count, Bell.childGoodss.Count));
    }

    [Fact]
    public void The_guide_shows_four_fairies_to_a_page_and_opens_where_it_was_closed()
    {
        static UI_CaptureFairyGuide Open() => (UI_CaptureFairyGuide)GameUI.Instance.ShowUI(UIPanelEnum.UI_CaptureFairyGuide)!;
        static (string, int) Seen(UI_CaptureFairyGuide guide) =>
            (guide.Node.Part<Text>("pageNumText").Words, guide.Node.GetAllBelow<CG_Card>().Count(card => card.Node.IsActive));
        // With n fairies the pages are those needed for four to a page and a first one without
        // cards. Nine give 8 / 4 = 2, thus 4 pages with 1 on the last; eight give 7 / 4 = 1 and 3
        // over, thus 3 pages with 4 on the last.
        var (fullPages, others) = Math.DivRem(Bell.guideConfigModels.Count - 1, 4);
        var (pages, last) = (fullPages + 2, others + 1);
        Caught.Add(Bell.guideConfigModels[0].tarBaseId);
        var guide = Open();
        Assert.Equal(($"1 / {pages}", 0), Seen(guide));
        // Going back from the first page leads to the last. Further down, two steps forward from
        // the last lead over the first to the second.
        guide.SwitchPage(-1);
        Assert.Equal(($"{pages} / {pages}", last), Seen(guide));
        GameUI.Instance.HideUI(guide);
        guide = Open();
        Assert.Equal(($"{pages} / {pages}", last), Seen(guide));
        guide.SwitchPage(1);
        guide.SwitchPage(1);
        Assert.Equal(($"2 / {pages}", 4), Seen(guide));
        // Who was caught stands on her card.
        var card = guide.Node.GetAllBelow<CG_Card>()[0].Node;
        // Parts without any size are left out. Each of the others must have its lower corner
        // inside the card's frame.
        var fairy = Assert.Single(card.Child("fairyImage")!.Children).GetAllBelow<Drawable>().ConvertAll(part => part.Bounds).FindAll(part => part.Size != default);
        Assert.All(fairy, part => Assert.True(card.Get<Frame>()!.Bounds.Contains(part.Min)));
        GameUI.Instance.HideUI(guide);
    }

    [Fact]
    public void A_strawberry_grows_again_where_it_grew()
    {
        var berry = Named("strawberry");
        var (place, size) = (berry.pos, berry.localScale);
        berry.onInTrash.Raise();
        Theatre.Play(5.3f);
        // After 5.3 seconds the berry is there again but still small; a second later place and
        // size are exactly the old ones.
        Assert.True(Named("strawberry").localScale.Y < size.Y);
        Theatre.Play(1);
        Assert.Equal((place, size), (Named("strawberry").pos, Named("strawberry").localScale));
    }

    [Fact]
    public void What_is_read_is_open_and_the_frame_keeps_its_picture()
    {
        static string Book() => Named("spell_book").Node.Get<Sprite>()!.Picture;
        Tap(The<SwitchScreen>().Node);
        var (book, reader) = (Named("spell_book"), Named("human_tuzi"));
        // The box that a finger touches is noted while the book is shut, as it has to be the same
        // again once the book leaves the hand.
        var shut = (book.Node.Get<BoxCollider>()!.Offset, book.Node.Get<BoxCollider>()!.Size);
        Drop(reader, House.Child("sofa/seat1")!);
        ((Character)reader).First<CharaHandVessel>(_MyTitleEnum.characters_hand)!.InVessel(book);
        Assert.Equal("things/spell_book_open", Book());
        LeaveAndComeBack();
        Assert.Equal(("things/spell_book_open", 1), (Book(), The<SwitchScreen>().nowIndex));
        book = Named("spell_book");
        // Looked up again after the return and taken from the reader, which shuts it.
        book.OutVessel(true);
        Assert.Equal(("things/spell_book", shut), (Book(), (book.Node.Get<BoxCollider>()!.Offset, book.Node.Get<BoxCollider>()!.Size)));
    }
}
