/*
 * Plays the title, parental gate, settings, quit, alert and promotion pages by simulated taps and
 * checks what stands on screen, what is saved and what callbacks hear. The class is itself the web
 * source while a test runs: WebRequest.Source points at it, and _answers picks the kind of reply.
 * A test usually starts a room through the one Visit, acts through Tap, lets time pass with
 * Theatre.Play and looks with Seen. The source, the log handler and the Host settings are shared
 * static state, so Dispose has to put them back after each test.
 */
using Mossmere.Stage;
using Mossmere.Workshop;

namespace Mossmere.Game.Tests;

/// The pages for grown-ups, played by finger, with services that answer what the test says.
public sealed class PagesTests : IWebSource, IDisposable
{
    /// <summary>
    /// Field initialisers run before the constructor body, so this still catches the source that
    /// was in place before the swap. It answers the "shipped" case and is what Dispose restores.
    /// </summary>
    readonly IWebSource _shipped = WebRequest.Source;
    readonly Visit _visit = new();
    readonly List<string> _told = [];
    /// <summary>
    /// Read anew at each request, so a test has to set it before it starts the visit. Left alone,
    /// every request goes on to the shipped source.
    /// </summary>
    string _answers = "shipped";

    public PagesTests()
    {
        WebRequest.Source = this;
        Log.Written += Note;
    }

    public void Dispose()
    {
        // The source goes back only after the visit is disposed, so a request made until then is
        // still answered by this test. Quitting and Language are changed by single tests but reset
        // after each one, whichever it was.
        Log.Written -= Note;
        _visit.Dispose();
        WebRequest.Source = _shipped;
        Host.Quitting = null;
        Host.Language = "en";
    }

    void Note(LogEntry entry) { lock (_told) _told.Add(entry.Text); }

    (int Status, byte[] Body) IWebSource.Get(Uri address) => _answers switch
    {
        "shipped" => _shipped.Get(address),
        "error page" => (500, "<html>broken</html>"u8.ToArray()),
        "page for everything" => (200, "<html>log in first</html>"u8.ToArray()),
        "wrong kinds" => (200, """{"games": [null, 5, {"link": 7}], "apps": "none"}"""u8.ToArray()),
        "nothing" => (200, "{}"u8.ToArray()),
        _ => throw new IOException("nobody there"),
    };

    /// <summary>
    /// Takes one candidate from each root and returns the first that is active, so a page that
    /// exists but is switched off counts as not seen. Null means that no root shows the name.
    /// </summary>
    static Node? Seen(string name) => Scene.Roots.Select(root => root.FindChild(name)).FirstOrDefault(node => node is { IsActive: true });

    static void Tap(Node node) => RoomFinger.TapAt(node, then: 0.4f);

    /// <summary>
    /// A node that is missing or inactive stops the test here with its name, instead of failing
    /// later for a less clear reason.
    /// </summary>
    static void Tap(string name) => Tap(Seen(name) ?? throw new InvalidOperationException($"no {name}"));

    static float Played(Action what)
    {
        var from = Clock.Now;
        what();
        return Clock.Now - from;
    }

