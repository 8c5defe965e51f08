using System.Numerics;
using Mossmere.Stage;

namespace Mossmere.Game;

/// A place at the table. It tells the little dragons who comes and goes.
public sealed class DR_FoodChair : BasicEntity
{
    /// They beg from its left side.
    public bool isLeftChair;

    DragonRestaurant? dragonRestaurant;

    public Chair chairVessel { get; private set; } = null!;

    bool HasGuest => chairVessel.childGoodss.Exists(guest => guest is IHumanSize);

    public override void InitAll()
    {
        base.InitAll();
        chairVessel = Node.GetBelow<Chair>()!;
        chairVessel.onChildAddedFin += OnCharaAddFin;
        chairVessel.onChildRemoved += OnCharaRemoved;
        EventManager.Instance.Register(EventID.Init_Done, Init_Done);
    }

    public override void Init_DoneData()
    {
        base.Init_DoneData();
        dragonRestaurant = RoomBase.Instance as DragonRestaurant;
        dragonRestaurant?.foodChairs.Add(this);
    }

    public void Init_Done()
    {
        if (HasGuest) dragonRestaurant?.onCharaSitInChair.Raise(this);
    }

    void OnCharaAddFin(Goods goods)
    {
        if (goods is IHumanSize) dragonRestaurant?.onCharaSitInChair.Raise(this);
    }

    void OnCharaRemoved(Goods goods)
    {
        if (!HasGuest) dragonRestaurant?.onCharaSitOutChair.Raise(this);
    }
}

public class DR_FoodChairSaveEntity(EEntityType type, IEntityBase owner) : BasicSaveEntity(type, owner);

public class DR_FoodChairSaveData : BasicSaveData
{
    [OfThing(IsAsMade = true)] public bool isLeftChair;
}

/// A place at the table where the chair is still to be found. Whoever is let go there sits down on the nearest free one.
public sealed class DR_MissingChair : Vessel
{
    public DR_MissingChair() => (Mytitle, onlyInclude) = (_MyTitleEnum.chair, true);

    public override bool IsPassThrough => true;

    Chair? NearestFree => (RoomBase.Instance as DragonRestaurant)?.foodChairs
        .Select(chair => chair.chairVessel).Where(seat => seat.IsActive && seat.childGoodss.Count == 0).NearestTo(pos);

    public override bool CanInVessel(Goods goods) => goods is IHumanSize && NearestFree?.CanInVessel(goods) == true;

    public override void InVessel(Goods goods, Vector3 dropPos) => NearestFree!.InVessel(goods, dropPos);
}
