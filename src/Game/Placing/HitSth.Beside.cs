using System.Numerics;
using Mossmere.Stage;

namespace Mossmere.Game;

/// How those make room for each other who come to one place: of two on one spot only one is seen.
public sealed partial class HitSth
{
    /// In widths: how far apart two are side by side.
    const float Apart = 0.92f;
    /// Any nearer, and one hides the eyes of the other.
    const float Nearest = 0.77f;

    /// So far somebody walks for an eye: nobody runs away from a crowd.
    public const float EyeWorth = 3;

    /// Where another of its size or a slab that nobody has found yet lies already, or just behind, a thing comes to lie beside that.
    /// Rather farther on than back on its way. The answer is between least and most, in the units in which it lies itself.
    public static float Beside(Goods goods, Vector2 place, IEnumerable<Goods> others, float least, float most, Predicate<float>? isSeenAt = null)
    {
        const float covers = 0.55f, onOneSpot = 0.3f, free = 0.6f, squeezed = 1.3f;
        const int steps = 8;
        var (width, space) = (goods.size.X, goods.Node.Parent);
        List<float> taken = [.. from other in others
                                where other != goods && (other is MudSlab { unCollected: true } || IsAlike(other, goods))
                                let end = other.Node.Parent == space ? other.endlocalPos : space!.ToLocal(other.Node.Parent!.ToWorld(other.endlocalPos))
                                where IsOnBoardWith(other, goods) || MathF.Abs(end.Y - place.Y) < covers * goods.size.Y
                                select end.X];
        float GapAt(float x) => taken.Min(other => MathF.Abs(other - x));
        if (taken.Count == 0 || least > most || GapAt(place.X) >= onOneSpot * width) return place.X;
        // Of many equal things each is to be seen, but none flies far for a little more room.
        const float worth = 0.15f;
        // One that lies between two others can no longer be taken.
        bool BuriesOne(float x) => taken.Exists(one => taken.Exists(other => (one - other) * (x - one) > 0 && MathF.Abs(x - other) < squeezed * width));
        float Worth(float x) => MathF.Round(MathF.Min(GapAt(x), free * width) - worth * MathF.Abs(x - place.X), 2);
        var nextToOne = from other in taken
                        from x in new[] { other - Apart * width, other + Apart * width }
                        where MathF.Abs(x - place.X) < steps * Apart / 2 * width
                        select x;
        return Enumerable.Range(-steps, 2 * steps + 1).Select(step => place.X + step * Apart / 2 * width).Concat(nextToOne).Select(x => Math.Clamp(x, least, most))
            .OrderBy(BuriesOne).ThenByDescending(Worth).ThenBy(x => MathF.Round(MathF.Abs(x - place.X), 1))
            .ThenByDescending(x => (x - place.X) * (place.X - goods.localPos.X)).Where(x => isSeenAt?.Invoke(x) != false).FirstOrDefault(place.X);
    }

    /// Side by side there, however high one lies to look out over the front. In the deep sea one may swim below the other.
    static bool IsOnBoardWith(Goods other, Goods goods) => other.parentVessel is { pointCount: 2 } and not WaterVessel { isUnderCut: false } && other.parentVessel == goods.parentVessel;

    static bool _isRehearsed;

    /// Once behind the loading screen somebody looks for a place where another stands:
    /// the first search takes 20 ms longer than all later ones, and a friend who is let go would hang in the air for it.
    public static void Rehearse()
    {
        const float near = 0.5f;
        if (_isRehearsed) return;
        foreach (var somebody in Scene.FindAll<Goods>().Where(static goods => goods.HasFace && goods.Node.Parent is not null))
        {
            if (Face.Around(somebody.pos.Flat(), somebody) is not [var other, ..]) continue;
            var (before, there) = (somebody.localPos, somebody.Node.Parent!.ToLocal(other.Feet.At(0)).Flat());
            BesideFaces(somebody, there, there.X - near, there.X + near, place => Sight.IsSeenAt(somebody, place, place.Y) ? place : null, isLine: false);
            somebody.localPos = before;
            _isRehearsed = true;
            return;
        }
    }