    /// Boot, title and a room switch go the same way and are as fast whoever answers.
    [Theory]
    [InlineData("shipped", true)]
    [InlineData("dead", false)]
    [InlineData("error page", false)]
    [InlineData("page for everything", false)]
    [InlineData("wrong kinds", false)]
    [InlineData("nothing", false)]
    public void Whoever_answers_a_new_child_gets_to_the_map(string answers, bool hasGames)
    {
        // Has to come before Start, because the requests made during boot are already part of the
        // case.
        _answers = answers;
        // The measured time includes the 1 s wait and the 0.1 s press, so of the 4 s allowed
        // below, 1.1 s are the test's own.
        var boot = Played(() =>
        {
            _visit.Start("Game");
            Theatre.Play(1);
            Fingers.Press(0, new(960, 540));
            Theatre.Play(0.1f);
            Fingers.Release(0);
            Rooms.Await("StartRoom");
        });
        Theatre.Play(1);
        Assert.Null(Seen("recdetail"));
        Assert.Equal(hasGames, Seen("rack") is not null);
        // With the opening marked as watched, the start button is expected to lead on to
        // SelectRoom, which keeps the 6 s limit about the room switch.
        SaveManager.Instance.DataInfo.watchedOPAnim = true;
        var way = Played(() =>
        {
            Tap("startBtn");
            Rooms.Await("SelectRoom");
        });
        Assert.True(boot < 4 && way < 6, $"{boot} s and {way} s");
        // A bad reply must leave the list empty, not half filled. In "wrong kinds" the games are
        // null, 5 and an object whose link is a number, and none of them may become an entry.
        Assert.Equal(hasGames, LoadingCpManager.Instance.list.Count > 0);
    }

    [Fact]
    public void Only_who_can_add_passes_the_gate()
    {
        _visit.Start("StartRoom");
        Tap("parentBtn");
        // Twenty questions, as one could be right by luck. Each has a sum from 40 to 79, exactly
        // one option that shows it and no number twice. Going back and in again brings the next
        // round.
        for (var i = 0; i < 20; i++)
        {
            var (sum, numbers) = Question();
            Assert.InRange(sum, 40, 79);
            Assert.Single(numbers, sum);
            Assert.Equal(numbers.Count, numbers.Distinct().Count());
            Tap("btnBack");
            Tap("parentBtn");
        }
        var asked = Question();
        // These nodes are fetched once and tapped again for the next question, so the test counts
        // on the options staying the same nodes while their words change.
        var options = Seen("options")!.Children;
        Tap(options[asked.Numbers.FindIndex(number => number != asked.Sum)]);
        // Nothing counts until the next question stands.
        Tap(options[asked.Numbers.IndexOf(asked.Sum)]);
        Assert.NotNull(Seen("parentVerify"));
        // After this second the next question stands, so the sum and the numbers have to be read
        // again before the right option can be found.
        Theatre.Play(1);
        asked = Question();
        Tap(options[asked.Numbers.IndexOf(asked.Sum)]);
        Assert.Null(Seen("parentVerify"));
        Assert.NotNull(Seen("forParents"));
        Tap("btnHome");
        Assert.Null(Seen("forParents"));
    }

    /// How many sums are answered rightly before a wrong answer, or before the way back.
    [Theory]
    [InlineData(3, "", true)]
    [InlineData(2, "wrong", false)]
    [InlineData(0, "wrong", false)]
    [InlineData(1, "back", false)]
    public void Only_who_can_add_can_have_the_rooms_as_they_were_at_first(int right, string then, bool isReset)
    {
        AskForReset();
        // Half a second after each answer lets the next question appear before it is read. Only
        // the case with three right answers expects the reset; two and then a wrong one change
        // nothing.
        for (var i = 0; i < right; i++)
        {
            var (sum, numbers) = Question();
            Tap(Seen("options")!.Children[numbers.IndexOf(sum)]);
            Theatre.Play(0.5f);
        }
        // Question only reads what is on screen, so calling it again inside the search gives the
        // same sum, and the index found is that of the first wrong number.
        if (then == "wrong") Tap(Seen("options")!.Children[Question().Numbers.FindIndex(number => number != Question().Sum)]);
        if (then == "back") Tap("btnBack");
        Theatre.Play(1.5f);
        Assert.Null(Seen("parentVerify"));
        // The flag in the room data shows whether the reset was granted. In all four cases no page
        // may be left open.
        Assert.Equal((isReset, false), (SaveManager.Instance.DataInfo_Room.needRecoverRewardClothes, GameUI.Instance.IsAnyUIShowed));
    }

