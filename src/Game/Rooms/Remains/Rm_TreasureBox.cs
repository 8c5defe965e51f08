using Mossmere.Stage;

namespace Mossmere.Game;

/// A box that is carried about. As it opens, the place where a finger takes it changes with it, and a slab inside sparkles.
public sealed class Rm_TreasureBox : Toys
{
    const float SparkDelay = 0.1f;

    /// The inside of the box.
    public Vessel shelfVessel = null!;

    Collider closedDragColl = null!, openedDragColl = null!;
    OpenCloseShelf openCloseShelf = null!;

    bool isOpen { get => openCloseShelf.isOpened; set => openCloseShelf.isOpened = value; }

    public override void InitAll()
    {
        base.InitAll();
        var shapes = Node.GetAll<Collider>();
        (closedDragColl, openedDragColl) = (shapes[0], shapes[1]);
        openCloseShelf = Node.Get<OpenCloseShelf>()!;
        openCloseShelf.onOpenCloseShelf += OnOpenCloseShelf;
        OnOpenCloseShelf(isOpen);
    }

    public override void Init_DoneData()
    {
        base.Init_DoneData();
        openCloseShelf.Init_DoneData();
    }

    void OnOpenCloseShelf(bool isOpen)
    {
        (closedDragColl.IsOn, openedDragColl.IsOn) = (!isOpen, isOpen);
        this_Coll2D = isOpen ? openedDragColl : closedDragColl;
        MudSlab.ShowStarHints(shelfVessel, isOpen, SparkDelay);
    }
}

public class Rm_TreasureBoxSaveEntity(EEntityType type, IEntityBase owner) : GoodsSaveEntity(type, owner);

public class Rm_TreasureBoxSaveData : GoodsSaveData
{
    [OfThing] public bool isOpen;
}
