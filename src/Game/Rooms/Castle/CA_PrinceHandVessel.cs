/*
 * Takes a single vine sword and hangs it below handStuffParent. HowDoInVessel glides a sword into
 * place by its grip, while InitInVessel puts one back with the offset it already had.
 */
using System.Numerics;
using Mossmere.Stage;

namespace Mossmere.Game;

/// Holds a vine sword by its grip.
[NeedsChild("HandStuffParent")]
public sealed class CA_PrinceHandVessel : Vessel, IAwaits
{
    public CA_PrinceHandVessel() => (Mytitle, maxCount, onlyInclude) = (_MyTitleEnum.shelf, 1, true);

    Node handStuffParent => field ??= Node.Child("HandStuffParent")!;

    public override bool CanInVessel(Goods goods) => goods is CA_CirrusSword && base.CanInVessel(goods);

    public override void HowDoInVessel(Goods goods, Vector3 dropPos)
    {
        goods.HangBelow(handStuffParent);
        // Moves the grip onto the parent's origin: at scale 1, a HandPoint at (0.2, -1, 0) sends
        // the sword to (-0.2, 1, 0).
        goods.move_Tween = goods.Node.LocalMoveTo(-goods.Node.Child("HandPoint")!.LocalPosition, 0.2f);
        goods.rotateTween = goods.Node.LocalAnglesTo(default, 0.2f);
    }

    public override bool InitInVessel(Goods goods)
    {
        if (!base.InitInVessel(goods)) return false;
        var (place, angle) = (goods.localPos, goods.localAngle);
        goods.Node.SetParent(handStuffParent);
        (goods.localPos, goods.localAngle) = (place, angle);
        return true;
    }
}
