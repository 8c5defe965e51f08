using System.Numerics;
using Mossmere.Stage;

namespace Mossmere.Game;

/// What is in a present: a few diamonds at once, or after a short film as many times more as the swinging flower points at.
[NeedsChild("panel/getBtn/getCoinText"), NeedsChild("panel/adBtn"), NeedsChild("panel/baseCoinText"), NeedsChild("panel/rotateCursor")]
public sealed class UI_GiftDimond : UIBase
{
    const float StartAngle = 61, SwingSeconds = 2, SparkleSeconds = 1.5f;

    public int giftDimondCount = 2;
    /// Zones of the cursor, the largest angle first: up to which angle, and how many times the diamonds.
    public List<Vector2> cursorRateDetails = [];

    Button getBtn = null!, adBtn = null!;
    Node rotateCursorTf = null!;
    Tween? sursorRotateTween;
    IDisposable? _pending;
    int nowCoinRate = 1, _won;
    string? analyticsHeadStr;

    public override void InitAll()
    {
        base.InitAll();
        (getBtn, adBtn) = (FindButton("getBtn", GetClick), FindButton("adBtn", AdBtnClick));
        rotateCursorTf = panelTf.Child("rotateCursor")!;
    }

    /// Where the present came from, for the log.
    public override void Show(object[] args)
    {
        base.Show([]);
        analyticsHeadStr = args.ElementAtOrDefault(0) as string;
        Write("baseCoinText", giftDimondCount);
        Write("getBtn/getCoinText", giftDimondCount);
        rotateCursorTf.LocalTurn = StartAngle;
        UpdateAfterCoin();
        sursorRotateTween = rotateCursorTf.LocalTurnTo(0, SwingSeconds).With(Ease.Linear).Loop(-1, LoopKind.ThereAndBack).OnStep(UpdateAfterCoin);
        _won = giftDimondCount;
        _pending = FinishNow.Register(CloseThis);
    }

    void Write(string place, int diamonds) => panelTf.Child(place)!.Get<Text>()!.Words = $"{diamonds}";

    void UpdateAfterCoin()
    {
        foreach (var zone in cursorRateDetails)
            if (rotateCursorTf.LocalTurn <= zone.X) nowCoinRate = (int)zone.Y;
        Write("adBtn/afterCoinText", nowCoinRate * giftDimondCount);
    }

    void Tell(string what)
    {
        if (!string.IsNullOrEmpty(analyticsHeadStr)) MyAnalytics.LogEvent(analyticsHeadStr + what);
    }

    void GetClick()
    {
        Tell("直接领取的次数");
        GetDimond(giftDimondCount);
    }

    /// The flower stops where it is.
    void AdBtnClick()
    {
        sursorRotateTween?.Kill();
        LetChoose(false);
        if (SpawnManager.Instance.CreatEffect(EffectBaseIdType.buLing, panelTf, rotateCursorTf.Child("tip")!.Position) is { } sparkle) sparkle.obj.SetLayerOfAll(Node.Layer);
        RoutineUtils.ThisDelayCall(this, SparkleSeconds, () =>
        {
            RewardedAds.Instance.ShowAds(isEarned =>
            {
                if (!isEarned) return;
                Tell("翻倍领取的次数");
                GetDimond(giftDimondCount * nowCoinRate);
            });
            // Whatever becomes of the film, the plain present can still be taken.
            RoutineUtils.ThisDelayWhileCall(this, () => RewardedAds.Instance.IsBusy, () => LetChoose(true));
        });
    }

    void LetChoose(bool canChoose) => getBtn.Clickable = adBtn.Clickable = canChoose;

    void GetDimond(int addDimondCount)
    {
        _won = addDimondCount;
        CloseThis();
    }

    /// However it closes, the child has the diamonds.
    public override void Hide()
    {
        _pending?.Dispose();
        EventManager.Instance.Send(EventID.OnUpdateDimond);
        GameUI.Instance.diamondPanel?.CollectDiamond_Eff(Node.Position, _won);
        sursorRotateTween?.Kill();
        LetChoose(true);
        base.Hide();
    }
}
