/*
 * Shows either the film sign or the diamond price over one case and handles the click on it.
 * ShowLock sets the case and its row, HideAllLock clears them again. OnClick picks the way by
 * lockType: a film leads to Unlock, diamonds lead through a question to Buy and from there to
 * Unlock, which opens the case and then the drawer.
 */
using System.Globalization;
using System.Numerics;
using Mossmere.Stage;

namespace Mossmere.Game;

/// Lies over a locked case: opened for diamonds, or by a short film.
[NeedsChild("lock_ads"), NeedsChild("lock_diamond/price")]
public sealed class CaseLockPanel : MyCollButton
{
    Node lockAds = null!, lockDiamond = null!;
    BagBanCase? tarBanCase;
    BanGoodsLockConfigModel? lockData;

    public override void InitAll()
    {
        base.InitAll();
        (lockAds, lockDiamond) = (Node.Child("lock_ads")!, Node.Child("lock_diamond")!);
        OnMouseClick += OnClick;
    }

    public override void OnCollect()
    {
        base.OnCollect();
        HideAllLock();
    }

    public override bool IsHitUI(Vector2 screenPos) => !ignoreUI && BanShi.IsHitOutside(screenPos);

    public void ShowLock(BagBanCase tarBanCase, BanGoodsLockConfigModel lockData)
    {
        (this.tarBanCase, this.lockData) = (tarBanCase, lockData);
        // A lockType other than these two shows neither sign.
        lockAds.IsOn = lockData.lockType == BanLockType.lockByAds;
        lockDiamond.IsOn = lockData.lockType == BanLockType.lockByDiamond;
        lockDiamond.Part<Text>("price").Words = lockData.diamondPrice.ToString(CultureInfo.InvariantCulture);
    }

    public void HideAllLock()
    {
        (tarBanCase, lockData) = (null, null);
        lockAds.IsOn = lockDiamond.IsOn = false;
    }

    void OnClick()
    {
        BanShi.Instance.CloseBanshi_Coro();
        // After HideAllLock both are null, and the click does no more than restart the drawer's
        // closing timer.
        if (tarBanCase is not { } frame || lockData is not { } row || !frame.IsLocked()) return;
        if (row.lockType == BanLockType.lockByAds) RewardedAds.Instance.ShowAds(() => Unlock(frame, "看广告解锁"));
        else if (SaveManager.Instance.DataInfo_Room.diamond < row.diamondPrice) GameUI.Instance.ShowUI(UIPanelEnum.UI_DiamondNotEnough);
        else GameUI.Instance.ShowUI(UIPanelEnum.UI_DiamondBuySth, () => Buy(frame, row), row.diamondPrice, frame.tarStuff!);
    }

    /// Asks again: it may have been earned, or the diamonds spent, while the question stood there.
    static void Buy(BagBanCase frame, BanGoodsLockConfigModel row)
    {
        var info = SaveManager.Instance.DataInfo_Room;
        // The row asked about must still be the one on the case. With a price of 30, a stock of 30
        // is enough and leaves 0.
        if (frame.goodsLockData != row || info.diamond < row.diamondPrice) return;
        info.diamond -= row.diamondPrice;
        Unlock(frame, "钻石购买解锁");
        GameUI.Instance.diamondPanel?.UpdateShowDiamond(0);
    }

    static void Unlock(BagBanCase frame, string how)
    {
        // The film ends later than the click: if the case was opened meanwhile, nothing is opened
        // or logged again.
        if (!frame.IsLocked()) return;
        frame.UnlockThis(true);
        BanShi.Instance.OpenBanshi();
        if (frame.tarStuff is not BagBanGoods goods) return;
        // Tried in this order and counted once: a thing in both chara and clothes that has an
        // hbConfigModel is logged as a person.
        var tabs = goods.stuffData.belongTitle;
        if (tabs.HasFlag(BagBanTitleType.chara) && goods.hbConfigModel is { } person) MyAnalytics.LogEvent($"{how}{person.name_zh}人物次数");
        else if (tabs.HasFlag(BagBanTitleType.fairy) && goods.hbConfigModel is { } fairy) MyAnalytics.LogEvent($"{how}{fairy.name_zh}精灵次数");
        else if (tabs.HasFlag(BagBanTitleType.clothes) && goods is WardrobeClothes_Drag garment) MyAnalytics.LogEvent($"{how}{garment.clothesName}衣服次数");
    }
}
