using System.Numerics;
using Mossmere.Stage;

namespace Mossmere.Game;

/// The dragon restaurant. Its little dragons beg whoever sits at the table, and guard the treasures until each had what it wants.
[NeedsChild("treasureLand")]
public sealed class DragonRestaurant : RoomBase
{
    /// The colours of the paper that food to take away is wrapped in.
    public enum PackPaperType { blue, yellow }

    Node treasureLand = null!;

    public List<DR_DragonBaby> dragonBabies { get; } = [];
    public List<DR_FoodChair> foodChairs { get; } = [];

    /// The last of them has had what it wants.
    public Action? onFulfillAllDragons;
    public Action<DR_DragonLockedBtn>? onTryMoveLockBtn;
    public Action<DR_FoodChair>? onCharaSitInChair, onCharaSitOutChair;

    bool AreAllFulfilled => dragonBabies.TrueForAll(baby => baby.isFulfillWander);

    public override void InitAll()
    {
        base.InitAll();
        treasureLand = Node.FindChild("treasureLand")!;
        EventManager.Instance.Register(EventID.Init_Done, Init_Done);
    }

    public void Init_Done()
    {
        if (AreAllFulfilled) return;
        var treasures = treasureLand.GetAllBelow<IEntityBase>();
        foreach (var kind in new[] { MyConst.DR_treasureBox, MyConst.seed_egg })
            if (treasures.Find(thing => thing.saveEntity.id.IsSameBaseId(kind)) is { } treasure) Lock(treasure.Node);
    }

    void Lock(Node treasure) =>
        (SpawnManager.Instance.CreateObject_Temp(MyConst.DR_dragonLockBtn, treasure, treasure.Position - new Vector3(0, 0, 0.1f))?.entityBase as DR_DragonLockedBtn)?.Init(this, treasure);

    public void FulfillADragon()
    {
        if (AreAllFulfilled) onFulfillAllDragons.Raise();
    }
}
