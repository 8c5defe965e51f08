/*
 * Drives the collection book through its real interface with simulated fingers and played time,
 * then checks marks, page numbers, cards and the save. Each test gets its own instance, so the
 * constructor starts a visit at "Home" before it and Dispose afterwards fails it if the visit
 * recorded any error. The helpers read the game's singletons anew at each use, which keeps them
 * usable after Kill has restarted the game from its save. Card, tab and page helpers need the book
 * to be open, so Open comes first, while the button's mark can be read at any time. Nothing moves
 * on until Theatre plays or steps time, so the waits between the steps are part of what is tested.
 */
using System.Numerics;
using Mossmere.Stage;
using Mossmere.Workshop;

namespace Mossmere.Game.Tests;

/// The collection book, opened at home.
public sealed class BookTests : IDisposable
{
    /// <summary>
    /// UnlockTar accepts Chicken but returns false for Nothing, just as it does for 0.
    /// </summary>
    const int Chicken = 1, Glass = 3235, Nothing = 4001;

    readonly Visit _visit = new();

    public BookTests()
    {
        _visit.Start("Home");
        // The drawer is filled a moment later.
        Theatre.Play(1);
    }

    public void Dispose()
    {
        Assert.Empty(_visit.Errors);
        _visit.Dispose();
    }

    static MyDataInfo Progress => SaveManager.Instance.DataInfo;
    static UI_HandBook Book => UI_HandBook.Instance!;

    /// <summary>
    /// Without arguments the book opens where it was last closed; with a base id or a puzzle type
    /// it opens at the page that shows it. Half a second is played before returning, so callers
    /// meet a book that has settled.
    /// </summary>
    static void Open(params object[] args)
    {
        GameUI.Instance.ShowUI(UIPanelEnum.UI_HandBook, args);
        Theatre.Play(0.5f);
    }

    /// <summary>
    /// Goes the way a player does and checks the result at once, so a back press swallowed by
    /// something else fails here and not in some later step.
    /// </summary>
    static void Close()
    {
        Fingers.PressBack();
        Theatre.Play(0.1f);
        Assert.False(GameUI.Instance.IsUIShowed(UIPanelEnum.UI_HandBook));
    }

    /// <summary>
    /// Looks only among the cards that stand below the book now, so the right page must be open. A
    /// card without detail compares as null and never matches, and a missing card comes back as
    /// null in spite of the "!".
    /// </summary>
    static HB_Card CardOf(int baseId) => Book.Node.GetAllBelow<HB_Card>().Find(card => card.cardDetail?.configModel.tarBaseId == baseId)!;
    static bool IsNew(int baseId) => CardOf(baseId).Node.Child("newMark")!.IsOn;
    static bool HasMark(TitleType title) => Book.titleItems.Find(item => item.titleType == title)!.Node.Child("unreadMark")!.IsOn;
    static bool ButtonHasMark => GameUI.Instance.handbookBtn!.Node.Child("redPoint")!.IsOn;
    /// <summary>
    /// Single throws unless exactly one category stands below the book, so this also checks that
    /// switching tabs leaves no second one.
    /// </summary>
    static string PageNumber => Book.Node.GetAllBelow<HB_Category>().Single().Node.Part<Text>("pageNumText").Words;

    /// <summary>
    /// Follows one entry through its states: unlocked, marked on tab and button, still new after a
    /// kill, seen once, and read. Opening the book without the card in view must not count as
    /// seeing it, which is why the button keeps its mark after the first Close.
    /// </summary>
    [Fact]
    public void A_thing_is_new_until_its_card_was_seen_and_stays_found_after_a_restart()
    {
        Progress.collectHBInfo.Clear();
        // The list was emptied directly, so the button has to be told to look again.
        EventManager.Instance.Send(EventID.onUpdateHBBtnRedPoint);
        Assert.False(ButtonHasMark);
        Assert.True(UI_HandBook.UnlockTar(Chicken));
        Assert.False(UI_HandBook.UnlockTar(Chicken));
        Assert.False(UI_HandBook.UnlockTar(Nothing));
        Assert.False(UI_HandBook.UnlockTar(0));
        Assert.Single(Progress.collectHBInfo);
        Open();
        Assert.True(HasMark(TitleType.food));
        Close();
        Assert.True(ButtonHasMark);

        _visit.Kill();
        Assert.True(ButtonHasMark);
        Open(Chicken);
        Assert.True(IsNew(Chicken));
        // The card still shows its mark during the visit that reads it; only the next opening
        // shows it without.
        Close();
        Open(Chicken);
        Assert.False(IsNew(Chicken));
        Close();

        _visit.Kill();
        Assert.True(Progress.collectHBInfo.Find(entry => entry.tarBaseId == Chicken) is { isRead: true });
    }

