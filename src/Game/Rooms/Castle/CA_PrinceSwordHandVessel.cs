using Mossmere.Stage;

namespace Mossmere.Game;

/// The prince's right hand. While vines grow over the gate it takes what is given to him anywhere.
public sealed class CA_PrinceSwordHandVessel : CharaHandVessel
{
    public override bool CanInVessel(Goods goods) => RoomBase.Instance is Castle { isUnlockLeftDoor: false }
        ? !isHang && IsOpen && Owner!.Node.Get<Collider>()!.Bounds.Contains(goods.pos.Flat())
        : base.CanInVessel(goods);
}
