using System.Numerics;
using Mossmere.Stage;

namespace Mossmere.Game;

/// Whether a child can see and take what lies on the floor.
static class Sight
{
    /// So little paint is still felt, and seen.
    const float Glass = 0.1f;

    /// Where a thing is looked at, between the edges of its box.
    static readonly float[] _looks = [-0.8f, -0.4f, 0, 0.4f, 0.8f];

    /// The place itself, or one before or beside what would hide the thing there.
    public static Vector2 InSight(Goods goods, Vector2 place)
    {
        const float before = 0.05f;
        const int mostCovers = 4;
        var lowest = MyGlobal.Instance.rightDownRange?.Position.Y ?? float.NegativeInfinity;
        for (var i = 0; i < mostCovers && CoverOf(goods, place, place.Y) is { } cover; i++)
            if (!IsForeground(cover) && cover.Position.Z - before > lowest) place.Y = cover.Position.Z - before;
            else if (cover.Get<Goods>() is { this_Coll2D.Bounds: var box }) place.X = PastCover(box, goods, place.X);
            else return place with { X = NearestSeen(goods, place, place.Y) };
        return place;
    }

    /// As little aside as possible; where it is when nothing is seen around there.
    public static float NearestSeen(Goods goods, Vector2 place, float depth)
    {
        const int farthest = 8;
        var (half, left, right) = (goods.size.X / 2, MyGlobal.Instance.leftRange?.Position.X, MyGlobal.Instance.rightDownRange?.Position.X);
        return Enumerable.Range(1, 1 + 2 * farthest).Select(step => place.X + (step % 2 == 0 ? half : -half) * (step / 2))
            .FirstOrDefault(x => !(x - half < left || x + half > right) && IsSeenAt(goods, place with { X = x }, depth), place.X);
    }

    /// Leaves and stones at the edge of the picture, which are drawn before everything.
    static bool IsForeground(Node cover) => cover.Get<Drawable>() is { Order: >= 10 } && cover.GetAbove<SortGroup>() is null;

    /// Beside it, on the thing's own side where there is room.
    static float PastCover(Bounds cover, Goods goods, float x)
    {
        var way = cover.Extents.X + 0.4f * goods.size.X;
        var (left, right) = (cover.Centre.X - way, cover.Centre.X + way);
        var mayLeft = MyGlobal.Instance.leftRange is not { } end || left - goods.size.X / 2 > end.Position.X;
        var mayRight = MyGlobal.Instance.rightDownRange is not { } far || right + goods.size.X / 2 < far.Position.X;
        return mayLeft && (x < cover.Centre.X || !mayRight) ? left : right;
    }

    /// Most of a thing, and all of a face, with nothing before it.
    public static bool IsSeenAt(Goods goods, Vector2 place, float depth) => CoverOf(goods, place, depth, mostHidden: 0.25f) is null;

    /// Of all that would stand before a thing, what hides most of it; none when no more than that part of it is hidden, and nothing of a person's face.
    public static Node? CoverOf(Goods goods, Vector2 place, float depth, float mostHidden = 0.5f)
    {
        const float face = 0.7f;
        List<Vector2> Part(float height, Vector2 share) => LooksAt(Bounds.Around(place + new Vector2(0, height * goods.size.Y), share * goods.size));
        if (goods is IHumanSize) return CoverOf(goods, Part(0.5f, Vector2.One), depth, mostHidden) ?? CoverOf(goods, Part(face, new(0.6f, 0.15f)), depth, 0, isFace: true);
        // The corners of a thing's box show nothing of it.
        var pictures = goods.Node.GetAllBelow<Drawable>();
        var looks = Part(0.5f, Vector2.One);
        var painted = looks.FindAll(look => pictures.Exists(picture => picture.AlphaAt(goods.pos.Flat() + look - place) > Glass));
        return CoverOf(goods, painted.Count > 0 ? painted : looks, depth, mostHidden)
            ?? (Face.EyesOf(goods) is { } eyes ? CoverOf(goods, LooksAt(eyes.MovedBy(place - goods.pos.Flat())), depth, 0, isFace: true) : null);
    }

    static List<Vector2> LooksAt(Bounds box) => [.. from x in _looks from y in _looks select box.Centre + box.Extents * new Vector2(x, y)];

