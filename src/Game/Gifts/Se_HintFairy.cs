using System.Collections;
using System.Numerics;
using Mossmere.Stage;

namespace Mossmere.Game;

/// Flies in from the side every two minutes and thinks of somebody in the drawer, or holds a garment. Whoever taps her can have it for a short film.
[NeedsChild("hintBubble/hintSR"), NeedsChild("hintBubble/cloud"), NeedsChild("yifu"), NeedsAnimation("moren"), NeedsAnimation("nayifu")]
public sealed partial class Se_HintFairy : MyCollButton
{
    const float Away = 120, Thinks = 1, Stays = 10, SlideSeconds = 0.6f;

    /// Where she hovers, from the lower right corner; hidden, she is as far outside.
    static readonly Vector2 anchorPos = new(-83.8f, 137.2f);

    Frame rectTf = null!;
    Node hintBubble = null!, hintSR = null!;
    Sprite _garment = null!;
    Rig _look = null!;
    Routine? showHintFairyCoro;
    Tween? anchXTween, bubbleScaleTween;
    HF_HintDetail? hintDetail;

    public void Init()
    {
        Node.SetLayerOfAll(GameUI.Instance.Node.Layer);
        rectTf = Node.Get<Frame>()!;
        rectTf.Anchored = anchorPos with { X = -anchorPos.X };
        (hintBubble, hintSR, _garment) = (Node.Child("hintBubble")!, Node.Child("hintBubble/hintSR")!, Node.Part<Sprite>("yifu"));
        _look = Node.GetBelow<Rig>()!;
        (canClick, hintBubble.LocalScale) = (false, default);
        EventManager.Instance.Register(EventID.DoneLoading, StartHintFairy);
        EventManager.Instance.Register(EventID.StartLoading, HideHintFairy);
        EventManager.Instance.Register(EventID.onBagBanCaseUnlocked, OnBagBanCaseUnlocked);
        OnMouseClick += OnClick;
        hintBubble.Part<MyCollButton>("cloud").OnMouseClick += OnClick;
        Node.IsOn = false;
    }

    /// Somebody had what she thinks of in another way.
    void OnBagBanCaseUnlocked(object[] args)
    {
        if (hintDetail?.tarCase is not { } frame || args[0] != frame) return;
        StartAnew();
        hintDetail = null;
    }

    void StartAnew()
    {
        HideHintFairy();
        StartHintFairy();
    }

    /// Not on the map, nor on the title, nor behind a lock.
    public void StartHintFairy()
    {
        showHintFairyCoro?.Stop();
        var room = MyGlobal.Instance.activeRoomType;
        if (MyGlobal.Instance.makesOffers && room is not (RoomNameType.SelectRoom or RoomNameType.StartRoom) && MyGlobal.Instance.IsLockTarRoom(room) == RoomLockType.unlock)
            showHintFairyCoro = RoutineUtils.StartRoutine_z(ComeAndGo());
    }

    public void HideHintFairy()
    {
        canClick = false;
        showHintFairyCoro?.Stop();
        ScaleBubble(0, 0.3f).With(Ease.InBack);
        Slide(isIn: false);
    }

    IEnumerator ComeAndGo()
    {
        while (true)
        {
            yield return Wait.Seconds(Away);
            yield return Wait.While(() => QuitTime.IsSomethingInFront);
            hintDetail = RandomHintBubbleType();
            if (hintDetail is not { } hint) yield break;
            canClick = true;
            Portrait.Clear(hintSR);
            Hold(hint.hintType == HF_HintType.clothes ? hint.clothesName : "");
            Slide(isIn: true);
            yield return Wait.Seconds(Thinks);
            if (hint.hintType != HF_HintType.clothes)
            {
                hint.Draw(hintSR, new(1.3f));
                ScaleBubble(1.1f, 0.4f).OnComplete(() => ScaleBubble(0.9f, 1).Sway());
            }
            do yield return Wait.Seconds(Stays);
            while (QuitTime.IsSomethingInFront);
            canClick = false;
            ScaleBubble(0, 0.3f).With(Ease.InBack);
            Slide(isIn: false).After(0.5f);
        }
    }

    /// A garment, or nothing.
    void Hold(string clothesName)
    {
        _garment.Node.IsOn = clothesName != "";
        if (clothesName != "") _garment.Picture = ClothesDataConfig.Instance.GetClothesSpr(clothesName + "_hold");
        _look.Play(clothesName != "" ? "nayifu" : "moren", loop: true);
    }

    Tween Slide(bool isIn)
    {
        anchXTween?.Kill();
        Node.IsOn |= isIn;
        return anchXTween = Tweens.Value(this, () => rectTf.Anchored.X, x => rectTf.Anchored = rectTf.Anchored with { X = x }, isIn ? anchorPos.X : -anchorPos.X, SlideSeconds)
            .With(isIn ? Ease.OutBack : Ease.InBack).OnComplete(() => Node.IsOn = isIn);
    }

    Tween ScaleBubble(float scale, float seconds)
    {
        bubbleScaleTween?.Kill();
        return bubbleScaleTween = hintBubble.ScaleTo(scale, seconds);
    }

    void OnClick()
    {
        if (hintDetail is { } hint) ShowHintAdsUnlockPanel(hint);
        MyAnalytics.LogEvent("提示精灵的点击次数");
    }
}
