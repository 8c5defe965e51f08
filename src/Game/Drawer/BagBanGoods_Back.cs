using Mossmere.Stage;

namespace Mossmere.Game;

/// Travels with the child: when its room is left it goes back into the drawer, and a point marks where it stood.
public class BagBanGoods_Back : BagBanGoods
{
    /// Whoever is carried by one that travels goes along with it.
    public virtual bool CanBackBan()
    {
        if (!saveEntity.canBeSaved || saveEntity.saveData is BagBanGoods_BackSaveData { isNeedBackBan: false }) return false;
        for (var above = Node.Parent; above is not null; above = above.Parent)
            if (above.Get<BagBanGoods_Back>() is { } carrier) return !carrier.CanBackBan();
        return true;
    }

    /// Or it stays in its room, with all that it carries.
    public void SetTravels(bool travels)
    {
        foreach (var traveller in Node.GetAllBelow<BagBanGoods_Back>(inactiveToo: true)) ((BagBanGoods_BackSaveData)traveller.saveEntity.saveData).isNeedBackBan = travels;
    }

    public override void SaveRoomData_Before()
    {
        base.SaveRoomData_Before();
        if (BanShi.IsThere && !IsInTab && CanBackBan()) SwitchRoomReturnBan();
    }

    public virtual void SwitchRoomReturnBan()
    {
        (parentVessel as IVessel_LoadScene)?.BackBan(this);
        if (SpawnManager.Instance.CreateObject(MyConst.returnGoodsPoint, Node.Parent, Node.Position)?.entityBase is ReturnGoodsPoint point) point.SetData(this);
        BanShi.Instance.bagBanVessel.PutInBagBan(this);
    }
}

public class BagBanGoods_BackSaveEntity(EEntityType type, IEntityBase owner) : BagBanGoodsSaveEntity(type, owner);

public class BagBanGoods_BackSaveData : BagBanGoodsSaveData
{
    /// False for what belongs to its room.
    public bool isNeedBackBan = true;
}
