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
        var floor = PointFromGround(dropPos);
        if (!dropGoods.IsTapped) floor = BeforeFurniture(dropGoods, new(dropPos.X, floor));
        if (MyGlobal.Instance.rightDownRange is { } range) floor = MathF.Max(floor, range.Position.Y);
        dropGoods.SetPosZ(floor);
        HitSth.LayInFront(dropGoods);
        var place = new Vector3(dropPos.X, floor, dropGoods.pos.Z);
        HitSth.Instance.DropAnim_Nomal(dropGoods, dropGoods.Node.Parent?.ToLocal(place) ?? place, null);
    }

    /// What would be hidden behind a piece of furniture lies before it.
    static float BeforeFurniture(Goods goods, Vector2 place)
    {
        const float mostOfIt = 0.8f, before = 0.05f;
        var seen = Bounds.Around(place + new Vector2(0, goods.size.Y / 2), goods.size * mostOfIt);
        foreach (var hit in Hits.At(seen.Centre))
            if (hit.Collider.Bounds is var cover && cover.Contains(seen.Min) && cover.Contains(seen.Max)
                && hit.Node.GetAbove<Goods>() is null && hit.Node.GetAbove<SortGroup>() is { } furniture)
                place.Y = MathF.Min(place.Y, furniture.Node.Position.Y - before);
        return place.Y;
    }
}