    /// The ways somebody may step aside, the shortest first: on a line, and where there is room behind and in front, too.
    static readonly Vector2[] _along = [.. Ways(0.2f, rows: 0)], _around = [.. Ways(0.3f, rows: 8)];

    static IEnumerable<Vector2> Ways(float step, int rows)
    {
        const float farthest = 5;
        var steps = (int)(farthest / step);
        return from y in Enumerable.Range(-rows, 2 * rows + 1)
               from x in Enumerable.Range(-steps, 2 * steps + 1)
               let way = step * new Vector2(x, 2 * y)
               where way.Length() is > 0 and <= farthest
               orderby way.Length(), x descending
               select way;
    }

    /// Whoever has a face steps aside, as little as it takes, to where no eyes are hidden, neither his, nor another's, nor those of whom he carries; where all is full, to where the fewest are.
    /// restAt = where he would come to lie, none where something hides him. On the floor he is as deep as he stands, or floats.
    public static (Vector2 Place, float Hidden) BesideFaces(Goods goods, Vector2 place, float least, float most,
        Func<Vector2, Vector2?> restAt, bool isLine, float? depth = null) => Sight.AmongMany(() =>
    {
        // Rather before the face of one who lives there than of a friend.
        const float resident = 0.5f;
        if (least > most || goods.Node.Parent is not { } space || Face.Of(goods) is not { } face) return (place, 0);
        var others = Face.Around(space.ToWorld(place.At(0)).Flat(), goods);
        var party = face.WithRiders();
        // No more of it than needs to be known.
        float HiddenAt(Vector2 there, float enough = float.PositiveInfinity)
        {
            var feet = space.ToWorld(there.At(0)).Flat();
            if (goods.parentVessel is null or { IsFloor: true }) goods.SetPosZ(depth ?? feet.Y);
            var hidden = 0f;
            foreach (var (one, way) in party)
            {
                one.Feet = feet + way;
                foreach (var other in others)
                    if ((hidden += Hidden(one, other) * (other.IsFriend ? 1 : resident)) >= enough) return hidden;
            }
            return hidden;
        }
        float CostAt(Vector2 there, float enough = float.PositiveInfinity)
        {
            var way = Vector2.Distance(place, there);
            return way + EyeWorth * HiddenAt(there, (enough - way) / EyeWorth);
        }
        var (best, cost, ahead) = (place, CostAt(place), new Vector2(place.X < goods.localPos.X ? -1 : 1, 1));
        var isSeen = cost == 0 || restAt(place) is not null;
        foreach (var way in isLine ? _along : _around)
        {
            if (way.Length() >= cost) break;
            var there = place + ahead * way;
            if (there.X >= least && there.X <= most && CostAt(there, cost) < cost && (isSeen ? restAt(there) : there) is { } rest && CostAt(rest, cost) is var better && better < cost)
                (best, cost) = (rest, better);
        }
        return (best, HiddenAt(best));
    });

    /// Whoever stands on the floor steps aside when somebody has sat down before him, or on a head there.
    /// So does whoever swims or stands on a ledge before a seat that is taken. Pets float aside. Nobody throws off his rider.
    /// Whom a neighbour hides in one hand is taken into the other; and where a head with somebody on it hides one who cannot step aside, its owner does.
    public static void MakeRoom(Goods newcomer)
    {
        if (newcomer.parentVessel is not { IsFloor: false } place || Face.Of(newcomer) is not { } face) return;
        var others = Face.Around(face.Feet, newcomer);
        if (place is CharaHandVessel { FreeOther: { } free } hand && hand.WithArmUp(() => IsSeenBetterInOther(newcomer, hand, others)))
        {
            free.TakeFrom(hand);
            face.Feet = AcrossFrom(face.Feet, hand);
        }
        var bearer = (place as CharaInsideVessel)?.Bearer;
        var isInWay = false;
        foreach (var other in others)
            if (!(other.Owner is { } owner && newcomer.Node.IsInside(owner.Node)) && Hidden(face, other) > 0)
            {
                if (other.Owner is PetFairy { parentVessel: CharaPetFairyVessel side } pet) side.HowDoInVessel(pet, pet.pos);
                else if (other.Owner is { } person && Sight.LiesFree(person)) MyGroundLine.HopOut(person);
                else if (place is Chair && other.Owner is { parentVessel: CharaTouVessel { Bearer: { } below } } && MayStepAside(below)) MyGroundLine.HopOut(below);
                else if (place is Chair && other.Owner is { parentVessel: { pointCount: 2 } line } neighbour && neighbour.Node.Parent == line.Node) StepAlong(neighbour, line, other.Feet);
                else isInWay |= place is CharaTouVessel;
            }
        if (isInWay && bearer is not null && MayStepAside(bearer)) MyGroundLine.HopOut(bearer);
    }

