using System.Numerics;
using Mossmere.Stage;

namespace Mossmere.Game;

/// Whoever reaches for it has a new thing in hand; it stays where it is.
public class DragToCreateSth : TouchItem, IEntityBase, ISortingOrder
{
    BaseSaveEntity? _saveEntity;

    /// A thing that can be carried.
    public int toCreate_BaseId;
    public Action? onCreateSth;

    public DragToCreateSth() => canMove = true;

    public virtual BaseSaveEntity saveEntity => _saveEntity ??= SaveUtils.GetTypeEntity(this);

    public int ThisSortingOrder { get => Node.GetSortingOrder() ?? 0; set => Node.SetSortingOrder(value); }

    public virtual void InitAll() { }
    public virtual void InitCycle() { }
    public virtual void Init_DoneData() { }
    public virtual void OnCollect() { }
    public virtual void OnDele() { }

    public override void OnTouchDragMoving(Vector3 posW) { }

    protected override void OnFirstFrame() => MyOnTouchDown += ToCreateSth;

    public virtual void ToCreateSth()
    {
        if (HandOut(toCreate_BaseId) is not null) onCreateSth.Raise();
    }
}

public class DragToCreateSthSaveEntity(EEntityType type, IEntityBase owner) : BaseSaveEntity(type, owner);

public class DragToCreateSthSaveData : BasicSaveData
{
    [OfThing(IsAsMade = true)] public int toCreate_BaseId;
}
