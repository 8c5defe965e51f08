/*
 * Plays a visit to the castle and checks all the ways to a gift: presents with ribbons, films that
 * are watched for a reward, the fairy's hints and the present that flies by. Every test starts in
 * a quiet castle with offers switched on. Time is played, not waited for, so the spans given to
 * Theatre.Play stand for the game's own timers. Winnings are compared as differences in the saved
 * diamonds, read before and after.
 */
using System.Globalization;
using System.Numerics;
using Mossmere.Stage;
using Mossmere.Workshop;

namespace Mossmere.Game.Tests;

public sealed class GiftTests : IDisposable
{
    readonly Visit _visit = new();

    public GiftTests()
    {
        // Offers are switched on before the castle is entered, and whatever panels are open on
        // arrival are closed, so that they do not lie over the presents.
        _visit.Start("SelectRoom");
        MyGlobal.Instance.makesOffers = true;
        _visit.Go("Castle");
        GameUI.Instance.HideAllUI();
    }

    public void Dispose() => _visit.Dispose();

    static int Diamonds => SaveManager.Instance.DataInfo_Room.diamond;
    /// <summary>
    /// Looked up anew at each use, so after a change of room it means the presents of the new one.
    /// </summary>
    static List<GiftCtrl> Presents => MyGlobal.Instance.activeRoom_Tf!.GetAllBelow<GiftCtrl>();

    /// By the end of its ribbon, so many units up.
    static void Pull(GiftCtrl present, float units)
    {
        // The camera goes to the present first, and a step passes, before the ribbon's place is
        // turned into a point on the screen.
        Camera.Main.Node.SetPosX(present.pos.X);
        Theatre.Step();
        var ribbon = present.Node.GetBelow<GiftRope>()!.this_Coll2D!.Bounds.Centre;
        Fingers.Press(0, Camera.Main.WorldToScreen(ribbon));
        Theatre.Step();
        // Twenty small moves instead of one leap: a pull of 4 units goes up 0.2 in each step.
        for (var i = 1; i <= 20; i++)
        {
            Fingers.Move(0, Camera.Main.WorldToScreen(ribbon + new Vector2(0, units * i / 20)));
            Theatre.Step();
        }
        Fingers.Release(0);
        Theatre.Step();
    }

    [Theory]
    [InlineData(1, "", 0)]
    [InlineData(4, "", 2)]
    [InlineData(4, "MagicLane", 2)]
    [InlineData(4, "restart", 2)]
    public void A_ribbon_pulled_far_enough_opens_a_present_wherever_the_child_goes_then(float units, string goes, int won)
    {
        // One unit is too short and wins nothing; four units win 2 diamonds, also when the child
        // leaves or restarts at once.
        var before = Diamonds;
        Assert.Equal(2, Presents.Select(present => present.giftPoint).Distinct().Count());
        Assert.DoesNotContain(Presents, present => RoomBase.Instance!.IsDarkAt(present.pos.Flat()));
        Pull(Presents[0], units);
        if (goes == "restart") _visit.Restart();
        else if (goes != "") _visit.Go(goes);
        Theatre.Play(2);
        // The panel is shown only to a child who stayed. Whoever went away gets the diamonds
        // without it.
        Assert.Equal(goes == "" && won > 0, GameUI.Instance.IsUIShowed(UIPanelEnum.UI_GiftDimond));
        GameUI.Instance.HideAllUI(UIPanelEnum.UI_GiftDimond);
        Assert.Equal(won, Diamonds - before);
        if (goes == "restart") return;
        // The opened present is gone and not yet replaced. A minute later there are two again.
        if (goes == "") Assert.Equal(won > 0 ? 1 : 2, Presents.Count);
        Theatre.Play(61);
        Assert.Equal(2, Presents.Count);
        Assert.Empty(_visit.Errors);
    }