    static Node? CoverOf(Goods goods, List<Vector2> looks, float depth, float mostHidden, bool isFace = false)
    {
        var box = Bounds.Of([.. looks]);
        var hidden = (from cover in Covers(box)
                      let piece = PieceOf(cover.Node, goods, isFace)
                      where piece is not null && (IsForeground(piece) || piece.Position.Z < depth)
                      from look in looks
                      where cover.IsAt(look)
                      select (Piece: piece, Look: look)).Distinct().ToList();
        return hidden.DistinctBy(spot => spot.Look).Count() <= looks.Count * mostHidden ? null : hidden.GroupBy(spot => spot.Piece).MaxBy(spots => spots.Count())!.Key;
    }

    /// Whoever looks for a place compares many: what stands in the room is gathered once for them all.
    public static T AmongMany<T>(Func<T> search)
    {
        if (_covers is not null) return search();
        _covers = new(() => [.. AllCovers()]);
        try { return search(); }
        finally { _covers = null; }
    }

    static Lazy<List<(Node Node, Bounds Box, Func<Vector2, bool> IsAt)>>? _covers;

    static IEnumerable<(Node Node, Bounds Box, Func<Vector2, bool> IsAt)> Covers(Bounds box) =>
        (_covers?.Value ?? AllCovers()).Where(cover => cover.Box.Overlaps(box) && !HintBubble.Shows(cover.Node));

    /// What is painted there hides a thing from the eye, what can be tapped or pulled there keeps the finger from it.
    static IEnumerable<(Node Node, Bounds Box, Func<Vector2, bool> IsAt)> AllCovers()
    {
        if (RoomBase.Instance is not { } room) yield break;
        foreach (var picture in room.Node.GetAllBelow<Drawable>())
            if (picture.Alpha > 0.5f && !room.IsNight(picture.Node)) yield return (picture.Node, picture.Bounds, picture.IsPaintedAt);
        foreach (var shape in room.Node.GetAllBelow<Collider>())
            if (shape.IsOn && IsFelt(shape.Node) && !room.IsNight(shape.Node)) yield return (shape.Node, shape.Bounds, shape.Contains);
    }

    /// Things to carry are felt where they are painted.
    static bool IsFelt(Node node) => node.Get<Goods>() is null && (node.Get<MyCollButton>() is not null || node.Get<TouchItem>() is { canTouch: true });

    /// The furniture or the bigger thing that a picture belongs to, with all that lies in it. Before a face even what is small counts.
    static Node? PieceOf(Node picture, Goods hidden, bool isFace)
    {
        Node? piece = null;
        for (var node = picture; node is not null && node != RoomBase.Instance?.Node; node = node.Parent)
            if (node.Get<SortGroup>() is not null || node.Get<Goods>() is not null) piece = node;
        if (piece is null) return IsForeground(picture) ? picture : null;
        if (piece == hidden.Node || hidden.Node.IsInside(piece) || piece.Get<SortGroup>() is { Order: not 0 }) return null;
        // Friends step aside for one another by themselves.
        if (hidden is IHumanSize ? piece.Get<Goods>() is IHumanSize : isFace && piece.Get<Goods>() is { HasFace: true }) return null;
        return piece.Get<Goods>() is { } other && !((LiesFree(other) || FloatsWith(other, hidden)) && (isFace || HitSth.IsSmaller(hidden, other))) ? null : piece;
    }

    /// The outermost piece that a container is a part of.
    public static Node? FurnitureOf(Vessel vessel)
    {
        Node? piece = null;
        for (var group = vessel.Node.GetAbove<SortGroup>(); group is not null; group = group.Node.Parent?.GetAbove<SortGroup>()) piece = group.Node;
        return piece;
    }

    /// In a pool, where one can lie before the other.
    static bool FloatsWith(Goods one, Goods other) => one.parentVessel is WaterVessel { pointCount: > 2 } pool && pool == other.parentVessel;

    public static bool IsPaintedAt(Goods goods, Vector2 world) => goods.Node.GetAllBelow<Drawable>().Exists(picture => picture.AlphaAt(world) > Glass);

    /// Nothing of it is painted below a fingertip. In the drawer each has a place of its own.
    public static bool IsBlankAt(Goods goods, Vector2 world)
    {
        const float fingertip = 0.2f;
        if (goods.parentVessel is IBagBanContentVessel) return false;
        var pictures = goods.Node.GetAllBelow<Drawable>().FindAll(picture => picture.Bounds.Overlaps(Bounds.Around(world, new(2 * fingertip))));
        return !_looks.Any(x => _looks.Any(y => pictures.Exists(picture => picture.AlphaAt(world + fingertip * new Vector2(x, y)) > Glass)));
    }

    /// On the floor, or floating over it.
    public static bool LiesFree(Goods goods) => goods.FingerID < 0 && (goods.parentVessel?.IsFloor ?? goods.Node.Parent == RoomBase.Instance?.GroundPar);
}
