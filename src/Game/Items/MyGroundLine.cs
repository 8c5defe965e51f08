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
        foreach (var hit in Hits.Along(new(worldPos.X, worldPos.Y + edge), new(0, -1)))
            if (hit.Node.Name == ObjectName) return MathF.Min(worldPos.Y, hit.Point.Y);
        return worldPos.Y;
    }

    public void DropDown(Goods dropGoods) => DropDown(dropGoods, dropGoods.pos);

    public void DropDown(Goods dropGoods, Vector3 dropPos)
    {
        dropGoods.HangBelow(RoomBase.Instance?.GroundPar);
        dropGoods.ThisSortingOrder = 0;
        dropGoods.rotateTween = dropGoods.Node.LocalAnglesTo(default, 0.2f);
        var place = RestingPlace(dropGoods, dropPos);
        dropGoods.SetPosZ(place.Z);
        HitSth.LayInFront(dropGoods, dropPos.X);
        place.Z = dropGoods.pos.Z;
        HitSth.Instance.DropAnim_Nomal(dropGoods, dropGoods.Node.Parent?.ToLocal(place) ?? place, null);
        dropGoods.moveY_Tween?.OnComplete(() => BringForward(dropGoods));
    }

    /// Where on the floor a thing comes to lie.
    public Vector3 RestingPlace(Goods dropGoods, Vector3 dropPos)
    {
        var floor = PointFromGround(dropPos);
        // Before the cover there may be a gap between two floors.
        if (!dropGoods.IsTapped) floor = PointFromGround(new(dropPos.X, InSight(dropGoods, new(dropPos.X, floor)), 0));
        if (MyGlobal.Instance.rightDownRange is { } range) floor = MathF.Max(floor, range.Position.Y);
        return new(dropPos.X, floor, floor);
    }

    /// What would be hidden behind furniture or a bigger thing lies before it.
    static float InSight(Goods goods, Vector2 place)
    {
        const float before = 0.05f;
        foreach (var hit in Hits.At(place + new Vector2(0, goods.size.Y / 2)))
            if (IsHidden(goods, place, hit.Collider.Bounds) && CoverOf(hit.Node, goods) is { } cover)
                place.Y = MathF.Min(place.Y, cover.Position.Y - before);
        return place.Y;
    }

    /// Most of it is.
    static bool IsHidden(Goods goods, Vector2 place, Bounds cover)
    {
        const float most = 0.64f;
        var box = Bounds.Around(place + new Vector2(0, goods.size.Y / 2), goods.size);
        var covered = Vector2.Max(default, Vector2.Min(box.Max, cover.Max) - Vector2.Max(box.Min, cover.Min));
        return covered.X * covered.Y > most * goods.size.X * goods.size.Y;
    }

    static Node? CoverOf(Node node, Goods hidden) => node.GetAbove<Goods>() is { } other
        ? LiesHere(other) && HitSth.IsSmaller(hidden, other) ? other.Node : null
        : node.GetAbove<SortGroup>()?.Node;

    static bool LiesHere(Goods goods) => goods.FingerID < 0 && (goods.parentVessel?.IsFloor ?? goods.Node.Parent == RoomBase.Instance?.GroundPar);

    /// Small things that a bigger one came to stand before hop out to its front.
    public void BringForward(Goods cover)
    {
        if (!LiesHere(cover) || cover.this_Coll2D is not { } shape) return;
        foreach (var small in RoomBase.Instance!.GroundPar.Children.Select(node => node.Get<Goods>()).OfType<Goods>().ToList())
            if (small.canTouch && LiesHere(small) && HitSth.IsSmaller(small, cover) && small.pos.Z > cover.pos.Z && IsHidden(small, small.pos.Flat(), shape.Bounds))
            {
                small.IsTapped = false;
                small.DropInGroundLine(small.pos.Flat());
            }
    }
}
