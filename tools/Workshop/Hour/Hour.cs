using System.Numerics;
using Mossmere.Game;
using Mossmere.Stage;

namespace Mossmere.Workshop;

/// A family plays the real game for an hour, from the first film on. It uses whatever comes by itself, with a finger, and takes pictures of it.
sealed partial class Hour : IAdPlatform, IDisposable
{
    const float Look = 0.25f;

    readonly Visit _visit = new() { KnowsTheWay = false };
    readonly IAdPlatform _usual = IAdPlatform.Current;
    readonly Diary _diary;
    readonly StreamWriter _log;
    readonly string? _pictures;
    readonly bool _isShort;
    Purse? _purse;
    HashSet<string> _present = [];

    Hour(string folder, bool isShort)
    {
        Directory.CreateDirectory(folder);
        _log = new(Path.Combine(folder, "log.txt"));
        (_diary, _pictures, IAdPlatform.Current) = (new(_log), isShort ? null : folder, this);
        _isShort = isShort;
        Log.Written += Hear;
        Sounds.Began += Hear;
    }

    /// Writes what came when, and how the diamonds changed. 1 when something did not come or came too often, when the diamonds don't add up, or when something went wrong.
    /// The short form ends when everything has come, and takes no pictures.
    public static int Play(string folder, bool isShort)
    {
        using var hour = new Hour(folder, isShort);
        hour.PlayAll();
        hour._diary.Close();
        foreach (var fault in hour._diary.Faults.Concat(hour._visit.Errors).Distinct()) Console.Error.WriteLine(fault);
        return hour._diary.Faults.Count + hour._visit.Errors.Count > 0 ? 1 : 0;
    }

    void PlayAll()
    {
        Launch(() => _visit.Start("Game"));
        Live(0.3f);
        Shop();
        Live(2);
        GoTo(RoomNameType.Castle);
        Live(4);
        OpenBook();
        NextDay(1);
        GoTo(RoomNameType.CrystalMine);
        Live(2.5f);
        AskForDiamonds();
        GoTo(RoomNameType.MermaidBeach);
        Live(7.5f);
        ResetRooms();
        GoTo(RoomNameType.MagicLane);
        Live(1);
        if (_isShort) return;
        NextDay(2);
        GoTo(RoomNameType.FairyIsland);
        Live(8);
        OpenBook();
        // Somebody has set the clock back.
        NextDay(-30);
        GoTo(RoomNameType.DragonRestaurant);
        Live(7);
        GoTo(RoomNameType.SnowMountain);
        Live(6);
        GoTo(RoomNameType.HunterStore);
        Live(6);
        GoTo(RoomNameType.Home);
        Live(7);
    }

    /// From the film to the map, or home in the first run.
    void Launch(Action start)
    {
        var before = _diary.Now;
        start();
        _diary.Launch(before);
        _purse ??= new(_diary);
        Play(2);
        Tap(new Vector2(960, 540));
        Await(RoomNameType.StartRoom);
        EventManager.Instance.Register(EventID.StartLoading, _diary.Leave);
        GameUI.Instance.onShowUI += panel => _diary.Came(panel.panelType.ToString());
        ModuleManager.Instance.wanderModule!.onWanderComplete += _ => _purse.Expect("wish", 1);
        Play(1.5f);
        while (WayOut is { } page)
        {
            Note("other games");
            Tap(page);
        }
        Tap(Named("startBtn"));
        Await(RoomNameType.SelectRoom);
        while (!NoobGuideCtrl.Instance.isFinAllNoobGuide) FollowGuide();
        _purse.Check("when the way is known");
    }

    /// It makes the child buy something.
    void FollowGuide()
    {
        var price = Scene.Find<UI_DiamondBuySth>() is { } question ? Purse.On(question.confirmBtn.Node) : 0;
        FollowHand();
        if (price > 0 && !GameUI.Instance.IsAnyUIShowed) _purse!.Expect("the guide's outfit", -price);
    }

