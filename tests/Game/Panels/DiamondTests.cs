/*
 * Follows diamonds from being won to being spent, and checks that neither they nor the things they
 * buy are counted twice or lost. Each test starts a visit in Home with 19 diamonds, works the
 * panels with simulated fingers and compares the purse with the number on display. Kill and
 * Restart show what outlasts the end of the game. Purse, UI and Button look things up anew at each
 * use, so they can be asked after such an end too.
 */
using Mossmere.Stage;
using Mossmere.Workshop;

namespace Mossmere.Game.Tests;

public sealed class DiamondTests : IDisposable
{
    readonly Visit _visit = new();

    public DiamondTests() => _visit.Start("Home");
    public void Dispose() => _visit.Dispose();

    static GameUI UI => GameUI.Instance;
    static MyDataInfo_Room Purse => SaveManager.Instance.DataInfo_Room;
    /// <summary>
    /// The words on the counter, which may lag behind Purse.diamond while diamonds are flying.
    /// </summary>
    static string Shown => UI.diamondPanel!.Node.Part<Text>("diamondText").Words;
    static Node Button(string name) => Scene.Find<UIBase>()!.Node.FindChild(name)!;

    /// Several fingers at once, one on each of the named things.
    static void Tap(params Node[] things)
    {
        // All fingers are down before the first one is lifted, so that the things are really
        // touched together and not one after the other.
        for (var i = 0; i < things.Length; i++) Fingers.Press(i, Aim.PointOn(things[i]));
        Theatre.Play(0.1f);
        for (var i = 0; i < things.Length; i++) Fingers.Release(i);
        Theatre.Play(0.1f);
    }

    static BagBanCase OpenAtLocked(BanLockType kind, BagBanTitleType tab)
    {
        BanShi.Instance.OpenBanshi();
        BanShi.Instance.SwitchTitleItem(tab);
        Theatre.Play(1);
        var strip = BanShi.Instance.selectTitle.tarContent;
        // Frames without lock data give null here and are passed over; First throws if the tab has
        // no lock of this kind.
        var frame = strip.GetChildStuff().Select(strip.GetConntentCase).First(frame => frame!.goodsLockData?.lockType == kind)!;
        // Fingers aim at a point on the screen, so the frame has to be scrolled into view before
        // it can be tapped.
        frame.FitInScene();
        Theatre.Play(0.5f);
        return frame;
    }

    [Theory]
    [InlineData("yes", true), InlineData("no", false), InlineData("both", null)]
    public void A_price_is_paid_once_and_only_for_the_thing(string answer, bool? isBought)
    {
        var frame = OpenAtLocked(BanLockType.lockByDiamond, BagBanTitleType.clothes);
        var (before, price) = (Purse.diamond, frame.goodsLockData!.diamondPrice);
        Tap(frame.lockPanel!.Node);
        Theatre.Play(0.5f);
        // "yes" keeps index 0, the confirm button; "no" keeps index 1, the close button; "both"
        // keeps the two.
        Node[] fingers = [.. new[] { "confirmBtn", "closeBtn" }.Where((_, i) => answer == "both" || (answer == "yes") == (i == 0)).Select(Button)];
        Tap(fingers);
        Theatre.Play(2);
        Assert.False(UI.IsUIShowed(UIPanelEnum.UI_DiamondBuySth));
        // With both buttons touched either may win. The outcome is read from the lock, and the
        // purse then has to agree with it.
        isBought ??= !frame.IsLocked();
        Assert.Equal((!isBought, isBought == true ? before - price : before), (frame.IsLocked(), Purse.diamond));
        Assert.Equal($"{Purse.diamond}", Shown);
        _visit.Kill();
        // The payment, or its absence, has to outlast the sudden end.
        Assert.Equal(isBought == true ? before - price : before, Purse.diamond);
    }

    [Fact]
    public void Who_has_too_little_is_offered_diamonds_and_keeps_the_rest()
    {
        // Less than the price of the first garment that is locked by diamonds, which the test
        // relies on.
        Purse.diamond = 1;
        var frame = OpenAtLocked(BanLockType.lockByDiamond, BagBanTitleType.clothes);
        Tap(frame.lockPanel!.Node);
        Assert.True(UI.IsUIShowed(UIPanelEnum.UI_DiamondNotEnough));
        Theatre.Play(0.5f);
        Tap(Button("closeBtn"));
        Assert.Equal((true, 1, false), (frame.IsLocked(), Purse.diamond, UI.IsUIShowed(UIPanelEnum.UI_DiamondNotEnough)));
    }

    /// The balance is complete at once; the number follows, also when something is bought meanwhile.
    [Theory]
    [InlineData(1), InlineData(10), InlineData(45)]
    public void What_is_won_belongs_to_the_child_at_once_and_is_counted_as_it_arrives(int count)
    {
        UI.diamondPanel!.CollectDiamond_Eff(default, count);
        UI.diamondPanel!.CollectDiamond_One(default);
        UI.diamondPanel!.CollectDiamond_Eff(default, 0);
        // 19 at the start, count from the first call, one from the second and none from the third:
        // with 10 the purse has 30, while the counter still says 19.
        Assert.Equal((20 + count, "19"), (Purse.diamond, Shown));
        Theatre.Play(0.8f);
        UI.diamondPanel!.UpdateShowDiamond(-5);
        Theatre.Play(4);
        // The 5 are spent while diamonds are still in the air; with 10 won, purse and counter meet
        // at 25.
        Assert.Equal((15 + count, $"{15 + count}"), (Purse.diamond, Shown));
        Assert.All([MyConst.diamond, MyConst.diamondPs], kind => Assert.Null(SpawnManager.Instance.GetUsingCacheBaseId(kind)));
    }

    /// However the panel ends, the child has what it showed, once.
    [Theory]
    [InlineData("wait"), InlineData("tap"), InlineData("leave"), InlineData("restart"), InlineData("cut off")]
    public void A_present_is_handed_over_once_however_the_panel_ends(string how)
    {
        var closed = 0;
        var before = Garments();
        UI.ShowUI(UIPanelEnum.UI_RewardClothesDiamond, new List<string> { "jumper", "cook" }, 6, (Action)(() => closed++));
        Theatre.Play(1);
        // Touches the button and the dark around the panel together, two ways to close it at once.
        if (how is "tap" or "cut off") Tap(Button("confirmBtn"), Scene.Find<UIBase>()!.Node.Child("dark")!);
        if (how == "leave") _visit.Go("Castle");
        if (how == "restart") _visit.Restart();
        for (var i = 0; i < 2 && how == "cut off"; i++) _visit.Kill();
        // Long enough for a panel that nobody touches to end by itself, as "wait" needs.
        Theatre.Play(7);
        Assert.Equal((1, 25), (closed, Purse.diamond));
        // Both lists are sorted, so a garment handed over twice would show up as one entry too
        // many.
        Assert.Equal(before.Append("cook").Append("jumper").Order(StringComparer.Ordinal), Garments());
        Assert.Empty(_visit.Errors);

        static List<string> Garments() => [.. BanShi.Instance.GetTitleItem(BagBanTitleType.clothes).tarContent.GetChildStuff().OfType<WardrobeClothes_Drag>()
            .Select(garment => garment.clothesName).Order(StringComparer.Ordinal)];
    }
}