    [Fact]
    public void It_opens_where_it_was_closed_and_past_the_last_page_comes_the_first()
    {
        Open();
        // The tabs are indexed by the number of their TitleType, so their order in titleItems has
        // to follow the enum.
        Book.titleItems[(int)TitleType.fairy].SwitchTitle();
        Assert.Equal("1 / 12", PageNumber);
        Tap("lBtn");
        Theatre.Play(1);
        Assert.Equal("12 / 12", PageNumber);
        Close();
        Open();
        Assert.Equal("12 / 12", PageNumber);
        Tap("rBtn");
        // The second tap falls into the turning sheet and must add nothing: from 12 one turn leads
        // to 1, two would end at 2.
        Tap("rBtn");
        Theatre.Play(1);
        Assert.Equal("1 / 12", PageNumber);
    }

    [Fact]
    public void A_tab_opened_while_a_sheet_turns_shows_its_first_page()
    {
        Open();
        Tap("rBtn");
        // The tab is switched before the turn has ended. If the unfinished turn were carried over
        // to the new tab, it would show page 2.
        Book.titleItems[(int)TitleType.fairy].SwitchTitle();
        Theatre.Play(1);
        Assert.Equal("1 / 12", PageNumber);
    }

    static void Tap(string button) => RoomFinger.TapAt(Book.Node.FindChild(button)!);

    /// A corner is pulled up to an angle around the foot of the spine, and let go.
    [Theory]
    [InlineData(35, "1 / 12")]
    [InlineData(45, "2 / 12")]
    public void A_sheet_pulled_by_its_corner_turns_or_falls_back(float degrees, string page)
    {
        Open();
        Book.titleItems[(int)TitleType.fairy].SwitchTitle();
        // In screen pixels. The press lands at (1660, 126), the lower outer corner; the finger
        // then goes 600 pixels from the foot, to about (1451, 440) at 35 degrees and (1384, 520)
        // at 45. The angle that decides between falling back and turning lies between the two.
        var foot = new Vector2(960, 96);
        var (sin, cos) = MathF.SinCos(float.DegreesToRadians(degrees));
        Fingers.Press(0, foot + new Vector2(700, 30));
        // A step after the press and after the move lets the game see each of them before the next
        // one comes.
        Theatre.Step();
        Fingers.Move(0, foot + 600 * new Vector2(cos, sin));
        Theatre.Step();
        Fingers.Release(0);
        Theatre.Play(0.5f);
        Assert.Equal(page, PageNumber);
    }

    /// What stands on the cards is made for the book alone.
    [Fact]
    public void Every_page_shows_what_was_found()
    {
        foreach (var row in UI_HandBook.handBookConfigModels) UI_HandBook.UnlockTar(row.tarBaseId);
        Open();
        for (var title = TitleType.humanLike; title <= TitleType.food; title++)
        {
            Book.titleItems[(int)title].SwitchTitle();
            // The page count is read once, when the loop starts, and each round turns one page on,
            // so every page of the tab is seen once.
            for (var left = Book.Node.GetAllBelow<HB_Category>().Single().allPageCount; left > 0; left--)
            {
                Theatre.Step();
                foreach (var card in Book.Node.GetAllBelow<HB_Card>())
                {
                    // Joins the bounds of all that is drawn in the preview, leaving out lights,
                    // which would widen the box. Aggregate has no seed and throws on an empty
                    // sequence, so a card that draws nothing fails too.
                    var box = card.Node.Child("previewImg")!.GetAllBelow<Drawable>().Where(part => part is not Light).Select(part => part.Bounds).Aggregate((one, other) => one.Join(other));
                    Assert.True(box.Size is { X: > 0.5f and < 4, Y: > 0.5f and < 4.5f }, $"{card.cardDetail!.configModel.codeName} is {box.Size}");
                }
                Book.nowCategory.SwitchAddPage(1);
            }
            // All pages were shown, so nothing unread may be left on this tab.
            Assert.False(HasMark(title));
        }
    }

