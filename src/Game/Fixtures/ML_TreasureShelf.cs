namespace Mossmere.Game;

/// The hidden compartment beside the house that stands on its roof. Once unlocked it opens and shuts like any other.
public sealed class ML_TreasureShelf : KeyShelf
{
    protected override bool OnUnlock(Goods key)
    {
        AudioManager.Instance.PlaySound(SoundType.unlockRightDoor);
        return base.OnUnlock(key);
    }

    protected override void OnOpenCloseShelf(bool isOpen)
    {
        if (isOpen) MyAnalytics.LogEvent("打开颠倒门暗格的次数");
        base.OnOpenCloseShelf(isOpen);
    }
}

public class ML_TreasureShelfSaveEntity(EEntityType type, IEntityBase owner) : OpenCloseShelfSaveEntity(type, owner);

public class ML_TreasureShelfSaveData : OpenCloseShelfSaveData
{
    [OfThing(nameof(KeyShelf.IsUnlocked))] public bool wasOpened;
}
