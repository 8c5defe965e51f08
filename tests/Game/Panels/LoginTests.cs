/*
 * Checks which offers meet a child on entering a room and that a day's present is claimed once.
 * Enter switches the offers on, goes to the room and waits half a second; Open then names the
 * panels that are showing, and Tap presses a button on one of them. A claim may lead through a
 * reward film and a panel with the reward before it reaches the purse. The plain login is tested
 * on a sheet built by hand.
 */
using Mossmere.Stage;
using Mossmere.Workshop;

namespace Mossmere.Game.Tests;

/// What a child is offered when it enters a room.
public sealed class LoginTests : IDisposable
{
    readonly Visit _visit = new();

    public void Dispose() => _visit.Dispose();

    static GameUI UI => GameUI.Instance;
    static MyDataInfo_Room Purse => SaveManager.Instance.DataInfo_Room;
    /// <summary>
    /// The names stand in the order of the enum with a space between them, and an empty string
    /// means that no panel is open.
    /// </summary>
    static string Open => string.Join(' ', Enum.GetValues<UIPanelEnum>().Where(UI.IsUIShowed));

    void Enter(string room)
    {
        // Set before Go, since the offers are made on arrival.
        MyGlobal.Instance.makesOffers = true;
        _visit.Go(room);
        Theatre.Play(0.5f);
    }

    static void Tap(string button) => RoomFinger.Tap(Aim.PointOn(Scene.Find<UIBase>()!.Node.FindChild(button)!), then: 0.5f);

    [Theory]
    [InlineData("acceptBtn", 2, 1), InlineData("day_1", 2, 1), InlineData("doubleBtn", 4, 2)]
    public void A_days_present_is_given_once(string button, int diamonds, int garments)
    {
        _visit.Start("Home");
        Enter("Castle");
        Assert.Equal("UI_DailyLogin", Open);
        Tap(button);
        // Just the double button leads to a film. The sleep lets real time pass between the steps
        // as well.
        if (Scene.Find<RewardFilm>() is not null)
            while (Scene.Find<RewardFilm>() is not null)
            {
                Theatre.Step();
                Thread.Sleep(1);
            }
        Assert.Equal("UI_RewardClothesDiamond", Open);
        // The day is not used up while the reward is on show; it is noted after the reward has
        // been confirmed.
        Assert.Empty(Purse.loginDateList);
        Theatre.Play(1);
        Tap("confirmBtn");
        // A friend is offered next, here or in the next room.
        Assert.Equal("", Open);
        if (garments == 1) Theatre.Play(3);
        Assert.Equal(garments == 1 ? "UI_AdsRewardChara" : "", Open);
        // From 19 diamonds, the plain present leads to 21 and the doubled one to 23.
        Assert.Equal((1, garments, 19 + diamonds), (Purse.loginDateList.Count, Purse.rewardClothes_loginDate.Count, Purse.diamond));
        Enter("MagicLane");
        Assert.Equal("UI_AdsRewardChara", Open);
        Assert.Empty(_visit.Errors);
    }

    [Fact]
    public void Two_fingers_take_one_present()
    {
        _visit.Start("Home");
        Enter("Castle");
        var panel = Scene.Find<UI_DailyLogin>()!.Node;
        foreach (var (finger, button) in new[] { "acceptBtn", "doubleBtn" }.Index()) Fingers.Press(finger, Aim.PointOn(panel.FindChild(button)!));
        // Finger 1, on the double button, is lifted first and wins. The accept button must add
        // nothing afterwards: 23 diamonds and two garments, not 25 and three.
        foreach (var finger in new[] { 1, 0 })
        {
            Theatre.Play(0.1f);
            Fingers.Release(finger);
        }
        for (Theatre.Play(0.1f); Scene.Find<RewardFilm>() is not null; Theatre.Step()) Thread.Sleep(1);
        // Nobody confirms the reward here; it has to end by itself in this time.
        Theatre.Play(6);
        Assert.Equal((1, 2, 19 + 4), (Purse.loginDateList.Count, Purse.rewardClothes_loginDate.Count, Purse.diamond));
    }