    void NextDay(int days)
    {
        Clock.SetDate(Clock.UtcNow.AddDays(days));
        Launch(_visit.Restart);
    }

    /// By way of the map, whose outer ring is turned until the place is at its top.
    void GoTo(RoomNameType room)
    {
        Rest();
        if (MyGlobal.Instance.activeRoomType != RoomNameType.SelectRoom)
        {
            Tap(Named("backBtn"));
            Await(RoomNameType.SelectRoom);
        }
        Play(1);
        var ring = ((SelectRoom)RoomBase.Instance!).outsideRing;
        for (var left = 20; ring.seleCorner.tarRoomType != room && left > 0; left--) Drag(new(1330, 605), new(960, 725));
        Tap(OnScreen(ring.seleCorner.topPoint));
        Await(room);
        Rest();
        TakeOutFriend();
    }

    void Await(RoomNameType room)
    {
        for (var left = 6000; left > 0 && !(Rooms.IsThere && MyGlobal.Instance.activeRoomType == room); left--)
        {
            Step();
            Thread.Sleep(1);
        }
        if (MyGlobal.Instance.activeRoomType != room) throw new FormatException($"{room} never comes");
        Play(0.6f);
    }

    /// Plays on and uses what comes.
    void Live(float minutes)
    {
        for (var end = Clock.Now + 60 * minutes; Clock.Now < end;)
            if (!UseWhatCame()) Play(Look);
    }

    /// Until nothing is in front.
    void Rest()
    {
        while (UsePanel()) { }
        Play(4);
        while (UsePanel()) { }
    }

    void Step()
    {
        Theatre.Step();
        if (Clock.Steps % 15 == 0) LookAround();
    }

    /// What flies in without a panel.
    void LookAround()
    {
        var now = new HashSet<string>();
        if (ModuleManager.Instance.hintFairyModule?.hintFairy is { canClick: true }) now.Add("fairy");
        if (Scene.Find<RewardFilm>() is not null) now.Add("film");
        // One that waits behind a panel is still the same.
        if (SceneProperty.Instance.MainCam.Node.GetBelow<FlyGiftBtn>(inactiveToo: true) is not null) now.Add("balloon");
        foreach (var what in now.Except(_present)) _diary.Came(what);
        _present = now;
    }

    void Hear(string sound)
    {
        if (sound != "effects/wanderHint") return;
        _diary.Came("wish");
        if (Wishing.Count > 6) _diary.Fault("too many wishes");
    }

    void Hear(LogEntry entry)
    {
        if (entry.Text.StartsWith("InAppReview", StringComparison.Ordinal)) _diary.Came("rating");
    }

    void Note(string what)
    {
        _diary.Came(what);
        Picture(what);
    }

    /// The first of each kind.
    void Picture(string name)
    {
        if (_pictures is null || File.Exists(Path.Combine(_pictures, name + ".png"))) return;
        Shot.Save(Path.Combine(_pictures, name + ".png"));
    }

    /// Films as always; and between rooms advertisements of two seconds, which this game has not.
    void IAdPlatform.Load(AdKind kind, Action<Ad?, string> onLoaded)
    {
        if (kind == AdKind.rewarded) _usual.Load(kind, onLoaded);
        else onLoaded(new Interlude(_diary), "");
    }

    sealed class Interlude(Diary diary) : Ad
    {
        bool _wasShown;

        public override bool CanShow => !_wasShown;

        public override void Show()
        {
            _wasShown = true;
            diary.Came("advertisement");
            if (DontDestory.Instance is { IsSwitching: true, nextSceneName: (RoomNameType.Home or RoomNameType.CrystalMine) and var room }) diary.Fault($"an advertisement before {room}");
            Opened.Raise();
            Tweens.Delay(null, 2, () => Closed.Raise());
        }
    }

    public void Dispose()
    {
        _visit.Dispose();
        IAdPlatform.Current = _usual;
        Log.Written -= Hear;
        Sounds.Began -= Hear;
        _log.Dispose();
    }
}
