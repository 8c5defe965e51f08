using System.Collections;
using System.Numerics;
using Mossmere.Stage;

namespace Mossmere.Game;

/// A present that stands in a room and can be carried about. Pulling its ribbon far enough opens it.
[NeedsChild("giftRope")]
public sealed class GiftCtrl : Toys
{
    const float Swelling = 0.1f;

    GiftRope giftRope = null!;

    public float openRopeLenth = 3;
    /// Where it appeared.
    public GiftPoint? giftPoint;
    public Action<GiftCtrl>? onOpenedGift;

    public bool isOpenGift { get; private set; }

    public override void InitAll()
    {
        base.InitAll();
        giftRope = Node.FindInChild<GiftRope>("giftRope")!;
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

    void DragRope(float ropeLenth) => localScale = defScale * (1 + Swelling * ropeLenth / openRopeLenth);

    void ReleaseRope()
    {
        if (!isOpenGift) scaleTween = Node.ScaleTo(defScale, 0.2f);
    }

    void OpenGift()
    {
        MyAnalytics.LogEvent("场景礼物盒的打开次数");
        AudioManager.Instance.PlaySound(SoundType.openGiftBox);
        ModuleManager.Instance.vibrationModule?.TriggerLightImpact();
        isOpenGift = true;
        SetCanTouch(false);
        Node.Shake(1.5f, new(0.15f, 0.15f, 0), 20);
        RoutineUtils.StartRoutine_z(BurstAndGive());
    }

    /// Also when the room is left meanwhile: then the present waits in the next one.
    IEnumerator BurstAndGive()
    {
        yield return Wait.Seconds(0.7f);
        if (!IsGone && isOpenGift) Burst();
        yield return Wait.Seconds(0.5f);
        yield return Wait.While(() => DontDestory.Instance.IsSwitching || Loading.Instance.IsShown);
        GiveDiamonds("场景礼物盒");
    }

    void Burst()
    {
        onOpenedGift.Raise(this);
        ModuleManager.Instance.vibrationModule?.TriggerMediumImpact();
        SpawnManager.Instance.CreatEffect(EffectBaseIdType.smoke_Food, null, this_Coll2D!.Bounds.Centre.At(pos.Z));
        SpawnManager.Instance.CreatEffect(EffectBaseIdType.openGiftStar, null, pos);
        InTrash();
    }

    /// What is in any present; the log tells where it came from.
    public static void GiveDiamonds(string nameInLog) => GameUI.Instance.ShowUI(UIPanelEnum.UI_GiftDimond, nameInLog);
}
