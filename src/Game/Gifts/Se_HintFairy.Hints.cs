using System.Numerics;
using Mossmere.Stage;

namespace Mossmere.Game;

/// What the fairy thinks of, and how the child gets it.
public sealed partial class Se_HintFairy
{
    public enum HF_HintType { none, chara, fairy, clothes }

    /// A case of the drawer that opens for a film; none for an outfit that only the fairy has.
    public sealed record HF_HintDetail(HF_HintType hintType, string clothesName, BagBanCase? tarCase)
    {
        /// How it looks, as large as a box allows.
        public void Draw(Node place, Vector2 box) =>
            Portrait.Draw(place, hintType == HF_HintType.clothes ? MyConst.dragClothes_Chara : ((Goods)tarCase!.tarStuff!).saveEntity.id.baseId, box, clothesName);

        public BagBanTitleType Tab => hintType switch { HF_HintType.chara => BagBanTitleType.chara, HF_HintType.fairy => BagBanTitleType.fairy, _ => BagBanTitleType.clothes };
    }

    /// Nobody else gives them away; in this order.
    public static readonly string[] waitUnlockClothesNames = [.. Enumerable.Range(1, 8).Select(number => $"Suoyifu{number}")];

    static List<string> Given => SaveManager.Instance.DataInfo_Room.hintFairyUnlockedClothesList;

    /// A kind by chance, then one of it; none when the child has everything.
    public HF_HintDetail? RandomHintBubbleType()
    {
        if (!BanShi.IsThere) return null;
        var hints = new List<Func<HF_HintDetail>>();
        AddCases(HF_HintType.chara, BagBanTitleType.chara);
        AddCases(HF_HintType.fairy, BagBanTitleType.fairy);
        var garments = UI_AdsRewardChara.WaitingIn(BagBanTitleType.clothes);
        var own = waitUnlockClothesNames.FirstOrDefault(name => !Given.Contains(name));
        if (own is not null && (garments.Length == 0 || Chance.Toss())) hints.Add(() => new(HF_HintType.clothes, own, null));
        else if (garments.Length > 0) hints.Add(() => GarmentIn(Chance.AnyOf(garments)));
        return hints.Count > 0 ? Chance.AnyOf(hints)() : null;

        void AddCases(HF_HintType kind, BagBanTitleType tab)
        {
            var waiting = UI_AdsRewardChara.WaitingIn(tab);
            if (waiting.Length > 0) hints.Add(() => new(kind, "", Chance.AnyOf(waiting)));
        }
    }

    static HF_HintDetail GarmentIn(BagBanCase frame) => new(HF_HintType.clothes, ((WardrobeClothes_Drag)frame.tarStuff!).clothesName, frame);

    /// Nothing when the child has it by now.
    public void ShowHintAdsUnlockPanel(HF_HintDetail hintDetail)
    {
        if (hintDetail.tarCase is null or { goodsLockData.lockType: BanLockType.lockByAds })
            GameUI.Instance.ShowUI(UIPanelEnum.UI_JumpTarRoom, hintDetail, (Action<HF_HintDetail, bool>)OnConfirmJump);
    }

    void OnConfirmJump(HF_HintDetail hint, bool isConfirmed)
    {
        if (isConfirmed) RewardedAds.Instance.ShowAds(() => HandOver(hint));
    }

    void HandOver(HF_HintDetail hint)
    {
        hintDetail = null;
        StartAnew();
        if (hint.tarCase is { } frame) UI_AdsRewardChara.HandOver(frame, hint.Tab);
        else GameUI.Instance.ShowUI(UIPanelEnum.UI_RewardClothesDiamond, new List<string> { hint.clothesName }, null!, () => Given.Add(hint.clothesName));
    }
}