    [Fact]
    public void Who_taps_on_and_on_where_an_answer_stands_does_not_put_the_rooms_back()
    {
        // Each play taps one fixed position until the gate closes, and play % 6 moves on to the
        // next, so 30 plays try each of the six positions five times.
        for (var play = 0; play < 30; play++)
        {
            AskForReset();
            while (Seen("parentVerify") is not null) Tap(Seen("options")!.Children[play % 6]);
            Assert.False(SaveManager.Instance.DataInfo_Room.needRecoverRewardClothes);
        }
    }

    void AskForReset()
    {
        // The visit is started only when another room, or none, is up, so repeated calls from one
        // test stay in the same visit.
        if (RoomBase.Instance is not SelectRoom) _visit.Start("SelectRoom");
        Tap("resetBtn");
        Tap("confirmBtn");
    }

    /// It opens by itself when a child comes back to the title.
    [Fact]
    public void A_tap_beside_the_other_games_closes_them()
    {
        _visit.Start("StartRoom");
        // Called directly in place of a child's return to the title. The tap at x 960 lands on the
        // page and leaves it open; the one at x 60 is beside it and closes it.
        CPManager.Instance.ShowRecDetail();
        Theatre.Play(1);
        RoomFinger.Tap(new(960, 500));
        Assert.NotNull(Seen("recdetail"));
        RoomFinger.Tap(new(60, 500));
        Assert.Null(Seen("recdetail"));
    }

    /// <summary>
    /// Splits the words at spaces and skips the middle part, the sign: "23 + 31" gives 23, 31 and
    /// the sum 54. The numbers follow the order of the options' children, so an index into them is
    /// also the index of the node to tap.
    /// </summary>
    static (int Sum, List<int> Numbers) Question()
    {
        var parts = Seen("qTxt")!.Get<Text>()!.Words.Split(' ');
        var (first, second) = (int.Parse(parts[0]), int.Parse(parts[2]));
        Assert.True(first >= 10 && second >= 11);
        return (first + second, [.. Seen("options")!.Children.Select(option => int.Parse(option.Children[0].Get<Text>()!.Words))]);
    }

    [Fact]
    public void The_settings_fold_out_and_in_by_their_button_and_in_by_a_press_elsewhere()
    {
        _visit.Start("StartRoom");
        Tap("btnSetting");
        Assert.NotNull(Seen("btnPrivacy"));
        Assert.Null(Seen("btnOption"));
        Tap("btnSetting");
        Assert.Null(Seen("btnPrivacy"));
        // The option button was absent a moment ago and appears once this is set and the menu is
        // unfolded again.
        ConsentController.Instance.PrivacyOptionRequired = true;
        Tap("btnSetting");
        Assert.NotNull(Seen("btnOption"));
        Tap("btnPrivacy");
        Assert.Contains("/privacy/", Seen("address")!.Part<Text>("address").Words);
        Tap("closeBtn");
        Assert.Null(Seen("btnPrivacy"));
        Tap("btnSetting");
        // The back key must be used up by the open menu: it folds in, and no question about
        // quitting may come up with it.
        Fingers.PressBack();
        Theatre.Play(0.1f);
        Assert.Null(Seen("btnPrivacy"));
        Assert.Null(Scene.Find<QuitPanel>());
    }