    static Vector2 AcrossFrom(Vector2 feet, CharaHandVessel hand) => feet with { X = 2 * hand.Owner!.Node.Position.X - feet.X };

    static bool IsSeenBetterInOther(Goods held, CharaHandVessel hand, List<Face> others)
    {
        var face = Face.Of(held)!;
        int HiddenEyes() => others.Sum(other => other.IsBefore(face) ? other.Hides(face) : 0);
        var here = HiddenEyes();
        face.Feet = AcrossFrom(face.Feet, hand);
        return here > 0 && HiddenEyes() < here;
    }

    /// From the open floor, or from the mat that lies on it.
    static bool MayStepAside(Goods person) => Sight.LiesFree(person) || person is { FingerID: < 0, parentVessel: HumanSizeVessel };

    static void StepAlong(Goods person, Vessel line, Vector2 feet)
    {
        var (left, right) = (line.Node.Children[0].LocalPosition, line.Node.Children[1].LocalPosition);
        // Not along a rope or a slope.
        if (left.Y != right.Y) return;
        var half = line.ObjInVessel ? person.size.X / 2 : 0;
        var here = line.Node.ToLocal(feet.At(0)).Flat();
        var x = BesideFaces(person, here, MathF.Min(left.X, right.X) + half, MathF.Max(left.X, right.X) - half, there => there, isLine: true).Place.X;
        if (x == here.X) return;
        LayInFront(person, x);
        person.moveX_Tween = person.Node.LocalMoveXTo(x, 0.5f);
    }

    /// One eye, or a whole face, which is worse than an eye of each of two. Of two at one depth either may come to be in front.
    static int Hidden(Face one, Face other)
    {
        if (!one.IsNear(other)) return 0;
        var eyes = one.IsBeside(other) ? Math.Max(one.Hides(other), other.Hides(one)) : one.IsBefore(other) ? one.Hides(other) : other.Hides(one);
        return eyes > 1 ? 3 : eyes;
    }

    public static bool IsAlike(Goods one, Goods other)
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

    /// Where there is no room beside the others, they move up, each as little as it takes. The answer is the newcomer's place.
    static float MoveUp(Goods newcomer, float x, Vessel vessel, float least, float most)
    {
        // Bathers stand a little closer, with their arms under water.
        var width = (vessel is WaterVessel ? 0.97f : 1) * newcomer.size.X;
        List<Goods> row = [.. vessel.childGoodss.Where(goods => goods != newcomer && goods.HasFace && IsAlike(goods, newcomer)).OrderBy(person => person.endlocalPos.X)];
        var (before, gap) = (row.Count(person => person.endlocalPos.X < x), (most - least) / MathF.Max(1, row.Count));
        // When nobody else can come, they share all the room.
        if (row.Count + 1 != vessel.maxCount) gap = MathF.Min(width, gap);
        x = MathF.Min(most - (row.Count - before) * gap, MathF.Max(least + before * gap, x));
        var next = x;
        for (var i = before - 1; i >= 0; i--) next = Shift(row[i], MathF.Min(next - gap, MathF.Max(least + i * gap, row[i].endlocalPos.X)));
        next = x;
        for (var i = before; i < row.Count; i++) next = Shift(row[i], MathF.Max(next + gap, MathF.Min(most - (row.Count - 1 - i) * gap, row[i].endlocalPos.X)));
        return x;

        static float Shift(Goods person, float x)
        {
            if (MathF.Abs(person.endlocalPos.X - x) > Margin) person.moveX_Tween = person.Node.LocalMoveXTo(x, 0.3f);
            return x;
        }
    }
}
