using Mossmere.Stage;

namespace Mossmere.Game;

/// A cage or glass case: what is inside is always seen, but can be reached only while it is open.
public class OpenCloseShelf_Coll : TwoLooks
{
    public SoundType openShifSound = SoundType.none, closeShifSound = SoundType.none;
    /// What is inside hangs here; the child "Stuff" if none is named.
    public Node? stuffPar;

    protected override SoundType SoundOf(bool isOpening) => isOpening ? openShifSound : closeShifSound;

    public override void InitAll()
    {
        stuffPar ??= Node.FindChild("Stuff");
        base.InitAll();
    }

    protected override void OnChanged()
    {
        foreach (var item in stuffPar?.GetAllBelow<TouchItem>() ?? []) item.SetCanTouch(isOpened);
        foreach (var vessel in stuffPar?.GetAllBelow<Vessel>() ?? []) vessel.SetVesselCanUse(isOpened);
    }
}

public class OpenCloseShelf_CollSaveEntity(EEntityType type, IEntityBase owner) : BasicSaveEntity(type, owner);

public class OpenCloseShelf_CollSaveData : TwoLooksSaveData;
