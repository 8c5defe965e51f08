using Mossmere.Stage;

namespace Mossmere.Game;

/// The prince's right hand. While vines grow over the gate it takes what is given to him anywhere, also at his feet.
public sealed class CA_PrinceSwordHandVessel : CharaHandVessel
{
    public override bool CanInVessel(Goods goods) => RoomBase.Instance is Castle { isUnlockLeftDoor: false }
        ? !isHang && IsOpen && Owner!.Node.Get<Collider>()!.Bounds is var prince && (prince.Contains(goods.pos.Flat()) || prince.Contains(goods.this_Coll2D!.Bounds.Centre))
        : base.CanInVessel(goods);
}
