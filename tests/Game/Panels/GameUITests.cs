/*
 * Tests the panels that lie over a room, the button and the key that lead back, and the thought
 * bubbles that must keep clear of the buttons. Each test starts in Castle; the constructor then
 * listens to the opening and closing of panels and notes both in _told, in the order in which they
 * happen. Time moves through Theatre.Play, so animations can be stopped half way and looked at.
 */
using System.Numerics;
using Mossmere.Stage;
using Mossmere.Workshop;

namespace Mossmere.Game.Tests;

public sealed class GameUITests : IDisposable
{
    const UIPanelEnum Panel = UIPanelEnum.UI_ResetRoom;

    readonly Visit _visit = new();
    /// <summary>
    /// "+7" says that the panel with node number 7 was shown, "-7" that it was hidden.
    /// </summary>
    readonly List<string> _told = [];

    static GameUI UI => GameUI.Instance;

    public GameUITests()
    {
        // Has to come first, for the listeners belong on the GameUI of the game that has just
        // started.
        _visit.Start("Castle");
        UI.onShowUI += panel => _told.Add($"+{panel.Node.Number}");
        UI.onHideUI += panel => _told.Add($"-{panel.Node.Number}");
    }

    public void Dispose() => _visit.Dispose();

    [Fact]
    public void Panels_of_a_number_close_in_the_order_they_were_opened_and_are_used_again()
    {
        var (first, second) = (UI.ShowUI(Panel)!, UI.ShowUI(Panel)!);
        UI.HideUI(Panel);
        Assert.False(first.Node.IsActive);
        Assert.True(UI.IsUIShowed(Panel));
        // The first panel is closed already, so this must not tell of a second closing.
        UI.HideUI(first);
        // Takes up the first panel again, not a third one; the list below shows that the second is
        // closed before that.
        Assert.Equal(first, UI.ShowUI_DisallowMultiple(Panel));
        UI.HideAllUI();
        Assert.False(UI.IsUIShowed(Panel));
        Assert.Equal($"+{first.Node.Number} +{second.Node.Number} -{first.Node.Number} -{second.Node.Number} +{first.Node.Number} -{first.Node.Number}", string.Join(" ", _told));
    }

    [Fact]
    public void A_panel_pops_in_however_it_was_left_and_keeps_fingers_from_the_room()
    {
        for (var i = 0; i < 2; i++)
        {
            var pop = UI.ShowUI(Panel)!.Node.FindChild("panel")!;
            Assert.Equal(0.5f, pop.LocalScale.X);
            // The first round leaves the panel after 0.1 seconds, while it is still growing. The
            // second must begin at half size all the same and reach full size within 0.5 seconds.
            Theatre.Play(i == 0 ? 0.1f : 0.5f);
            Assert.True(DontDestory.IsPointerHitUI(new Vector2(300, 300)));
            if (i == 0) UI.HideUI(Panel);
            else Assert.Equal(1, pop.LocalScale.X, 0.01f);
        }
    }

    /// But for the film that can only be left after a while, and those that need somebody to show.
    [Fact]
    public void The_key_that_goes_back_finds_the_way_out_of_every_panel()
    {
        UIPanelEnum[] others = [UIPanelEnum.UI_InsideRewardAd, UIPanelEnum.UI_AdsRewardChara, UIPanelEnum.UI_JumpTarRoom, UIPanelEnum.UI_DisplayHandBookPiecePanel, UIPanelEnum.UI_RoomLockPanel];
        foreach (var kind in Enum.GetValues<UIPanelEnum>().Except(others))
        {
            GameUI.Instance.ShowUI(kind);
            Theatre.Play(1);
            Fingers.PressBack();
            Theatre.Play(1);
            // The panels are opened one after another in the same visit, so the message has to say
            // which one stayed open.
            Assert.False(GameUI.Instance.IsAnyUIShowed, $"{kind}");
        }
    }

