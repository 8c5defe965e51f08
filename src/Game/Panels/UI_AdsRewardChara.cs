using Mossmere.Stage;

namespace Mossmere.Game;

/// Shows a friend who waits in the drawer, and comes out of it for a short film.
[NeedsChild("charaPar"), NeedsChild("adBtn"), NeedsChild("closeBtn")]
public sealed class UI_AdsRewardChara : UIBase
{
    Node charaPar = null!;
    BagBanCase? tarBanCase;

    /// One by chance of those who can be had for a film.
    public static BagBanCase? GetAdsLockedCharaCase()
    {
        if (!BanShi.IsThere) return null;
        var waiting = WaitingIn(BagBanTitleType.chara);
        return waiting.Length > 0 ? Chance.AnyOf(waiting) : null;
    }

    /// All of a tab of the drawer that can be had for a film.
    public static BagBanCase[] WaitingIn(BagBanTitleType tab)
    {
        var cases = BanShi.Instance.GetTitleItem(tab).tarContent;
        return [.. cases.GetChildStuff().Select(cases.GetConntentCase).OfType<BagBanCase>().Where(frame => frame.goodsLockData?.lockType == BanLockType.lockByAds)];
    }

    /// The film was seen: the drawer opens there, and so does the case.
    public static void HandOver(BagBanCase frame, BagBanTitleType tab)
    {
        if (!frame.IsLocked()) return;
        BanShi.Instance.OpenBanshi();
        BanShi.Instance.SwitchTitleItem(tab);
        frame.FitInScene();
        frame.UnlockThis(true);
    }

    public static bool IsAllowShowAdsUnlockPanel() =>
        NoobGuideCtrl.Instance.isFinAllNoobGuide && MyGlobal.Instance.IsLockTarRoom(MyGlobal.Instance.activeRoomType) == RoomLockType.unlock;

    public override void InitAll()
    {
        base.InitAll();
        charaPar = Node.FindChild("charaPar")!;
        FindButton("adBtn", OnAdsBtnClick);
        FindButton("closeBtn", CloseThis);
        OnDarkClick(CloseThis);
    }

    public override void Show(object[] args)
    {
        base.Show(args);
        tarBanCase = (BagBanCase)args[0];
        if (tarBanCase.tarStuff is Goods friend) Portrait.Show(charaPar, friend, 1);
    }

    void OnAdsBtnClick()
    {
        var frame = tarBanCase!;
        RewardedAds.Instance.ShowAds(() =>
        {
            CloseThis();
            HandOver(frame, BagBanTitleType.chara);
        });
    }

    public override void OnCollect()
    {
        base.OnCollect();
        tarBanCase = null;
        Portrait.Clear(charaPar);
    }
}
