namespace Mossmere.Game;

/// Fire and soup: whatever may be thrown away goes in, and is gone. Nothing is ever saved in it, not even what is still falling into it.
public abstract class DissolvingVessel : Vessel
{
    protected DissolvingVessel() => (Mytitle, pointCount) = (_MyTitleEnum.trash, 1);

    public override void InitAll()
    {
        base.InitAll();
        EventManager.Instance.Register(EventID.SaveRoomData_BeforeB, TrashAll);
    }

    public override bool CanInVessel(Goods goods) => goods.CanInTrash() && base.CanInVessel(goods);
}
