namespace Mossmere.Game;

/// A cupboard, box or door. What lies inside hangs below its child "Opened" and is hidden with it.
public class OpenCloseShelf : TwoLooks
{
    public SoundType openShlf_Sound = SoundType.none, closeShlf_Sound = SoundType.none;

    protected override SoundType SoundOf(bool isOpening) => isOpening ? openShlf_Sound : closeShlf_Sound;
}

public class OpenCloseShelfSaveEntity(EEntityType type, IEntityBase owner) : BasicSaveEntity(type, owner);

public class OpenCloseShelfSaveData : TwoLooksSaveData;