    [Fact]
    public void A_present_in_a_hand_stays_as_small_when_its_ribbon_is_touched()
    {
        var present = Presents[0];
        // Put straight into the prince's hand, where it becomes smaller than its defScale.
        Scene.Find<CA_Prince>()!.Node.GetBelow<CharaHandVessel>()!.InVessel(present);
        Theatre.Play(1);
        var held = present.localScale.Y;
        Pull(present, 1);
        // The ribbon may stretch the present by a tenth at most, measured from its size in the
        // hand. Measured from its full size, it would jump up at the touch.
        Assert.InRange(present.localScale.Y / held, 0.99f, 1.1f);
        Theatre.Play(1);
        Assert.Equal((true, held), (held < present.defScale.Y, present.localScale.Y));
    }

    [Fact]
    public void A_present_that_bursts_behind_the_child_is_not_replaced_in_the_next_room()
    {
        Presents[0].Node.GetBelow<GiftRope>()!.onOpenGift.Raise();
        // Left in the middle of the burst. The 65 seconds afterwards are longer than a new present
        // needs, so one meant for the castle would show up here as a third.
        Theatre.Play(0.65f);
        _visit.Go("MagicLane");
        Theatre.Play(65);
        Assert.Equal(2, Presents.Count);
    }

    /// The film, however long it is.
    static void Watch()
    {
        // Bounded, so that a film without an end cannot hang the test. The short sleeps give other
        // threads real time between the played steps.
        for (var left = 3000; left > 0 && RewardedAds.Instance.IsBusy; left--)
        {
            Theatre.Step();
            Thread.Sleep(left % 4 == 0 ? 1 : 0);
        }
        Theatre.Play(0.1f);
    }

    /// Closed too early, it leaves the plain present.
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_film_gives_what_the_flower_points_at(bool isWatched)
    {
        var before = Diamonds;
        var panel = GameUI.Instance.ShowUI(UIPanelEnum.UI_GiftDimond)!;
        Theatre.Play(1.2f);
        panel.Node.FindInChild<Button>("adBtn")!.Clicked.Raise();
        // Read after the click, when the flower's choice is made, and before the film starts to
        // change anything on the panel.
        var promised = int.Parse(panel.Node.Part<Text>("adBtn/afterCoinText").Words, CultureInfo.InvariantCulture);
        Theatre.Play(1.6f);
        if (!isWatched) Scene.Find<RewardFilm>()!.Node.FindInChild<Button>("closeBtn")!.Clicked.Raise();
        Watch();
        // A film seen to its end closes the panel; one closed early leaves it open with the plain
        // present of 2.
        Assert.Equal(!isWatched, GameUI.Instance.IsUIShowed(UIPanelEnum.UI_GiftDimond));
        panel.Node.FindInChild<Button>("getBtn")!.Clicked.Raise();
        Assert.Equal(isWatched ? promised : 2, Diamonds - before);
        // Were the promise just 2, both outcomes would look the same.
        Assert.True(promised > 2);
    }

    [Fact]
    public void What_the_fairy_thinks_of_can_be_had_for_a_film()
    {
        static int Waiting() => new[] { BagBanTitleType.chara, BagBanTitleType.fairy, BagBanTitleType.clothes }.Sum(tab => UI_AdsRewardChara.WaitingIn(tab).Length);
        var before = Waiting();
        for (var visits = 1; visits <= 3; visits++)
        {
            Theatre.Play(123);
            // Into her cloud; when she holds a garment instead, that is folded up on herself.
            RoomFinger.TapAt(ModuleManager.Instance.hintFairyModule!.hintFairy!.Node.Child("hintBubble/hintSR")!);
            Scene.Find<UI_JumpTarRoom>()!.Node.FindInChild<Button>("confirmBtn")!.Clicked.Raise();
            Watch();
            GameUI.Instance.HideAllUI();
            Theatre.Play(1);
            // Each visit gives one thing, either from the waiting ones or as a garment in the
            // fairy's own list. With one garment in three visits, two fewer are waiting and the
            // list has one: 2 + 1 = 3.
            Assert.Equal(visits, before - Waiting() + SaveManager.Instance.DataInfo_Room.hintFairyUnlockedClothesList.Count);
        }
        Assert.Empty(_visit.Errors);
    }