    /// The question shows another game each time, is left by the same key, and ends the game as its window would.
    [Fact]
    public void Escape_asks_whether_to_stop_and_what_was_played_is_kept()
    {
        _visit.Start("Castle");
        var pictures = new List<string>();
        // Four questions show three different pictures and then the first again, so the pictures
        // go round. The loop breaks before closing the fourth, because the taps below need it
        // open.
        for (var i = 0; i < 4; i++)
        {
            Fingers.PressBack();
            Theatre.Play(0.5f);
            pictures.Add(Assert.Single(Scene.FindAll<QuitPanel>()).Node.Part<Sprite>("infoImg").Picture);
            if (i == 3) break;
            Fingers.PressBack();
            Theatre.Play(0.5f);
            Assert.Null(Scene.Find<QuitPanel>());
        }
        Assert.Equal((3, pictures[0]), (pictures.Distinct().Count(), pictures[3]));
        var quits = 0;
        // Counts the request to quit, so that the test can go on and start the game again.
        Host.Quitting = () => quits++;
        Tap("downloadBtn");
        Tap("closeBtn");
        // Changed while the question is open and not saved by the test, so the restart finds the 7
        // extra diamonds only if quitting has stored them.
        SaveManager.Instance.DataInfo_Room.diamond += 7;
        var diamonds = SaveManager.Instance.DataInfo_Room.diamond;
        Tap("quitBtn");
        Assert.Equal(1, quits);
        _visit.Restart();
        Assert.Equal(diamonds, SaveManager.Instance.DataInfo_Room.diamond);
    }

    [Fact]
    public void Questions_wait_for_each_other_and_each_answer_finds_its_caller()
    {
        _visit.Start("Castle");
        var answers = new List<string>();
        // The first two words are the title and the message. With no word left for a button this
        // must raise no question, and its callback must never run.
        MyAlert.ShowAlertDialog(["Too", "few"], _ => answers.Add("never"));
        MyAlert.ShowAlertDialog(["A", "a", "No", "Yes"], button => answers.Add($"A{button}"));
        MyAlert.ShowAlertDialog(["B", "b", "No", "Yes"], button => answers.Add($"B{button}"));
        VimoUtils.ShowAlert("C", "c", ["1", "2", "3"], button => answers.Add($"C{button}"));
        // The three questions are answered in the order they were asked, with one sheet up at a
        // time. In the four-word form the third word answers -3 and the last -2, so "Yes" gives
        // A-2 and "No" gives B-3. ShowAlert counts from zero, so "3" gives C2.
        foreach (var words in new[] { "Yes", "No", "3" })
        {
            var sheet = Assert.Single(Notes.Instance.Node.Children);
            Tap(sheet.GetAllBelow<Button>().Find(button => button.Node.GetBelow<Text>()!.Words == words)!.Node);
        }
        Assert.Equal(["A-2", "B-3", "C2"], answers);
        Assert.Empty(Notes.Instance.Node.Children);
    }

    [Theory]
    [InlineData(0)]
    [InlineData(1)]
    [InlineData(4)]
    [InlineData(9)]
    public void A_question_has_as_many_buttons_as_are_asked_for(int buttons)
    {
        _visit.Start("Castle");
        // Asking for no buttons still gives one to tap, which answers 0. For 9 the question is
        // asked nine times, each time with another button. The answer starts at -1, so a callback
        // that is not called cannot pass.
        for (var chosen = 0; chosen < Math.Max(1, buttons); chosen++)
        {
            var answer = -1;
            VimoUtils.ShowAlert("A", "a", [.. Enumerable.Range(1, buttons).Select(number => $"{number}")], button => answer = button);
            Tap(Seen("buttons")!.Children[chosen]);
            Assert.Equal(chosen, answer);
        }
    }

    /// <summary>
    /// Only the https and market links are accepted. Plain http, a file, a bare path, a script and
    /// an empty link leave no address page, so Seen gives null there.
    /// </summary>
    [Theory]
    [InlineData("https://example.com/games", true)]
    [InlineData("market://details?id=com.example.mossmere", true)]
    [InlineData("http://example.com", false)]
    [InlineData("file:///usr/bin/env", false)]
    [InlineData("/usr/bin/env", false)]
    [InlineData("javascript:alert(1)", false)]
    [InlineData("", false)]
    public void An_address_is_only_told_and_only_when_it_is_a_page(string link, bool isTold)
    {
        _visit.Start("StartRoom");
        VimoUtils.OpenInStore(link);
        Assert.Equal(isTold ? link : null, Seen("address")?.Part<Text>("address").Words);
    }

