/*
 * Deals with whatever the game puts before the family. UseWhatCame tries panel, balloon, fairy,
 * present and wish in this order and stops at the first that returns true, which means that time
 * was spent, not that something was gained. Times counts uses by name and so leads through the
 * buttons in _ways. Promised diamonds are announced to _purse and compared there, while broken
 * rules go to _diary.
 */
using System.Numerics;
using Mossmere.Game;
using Mossmere.Stage;

namespace Mossmere.Workshop;

/// How the family uses what comes, each time in the next of several ways.
sealed partial class Hour
{
    /// <summary>
    /// Buttons in the order in which they take turns. A panel without an entry makes the lookup in
    /// UsePanel throw, and each name must be found below its panel.
    /// </summary>
    static readonly Dictionary<UIPanelEnum, string[]> _ways = new()
    {
        [UIPanelEnum.UI_DailyLogin] = ["acceptBtn", "doubleBtn", "closeBtn"],
        [UIPanelEnum.UI_AdsRewardChara] = ["closeBtn", "adBtn"],
        [UIPanelEnum.UI_GiftDimond] = ["getBtn", "adBtn"],
        [UIPanelEnum.UI_JumpTarRoom] = ["closeBtn", "confirmBtn"],
        [UIPanelEnum.UI_RewardClothesDiamond] = ["confirmBtn"],
        [UIPanelEnum.UI_RoomLockPanel] = ["lockBtn"],
        [UIPanelEnum.UI_AdsRewardDiamond] = ["confirmBtn"],
        [UIPanelEnum.UI_DiamondNotEnough] = ["confirmBtn"],
        [UIPanelEnum.UI_DiamondBuySth] = ["confirmBtn"],
        [UIPanelEnum.UI_ResetRoom] = ["confirmBtn"],
        [UIPanelEnum.UI_DisplayHandBookPiecePanel] = ["backBtn"],
        [UIPanelEnum.UI_HandBook] = ["backBtn"],
    };

    /// Those whose buttons say how many diamonds they bring or cost.
    static readonly UIPanelEnum[] _pays = [UIPanelEnum.UI_DailyLogin, UIPanelEnum.UI_GiftDimond, UIPanelEnum.UI_AdsRewardDiamond, UIPanelEnum.UI_DiamondNotEnough, UIPanelEnum.UI_DiamondBuySth];

    readonly Dictionary<string, int> _used = [];
    /// <summary>
    /// When a figure's wish was last tried, in the diary's time; FulfilWish leaves that figure
    /// alone for 60 seconds.
    /// </summary>
    readonly Dictionary<IWanderProp, float> _tried = [];
    /// Whose presents it has taken.
    readonly HashSet<DateTime> _days = [];
    /// <summary>
    /// The diary's time before which no further present is pulled open.
    /// </summary>
    float _nextPresent;

    /// False when there is nothing to do.
    bool UseWhatCame() => UsePanel() || CatchBalloon() || AskFairy() || OpenPresent() || FulfilWish();

    /// <summary>
    /// Gives the count before this use, so the first call returns 0. With three ways the calls lead
    /// to 0, 1, 2 and then 0 again.
    /// </summary>
    int Times(string what)
    {
        _used[what] = _used.GetValueOrDefault(what) + 1;
        return _used[what] - 1;
    }

    bool UsePanel()
    {
        if (GameUI.Instance.Front is not { } panel) return false;
        Play(1);
        var name = panel.panelType.ToString();
        // Some go by themselves, perhaps while the picture is taken.
        if (GameUI.Instance.Front == panel) Picture(name);
        // True although nothing was tapped, as the steps above have already used up time.
        if (GameUI.Instance.Front != panel) return true;
        var ways = _ways[panel.panelType];
        var way = ways[Times(name) % ways.Length];
        // Add is false for a date already in the set, so taking twice on one date is a fault.
        // Closing adds nothing, but is a fault too if that date's present was taken, as the panel
        // should not have come again.
        if (panel is UI_DailyLogin && (way == "closeBtn" ? _days.Contains(Clock.LocalNow.Date) : !_days.Add(Clock.LocalNow.Date))) _diary.Fault("a second present on one day");
        Press(panel, panel.Node.FindChild(way)!);
        return true;
    }

