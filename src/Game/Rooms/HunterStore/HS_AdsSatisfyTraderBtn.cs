namespace Mossmere.Game;

/// A short film pleases the trader as well as a present.
public sealed class HS_AdsSatisfyTraderBtn : MyCollButton
{
    public HS_TraderCtrl trader = null!;

    public override void InitAll()
    {
        base.InitAll();
        OnMouseClick += OnClick;
    }

    public void OnClick()
    {
        if (!trader.IsWanderSth()) return;
        RewardedAds.Instance.ShowAds(() =>
        {
            if (trader.IsWanderSth()) trader.SatisfyTrader(0.5f);
        });
    }
}
