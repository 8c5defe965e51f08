using Mossmere.Stage;

namespace Mossmere.Game;

/// A chair buried under scraps of paper, with a key on it. A vacuum cleaner frees both.
[NeedsChild("chairVessel"), NeedsChild("hintBubblePoint")]
public sealed class ML_KeyChair : BasicEntity
{
    const float HintDelay = 3;
    const int HintOrder = 5;

    public List<ML_PaperScrap> paperScraps = [];

    Chair chairVessel = null!;
    PropKey? lockKey;

    bool IsBuried => paperScraps.Exists(scrap => !scrap.isClean);

    /// Of each scrap. What a record doesn't tell lies there still.
    public List<bool> paperScrapCleanList
    {
        get => paperScraps.ConvertAll(scrap => scrap.isClean);
        internal set { foreach (var (scrap, isClean) in paperScraps.Zip(value)) scrap.isClean = isClean; }
    }

    public override void InitAll()
    {
        base.InitAll();
        chairVessel = Node.Part<Chair>("chairVessel");
        foreach (var scrap in paperScraps) scrap.onClean += OnCleanAPaperScrap;
    }

    public override void Init_DoneData()
    {
        base.Init_DoneData();
        lockKey = Node.GetBelow<PropKey>();
        foreach (var scrap in paperScraps) scrap.Node.IsOn = !scrap.isClean;
        if (!IsBuried) return;
        HintBubble.Of(Node, Node.Child("hintBubblePoint")!.LocalPosition, HintOrder)?.ShowHint(HintBubbleType.prop_vacuum, HintDelay);
        SetFree(false);
    }

    void SetFree(bool isFree)
    {
        lockKey?.SetCanTouch(isFree);
        chairVessel.SetVesselCanUse(isFree);
    }

    void OnCleanAPaperScrap()
    {
        if (IsBuried) return;
        HintBubble.Below(Node)?.HideHint();
        AudioManager.Instance.PlaySound(SoundType.collectLtool);
        if (lockKey is { } key) SpawnManager.Instance.CreatEffect(EffectBaseIdType.unlockStar, Node, key.this_Coll2D!.Bounds.Centre.At(key.pos.Z));
        SetFree(true);
    }
}

public class ML_KeyChairSaveEntity(EEntityType type, IEntityBase owner) : BasicSaveEntity(type, owner);

public class ML_KeyChairSaveData : BasicSaveData
{
    [OfThing] public List<bool> paperScrapCleanList = [];
}

/// Only a vacuum cleaner takes it away.
public sealed class ML_PaperScrap : Component, IVacuumSuctionTar
{
    public bool isClean { get; internal set; }
    public Action? onClean;

    public Sprite? spr => Node.Get<Sprite>();
    public Collider? this_Coll2D => Node.Get<Collider>();

    public void ToSuction()
    {
        isClean = true;
        AudioManager.Instance.PlaySound(SoundType.packPaper);
        onClean.Raise();
        Node.IsOn = false;
    }
}
