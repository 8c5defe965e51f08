/*
 * Puts the game away at awkward moments and checks what is still there on return and after the
 * program is killed. Each test starts at Home with offers switched on, sets up a state, then calls
 * PutAway on the visit or raises Host.PutAway itself. Kill comes after that, so whatever is found
 * again must have been kept by then.
 */
using System.Numerics;
using Mossmere.Stage;
using Mossmere.Workshop;

namespace Mossmere.Game.Tests;

/// The family puts the game away in the middle of play.
public sealed class PutAwayTests : IDisposable
{
    readonly Visit _visit = new();

    public PutAwayTests()
    {
        _visit.Start("Home");
        MyGlobal.Instance.makesOffers = true;
    }

    public void Dispose() => _visit.Dispose();

    /// <summary>
    /// Searched anew on each use, because after Kill the apple is another object than before.
    /// </summary>
    static Goods Apple => Scene.FindAll<Goods>().First(thing => thing.Node.Name == "apple");

    static void OpenBook()
    {
        GameUI.Instance.ShowUI(UIPanelEnum.UI_HandBook);
        UI_HandBook.Instance!.titleItems[(int)TitleType.room].SwitchTitle();
    }

    static HB_PaintImg Sheet => Scene.Find<HB_PaintImg>()!;

    /// On the map there is nothing else to keep.
    [Theory, InlineData("Home"), InlineData("SelectRoom")]
    public void An_open_book_keeps_its_page_and_nothing_from_being_kept(string room)
    {
        // On the map there is no apple to look for, so the place is null before and after and the
        // comparison holds by itself.
        Vector3? Place() => room == "Home" ? Apple.pos : null;
        if (room != "Home") _visit.Go(room);
        else Apple.DropInGroundLine(default);
        Theatre.Play(2);
        var place = Place();
        OpenBook();
        UI_HandBook.Instance!.nowCategory.SwitchAddPage(1);
        Sheet.DrawCircle(400, 300);
        _visit.PutAway();
        OpenBook();
        // The page is not turned here: the drawing is found only if the book opens where it was
        // left. After Kill the test turns to the page itself, and only the drawing has to be kept.
        Assert.False(Sheet.drawingTexture.IsClear);
        _visit.Kill();
        Assert.Equal(place, Place());
        OpenBook();
        UI_HandBook.Instance!.nowCategory.SwitchAddPage(1);
        Assert.False(Sheet.drawingTexture.IsClear);
    }

    /// The loading screen is just closing.
    [Fact]
    public void Who_puts_it_away_as_soon_as_a_room_is_there_can_leave_that_again()
    {
        MyGlobal.Instance.makesOffers = false;
        for (var frames = 0; frames < 4; frames++)
        {
            Rooms.Go(frames % 2 == 0 ? "Castle" : "Home");
            for (var left = 5000; DontDestory.Instance.IsSwitching; left--)
            {
                Assert.True(left > 0, "the next room never comes");
                Theatre.Step();
            }
            // The rounds put the game away 0, 1, 2 and 3 steps after the room is there. The next
            // round shows that the room can still be left; after 5000 steps without an arrival the
            // test gives up.
            for (var left = frames; left > 0; left--) Theatre.Step();
            Host.PutAway.Raise();
        }
    }

    /// Also while the game asks whether to stop.
    [Theory, InlineData(false), InlineData(true)]
    public void Nothing_is_lost_when_the_program_is_cut_off_then_and_who_comes_back_finds_the_room_as_it_was(bool isAsked)
    {
        // Both the view and the apple are moved away from where they began, so a room built afresh
        // from its defaults would not pass.
        MoveCam.Instance.GoTo(Apple.pos.X + 2);
        Apple.OutVessel(true);
        Apple.pos += new Vector3(1, 0, 0);
        Apple.HitVessel();
        Theatre.Play(2);
        var (place, view) = (Apple.pos, Camera.Main.Node.Position);
        if (isAsked) Fingers.PressBack();
        Theatre.Step();
        _visit.PutAway();
        Theatre.Play(1);
        // Coming back must close the question that the back key brought up, yet leave apple and
        // view exactly in place.
        Assert.Equal((place, view, false), (Apple.pos, Camera.Main.Node.Position, GameUI.Instance.IsAnyUIShowed));
        _visit.Kill();
        Assert.Equal((place, view), (Apple.pos, Camera.Main.Node.Position));
        Assert.Empty(_visit.Errors);
    }

    [Fact]
    public void What_the_child_was_asked_is_still_asked_afterwards()
    {
        GameUI.Instance.ShowUI(UIPanelEnum.UI_AdsRewardDiamond);
        _visit.PutAway();
        // Unlike the question whether to stop, this panel has to stay open.
        Assert.True(GameUI.Instance.IsUIShowed(UIPanelEnum.UI_AdsRewardDiamond));
    }
}
