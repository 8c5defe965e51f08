using Mossmere.Stage;

namespace Mossmere.Game;

/// Offers diamonds for watching a short film.
[NeedsChild("confirmBtn/diamondText"), NeedsChild("closeBtn")]
public class UI_AdsRewardDiamond : UIBase
{
    public const int diamondCount = 10;

    public override void InitAll()
    {
        base.InitAll();
        FindButton("confirmBtn", ConfirmClick);
        FindButton("closeBtn", CancelClick);
        OnDarkClick(CancelClick);
    }

    /// The first argument is the number shown, if it is another.
    public override void Show(object[] args)
    {
        base.Show(args);
        var shown = args is [int count, ..] ? count : diamondCount;
        Node.Part<Text>("confirmBtn/diamondText").Words = $"+{shown}";
    }

    protected virtual void ConfirmClick() => RewardedAds.Instance.ShowAds(() =>
    {
        MyAnalytics.LogEvent("点加号后看激励视频的次数");
        Reward();
    });

    protected virtual void CancelClick() => CloseThis();

    protected void Reward()
    {
        GameUI.Instance.diamondPanel?.CollectDiamond_Eff(Node.Position, diamondCount);
        CloseThis();
    }
}

/// The same, when something in the drawer costs more than the child has.
public sealed class UI_DiamondNotEnough : UI_AdsRewardDiamond
{
    protected override void ConfirmClick()
    {
        MyAnalytics.LogEvent("没钱钻石弹窗广告领取的次数");
        RewardedAds.Instance.ShowAds(Reward);
    }

    protected override void CancelClick()
    {
        MyAnalytics.LogEvent("没钱钻石弹窗关闭的次数");
        base.CancelClick();
    }
}
