using Mossmere.Stage;

namespace Mossmere.Game;

/// Shall all opened rocks grow again, for a short film?
[NeedsChild("confirmBtn"), NeedsChild("closeBtn")]
public sealed class UI_HintResetRoughStone : UIBase
{
    public override void InitAll()
    {
        base.InitAll();
        FindButton("confirmBtn", WatchAdReset);
        FindButton("closeBtn", CloseThis);
    }

    void WatchAdReset() => RewardedAds.Instance.ShowAds(() =>
    {
        MyAnalytics.LogEvent("看广告重置水晶的次数");
        (RoomBase.Instance as CrystalMineCtrl)?.ResetAllStoneSeat();
        CloseThis();
    });
}

/// Stands in the mine, and opens the panel.
public sealed class CM_ResetStoneSeatBtn : PlayAnimRandomReturn_Click
{
    protected override void OnFirstFrame()
    {
        base.OnFirstFrame();
        OnMouseClick += () => GameUI.Instance.ShowUI(UIPanelEnum.UI_HintResetRoughStonePanel);
    }
}