    /// Nothing is left in the room, the drawer or the save.
    [Fact]
    public void Closed_in_the_middle_of_a_turning_sheet_it_leaves_nothing_behind()
    {
        foreach (var row in UI_HandBook.handBookConfigModels) UI_HandBook.UnlockTar(row.tarBaseId);
        var before = Living();
        foreach (var title in Enum.GetValues<TitleType>())
        {
            Open();
            Book.titleItems[(int)title].SwitchTitle();
            // The turn is cut off after 0.2 seconds, while the sheet is still under way; Turn in
            // PaintingTests allows 0.7 for a whole one.
            Book.eBook!.DoFlip(1);
            Theatre.Play(0.2f);
            Close();
        }
        Theatre.Play(1);
        Assert.Equal(before, Living());
        // Opened once more, so that an error caused by leftovers is recorded and found in Dispose.
        Open();
    }

    /// <summary>
    /// Compares by number only: tests take it before and after, and a difference means something
    /// was left or lost.
    /// </summary>
    static int Living() => Scene.FindAll<IEntityBase>().Count;

    /// <summary>
    /// The distance is how far above its shape the piece is brought, in world units: 0.95 still
    /// fits and 1.05 does not. In the third case the finger never lifts, and closing the book has
    /// to settle the piece as a release would.
    /// </summary>
    [Theory]
    [InlineData(0.95f, true, false)]
    [InlineData(1.05f, false, false)]
    [InlineData(0.5f, true, true)]
    public void A_piece_finds_its_place_when_let_go_near_its_shape_or_held_there_when_the_book_closes(float distance, bool fits, bool isHeld)
    {
        const HBRoomPuzzleType Piece = HBRoomPuzzleType.home_FenMoGu;
        Progress.collectRoomHBInfo.Add(new() { puzzleType = Piece });
        Open(Piece);
        Assert.False(HasMark(TitleType.room));
        var piece = Book.Node.GetAllBelow<HB_RoomPuzzleItem>().Single();
        var shape = Book.Node.GetAllBelow<HB_RoomCard>().Single().puzzleConfigs.Find(config => config.puzzleType == Piece)!.tarPuzzleSR;
        var camera = SceneProperty.Instance.uiCam;
        var finger = piece.this_Coll2D!.Bounds.Centre;
        Fingers.Press(0, camera.WorldToScreen(finger));
        Theatre.Play(0.1f);
        // The finger moves by the way from piece to shape and not to the shape itself, so it does
        // not matter where on the piece it took hold.
        Fingers.Move(0, camera.WorldToScreen(finger + (shape.Node.Position - piece.pos).Flat() + new Vector2(0, distance)));
        Theatre.Play(0.1f);
        if (!isHeld)
        {
            Fingers.Release(0);
            Theatre.Play(1.5f);
            Assert.Equal(fits ? Color.White : new(0, 0, 0, 160 / 255f), shape.Tint);
            Assert.Equal(fits, piece.IsGone);
        }
        Close();
        _visit.Kill();
        // Read after a kill, so the result must have reached the save by the time the book was
        // closed.
        Assert.Equal(fits, Progress.collectRoomHBInfo.Find(found => found.puzzleType == Piece)!.isFinPuzzle);
    }

