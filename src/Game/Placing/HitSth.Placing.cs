using System.Numerics;
using Mossmere.Stage;

namespace Mossmere.Game;

/// Where in a container a thing comes to lie, and how it gets there.
public sealed partial class HitSth
{
    const float Margin = 0.01f;
    /// So near to one another in depth, who is in front can be chosen.
    public const float SameDepth = 0.0025f;
    /// The part of a bouncing fall after which the thing first touches the ground.
    const float FirstBounce = 0.36f;

    /// In the container's own units, without a depth.
    public Vector3 _HitRock_EndLPos(Goods goods, Vector3 dropPos, Vessel vessel)
    {
        var drop = vessel.Node.ToLocal(dropPos).Flat();
        var points = vessel.Node.Children.Take(vessel.pointCount).Select(point => point.LocalPosition.Flat()).ToList();
        var end = points.Count switch
        {
            0 => default,
            1 => points[0],
            _ => Sight.AmongMany(() => OnFloor(goods, drop, vessel, points)),
        };
        if (vessel.Mytitle == _MyTitleEnum.chair && goods is ISitChair figure) end.Y += figure.sitOffsetY;
        return end.At(0);
    }

    static Vector2 OnFloor(Goods goods, Vector2 drop, Vessel vessel, List<Vector2> points)
    {
        var (least, most) = (points.Min(point => point.X), points.Max(point => point.X));
        if (vessel.getXType == InVesselXType.nearby) MyHelper.FindMinMaxX(MyHelper.pintoToPolygonMinDist(drop, points), points, out least, out most);
        var half = vessel.ObjInVessel ? goods.size.X / 2 : 0;
        var isNarrow = vessel.ObjInVessel && MathF.Abs(most - least) < goods.size.X;
        var x = isNarrow ? (least + most) / 2
            : drop.X < least + Margin + half ? least + Margin + half
            : MathF.Min(drop.X, most - half);
        var place = InSight(OnFloorAt(x, drop, vessel, points));
        if (!isNarrow) (least, most) = (least + half, most - half);
        float beside;
        // Where it is handed on to, others may be.
        if (vessel.IsPassThrough) beside = x;
        else if (goods.HasFace)
        {
            SortingGoods(vessel, place.At(0), goods);
            var sinks = new Vector2(0, vessel.Sinks(goods));
            Vector2? RestAt(Vector2 there) => OnFloorAt(there.X, there + sinks, vessel, points) is var rest && IsSeenAt(rest) ? rest - sinks : null;
            var (there, hidden) = BesideFaces(goods, place - sinks, least + Margin, most, RestAt, vessel.IsLine);
            if (!vessel.IsLine) place = OnFloorAt(there.X, there + sinks, vessel, points);
            beside = hidden == 0 || !vessel.IsLine ? there.X : MoveUp(goods, there.X, vessel, least + Margin, most);
        }
        else beside = Beside(goods, place, vessel.childGoodss, least + Margin, most, x => IsSeenAt(OnFloorAt(x, place, vessel, points)));
        return beside == x ? place : OnFloorAt(beside, place, vessel, points);

        bool IsSeenAt(Vector2 place) => vessel.Node.ToWorld(place.At(0)) is var there
            && Sight.IsSeenAt(goods, there.Flat(), vessel.Node.GetAbove<SortGroup>() is null ? there.Y : vessel.pos.Z);

        // Before what stands in the middle of the water.
        Vector2 InSight(Vector2 behind)
        {
            const float step = 0.2f;
            if (points.Count == 2) return behind;
            for (var place = behind; ;)
            {
                if (IsSeenAt(place)) return place;
                var next = OnFloorAt(place.X, place - new Vector2(0, step), vessel, points);
                if (next.Y >= place.Y) return behind;
                place = next;
            }
        }
    }

    static Vector2 OnFloorAt(float x, Vector2 drop, Vessel vessel, List<Vector2> points)
    {
        if (points.Count > 2)
        {
            GreaterThan2Point(new(x, drop.Y), points, out var floor);
            return new(x, floor);
        }
        var y = points[0].Y + (x - points[0].X) / (points[1].X - points[0].X) * (points[1].Y - points[0].Y);
        if (float.IsFinite(y)) return new(x, y);
        Log.Warn("确定Y的俩X太近了", vessel.Node.Path);
        return new(x, Math.Clamp(drop.Y, MathF.Min(points[0].Y, points[1].Y), MathF.Max(points[0].Y, points[1].Y)));
    }