    /// What a button promises is the family's as soon as the film has been seen.
    void Press(UIBase panel, Node button)
    {
        _diary.Tell("taps", $"{panel.panelType} {button.Name}");
        Tap(button);
        if (Scene.Find<ParentVerify>() is { IsActive: true } gate) Tap(AnswerOn(gate.Node));
        // Closing, and panels outside _pays, promise 0, and then nothing is announced to the
        // purse.
        var promised = _pays.Contains(panel.panelType) && button.Name != "closeBtn" ? Purse.On(button) : 0;
        Play(2);
        if (Scene.Find<RewardFilm>() is not null) Picture("film");
        // Gives up after 3000 steps, so a film that does not end cannot hold up the run.
        for (var left = 3000; left > 0 && Scene.Find<RewardFilm>() is not null; left--)
        {
            Step();
            Thread.Sleep(1);
        }
        // Buying takes diamonds away: a promise of 30 is expected as -30 there, and as 30
        // elsewhere.
        if (promised != 0) _purse!.Expect($"{panel.panelType} {button.Name}", panel.panelType == UIPanelEnum.UI_DiamondBuySth ? -promised : promised);
        Play(1);
        // While another panel is showing the comparison is left out.
        if (!GameUI.Instance.IsAnyUIShowed) _purse!.Check($"after {panel.panelType}");
    }

    /// The grown-up among them can add.
    static Node AnswerOn(Node gate)
    {
        // "3 + 4 = ?" gives 7: the empty pieces and the question mark are no numbers and count as
        // 0.
        var sum = gate.Part<Text>("qTxt").Words.Split(' ', '+', '=').Sum(word => int.TryParse(word, out var number) ? number : 0);
        return gate.FindChild("options")!.Children.First(option => option.GetBelow<Text>()!.Words == $"{sum}");
    }

    bool CatchBalloon()
    {
        // A balloon too far to the right is left for a later call.
        if (Scene.Find<FlyGiftBtn>() is not { } balloon || OnScreen(balloon.Node).X > 1500) return false;
        Picture("balloon");
        Tap(balloon.Node);
        Play(1);
        return true;
    }

    bool AskFairy()
    {
        if (ModuleManager.Instance.hintFairyModule?.hintFairy is not { canClick: true } fairy) return false;
        // Until her bubble is there. She may be on her way out by then.
        Play(2.5f);
        // Her state is asked again because those 2.5 seconds may have changed it.
        if (!fairy.canClick) return true;
        Picture("fairy" + Times("fairy"));
        Tap(fairy.Node);
        Play(1);
        return true;
    }

    bool OpenPresent()
    {
        if (_diary.Now < _nextPresent || Scene.FindAll<GiftCtrl>() is not [var present, ..]) return false;
        // Set before pulling, so that a present that stays shut is not tried again at once and
        // wishes get their turn.
        _nextPresent = _diary.Now + 70;
        View(present.pos.X);
        Note("present");
        var rope = present.Node.GetBelow<GiftRope>()!.Node;
        var ribbon = Aim.PointOn(rope);
        // Else it pulls away whoever stands before it.
        var isReached = Aim.TakesFinger(rope, ribbon);
        Drag(ribbon, ribbon + new Vector2(0, 400));
        // It may have burst by now.
        if (isReached && present is { isOpenGift: false, Node.IsActive: true }) _diary.Fault("a present does not open");
        Play(1.5f);
        return true;
    }

    void AskForDiamonds()
    {
        Rest();
        Tap(Named("addDiamondBtn"));
        Rest();
    }

    void OpenBook()
    {
        Rest();
        Tap(Named("handbookBtn"));
        Play(2);
        Rest();
    }

    void ResetRooms()
    {
        Rest();
        Tap(Named("backBtn"));
        // The reset button is looked up only once the room selection has been awaited.
        Await(RoomNameType.SelectRoom);
        Play(1);
        Tap(Named("resetBtn"));
        Play(1);
        Rest();
    }
}