    [Theory]
    [InlineData(1400, 860)]
    [InlineData(1560, 900)]
    [InlineData(1880, 1000)]
    [InlineData(960, 1040)]
    [InlineData(60, 900)]
    public void No_button_hides_what_somebody_thinks_of(float x, float y)
    {
        // The point is given in screen pixels and turned into a place in the room, so that the
        // thinker stands beside a button wherever the camera looks.
        var thinker = new Node("thinker", MyGlobal.Instance.activeRoom_Tf) { Position = Camera.Main.ScreenToWorld(new(x, y)).At(0) };
        HintBubble.Of(thinker, default)!.ShowHint(HintBubbleType.lemon, 0);
        Theatre.Play(2);
        var box = thinker.FindChild("bubble")!.Get<Sprite>()!.Bounds;
        var (least, most) = (Camera.Main.WorldToScreen(box.Min), Camera.Main.WorldToScreen(box.Max));
        // Screen Y grows upwards, so the top edge is what could leave the screen; 12 pixels over
        // are allowed for the empty rim of the picture.
        Assert.InRange(most.Y, 0, Camera.ScreenHeight + 12);
        // The picture is a little smaller than its box.
        Assert.DoesNotContain(UI.Corners, corner => corner.Overlaps(new(least + new Vector2(12), most - new Vector2(12))));
    }

    [Fact]
    public void A_thought_that_makes_way_for_a_button_leaves_its_thinkers_face_free()
    {
        var head = new Node("head", MyGlobal.Instance.activeRoom_Tf) { Position = Camera.Main.ScreenToWorld(new(1400, 900)).At(0) };
        HintBubble.Of(head, new(1, 0, 0))!.ShowHint(HintBubbleType.lemon, 0);
        Theatre.Play(2);
        // The bubble was asked for one unit to the right of the head. It is expected one unit to
        // the left, not merely pushed aside, as it would then cover the face.
        Assert.Equal(head.Position.X - 1, head.FindChild("bubble")!.Position.X, 0.1f);
    }

    [Fact]
    public void A_panel_that_is_not_there_opens_nothing()
    {
        // C# lets any number be cast to an enum, so ShowUI has to cope with one that has no panel.
        Assert.Null(UI.ShowUI((UIPanelEnum)99));
        Assert.Empty(_told);
    }

    /// The key closes a panel, and without one it asks whether to stop playing. Whoever deals with the button's press keeps the child here.
    [Theory]
    [InlineData("key", false)]
    [InlineData("finger", true)]
    [InlineData("panel key", false)]
    [InlineData("panel finger", false)]
    [InlineData("taken finger", false)]
    public void Back_leads_out_of_the_room_unless_something_else_is_to_be_left_first(string how, bool leaves)
    {
        // With all guides finished, none of them can have a say in what the way back does.
        foreach (var guide in Enum.GetValues<NoobGuideCtrl.NoobGuideEnum>()) NoobGuideCtrl.Instance.FinishAGuide(guide);
        if (how.Contains("panel")) UI.ShowUI(Panel);
        // Returning true tells the button that its press has been dealt with.
        if (how.Contains("taken")) UI.backBtn!.onBackShifty = () => true;
        Theatre.Play(0.5f);
        if (how.Contains("key")) Fingers.PressBack();
        else TapBack();
        Theatre.Play(0.1f);
        // With "panel finger" the panel catches the tap: it stays open, and the button below it
        // does not lead out. With "panel key" the key closes the panel instead.
        Assert.Equal((leaves, how == "panel finger"), (DontDestory.Instance.IsSwitching, UI.IsUIShowed(Panel)));
        Assert.Equal(how == "key", Scene.Find<QuitPanel>() is not null);
    }

    [Fact]
    public void A_second_tap_on_what_closed_a_panel_does_not_lead_out_of_the_room()
    {
        var panel = UI.ShowUI(Panel)!;
        Theatre.Play(0.5f);
        UI.HideUI(panel);
        // Comes right after the closing and must be ignored; the same tap a second later counts.
        TapBack();
        Assert.False(DontDestory.Instance.IsSwitching);
        Theatre.Play(1);
        TapBack();
        Assert.True(DontDestory.Instance.IsSwitching);
    }

    /// <summary>
    /// Where the back button lies on the screen, in pixels. The place is fixed so that the tap can
    /// also land on a panel that covers the button.
    /// </summary>
    static void TapBack() => RoomFinger.Tap(new(84, 996));
}
