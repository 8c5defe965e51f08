/*
 * Follows the guide that leads a child through the first visit at home: finding the chair, opening
 * the drawer, taking out a rabbit, giving him a brush and buying an outfit. The constructor brings
 * the visit to where this guide runs, and Drag and RoomFinger then do what the hand shows. The
 * other tests break off halfway, by leaving or restarting, and look at what is left behind.
 * AssertFree is the common check that nothing of the guide still holds the child back.
 */
using System.Numerics;
using Mossmere.Game;
using Mossmere.Stage;
using Mossmere.Workshop;

namespace Mossmere.Game.Tests;

/// What a child does the first time at home, as the hand shows it.
public sealed class HomeGuideTests : IDisposable
{
    /// <summary>
    /// The guides are wanted here, so the visit must not count as one that knows the way.
    /// </summary>
    readonly Visit _visit = new() { KnowsTheWay = false };

    static BanShi Drawer => BanShi.Instance;
    static IBagBanContentVessel Tab(BagBanTitleType kind) => Drawer.GetTitleItem(kind).tarContent;

    public HomeGuideTests()
    {
        _visit.Start("SelectRoom");
        // The guide of the room selection is finished by hand, so that the one at home is the next
        // to run.
        NoobGuideCtrl.Instance.FinishAGuide(NoobGuideCtrl.NoobGuideEnum.seleRoom);
        _visit.Go("Home");
        Theatre.Play(8);
    }

    public void Dispose() => _visit.Dispose();

    static Vector2 MiddleOf(Goods thing) => thing.this_Coll2D!.Bounds.Centre;

    /// As the hand shows it, but quickly, and let go at once.
    static void Drag(Goods thing, Vector2 to, float then)
    {
        const int steps = 9;
        // Both ends are turned into places on the screen once, before the finger presses, so the
        // drag does not follow a camera that moves meanwhile.
        var (from, end) = (Camera.Main.WorldToScreen(MiddleOf(thing)), Camera.Main.WorldToScreen(to));
        Fingers.Press(0, from);
        // The counter is a float, so i / steps is no whole-number division: it goes from 1/9 to
        // exactly 1, and the finger ends on its goal.
        for (var i = 1f; i <= steps; i++)
        {
            Fingers.Move(0, Vector2.Lerp(from, end, i / steps));
            Theatre.Step();
        }
        Fingers.Release(0);
        Theatre.Play(then);
    }

    static void FindTheChair()
    {
        var piece = RoomBase.Instance!.Node.GetAllBelow<HB_RoomPuzzleTar>().Find(hidden => hidden.puzzleType == HBRoomPuzzleType.home_YiZi)!;
        Drag(RoomBase.Instance!.Node.GetBelow<MagnifyingGlass>()!, piece.pos.Flat(), then: 9);
    }

    [Fact]
    public void Step_by_step_a_child_learns_to_find_to_take_out_to_give_and_to_buy()
    {
        FindTheChair();
        RoomFinger.TapAt(Drawer.Node.FindChild("Open_Btn")!, then: 3);
        var rabbit = ((BagBanContentVessel_Case_Chara)Tab(BagBanTitleType.chara)).GetTarChara("tuzi")!;
        Drag(rabbit, Camera.Main.Node.Position.Flat() + new Vector2(-0.6f, 0.8f), then: 6);
        RoomFinger.TapAt(Drawer.GetTitleItem(BagBanTitleType.magicProp).Node, then: 2);
        var brush = Tab(BagBanTitleType.magicProp).GetChildStuff().OfType<PropBrush>().First();
        Drag(brush, MiddleOf(rabbit) + new Vector2(-4, 0), then: 2);
        // Taken up from the grass it is new in the book, which is told later.
        Drag(brush, MiddleOf(rabbit), then: 6);
        // Nothing may have come up in front yet, though the brush is new in the book; the panel
        // for it is expected only once the guide is over.
        Assert.Null(GameUI.Instance.Front);
        RoomFinger.TapAt(Drawer.GetTitleItem(BagBanTitleType.clothes).Node, then: 3);
        var clothes = Tab(BagBanTitleType.clothes);
        var outfit = clothes.GetConntentCase(clothes.GetChildStuff().First(stuff => stuff is WardrobeClothes_Drag { clothesName: "ban11" }))!;
        RoomFinger.TapAt(outfit.Node, then: 2);
        RoomFinger.TapAt(Scene.Find<UI_DiamondBuySth>()!.confirmBtn.Node, then: 8);
        Assert.False(outfit.IsLocked());
        Assert.True(NoobGuideCtrl.Instance.isFinAllNoobGuide);
        AssertFree();
        Assert.IsType<UI_DisplayHBPiece>(GameUI.Instance.Front);
    }

    [Fact]
    public void Who_leaves_in_the_middle_is_free_and_begins_anew_next_time()
    {
        FindTheChair();
        _visit.Go("Castle");
        AssertFree();
        _visit.Go("Home");
        Theatre.Play(2);
        // The mask over the screen is the sign that the guide is running again.
        Assert.NotNull(GameUI.Instance.Node.FindChild("maskUI"));
        Assert.False(NoobGuideCtrl.Instance.isFinAllNoobGuide);
    }

    [Fact]
    public void A_friend_on_the_found_chair_stays_in_sight_when_the_guide_begins_anew()
    {
        FindTheChair();
        RoomFinger.TapAt(Drawer.Node.FindChild("Open_Btn")!, then: 3);
        Drag(((BagBanContentVessel_Case_Chara)Tab(BagBanTitleType.chara)).GetTarChara("tuzi")!, Chair.Position.Flat() + new Vector2(0, 1.5f), then: 2);
        Assert.True(Rabbit.Node.IsInside(Chair));
        _visit.Restart();
        Theatre.Play(3);
        // The guide begins anew with a hidden chair. The rabbit who sat in it must not vanish with
        // it, and stays within two units of its place.
        Assert.False(Chair.IsActive);
        Assert.True(Rabbit.Node.IsActive);
        Assert.InRange(Rabbit.pos.X - Chair.Position.X, -2, 2);
    }

    static Node Chair => RoomBase.Instance!.Node.FindInChild("garden_chair")!;
    /// <summary>
    /// Searches inactive nodes too, so a rabbit who was hidden with the chair is found and fails
    /// the check, not the search.
    /// </summary>
    static Character Rabbit => RoomBase.Instance!.Node.GetAllBelow<Character>(inactiveToo: true).Find(friend => friend.Node.Name.Contains("tuzi", StringComparison.Ordinal))!;

    void AssertFree()
    {
        Assert.Null(GameUI.Instance.Node.FindChild("maskUI"));
        Assert.All(Drawer.titleItems, tab => Assert.True(tab.Node.IsOn));
        // A hint hand that was never made counts as hidden, since null is not equal to true.
        Assert.False(NoobGuideCtrl.Instance.hintHand?.Node.IsActive == true);
        Assert.Empty(_visit.Errors);
    }
}
