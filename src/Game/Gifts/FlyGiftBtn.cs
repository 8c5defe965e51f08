using Mossmere.Stage;

namespace Mossmere.Game;

/// A present on a balloon. Tapped before it is gone, it is the child's.
public sealed class FlyGiftBtn : MyCollButton
{
    Tween? moveXTween, moveYTween;
    Action? onGetGift, onCollectGift;
    int audioId = -1;

    public override void InitAll()
    {
        base.InitAll();
        OnMouseClick += MouseClick;
    }

    /// To a place seen from the camera; tells when it was tapped, and when it has gone, however.
    public void FlyToTar(float endLPosX, float duration, Action? onGetGift, Action? onCollectGift)
    {
        (this.onGetGift, this.onCollectGift) = (onGetGift, onCollectGift);
        KillTweens();
        audioId = AudioManager.Instance.PlaySound(SoundType.flyGiftEnter, loop: true);
        moveYTween = Node.LocalMoveYTo(Node.LocalPosition.Y + 0.6f, 1).Sway();
        moveXTween = Node.LocalMoveXTo(endLPosX, duration).With(Ease.Linear).OnComplete(CollectGift);
    }

    /// Waits unseen and unheard, or flies on.
    public void Halt(bool isHalted)
    {
        if (Node.IsOn != isHalted) return;
        Node.IsOn = !isHalted;
        AudioManager.Instance.StopSound(audioId);
        if (!isHalted) audioId = AudioManager.Instance.PlaySound(SoundType.flyGiftEnter, loop: true);
        foreach (var motion in new[] { moveXTween, moveYTween })
            if (isHalted) motion?.Pause();
            else motion?.Resume();
    }

    void KillTweens()
    {
        moveXTween?.Kill();
        moveYTween?.Kill();
    }

    void MouseClick()
    {
        MyAnalytics.LogEvent("气球礼盒的点击次数");
        GiftCtrl.GiveReward("气球礼物盒");
        SpawnManager.Instance.CreatEffect(EffectBaseIdType.openGiftStar, null, Node.Position);
        onGetGift.Raise();
        CollectGift();
    }

    public void CollectGift() => SpawnManager.Instance.MyDestory(this, false);

    public override void OnCollect()
    {
        base.OnCollect();
        AudioManager.Instance.StopSound(audioId);
        KillTweens();
        var gone = onCollectGift;
        (onGetGift, onCollectGift) = (null, null);
        gone.Raise();
    }
}