    /// The height at which a point comes to rest on an outline. Above the outline it falls onto its surface (true);
    /// inside it stays at its height, below it is lifted onto the lower edge.
    public static bool GreaterThan2Point(Vector2 point, List<Vector2> outline, out float floor)
    {
        MyHelper.IsInPolygon(point.At(0), [.. outline.Select(corner => corner.At(0))], out var isAbove, out var surface);
        floor = surface.Y;
        if (isAbove) return true;
        floor = MathF.Max(point.Y, MyHelper.HeightAt(point.X, outline));
        return false;
    }

    /// Gives a thing the depth and draw order of its place, at once; the answer is that place with its depth.
    public static Vector3 SortingGoods(Vessel? vessel, Vector3 endPos, Goods goods)
    {
        if (vessel is null)
        {
            goods.SetPosZ(goods.pos.Y);
            return endPos;
        }
        if (vessel.Node.GetAbove<SortGroup>() is null) goods.SetPosZ(endPos.Y + vessel.pos.Y);
        else
        {
            goods.ThisSortingOrder = OrderAt(endPos.Y);
            goods.SetLocalPosZ(DepthAt(vessel, endPos.Y));
        }
        LayInFront(goods, endPos.X);
        return endPos with { Z = goods.localPos.Z };
    }

    /// What is small lies so high in a cart, a boat or a basket that it looks out over the front.
    public static Vector3 OverFront(Vessel vessel, Vector3 endPos, Goods goods)
    {
        const float step = 0.1f, highest = 1;
        if (vessel.HidesThings || goods is IHumanSize || Sight.FurnitureOf(vessel) is not { } furniture) return endPos;
        bool IsFront(Drawable picture) => picture is Sprite or RigLayer && picture.Alpha > 0.5f && DrawOrder.Compare(picture.Node, goods.Node) > 0
            && (picture.Node.GetAbove<Goods>() is not { } thing || vessel.Node.IsInside(thing.Node));
        var fronts = furniture.GetAllBelow<Drawable>().FindAll(IsFront);
        var middle = goods.SeenBox.Centre - goods.pos.Flat();
        for (var rise = 0f; rise < highest; rise += step)
            if (vessel.Node.ToWorld(endPos + new Vector3(0, rise, 0)).Flat() + middle is var seen && !fronts.Exists(front => front.IsPaintedAt(seen))) return endPos + new Vector3(0, rise, 0);
        return endPos;
    }

    /// Smaller things are never hidden by a bigger one for good.
    public static bool IsSmaller(Goods one, Goods other) => Area(one) < Area(other);

    static float Area(Goods goods) => goods.size.X * goods.size.Y;

    /// Of things side by side at one depth, the last put down covers the others, but for those that would vanish behind it;
    /// unless it would itself vanish behind all of them. By a hair of depth, which is kept when the room is left. x = where it will lie.
    public static void LayInFront(Goods goods, float x)
    {
        const float hair = 0.0001f, most = 0.7f;
        var depth = goods.localPos.Z;
        List<Goods> beside = [.. goods.Node.Parent!.GetOfChildren<Goods>()
            .Where(other => other != goods && MathF.Abs(other.localPos.Z - depth) < SameDepth).OrderByDescending(other => other.localPos.Z)];
        if (beside.Count == 0) return;
        var small = beside.FindAll(other => IsSmaller(other, goods) && 2 * MathF.Abs(other.endlocalPos.X - x) + 0.8f * other.size.X < goods.size.X);
        if (small.Sum(Area) > most * Area(goods)) small.Clear();
        // Of faces side by side the one with the widest hair and ears goes behind, and people behind animals. The newcomer is not there yet.
        List<Face> faces = goods.HasFace ? [.. beside.Append(goods).Select(Face.Of).OfType<Face>()] : [];
        if (faces is [var first, .., var own] && own.Owner == goods) own.Feet = first.Feet + new Vector2(x - first.Owner!.endlocalPos.X, 0);
        int CoversMore(Goods one) => faces.Find(face => face.Owner == one) is { } face ? faces.Sum(other => face.Covers(other) - other.Covers(face)) : 0;
        var hasSmallFaces = faces.Exists(face => face.Owner is not IHumanSize);
        var backToFront = beside.Append(goods).OrderBy(small.Contains).ThenByDescending(CoversMore).ThenByDescending(one => hasSmallFaces && one is IHumanSize).ThenBy(one => one == goods);
        foreach (var (place, one) in backToFront.Index())
        {
            var z = depth - place * hair;
            one.Node.SetLocalPosZ(z);
            // It may still be falling.
            one.endlocalPos = one.endlocalPos with { Z = z };
        }
    }