    [Fact]
    public void A_shape_is_where_its_room_hides_the_piece()
    {
        // Opens the book at the piece each time, since shapes of other rooms may not be on the
        // open page.
        Vector2 ShapeOf(HBRoomPuzzleType piece)
        {
            Open(piece);
            var shape = Book.Node.GetAllBelow<HB_RoomCard>().Single().puzzleConfigs.Find(config => config.puzzleType == piece)!.tarPuzzleSR.Bounds.Centre;
            Close();
            return shape;
        }
        Assert.True(ShapeOf(HBRoomPuzzleType.home_FenHua).X < ShapeOf(HBRoomPuzzleType.home_YeZiDeng).X);
        Assert.True(ShapeOf(HBRoomPuzzleType.home_FenHua).Y > ShapeOf(HBRoomPuzzleType.home_FenMoGu).Y);
    }

    [Fact]
    public void What_is_new_is_shown_when_the_hands_rest()
    {
        var glass = Scene.FindAll<Goods>().Find(thing => thing.saveEntity.id.baseId == Glass)!;
        Fingers.Press(0, RoomFinger.PointOn(glass.Node)!.Value);
        // Six seconds under a resting finger do not count. After the release 3 seconds are too
        // few, and the tap starts the wait again: still nothing 3 seconds after it, but the panel
        // is there after 4.
        Theatre.Play(6);
        Fingers.Release(0);
        Theatre.Play(3);
        Assert.Null(Scene.Find<UI_DisplayHBPiece>());
        // Anything that is touched meanwhile, also what no finger holds.
        RoomFinger.Tap(new(Camera.ScreenWidth / 2, Camera.ScreenHeight - 50));
        Theatre.Play(3);
        Assert.Null(Scene.Find<UI_DisplayHBPiece>());
        Theatre.Play(1);
        Assert.NotNull(Scene.Find<UI_DisplayHBPiece>());
    }

    /// Behind a film it came and went.
    [Theory, InlineData(false), InlineData(true)]
    public void What_is_new_waits_until_the_book_is_shut_or_the_film_has_ended(bool isFilm)
    {
        Scene.FindAll<Goods>().Find(thing => thing.saveEntity.id.baseId == Glass)!.TouchDown();
        if (isFilm) RewardedAds.Instance.ShowAds(static () => { });
        else Open();
        // Long enough otherwise: with nothing in the way, the panel is found one second after the
        // touch in the test of the magic thing.
        Theatre.Play(5);
        Assert.Null(Scene.Find<UI_DisplayHBPiece>());
        Fingers.PressBack();
        Theatre.Play(4);
        Assert.NotNull(Scene.Find<UI_DisplayHBPiece>());
    }

    [Fact]
    public void What_was_still_to_be_shown_when_the_room_was_left_is_shown_in_the_next()
    {
        Scene.FindAll<Goods>().Find(thing => thing.saveEntity.id.baseId == Glass)!.TouchDown();
        _visit.Go("SelectRoom");
        Theatre.Play(5);
        _visit.Go("Castle");
        // Arriving in the next room does not show it at once; it comes within the 4 seconds after.
        Assert.Null(Scene.Find<UI_DisplayHBPiece>());
        Theatre.Play(4);
        Assert.NotNull(Scene.Find<UI_DisplayHBPiece>());
    }

    [Fact]
    public void Of_several_new_things_each_is_shown()
    {
        const int Yellow = 3228, Green = 3229;
        // The thing on the panel is a copy that carries the negative of the base id, hence -Glass
        // and the others below.
        static int? Shown() => Scene.Find<UI_DisplayHBPiece>()?.Node.GetAllBelow<Goods>().Single().saveEntity.id.baseId;
        // The finger stays down while two more things are reported, so all three have to wait in
        // line.
        Fingers.Press(0, RoomFinger.PointOn(Scene.FindAll<Goods>().Find(thing => thing.saveEntity.id.baseId == Glass)!.Node)!.Value);
        foreach (var found in new[] { Yellow, Green })
        {
            Theatre.Play(0.5f);
            GameUI.Instance.ShowUI_DisallowMultiple(UIPanelEnum.UI_DisplayHandBookPiecePanel, found);
        }
        Assert.Null(Shown());
        Fingers.Release(0);
        var shown = new List<int?>();
        // Looks every quarter of a second for 15 seconds and notes an id only when it differs from
        // the last one noted. On the empty list LastOrDefault gives null, so the first id is
        // taken.
        for (var left = 60; left > 0; left--)
        {
            Theatre.Play(0.25f);
            if (Shown() is { } baseId && shown.LastOrDefault() != baseId) shown.Add(baseId);
        }
        Assert.Equal([-Glass, -Yellow, -Green], shown);
        Assert.Null(Shown());
    }

