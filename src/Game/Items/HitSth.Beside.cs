using System.Numerics;
using Mossmere.Stage;

namespace Mossmere.Game;

/// How those make room for each other who come to one place: of two on one spot only one is seen.
public sealed partial class HitSth
{
    /// In widths: how far apart two are side by side.
    const float Apart = 0.92f;
    /// Any nearer, and one hides the eyes of the other.
    const float Nearest = 0.6f;

    /// Where another of its size or a slab that nobody has found yet lies already, or just behind, a thing comes to lie beside that.
    /// Rather farther on than back on its way. The answer is between least and most, in the units in which it lies itself.
    public static float Beside(Goods goods, Vector2 place, IEnumerable<Goods> others, float least, float most, Predicate<float>? isSeenAt = null)
    {
        const float covers = 0.55f;
        // A thing may look out behind another; a face is to be seen whole, and people's hair and ears are wide.
        var onOneSpot = goods is IHumanSize ? Apart : goods.HasFace ? Nearest : 0.3f;
        var (width, space) = (goods.size.X, goods.Node.Parent);
        List<float> taken = [.. from other in others
                                where other != goods && (other is MudSlab { unCollected: true } || IsAlike(other, goods) || IsSmallSitterBehind(other, goods))
                                let feet = other.Node.Parent == space ? other.endlocalPos : space!.ToLocal(other.Node.Parent!.ToWorld(other.endlocalPos))
                                let end = feet.Flat() + (other is IHumanSize && other.parentVessel != goods.parentVessel ? FaceAside(other) : default)
                                where IsOnBoardWith(other, goods) || MathF.Abs(end.Y - place.Y) < covers * goods.size.Y
                                select end.X];
        float GapAt(float x) => taken.Min(other => MathF.Abs(other - x));
        if (taken.Count == 0 || least > most || GapAt(place.X) >= onOneSpot * width) return place.X;
        // Nobody runs away from a crowd; of many equal things each is to be seen, but none flies far for a little more room.
        const float worth = 0.15f;
        var (steps, free) = goods is IHumanSize ? (4, Apart) : (8, 0.6f);
        float Worth(float x) => MathF.Round(MathF.Min(GapAt(x), free * width) - worth * MathF.Abs(x - place.X), 2);
        var nextToOne = from other in taken
                        from x in new[] { other - Apart * width, other + Apart * width }
                        where MathF.Abs(x - place.X) < steps * Apart / 2 * width
                        select x;
        return Enumerable.Range(-steps, 2 * steps + 1).Select(step => place.X + step * Apart / 2 * width).Concat(nextToOne).Select(x => Math.Clamp(x, least, most))
            .OrderByDescending(Worth).ThenBy(x => MathF.Round(MathF.Abs(x - place.X), 1))
            .ThenByDescending(x => (x - place.X) * (place.X - goods.localPos.X)).Where(x => isSeenAt?.Invoke(x) != false).FirstOrDefault(place.X);
    }

    /// Side by side there, however high one lies to look out over the front. In the deep sea one may swim below the other.
    static bool IsOnBoardWith(Goods other, Goods goods) => other.parentVessel is { pointCount: 2 } and not WaterVessel { isUnderCut: false } && other.parentVessel == goods.parentVessel;

    /// How far the face of somebody who lies or hangs is from where it would be above the feet.
    static Vector2 FaceAside(Goods person)
    {
        var above = new Vector2(0, 0.7f * person.size.Y);
        return Angles.Around(above, default, person.Node.Turn) - above;
    }

    static bool IsSmallSitterBehind(Goods other, Goods goods) => goods is IHumanSize && other is { HasFace: true, parentVessel: Chair seat } && seat != goods.parentVessel;

    static bool IsAlike(Goods one, Goods other)
    {
        const float alike = 0.56f;
        var (less, more) = (Vector2.Min(one.size, other.size), Vector2.Max(one.size, other.size));
        return less.X * less.Y > alike * more.X * more.Y;
    }

    /// Of those on a place that is too narrow for so many faces, the one who came first.
    public static Goods? OneTooMany(Goods newcomer, Vessel vessel)
    {
        if (vessel.pointCount == 0 || !newcomer.HasFace || vessel.childGoodss.FindAll(goods => goods.HasFace && IsAlike(goods, newcomer)) is not { Count: > 1 } row) return null;
        var points = vessel.Node.Children.Take(vessel.pointCount).Select(point => point.LocalPosition.X).ToList();
        var room = points.Max() - points.Min() - (vessel.ObjInVessel ? newcomer.size.X : 0);
        return (row.Count - 1) * Nearest * newcomer.size.X > room ? row[0] : null;
    }

    /// Where there is no room beside the others, they move up until every face can be seen. The answer is the newcomer's place.
    static float MoveUp(Goods newcomer, float x, Vessel vessel, float least, float most)
    {
        var width = newcomer.size.X;
        float PlaceOf(Goods person) => person == newcomer ? x : person.endlocalPos.X;
        List<Goods> row = [.. vessel.childGoodss.Where(goods => goods.HasFace && IsAlike(goods, newcomer)).OrderBy(PlaceOf)];
        if (most - least > row.Count * Apart * width || row.TrueForAll(person => person == newcomer || MathF.Abs(PlaceOf(person) - x) >= Apart * width)) return x;
        var step = (most - least) / (row.Count - 1);
        foreach (var (place, person) in row.Index())
            if (person != newcomer) person.moveX_Tween = person.Node.LocalMoveXTo(least + place * step, 0.3f);
        return least + row.IndexOf(newcomer) * step;
    }
}