    /// The same for what is no thing to carry.
    public static void SortingTar<T>(Vessel? vessel, Vector3 endPos, T target) where T : Component, ISortingOrder
    {
        var node = target.Node;
        if (vessel is null) node.SetPosZ(node.Position.Y);
        else if (vessel.Node.GetAbove<SortGroup>() is null) node.SetPosZ(endPos.Y + vessel.pos.Y);
        else
        {
            target.ThisSortingOrder = OrderAt(endPos.Y);
            if (vessel.zBaseType == InVesselZBaseType.posY) node.SetPosZ(endPos.Y + vessel.pos.Y);
            else node.SetLocalPosZ(DepthAt(vessel, endPos.Y));
        }
    }

    /// What lies lower lies in front.
    static int OrderAt(float y) => 1000 + (int)(-100 * y);

    static float DepthAt(Vessel vessel, float y) => vessel.zBaseType switch
    {
        InVesselZBaseType.baseThisZ => y / 30,
        InVesselZBaseType.baseChild0Z => y / 30 + vessel.Node.Children[0].LocalPosition.Z,
        InVesselZBaseType.child0Z => vessel.Node.Children[0].LocalPosition.Z,
        _ => y + vessel.pos.Y,
    };

    /// Falls into a liquid, ever faster.
    public static Tween Plunge(Goods goods, Vector3 endPos)
    {
        var sideways = MathF.Min(MathF.Abs(goods.localPos.X - endPos.X), 0.2f);
        goods.moveX_Tween = goods.Node.LocalMoveXTo(endPos.X, sideways);
        return goods.moveY_Tween = goods.Node.LocalMoveYTo(endPos.Y, MathF.Max(sideways, 0.2f * MathF.Sqrt(MathF.Abs(goods.localPos.Y - endPos.Y)))).With(Ease.InQuad);
    }

    /// A fall, or a little hop where there is no height to fall from.
    public void DropAnim_Nomal(Goods goods, Vector3 endPos, Vessel? vessel, Ease landing = Ease.OutBounce)
    {
        void Settled() => vessel?.onChildAddedFin.Raise(goods);
        var (node, from) = (goods.Node, goods.localPos);
        if (vessel is { putInEase: not Ease.OutBounce })
            goods.move_Tween = node.LocalMoveTo(endPos, 0.2f).With(vessel.putInEase).OnComplete(Settled);
        else if (from.Y - endPos.Y > 0.5f)
        {
            var time = 0.5f * MathF.Sqrt(from.Y - endPos.Y);
            var sideways = MathF.Abs(from.X - endPos.X) / 5;
            if (time < sideways) time = MathF.Max(time, MathF.Min(sideways, 0.5f));
            goods.moveY_Tween = node.LocalMoveYTo(endPos.Y, time).With(landing).OnComplete(Settled);
            goods.moveX_Tween = node.LocalMoveXTo(endPos.X, 0.3f * time);
            if (landing == Ease.OutBounce) SoundLanding(goods, vessel, FirstBounce * time);
        }
        else
        {
            var hop = Tweens.Sequence(node);
            hop.Append(node.LocalMoveYTo(endPos.Y + 0.5f, 0.2f).With(Ease.InOutSine)).Append(node.LocalMoveYTo(endPos.Y, 0.15f).With(Ease.InCubic));
            goods.moveY_Tween = hop.OnComplete(Settled);
            goods.moveX_Tween = node.LocalMoveXTo(endPos.X, 0.2f);
            if (landing == Ease.OutBounce) SoundLanding(goods, vessel, 0.35f);
        }
        // Its depth it has already.
        goods.endlocalPos = endPos with { Z = node.LocalPosition.Z };
    }

    static void SoundLanding(Goods goods, Vessel? vessel, float after)
    {
        const float big = 2;
        if (!goods.IsLetGo) return;
        var sound = vessel?.Mytitle == _MyTitleEnum.chair && goods is ISitChair ? SoundType.sitDown
            : vessel is NapVessel && goods is Chara_Animal ? SoundType.lieDown
            : goods.size.Y > big ? SoundType.putFurniture : AudioManager.RandomSoundType(SoundType.putDown1, SoundType.putDown2, SoundType.putDown3);
        AudioManager.Instance.PlaySound(sound, after, false);
    }

    /// A thing that comes back grows out of nothing a little above its place and drops onto it. The place is what is saved.
    public void RebuildAnim(Goods goods, Action? done)
    {
        const float above = 0.6f;
        var place = goods.endlocalPos;
        goods.Node.SetLocalPosY(place.Y + above);
        RebuildAnim_JustScale(goods, () => goods.moveY_Tween = goods.Node.LocalMoveYTo(place.Y, 0.3f).With(Ease.OutBounce).OnComplete(() => done.Raise()));
    }

    public void RebuildAnim_JustScale(Goods goods, Action? done)
    {
        goods.scaleTween = null;
        goods.Node.LocalScale = default;
        goods.scaleTween = goods.Node.ScaleTo(goods.defScale, 0.5f).OnComplete(() => done.Raise());
    }
}
