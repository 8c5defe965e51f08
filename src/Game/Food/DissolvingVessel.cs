namespace Mossmere.Game;

/// Fire and soup: what goes in is gone. So they take only food, what comes back afterwards and what would not outlast the visit, that nothing a child loves is lost.
/// Nothing is ever saved in them, not even what is still falling in.
public abstract class DissolvingVessel : Vessel
{
    protected DissolvingVessel() => (Mytitle, pointCount) = (_MyTitleEnum.trash, 1);

    public override void InitAll()
    {
        base.InitAll();
        EventManager.Instance.Register(EventID.SaveRoomData_BeforeB, TrashAll);
    }

    public override bool CanInVessel(Goods goods) => goods.CanInTrash() && goods.Node.GetAllBelow<Goods>(inactiveToo: true).TrueForAll(IsNoLoss) && base.CanInVessel(goods);

    /// There are diamonds in a present.
    static bool IsNoLoss(Goods part) => part.ComesBack || part is Food || !part.saveEntity.canBeSaved && part is not GiftCtrl;
}