    [Fact]
    public void What_no_page_shows_any_more_is_no_news()
    {
        // With all else read, only the unknown id could bring up the mark, and it must not.
        // Afterwards UnlockTar brings it without an event sent from here.
        Progress.collectHBInfo.ForEach(entry => entry.isRead = true);
        Progress.collectHBInfo.Add(new() { tarBaseId = 999999 });
        EventManager.Instance.Send(EventID.onUpdateHBBtnRedPoint);
        Assert.False(ButtonHasMark);
        UI_HandBook.UnlockTar(Chicken);
        Assert.True(ButtonHasMark);
    }

    [Fact]
    public void Sparkles_run_after_what_flies_into_the_book()
    {
        GameUI.Instance.ShowUI(UIPanelEnum.UI_DisplayHandBookPiecePanel, Glass);
        Theatre.Play(5);
        GameUI.Instance.HideAllUI();
        var (book, sparkles) = (GameUI.Instance.handbookBtn!.Node, GameUI.Instance.handbookBtn!.Node.Child("newPs")!);
        // The distance of the farthest particle from the button. Max throws when there are none,
        // so sparkles must be alive at both readings: beyond 5 units after 0.6 seconds, within 1
        // after 1.4.
        float Way() => sparkles.Get<Particles>()!.All.ToArray().Max(one => Vector2.Distance(one.Place, book.Position.Flat()));
        Theatre.Play(0.6f);
        Assert.True(Way() > 5);
        Theatre.Play(0.8f);
        Assert.True(Way() < 1);
        Theatre.Play(1);
        Assert.False(sparkles.IsOn);
    }

    /// It closes by itself after 5 seconds, by a finger, or by opening the book; only then does nothing fly.
    [Theory]
    [InlineData("")]
    [InlineData("backBtn")]
    [InlineData("galleryBtn")]
    public void A_magic_thing_is_shown_at_its_first_touch_and_flies_into_the_book(string button)
    {
        var glass = Scene.FindAll<Goods>().Find(thing => thing.saveEntity.id.baseId == Glass)!;
        var before = Living();
        glass.TouchDown();
        Theatre.Play(1);
        var panel = Scene.Find<UI_DisplayHBPiece>()!;
        Assert.Equal(before + 2, Living());
        // Together with the second already played this makes 5.2, just past the 5 after which the
        // panel closes by itself.
        if (button == "") Theatre.Play(4.2f);
        else panel.Node.FindChild(button)!.Get<Button>()!.Clicked.Raise();
        Assert.False(GameUI.Instance.IsUIShowed(UIPanelEnum.UI_DisplayHandBookPiecePanel));
        var flying = GameUI.Instance.handbookBtn!.Node.GetAllBelow<Goods>();
        Assert.Equal(button == "galleryBtn" ? 0 : 1, flying.Count);
        if (button == "galleryBtn") Assert.NotNull(CardOf(Glass));
        // Closes the book that "galleryBtn" opened, so that its cards do not enter the count
        // below.
        GameUI.Instance.HideAllUI();
        Theatre.Play(1.2f);
        Assert.Equal(before, Living());
        glass.TouchDown();
        Assert.False(GameUI.Instance.IsUIShowed(UIPanelEnum.UI_DisplayHandBookPiecePanel));
        GameUI.Instance.ShowUI(UIPanelEnum.UI_DisplayHandBookPiecePanel, -1);
        Assert.False(GameUI.Instance.IsUIShowed(UIPanelEnum.UI_DisplayHandBookPiecePanel));
    }
}
