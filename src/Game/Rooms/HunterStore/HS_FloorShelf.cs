using Mossmere.Stage;

namespace Mossmere.Game;

/// A compartment in the floor. A stone in the slot of its lid is used up and opens it; from then on it opens and shuts like any other.
/// What lies on the lid falls off when it opens.
[NeedsChild("Closed/oreVessel"), NeedsChild("groVessel")]
public sealed class HS_FloorShelf : OpenCloseShelf
{
    public bool wasUnlocked;
    /// Asks for a stone as long as the slot waits for one.
    public OreStoreVesselVoice? oreStoneVoiceBtn;

    Vessel oreVessel = null!, groundVessel = null!;
    MyCollButton closedBtn = null!;
    IDisposable? _pending;

    public override void InitAll()
    {
        base.InitAll();
        (oreVessel, groundVessel) = (Node.Part<Vessel>("Closed/oreVessel"), Node.Part<Vessel>("groVessel"));
        closedBtn = closed_Obj!.Get<MyCollButton>()!;
        oreVessel.onChildAdded += OnAddOreStone;
        oreVessel.onChildAddedFin += OnAddOreStoneFin;
        onOpenCloseShelf += OnOpenCloseShelf;
    }

    public override void Init_DoneData()
    {
        base.Init_DoneData();
        ShowLock();
    }

    void ShowLock()
    {
        (oreVessel.Node.IsOn, closedBtn.canClick) = (!wasUnlocked, wasUnlocked);
        oreStoneVoiceBtn?.canPlayVoice = !wasUnlocked;
    }

    /// Whoever leaves while it falls in has paid, too.
    void OnAddOreStone(Goods stone)
    {
        stone.SetCanTouch(false);
        _pending = FinishNow.Register(() => OnAddOreStoneFin(stone));
    }

    void OnAddOreStoneFin(Goods stone)
    {
        _pending?.Dispose();
        if (wasUnlocked) return;
        stone.CountUse();
        stone.InTrash();
        wasUnlocked = true;
        ChangeState(true, false);
        SpawnManager.Instance.CreatEffect(EffectBaseIdType.openGiftStar, MyGlobal.Instance.activeRoom_Tf, closed_Obj!.Position);
        ShowLock();
    }

    void OnOpenCloseShelf(bool isOpen)
    {
        groundVessel.SetVesselCanUse(!isOpen);
        if (!isOpen) return;
        MyAnalytics.LogEvent("打开火漆格的次数");
        groundVessel.DropAll();
    }
}

public class HS_FloorShelfSaveEntity(EEntityType type, IEntityBase owner) : OpenCloseShelfSaveEntity(type, owner);

public class HS_FloorShelfSaveData : OpenCloseShelfSaveData
{
    [OfThing] public bool wasUnlocked;
}
