using System.Numerics;
using Mossmere.Stage;

namespace Mossmere.Game;

/// A locked box or compartment that shows which key it wants.
[NeedsChild("keyVessel")]
public abstract class KeyShelf : OpenCloseShelf
{
    const float HintDelay = 3;
    const int HintOrder = 10;

    public HintBubbleType bubbleType;
    /// The child of this name if none is named.
    public Node? hintBubblePoint;
    /// Says that a key is needed, and shows at once which.
    public MyCollButton? needKeyVoiceBtn;

    protected KeyVessel keyVessel { get; private set; } = null!;

    /// Its key has turned, so that it opens and shuts like any other from now on.
    public virtual bool IsUnlocked { get; set; }
    /// From where its key falls once it is open: beside it, where the keyhole's "outEndPoint" is to the side.
    protected virtual Vector2 KeyDropPoint =>
        keyVessel.Node.Child("outEndPoint") is { } end && MathF.Abs(end.LocalPosition.X) > 1 ? end.Position.Flat() : pos.Flat() - new Vector2(0, 0.1f);

    public override void InitAll()
    {
        base.InitAll();
        hintBubblePoint ??= Node.FindChild("hintBubblePoint");
        keyVessel = Node.Part<KeyVessel>("keyVessel");
        keyVessel.onUnlockLock += OnUnlock;
        onOpenCloseShelf += OnOpenCloseShelf;
        needKeyVoiceBtn?.OnMouseClick += () =>
        {
            if (IsUnlocked) return;
            AudioManager.Instance.PlayVoice(SoundType.c_needKey);
            ShowHintKey(0);
        };
    }

    public override void Init_DoneData()
    {
        base.Init_DoneData();
        keyVessel.SetVesselCanUse(!IsUnlocked);
        if (NoobGuideCtrl.Instance.isFinAllNoobGuide) return;
        EventManager.Instance.Register(EventID.onFinishANoobGuide, OnFinishGuide);
        HideHintKey();
    }

    void OnFinishGuide(object[] args)
    {
        if (args is [NoobGuideCtrl.NoobGuideEnum.home, ..] && !canUse) ShowHintKey();
    }

    public void ShowHintKey(float delay = HintDelay)
    {
        if (hintBubblePoint is not null) HintBubble.Of(hintBubblePoint, default, HintOrder)?.ShowHint(bubbleType, delay);
    }

    public void HideHintKey()
    {
        if (hintBubblePoint is not null) HintBubble.Below(hintBubblePoint)?.HideHint();
    }

    protected virtual bool OnUnlock(Goods key)
    {
        IsUnlocked = true;
        keyVessel.SetVesselCanUse(!IsUnlocked);
        canUse = true;
        ChangeState(true, false);
        HideHintKey();
        key.OutVessel(true);
        key.HitVessel(KeyDropPoint);
        return false;
    }

    protected virtual void OnOpenCloseShelf(bool isOpen)
    {
        if (isOpen || IsUnlocked) return;
        canUse = false;
        ShowHintKey();
    }
}
