using Mossmere.Stage;

namespace Mossmere.Game;

/// A box that shows which key it wants. Once unlocked it opens and shuts like any other.
[NeedsChild("keyVessel")]
public class Ho_TreasureBox : OpenCloseShelf
{
    const float HintDelay = 3;

    public HintBubbleType bubbleType;
    /// The children of these names if none are named.
    public Node? hintBubblePoint, effPoint;
    public string unlock_analyticsStr = "", open_analyticsStr = "";
    /// Says that a key is needed.
    public MyCollButton? needKeyVoiceBtn;

    HintBubble? hintBubble;
    KeyVessel keyVessel = null!;

    public override BaseSaveEntity saveEntity => _saveEntity ??= SaveUtils.GetTypeEntity(EEntityType.Ho_TreasureBox, this);

    Ho_TreasureBoxSaveData Record => (Ho_TreasureBoxSaveData)saveEntity.saveData;

    public override void InitAll()
    {
        base.InitAll();
        hintBubblePoint ??= Node.FindChild("hintBubblePoint");
        effPoint ??= Node.Child("effPoint");
        keyVessel = Node.FindChild("keyVessel")!.Get<KeyVessel>()!;
        keyVessel.onUnlockLock += OnUnlock;
        onOpenCloseShelf += OnOpenCloseShelf;
        needKeyVoiceBtn?.OnMouseClick += () =>
        {
            if (!Record.wasUnlock) AudioManager.Instance.PlayVoice(SoundType.c_needKey);
        };
    }

    public override void Init_DoneData()
    {
        base.Init_DoneData();
        keyVessel.SetVesselCanUse(!Record.wasUnlock);
        if (NoobGuideCtrl.Instance.isFinAllNoobGuide) return;
        EventManager.Instance.Register(EventID.onFinishANoobGuide, OnFinishGuide);
        HideHintKey();
    }

    public override void OnDele()
    {
        base.OnDele();
        EventManager.Instance.UnRegister(EventID.onFinishANoobGuide, OnFinishGuide);
    }

    void OnFinishGuide(object[] args)
    {
        if (args is [NoobGuideCtrl.NoobGuideEnum.home, ..] && !canUse) ShowHintKey();
    }

    public void ShowHintKey()
    {
        if (hintBubble is null && hintBubblePoint is not null)
        {
            hintBubble = SpawnManager.Instance.CreateObject_Temp(MyConst.hintBubbleBaseId, hintBubblePoint, hintBubblePoint.Position)?.entityBase as HintBubble;
            hintBubble?.Node.Get<SortGroup>()?.Order = 10;
        }
        hintBubble?.ShowHint(bubbleType, HintDelay);
    }

    public void HideHintKey() => hintBubble?.HideHint();

    bool OnUnlock(Goods key)
    {
        if (unlock_analyticsStr != "") MyAnalytics.LogEvent(unlock_analyticsStr);
        Record.wasUnlock = true;
        keyVessel.SetVesselCanUse(false);
        canUse = true;
        ChangeState(true, false);
        HideHintKey();
        if (effPoint is not null)
        {
            SpawnManager.Instance.CreateObject_Temp(MyConst.ML_potLightAnim, effPoint, effPoint.Position);
            AudioManager.Instance.PlaySound(SoundType.unlockTreasure);
        }
        key.OutVessel(true);
        key.HitVessel(pos.Flat() - new System.Numerics.Vector2(0, 0.1f));
        return false;
    }

    void OnOpenCloseShelf(bool isOpen)
    {
        if (isOpen && open_analyticsStr != "") MyAnalytics.LogEvent(open_analyticsStr);
        if (isOpen || Record.wasUnlock) return;
        canUse = false;
        ShowHintKey();
    }
}

public class Ho_TreasureBoxSaveEntity(EEntityType type, IEntityBase owner) : OpenCloseShelfSaveEntity(type, owner);

public class Ho_TreasureBoxSaveData : OpenCloseShelfSaveData
{
    /// Written when the key has turned, and read from here.
    public bool wasUnlock;
}