    /// She came and went behind it.
    [Fact]
    public void The_fairy_waits_until_the_book_is_shut()
    {
        static bool IsHere() => ModuleManager.Instance.hintFairyModule!.hintFairy!.Node.IsOn;
        GameUI.Instance.ShowUI(UIPanelEnum.UI_HandBook);
        // Longer than the 123 seconds after which she is here in the test above, so only the book
        // keeps her away.
        Theatre.Play(140);
        Assert.False(IsHere());
        GameUI.Instance.HideAllUI();
        Theatre.Play(1);
        Assert.True(IsHere());
        GameUI.Instance.ShowUI(UIPanelEnum.UI_HandBook);
        // Behind the book even 25 seconds do not send her off, while 12 are enough once it is
        // shut.
        Theatre.Play(25);
        Assert.True(IsHere());
        GameUI.Instance.HideAllUI();
        Theatre.Play(12);
        Assert.False(IsHere());
    }

    static FlyGiftBtn? Balloon() => Camera.Main.Node.GetBelow<FlyGiftBtn>();

    [Fact]
    public void A_present_flies_by_after_two_minutes_and_goes_when_the_child_goes()
    {
        Theatre.Play(118);
        Assert.Null(Balloon());
        // 118 seconds were too few and 126 are enough, which puts its coming around two minutes.
        Theatre.Play(8);
        var before = Diamonds;
        Balloon()!.OnMouseClick.Raise();
        Assert.Null(Balloon());
        GameUI.Instance.HideAllUI();
        Assert.Equal(2, Diamonds - before);
        Theatre.Play(295);
        Assert.NotNull(Balloon());
        _visit.Go("MagicLane");
        Assert.Null(Balloon());
    }

    [Theory]
    [InlineData("panel")]
    [InlineData("telescope")]
    [InlineData("film")]
    [InlineData("question")]
    public void A_present_in_the_sky_waits_while_something_lies_before_it(string thing)
    {
        _visit.Go("Home");
        GameUI.Instance.HideAllUI();
        // Made at once instead of after two minutes; the four seconds let it fly into view.
        ModuleManager.Instance.flyGiftModule!.CreatGift();
        Theatre.Play(4);
        var place = Balloon()!.pos;
        var telescope = Scene.Find<Ho_Te>()!;
        // Four things that hide the balloon. The question is the one the back button brings up,
        // and the same button closes each of them again.
        if (thing == "panel") GameUI.Instance.ShowUI(UIPanelEnum.UI_AdsRewardDiamond);
        else if (thing == "telescope") telescope.OnMouseClick.Raise();
        else if (thing == "film") RewardedAds.Instance.ShowAds(static () => { });
        else Fingers.PressBack();
        Theatre.Play(5);
        Assert.Null(Balloon());
        Fingers.PressBack();
        Theatre.Play(0.4f);
        // It comes back about where it was, so it did not fly on unseen.
        Assert.Equal(place.X, Balloon()!.pos.X, 1f);
        Theatre.Play(0.5f);
        RoomFinger.TapAt(Balloon()!.Node);
        Assert.True(GameUI.Instance.IsUIShowed(UIPanelEnum.UI_GiftDimond));
    }

    [Fact]
    public void Nothing_that_cannot_be_touched_shows_over_a_locked_room()
    {
        static bool Shows(string name) => GameUI.Instance.Node.FindChild(name)!.IsActive;
        MyGlobal.Instance.adsLockedRoomList.Add(RoomNameType.MagicLane);
        _visit.Go("MagicLane");
        // Long enough for both the fairy and the balloon in an open room. The same span is played
        // again after unlocking, and then both are there.
        Theatre.Play(125);
        Assert.Equal((false, false, false), (Shows("handbookBtn"), Shows("diamondPanel"), ModuleManager.Instance.hintFairyModule!.hintFairy!.Node.IsOn));
        Assert.Null(Balloon());
        MyGlobal.Instance.UnlockActiveRoom();
        Theatre.Play(125);
        Assert.Equal((true, true, true), (Shows("handbookBtn"), Shows("diamondPanel"), ModuleManager.Instance.hintFairyModule!.hintFairy!.Node.IsOn));
        Assert.NotNull(Balloon());
    }
}
