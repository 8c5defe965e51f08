using System.Collections;
using Mossmere.Stage;

namespace Mossmere.Game;

/// A present that stands in a room and can be carried about. Pulling its ribbon far enough opens it.
[NeedsChild("giftRope")]
public sealed class GiftCtrl : Toys
{
    const float Swelling = 0.1f;
    const string NameInLog = "场景礼物盒";

    /// Presents opened in this run, also those from balloons.
    static int openTimes;

    GiftRope giftRope = null!;

    static GiftCtrl() => Theatre.Closing += () => openTimes = 0;

    public float openRopeLenth = 3;
    /// Where it appeared.
    public GiftPoint? giftPoint;
    public Action<GiftCtrl>? onOpenedGift;

    public bool isOpenGift { get; private set; }

    public override void InitAll()
    {
        base.InitAll();
        giftRope = Node.Part<GiftRope>("giftRope");
        giftRope.Init(this);
        giftRope.onDragRope += DragRope;
        giftRope.onOpenGift += OpenGift;
        giftRope.onReleaseRope += ReleaseRope;
    }

    public override void InitCycle()
    {
        base.InitCycle();
        isOpenGift = false;
        giftRope.SetCanTouch(true);
        giftRope.ResetRope();
    }

    public override void OnCollect()
    {
        base.OnCollect();
        TouchFrame.Instance.RemoveTouchItem_Up(giftRope, false);
        (isOpenGift, giftPoint, onOpenedGift) = (false, null, null);
    }

    public override void TouchDown()
    {
        base.TouchDown();
        MyAnalytics.LogEvent("场景礼物盒的点击次数");
        AudioManager.Instance.PlayVoice(SoundType.c_howOpenGift);
    }

    /// From its size where it is: a hand holds it smaller.
    void DragRope(float ropeLenth)
    {
        scaleTween = null;
        Node.LocalScale = endlocalScale * (1 + Swelling * ropeLenth / openRopeLenth);
    }

    void ReleaseRope()
    {
        if (!isOpenGift) scaleTween = Node.ScaleTo(endlocalScale, 0.2f);
    }

    void OpenGift()
    {
        MyAnalytics.LogEvent("场景礼物盒的打开次数");
        AudioManager.Instance.PlaySound(SoundType.openGiftBox);
        ModuleManager.Instance.vibrationModule?.TriggerLightImpact();
        isOpenGift = true;
        SetCanTouch(false);
        Node.Shake(1.5f, new(0.15f, 0.15f, 0), 20);
        Routine? bursting = null;
        var leaving = FinishNow.Register(() =>
        {
            bursting?.Stop();
            GiveDiamonds(NameInLog);
        });
        bursting = RoutineUtils.StartRoutine_z(BurstAndGive(leaving));
    }

    /// Whoever leaves the room meanwhile has the diamonds at once.
    IEnumerator BurstAndGive(IDisposable leaving)
    {
        yield return Wait.Seconds(0.7f);
        if (!IsGone && isOpenGift) Burst();
        yield return Wait.Seconds(0.5f);
        yield return Wait.While(() => DontDestory.Instance.IsSwitching);
        leaving.Dispose();
        GiveReward(NameInLog);
    }

    void Burst()
    {
        onOpenedGift.Raise(this);
        ModuleManager.Instance.vibrationModule?.TriggerMediumImpact();
        Effect.Puff(this_Coll2D!.Bounds.Centre.At(pos.Z));
        SpawnManager.Instance.CreatEffect(EffectBaseIdType.openGiftStar, null, pos);
        InTrash();
    }

    /// Diamonds; in every second present what the fairy thinks of, if there is anything. The log tells where it came from.
    public static void GiveReward(string nameInLog)
    {
        var fairy = ModuleManager.Instance.hintFairyModule?.hintFairy;
        if (++openTimes % 2 == 0 && fairy?.RandomHintBubbleType() is { } hint) fairy.ShowHintAdsUnlockPanel(hint);
        else GiveDiamonds(nameInLog);
    }

    static void GiveDiamonds(string nameInLog) => GameUI.Instance.ShowUI(UIPanelEnum.UI_GiftDimond, nameInLog);
}
