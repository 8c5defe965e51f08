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

    public override Vector3 GetEndPosInVessel(Goods goods, Vector3 dropPos) =>
        base.GetEndPosInVessel(goods, dropPos) - ((goods as ICustomOrigin)?.OriginPoint.LocalPosition.Flat() ?? default).At(0);
}

/// A toy that can be hung on a hook by its child "originPoint".
[NeedsChild("originPoint")]
public class Toy_CustomPointHitSpecial : Toys, ICustomOrigin
{
    public _MyTitleEnum _specialVesselType = _MyTitleEnum.hangCooker;

    public _MyTitleEnum specialVesselType => _specialVesselType;
    public Node OriginPoint => field ??= Node.FindChild("originPoint")!;

    /// A hook around that point takes it, or the first one below it; else it falls like anything.
    public override void HitVessel(Vector2 rayOrigin)
    {
        var point = MyGlobal.Instance.Fit_InScene(this, (rayOrigin + (OriginPoint.Position - pos).Flat()).At(0));
        var floor = point.Y - MyGroundLine.Instance.PointFromGround(point.At(0));
        foreach (var hit in Hits.Along(point, new(0, -1)))
            if (hit.Node.Get<CustomPointSpecialVessel>() is { IsOn: true } hook && (hit.Distance < 0.01f || hit.Distance < floor && !hook.onlyInclude) && CanHangOn(hook))
            {
                hook.InVessel(this);
                return;
            }
        base.HitVessel(rayOrigin);
    }

    bool CanHangOn(CustomPointSpecialVessel hook) => !wasInVessels.Contains(hook) && !hook.Node.IsInside(Node) && hook.CanInVessel((ICustomOrigin)this);
}