    /// Closed without a claim it comes again; on the map, after seven presents and behind a lock it does not.
    [Theory]
    [InlineData("Castle", 0, false, "UI_DailyLogin")]
    [InlineData("Castle", 6, false, "UI_DailyLogin")]
    [InlineData("Castle", 7, false, "UI_AdsRewardChara")]
    [InlineData("Castle", 0, true, "UI_RoomLockPanel")]
    [InlineData("SelectRoom", 0, false, "")]
    public void The_present_comes_when_it_is_due(string room, int taken, bool isLocked, string offer)
    {
        _visit.Start("Home");
        // Gives 20010101 to 20010107, days long past, so none of them counts as today's claim.
        for (var i = 1; i <= taken; i++) Purse.loginDateList.Add($"2001010{i}");
        if (isLocked) MyGlobal.Instance.adsLockedRoomList.Add(RoomNameType.Castle);
        Enter(room);
        Assert.Equal(offer, Open);
        // The rest is about closing the daily present, which the other offers do not have.
        if (offer != "UI_DailyLogin") return;
        Tap("closeBtn");
        Assert.Equal("", Open);
        Enter("MagicLane");
        Assert.Equal(offer, Open);
        Assert.Equal(taken, Purse.loginDateList.Count);
    }

    [Fact]
    public void The_present_can_come_with_the_loading_itself()
    {
        _visit.Start("Home");
        // Enter is not used here: without makesOffers and without waiting, the panel has to be
        // there when Go returns. The map is passed over, and the request holds until Castle.
        UI_DailyLogin.SustainTrace();
        _visit.Go("SelectRoom");
        Assert.Equal("", Open);
        _visit.Go("Castle");
        Assert.Equal("UI_DailyLogin", Open);
    }

    [Theory]
    [InlineData("acceptBtn", 3)]
    [InlineData("doubleBtn", 6)]
    [InlineData("closeBtn", 0)]
    public void The_plain_login_gives_diamonds_once_a_day(string button, int diamonds)
    {
        _visit.Start("Home");
        // One earlier claim makes today the second day: day 1 is taken, day 2 is due and day 3 has
        // to wait.
        Purse.loginDateList.Add("20010101");
        var sheet = new Node("login");
        foreach (var name in new[] { "acceptBtn", "doubleBtn", "closeBtn" }) new Node(name, sheet).Add<Button>();
        var days = Enumerable.Range(1, 3).Select(day =>
        {
            var picture = new Node($"{day}", sheet).Add<Sprite>();
            var data = picture.Node.Add<UI_DailyLogin_backup.DailyData>();
            (data.getDiamondCount, data.wasGetSpr, data.nowGetSpr, data.toGetSpr) = (day + 1, "ui/panel/day_taken", "ui/panel/day_today", "ui/panel/day_wait");
            // Without ToList the query would run anew when the pictures are compared, and would
            // make fresh nodes that the panel has never seen.
            return picture;
        }).ToList();
        var panel = sheet.Add<UI_DailyLogin_backup>();
        panel.InitAll();
        panel.Show([]);
        Assert.Equal(["ui/panel/day_taken", "ui/panel/day_today", "ui/panel/day_wait"], days.Select(day => day.Picture));
        sheet.FindInChild<Button>(button)!.Clicked.Raise();
        // Day 2 is worth day + 1 = 3 diamonds, or 6 doubled. After a mere closing, the login is
        // still to be claimed.
        Assert.Equal((diamonds == 0, 19 + diamonds), (UI_DailyLogin_backup.isNeedSign(), Purse.diamond));
    }

    [Theory, InlineData("lockBtn"), InlineData("film")]
    public void A_locked_room_opens_for_a_film_and_stays_open(string button)
    {
        _visit.Start("Home");
        MyGlobal.Instance.adsLockedRoomList.Add(RoomNameType.Castle);
        _visit.Go("Castle");
        // The lock can be left without a film; the way back then leads to Home and the room stays
        // locked.
        Tap("backBtn");
        while (DontDestory.Instance.IsSwitching) { Theatre.Step(); Thread.Sleep(1); }
        Assert.Equal((RoomNameType.Home, ""), (MyGlobal.Instance.activeRoomType, Open));
        _visit.Go("Castle");
        Tap(button);
        while (Scene.Find<RewardFilm>() is not null) { Theatre.Step(); Thread.Sleep(1); }
        Assert.Equal("", Open);
        // Leaves the room and comes back, to see that the film has opened it for more than one
        // visit.
        _visit.Go("Home");
        _visit.Go("Castle");
        Assert.Equal("", Open);
    }
}