    /// <summary>
    /// German has no title of its own here and gets the plain one. Only the Chinese case has the
    /// _zh picture and the extra line.
    /// </summary>
    [Theory]
    [InlineData("de", "ui/grownups/our_games", false)]
    [InlineData("zh-CN", "ui/grownups/our_games_zh", true)]
    public void The_other_games_are_told_of_in_Chinese_on_a_Chinese_computer(string language, string title, bool hasLine)
    {
        Host.Language = language;
        _visit.Start("StartRoom");
        CPManager.Instance.ShowRecDetail();
        Theatre.Play(1);
        Assert.Equal((title, hasLine), (Seen("recdetail")!.Part<Sprite>("content/title").Picture, Seen("forGrownups") is not null));
    }

    [Fact]
    public void A_makers_buttons_open_the_pages_about_other_games()
    {
        _visit.Start("StartRoom");
        var demo = new Node("demo").Add<CPDemo>();
        (demo.startPage, demo.loadingPage) = (new("start") { IsOn = false }, new("loading") { IsOn = false });
        Theatre.Step();
        // Raises the click of every button below the demo without a finger. The second played
        // afterwards gives the configurations time to arrive before they are checked as ready.
        foreach (var button in demo.Node.GetAllBelow<Button>()) button.Clicked.Raise();
        Theatre.Play(1);
        Assert.Equal((true, true, true, true), (demo.startPage.IsOn, demo.loadingPage.IsOn, CPNSData.config.isReady, LoadingCpManager.Instance.ready));
    }

    /// <summary>
    /// The case of 1.4 pins a value between the two outer ones: 0.1 at 1.2, 0.092 at 1.4 and 0.05
    /// at 1.78, each within 0.001.
    /// </summary>
    [Theory]
    [InlineData(1.4f, 0.092f)]
    [InlineData(1.2f, 0.1f)]
    [InlineData(1.78f, 0.05f)]
    public void Narrow_screens_leave_more_room_around_the_page(float aspect, float margin) => Assert.Equal(margin, CPDetail.Margin(aspect), 0.001f);

    [Fact]
    public void Entries_that_do_not_fit_are_left_out()
    {
        _visit.Start("StartRoom");
        var config = new Config();
        config.Parse("""{"status": "off", "games": []}""");
        Assert.False(config.isReady);
        // The reclist holds positions in games and sets their order: 1 gives y and 0 gives x,
        // while 9 and -1 point at nothing and are dropped. The base address goes before each icon.
        config.Parse("""{"baseUrl": "b/", "reclist": [1, 9, 0, -1], "games": [{"icon": "x"}, {"icon": "y"}]}""");
        Assert.Equal(["b/y", "b/x"], config.config.startPageList.Select(game => game.icon));

        // The header decides which column is which, so android may come first although AppDetails
        // entries are built as name, ios, android. Quotes are taken off, the blank row is skipped,
        // and the short row "b" gets empty words for the rest.
        var apps = AppDetailsCtrl.Read("android,name,ios\r\n\"a\",\"A\",\"i\"\r\n\r\nb");
        Assert.Equal([new("A", "i", "a"), new("", "", "b")], apps);

        // "short" has two fields where the others have four, the second "h" must not replace the
        // first, and slot 7 lies beyond the four places returned. Ten draws must agree on High in
        // the first place and nothing elsewhere, although "r" is a complete entry.
        PromoIconManager.Instance.ParseData("""
            {"loading": {"base_url": "b/", "info": ["own#0#com.example.mossmere#Own", "short#1", "h#1#p.h#High", "h#1#p.x#Again", "r#1#p.r#Random"],
             "zn": {"slot": [0, 7, 2], "high": ["h", "own"], "random": ["own", "short", "r"]}, "vo": {"slot": [0], "random": ["r"]}}}
            """);
        for (var i = 0; i < 10; i++)
            Assert.Equal(["High", null, null, null], PromoIconManager.Instance.GetLoadingPromo().Select(app => app?.name));
    }
}
