using Mossmere.Stage;

namespace Mossmere.Game;

/// The treasure of the beach: a chest that can be carried about. Its lid is a shelf with a lock.
[NeedsComponent(typeof(Ho_TreasureBox))]
public sealed class MB_TreasureBox : Toys
{
    Ho_TreasureBox openCloseShelf = null!;

    bool isOpen { get => openCloseShelf.isOpened; set => openCloseShelf.isOpened = value; }
    bool wasOpened { get => openCloseShelf.IsUnlocked; set => openCloseShelf.IsUnlocked = openCloseShelf.canUse = value; }

    public override void InitAll()
    {
        base.InitAll();
        openCloseShelf = Node.GetBelow<Ho_TreasureBox>()!;
    }

    public override void Init_DoneData()
    {
        base.Init_DoneData();
        openCloseShelf.Init_DoneData();
    }
}

public class MB_TreasureBoxSaveEntity(EEntityType type, IEntityBase owner) : GoodsSaveEntity(type, owner);

public class MB_TreasureBoxSaveData : GoodsSaveData
{
    [OfThing] public bool wasOpened, isOpen;
}
