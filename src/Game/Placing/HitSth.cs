using System.Numerics;
using Mossmere.Stage;

namespace Mossmere.Game;

/// Decides where a thing goes that was let go. The whole way:
/// First what waits for it (IAwaits), then the figures in reach (HitCharaVessel); somebody sits or lies down where a seat or bed is (RestingPlace).
/// Else into the room (Fit_InScene), to the container around or below, past the drawer's handle (BesideHandle).
/// In a container: OnFloor, BesideFaces or Beside, MoveUp. On the floor: InSight, BesideOthers.
/// LayInFront gives the depth; after the fall BringForward frees what is hidden now.
/// MakeRoom lets those step aside whom the newcomer hides, or who hide him.
public sealed partial class HitSth : SceneSingleton<HitSth>
{
    /// How near a thing must come to a part of the body.
    public static readonly IReadOnlyDictionary<_MyTitleEnum, float> hitCharaVesselDis = new Dictionary<_MyTitleEnum, float>
    {
        [_MyTitleEnum.characters_Tou] = 0.9f,
        [_MyTitleEnum.character_Mouth] = 0.7f,
        [_MyTitleEnum.characters_body] = 0.7f,
        [_MyTitleEnum.characters_hand] = 0.6f,
        [_MyTitleEnum.characters_Wing] = 1,
    };

    /// Offers a thing to the figures in reach, the frontmost first.
    public CharaInsideVessel? HitCharaVessel(Goods goods) => HitCharaVessel(goods, goods.hitCharaTitles);

    public CharaInsideVessel? HitCharaVessel(Goods goods, List<_MyTitleEnum> charaVesselTypes)
    {
        if (charaVesselTypes.Exists(kind => !hitCharaVesselDis.ContainsKey(kind))) Log.Error("charaVesselTypes 含有除小人容器外其他容器");
        foreach (var owner in MyGlobal.charaInsideVesselPars.Where(owner => MayTake(owner, goods)).OrderBy(owner => ((Component)owner).Node.Position.Z).ToList())
            foreach (var kind in charaVesselTypes)
                foreach (var vessel in owner.childCharaVesselDic.GetValueOrDefault(kind) ?? [])
                {
                    if (!vessel.Node.IsActive || vessel.Node.IsInside(goods.Node) || !vessel.CanInVessel(goods)) continue;
                    vessel.InVessel(goods);
                    MakeRoom(goods);
                    return vessel;
                }
        return null;
    }

    /// A display figure reaches for nothing that is only tapped beside it, but keeps what it has.
    static bool MayTake(ICharaInsideVesselPar owner, Goods goods) =>
        owner is Goods || !goods.IsTapped || goods.TakenFrom?.Node.IsInside(((Component)owner).Node) == true;

    /// Lets a thing fall from a point: into a container around the point, else into the first one below it above the floor, else to the floor.
    public void Drop(Goods goods, Vector2 rayOrigin)
    {
        Log.Info($"HitVessel: {goods.Node.Name}   {goods.saveEntity.id.baseId}_{goods.saveEntity.id.insId}");
        var point = MyGlobal.Instance.Fit_InScene(goods, rayOrigin.At(0));
        var vessel = FindVessel(goods, point);
        // On a board or in the sea it rises to where that is.
        var rest = vessel is { pointCount: 1 or 2 } ? vessel.Node.Children[0].Position.Y : point.Y;
        point.X = BanShi.Instance.BesideHandle(goods, point with { Y = rest }, sinks: vessel?.Sinks(goods) ?? 0).X;
        if (vessel is not null) vessel.InVessel(goods, point.At(0));
        else goods.DropInGroundLine(point);
    }

    static Vessel? FindVessel(Goods goods, Vector2 point)
    {
        const float touching = 0.01f;
        var hits = Hits.Along(point, new(0, -1));
        var floor = point.Y - MyGroundLine.Instance.PointFromGround(point.At(0));
        var fitting = hits.Select(hit => (Vessel: hit.Node.Get<Vessel>(), hit.Distance))
            .Where(hit => hit.Vessel is { IsOn: true } vessel && !goods.wasInVessels.Contains(vessel) && vessel.CanInVessel(goods) && !vessel.Node.IsInside(goods.Node)).ToList();
        var around = fitting.Where(hit => hit.Distance < touching).Select(hit => hit.Vessel!).OrderByDescending(vessel => vessel.Mytitle).ToList();
        if (around is [var top, ..])
            return around.Skip(1).FirstOrDefault(inner => !inner.IsPassThrough && inner.Node.IsInside(top.Node)) ?? top;
        return fitting.FirstOrDefault(hit => hit.Distance >= touching && hit.Distance < floor && !hit.Vessel!.onlyInclude).Vessel;
    }

    /// The seat or bed in front at a point that would take a figure. Well below where one sits or lies is before it, not on it.
    public static Vessel? RestingPlace(Goods figure, Vector2 point)
    {
        const float before = 0.8f;
        return Hits.At(point).Select(hit => hit.Node.Get<Vessel>()).FirstOrDefault(place =>
            place is { IsOn: true, Mytitle: _MyTitleEnum.chair or _MyTitleEnum.humanSize, Node.Children: [var rest, ..] }
            && rest.Position.Y - before < point.Y && place.CanInVessel(figure));
    }

    /// Sets down again what a figure gave up.
    public void LastTfReInVessel(Goods goods, Vector2 dropPos)
    {
        goods.HangBelow(MyGlobal.Instance.activeRoom_Tf);
        goods.ThisSortingOrder = 0;
        goods.rotateTween = goods.Node.LocalTurnTo(0, 0.2f);
        goods.scaleTween = goods.Node.ScaleTo(goods.defScale, 0.2f);
        goods.HitVessel(dropPos);
    }
}
