using System.Numerics;
using Mossmere.Stage;

namespace Mossmere.Game;

/// Hands everything on: to its target, else to whatever lies at the end point, else to the floor.
public class EndToTargetVessel : Vessel
{
    public Vessel? targetVessel;
    /// What the target does not take may fall into another container.
    public bool isReInVessel;

    public EndToTargetVessel() => (ObjInVessel, onlyInclude, putInEase) = (false, true, Ease.Unset);

    public override bool IsPassThrough => true;

    public override void HowDoInVessel(Goods goods, Vector3 dropPos)
    {
        var end = Node.ToWorld(GetEndPosInVessel(goods, dropPos));
        goods.OutVessel(false);
        if (targetVessel?.CanInVessel(goods) == true) targetVessel.InVessel(goods, end);
        else if (isReInVessel) goods.HitVessel(end.Flat());
        else goods.DropInGroundLine(end.Flat());
    }
}

/// The same on a miniature board.
public class EndToTargetMiniPlayVessel : MiniPlayVessel
{
    public Vessel? targetVessel;

    public EndToTargetMiniPlayVessel() => putInEase = Ease.Unset;

    public override bool IsPassThrough => true;

    public override void HowDoInVessel(Goods goods, Vector3 dropPos)
    {
        var end = GetEndPosInVessel(goods, dropPos) + pos;
        goods.OutVessel(false);
        if (targetVessel?.CanInVessel(goods) == true) targetVessel.InVessel(goods, end);
        else goods.DropInGroundLine(goods.pos.Flat());
    }
}
