using Mossmere.Stage;

namespace Mossmere.Game;

/// The gate to the tower. It thinks of its key.
[NeedsChild("Opened"), NeedsChild("Closed/keyVessel"), NeedsChild("hintBubblePar")]
public sealed class CA_GateR : BasicEntity
{
    const float HintDelay = 3;

    public MyCollButton voiceBtn = null!;

    Castle? castle;
    Node hintBubblePar = null!;

    public override void InitAll()
    {
        base.InitAll();
        (castle, hintBubblePar) = (Node.GetAbove<Castle>(), Node.Child("hintBubblePar")!);
        castle?.onUnlockRightDoor += OnUnlockRightDoor;
        Node.Part<KeyVessel>("Closed/keyVessel").onUnlockLock += KeyUnlockDoor;
        voiceBtn.OnMouseClick += () => AudioManager.Instance.PlayVoice_limitTimes(SoundType.c_clickRightDoor);
        EventManager.Instance.Register(EventID.Init_Done, Init_Done);
    }

    void Init_Done()
    {
        voiceBtn.canClick = castle is { isUnlockRightDoor: false };
        if (!voiceBtn.canClick || HintBubble.Of(hintBubblePar, hintBubblePar.LocalPosition, order: 5) is not { } bubble) return;
        bubble.ShowHint(HintBubbleType.key_crow, HintDelay);
        bubble.hintTarEntityBase?.Node.LocalScale = new(-1, 1, 1);
    }

    /// The key is given back, and can be used again.
    bool KeyUnlockDoor(Goods key)
    {
        MyAnalytics.LogEvent("打开第三层解密的人数");
        AudioManager.Instance.PlaySound(SoundType.unlockRightDoor);
        voiceBtn.canClick = false;
        castle?.UnlockRightDoor();
        return true;
    }

    void OnUnlockRightDoor(bool isInit)
    {
        HintBubble.Below(hintBubblePar)?.HideHint();
        (Node.Child("Opened")!.IsOn, Node.Child("Closed")!.IsOn) = (true, false);
    }
}
