using Mossmere.Stage;

namespace Mossmere.Game;

/// A treasure box. Light bursts out of it when its key turns.
public class Ho_TreasureBox : KeyShelf
{
    /// The child of this name if none is named.
    public Node? effPoint;
    public string unlock_analyticsStr = "", open_analyticsStr = "";
    /// A slab that lies in here glitters as long as the box is open.
    public Vessel? shelfVessel;

    public override void InitAll()
    {
        base.InitAll();
        effPoint ??= Node.Child("effPoint");
    }

    protected override bool OnUnlock(Goods key)
    {
        if (unlock_analyticsStr != "") MyAnalytics.LogEvent(unlock_analyticsStr);
        if (effPoint is not null)
        {
            SpawnManager.Instance.CreateObject_Temp(MyConst.ML_potLightAnim, effPoint, effPoint.Position);
            AudioManager.Instance.PlaySound(SoundType.unlockTreasure);
        }
        return base.OnUnlock(key);
    }

    protected override void OnOpenCloseShelf(bool isOpen)
    {
        if (isOpen && open_analyticsStr != "") MyAnalytics.LogEvent(open_analyticsStr);
        base.OnOpenCloseShelf(isOpen);
        MudSlab.ShowStarHints(shelfVessel, isOpen, 0.1f);
    }
}

public class Ho_TreasureBoxSaveEntity(EEntityType type, IEntityBase owner) : OpenCloseShelfSaveEntity(type, owner);

public class Ho_TreasureBoxSaveData : OpenCloseShelfSaveData
{
    [OfThing(nameof(KeyShelf.IsUnlocked))] public bool wasUnlock;
}
