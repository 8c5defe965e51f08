using System.Numerics;
using Mossmere.Stage;

namespace Mossmere.Game;

/// Hangs by a point of its own.
public interface ICustomOrigin
{
    Node OriginPoint { get; }
    /// The kind of hook it fits.
    _MyTitleEnum specialVesselType { get; }
}

/// A hook for things that have a point to be hung by.
public class CustomPointSpecialVessel : Vessel
{
    public CustomPointSpecialVessel() => (Mytitle, putInEase) = (_MyTitleEnum.hangCooker, Ease.Unset);

    public bool CanInVessel(ICustomOrigin customOrigin) =>
        customOrigin is Goods goods && customOrigin.specialVesselType == Mytitle && HasRoomFor(goods);

    public override void HowDoInVessel(Goods goods, Vector3 dropPos)
    {
        var end = GetEndPosInVessel(goods, dropPos);
        if (goods is ICustomOrigin { OriginPoint: var origin }) end -= origin.LocalPosition.Flat().At(0);
        end = HitSth.SortingGoods(this, end, goods);
        if (putInEase == Ease.Unset) return;
        goods.moveX_Tween = goods.Node.LocalMoveXTo(end.X, 0.2f);
        goods.moveY_Tween = goods.Node.LocalMoveYTo(end.Y, 0.2f);
    }
}

/// A toy that can be hung on a hook by its child "originPoint".
[NeedsChild("originPoint")]
public class Toy_CustomPointHitSpecial : Toys, ICustomOrigin
{
    public _MyTitleEnum _specialVesselType = _MyTitleEnum.hangCooker;

    public _MyTitleEnum specialVesselType => _specialVesselType;
    public Node OriginPoint => field ??= Node.FindChild("originPoint")!;

    /// A hook around that point takes it, or the first one below it; else it falls like anything.
    public override void HitVessel()
    {
        var point = MyGlobal.Instance.Fit_InScene(this, OriginPoint.Position);
        var floor = point.Y - MyGroundLine.Instance.PointFromGround(point.At(0));
        foreach (var hit in Hits.Along(point, new(0, -1)))
            if (hit.Node.Get<CustomPointSpecialVessel>() is { IsOn: true } hook && (hit.Distance < 0.01f || hit.Distance < floor && !hook.onlyInclude) && CanHangOn(hook))
            {
                hook.InVessel(this);
                return;
            }
        base.HitVessel();
    }

    bool CanHangOn(CustomPointSpecialVessel hook) => !wasInVessels.Contains(hook) && !hook.Node.IsInside(Node) && hook.CanInVessel((ICustomOrigin)this);
}
