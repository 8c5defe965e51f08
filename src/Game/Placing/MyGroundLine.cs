using System.Numerics;
using Mossmere.Stage;

namespace Mossmere.Game;

/// The floor: whatever nothing takes falls onto it. A room marks its back edge with a collider named GroundLine.
public sealed class MyGroundLine : SceneSingleton<MyGroundLine>
{
    public const string ObjectName = "GroundLine";

    /// The floor's height below a point; the point's own where there is none. What lies on the very edge lies on the floor.
    public float PointFromGround(Vector3 worldPos)
    {
        const float edge = 0.01f;
        var floors = Hits.Along(new(worldPos.X, worldPos.Y + edge), new(0, -1), isMeant: static node => node.Name == ObjectName);
        return floors is [var floor, ..] ? MathF.Min(worldPos.Y, floor.Point.Y) : worldPos.Y;
    }

    public void DropDown(Goods dropGoods, Vector3 dropPos)
    {
        dropGoods.HangBelow(RoomBase.Instance?.GroundAt(OnFloor(dropPos.Flat()).Y));
        dropGoods.ThisSortingOrder = 0;
        dropGoods.rotateTween = dropGoods.Node.LocalAnglesTo(default, 0.2f);
        var place = Sight.AmongMany(() => RestingPlace(dropGoods, dropPos));
        dropGoods.SetPosZ(place.Z);
        HitSth.LayInFront(dropGoods, place.X);
        place.Z = dropGoods.pos.Z;
        HitSth.Instance.DropAnim_Nomal(dropGoods, dropGoods.Node.Parent?.ToLocal(place) ?? place, null);
        dropGoods.moveY_Tween?.OnComplete(() => BringForward(dropGoods));
    }

    /// Where on the floor a thing comes to lie: in sight, unless it was only tapped there.
    public Vector3 RestingPlace(Goods dropGoods, Vector3 dropPos)
    {
        var place = OnFloor(dropPos.Flat());
        if (!dropGoods.StaysPut)
        {
            // Before the cover there may be a gap between two floors.
            place = OnFloor(BanShi.Instance.BesideHandle(dropGoods, Sight.InSight(dropGoods, place), sinks: 0));
            // The floor may begin further in front there.
            place = OnFloor(BesideOthers(dropGoods, place));
        }
        return place.At(place.Y);
    }

    Vector2 OnFloor(Vector2 place) => place with { Y = MathF.Max(PointFromGround(place.At(0)), MyGlobal.Instance.rightDownRange?.Position.Y ?? float.NegativeInfinity) };

    /// Unless something would hide it there. depth = that of what floats.
    public Vector2 BesideOthers(Goods goods, Vector2 place, float? depth = null)
    {
        if (MyGlobal.Instance is not { leftRange.Position.X: var left, rightDownRange.Position.X: var right } || goods.Node.Parent is not { } floor) return place;
        var (half, origin) = (goods.size.X / 2, floor.Position.Flat());
        var (least, most) = (left + half - origin.X, right - half - origin.X);
        if (goods.HasFace) return origin + HitSth.BesideFaces(goods, place - origin, least, most, there => RestAt(origin + there) - origin, isLine: false, depth).Place;
        return place with { X = origin.X + HitSth.Beside(goods, place - origin, floor.GetOfChildren<Goods>(), least, most, x => IsSeenAt(place with { X = origin.X + x })) };

        bool IsSeenAt(Vector2 there) => Sight.IsSeenAt(goods, there, depth ?? there.Y);

        // Before what would hide him.
        Vector2? RestAt(Vector2 there)
        {
            const float beyond = 0.3f;
            if (depth is not null) return IsSeenAt(there) ? there : null;
            var rest = OnFloor(there);
            if (MathF.Abs(rest.Y - there.Y) > beyond) return null;
            var seen = Sight.InSight(goods, rest);
            return seen.X == there.X ? seen : null;
        }
    }

    /// Small things that a bigger one came to stand before hop out to where they are seen.
    public void BringForward(Goods cover)
    {
        if (Sight.LiesFree(cover)) BringForward(cover.Node);
    }

    public void BringForward(Node cover)
    {
        var pictures = cover.GetAllBelow<Drawable>();
        bool IsHidden(Goods small) => small.canTouch && small.this_Coll2D is { Bounds: var box } && pictures.Exists(picture => picture.Bounds.Overlaps(box))
            && Sight.LiesFree(small) && Sight.CoverOf(small, small.pos.Flat(), small.pos.Z) == cover;
        Sight.AmongMany(() => RoomBase.Instance!.GroundPar.GetOfChildren<Goods>().Where(IsHidden).ToList()).ForEach(HopOut);
    }

    /// Something that came back to its first place, where somebody stands before it now.
    public static void ComeForward(Goods back)
    {
        if (back.canTouch && Sight.LiesFree(back) && Sight.CoverOf(back, back.pos.Flat(), back.pos.Z)?.Get<Goods>() is not null) HopOut(back);
    }

    public static void HopOut(Goods small)
    {
        small.IsTapped = false;
        small.DropInGroundLine(small.pos.Flat());
    }
}
