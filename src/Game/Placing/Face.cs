using System.Numerics;
using Mossmere.Stage;

namespace Mossmere.Game;

/// Somebody in the room who wants to see and be seen, as he will be when he has come to rest.
sealed class Face
{
    readonly Node _owner;
    /// What carries him, such as a boat; or himself.
    readonly Node _carrier;
    readonly Lazy<(List<(Drawable Picture, Bounds Box, bool IsWing)> Pictures, Bounds Whole)> _looks;
    /// Around all of him, with beating wings, seen from the feet at rest.
    readonly Lazy<Bounds> _reach;
    /// Where the feet are at this moment; how far he will turn, and by how much grow, until he rests.
    readonly Vector2 _now;
    readonly float _turn, _growth = 1;
    /// What floats goes up and down over its place.
    readonly float[] _rises = [0];
    /// Each a few points, seen from the feet at rest.
    readonly List<List<Vector2>> _eyes;
    /// Around both, from one cheek to the other.
    readonly Bounds _cheeks;

    /// Where the feet will be, in the world.
    public Vector2 Feet { get; set; }

    Face(Node owner, Bounds eyes, float turn)
    {
        const float hang = 0.06f;
        (_owner, Feet) = (_carrier = owner, _now = owner.Position.Flat());
        while (_carrier.Parent?.GetAbove<Goods>() is { } carrier) _carrier = carrier.Node;
        if (owner.Get<Goods>() is { } goods)
        {
            // Swimmers dive, and come up again there.
            Feet = goods.parentVessel is WaterVessel water ? water.PlaceOf(goods).Flat() - new Vector2(0, water.Sinks(goods)) : goods.Node.Parent!.ToWorld(goods.endlocalPos).Flat();
            _turn = Angles.Difference(goods.Node.LocalTurn, goods.endlocalAngle.Z);
            _growth = MathF.Abs(goods.endlocalScale.Y / goods.localScale.Y);
            if (goods is LittleFairy or PetFairy && goods.parentVessel is null) _rises = [0, Floating.Rise];
            // In a hand everybody hangs a little longer than he stands.
            else if (_growth < 1) _rises = [0, -hang];
        }
        // The eye itself and its corner, where a feeler may reach, and the face around it.
        Vector2[] points = [new(0.6f, 0), new(0.6f, 0.3f), new(0.8f, -0.1f), new(1, 0), new(0.6f, -0.5f), new(0.2f, 0.2f)];
        // Whoever lies has one eye above the other.
        var half = MathF.Max(eyes.Extents.X, eyes.Extents.Y);
        List<Vector2> Eye(int side) =>
        [
            .. from point in points
               from rise in _rises
               select ToRest(eyes.Centre + Angles.Around(half * point * new Vector2(side, 1), default, turn)) + new Vector2(0, rise)
        ];
        _eyes = [Eye(-1), Eye(1)];
        _cheeks = Bounds.Of([.. _eyes[0], .. _eyes[1]]);
        _looks = new(() =>
        {
            List<(Drawable Picture, Bounds Box, bool IsWing)> pictures =
            [
                .. from picture in owner.GetAllBelow<Drawable>()
                   where picture is Sprite or Rig or RigLayer && picture.Alpha > 0.5f && !HintBubble.Shows(picture.Node) && !IsOfRider(picture)
                   select (picture, picture.Bounds, IsBackdrop(picture.Node, owner))
            ];
            return (pictures, pictures.Aggregate(default(Bounds?), (all, picture) => all?.Join(picture.Box) ?? picture.Box) ?? default);
        });
        _reach = new(() =>
        {
            var (min, max) = (_looks.Value.Whole.Min - _beat, _looks.Value.Whole.Max + _beat);
            return Bounds.Of([.. from corner in new[] { min, max, new(min.X, max.Y), new(max.X, min.Y) } from rise in _rises select ToRest(corner) + new Vector2(0, rise)]);
        });
    }

    static bool IsBackdrop(Node picture, Node owner)
    {
        for (var node = picture; node is not null && node != owner; node = node.Parent)
            if (node.Get<SortGroup>() is { IsBackdrop: true }) return true;
        return false;
    }

    Vector2 ToRest(Vector2 now) => _growth * Angles.Around(now - _now, default, _turn);

    /// Of one person, animal or fairy, or of whoever sits in a boat; none when it has no face.
    public static Face? Of(Goods goods) => goods.HasFace
        ? goods.Node.GetAllBelow<Rig>().OrderByDescending(rig => rig.Node.GetAbove<Goods>() == goods).Select(rig => In(rig, goods.Node)).FirstOrDefault(face => face is not null)
        : null;

    /// Where they are now.
    public static Bounds? EyesOf(Goods goods) => goods.HasFace
        ? goods.Node.GetAllBelow<Rig>().Where(rig => rig.Node.GetAbove<Goods>() == goods).Select(rig => rig.BoxOf("eyes")).FirstOrDefault(eyes => eyes is not null)
        : null;

    static Face? In(Rig rig, Node owner) => rig.BoxOf("eyes") is { } eyes ? new(owner, eyes, rig.Node.Turn) : null;

    /// All near a place, but for one: also dolls, and those who live there and cannot be carried.
    public static List<Face> Around(Vector2 place, Goods? but = null)
    {
        const float far = 8;
        if (RoomBase.Instance?.Node is not { } room) return [];
        List<Face> faces = [];
        foreach (var rig in room.GetAllBelow<Rig>())
            if (rig.Alpha > 0.5f && !IsLandscape(rig) && MathF.Abs(rig.Node.Position.X - place.X) < far && (but is null || !rig.Node.IsInside(but.Node))
                && OwnerOf(rig) is { } owner && In(rig, owner) is { } face) faces.Add(face);
        return faces;

        Node? OwnerOf(Rig rig) => rig.Node.GetAbove<Goods>() is not { } goods ? rig.Node
            : goods.FingerID < 0 && (goods.HasFace || but is not null) ? goods.Node
            : null;
    }

    /// Mountains and clouds with faces, which everybody walks past.
    static bool IsLandscape(Rig rig) => rig.Order < 0 && rig.Node.GetAbove<SortGroup>() is null;

    /// So far the edge of a wing goes to and fro.
    static readonly Vector2 _beat = new(0.25f, 0);
    static readonly Vector2[] _beats = [default, -_beat, _beat];

    /// Whether he will be seen at a point of the world. Wings lie behind all who are beside him.
    bool IsPaintedAt(Vector2 world, bool withWings)
    {
        var (pictures, whole) = _looks.Value;
        foreach (var rise in _rises)
        {
            var here = _now + Angles.Around(world - Feet - new Vector2(0, rise), default, -_turn) / _growth;
            if (whole.Contains(here) && pictures.Exists(picture => !picture.IsWing && IsAt(picture.Picture, picture.Box, here))) return true;
            if (withWings && Array.Exists(_beats, beat => whole.Contains(here + beat))
                && pictures.Exists(picture => picture.IsWing && Array.Exists(_beats, beat => IsAt(picture.Picture, picture.Box, here + beat)))) return true;
        }
        return false;

        static bool IsAt(Drawable picture, Bounds box, Vector2 point) => box.Contains(point) && picture.IsPaintedAt(point);
    }

    /// None for those who live there.
    public Goods? Owner => _owner.Get<Goods>();

    /// He and who comes along in his hands, on his head or at his side, and how far each is from his feet.
    public List<(Face Face, Vector2 Way)> WithRiders() =>
        [(this, default), .. from goods in _owner.GetAllBelow<Goods>() where goods.Node != _owner let face = Of(goods) where face is not null select (face, _growth * (face.Feet - _now))];

    /// They are faces of their own.
    bool IsOfRider(Drawable picture) => picture.Node.GetAbove<Goods>() is { HasFace: true } goods && goods.Node != _owner && goods.Node.IsInside(_owner);

    /// Who can come along in the drawer. Dolls and those who live there come after them.
    public bool IsFriend => Owner is BagBanGoods;

    /// At one depth, also in a boat.
    public bool IsBeside(Face other)
    {
        var (one, two) = _carrier == other._carrier ? (_owner, other._owner) : (_carrier, other._carrier);
        return one.Parent == two.Parent && MathF.Abs(one.LocalPosition.Z - two.LocalPosition.Z) < HitSth.SameDepth;
    }

    public bool IsBefore(Face other) => DrawOrder.Compare(_owner, other._owner) > 0;

    public bool Touches(Bounds box) => _cheeks.MovedBy(Feet).Overlaps(box);

    /// Otherwise neither hides anything of the other's face.
    public bool IsNear(Face other) => Reaches(other) || other.Reaches(this);

    bool Reaches(Face other) => other.Touches(_reach.Value.MovedBy(Feet));

    /// How many of another's eyes he would hide from before.
    public int Hides(Face other)
    {
        var withWings = !IsBeside(other);
        return other._eyes.Count(eye => eye.Exists(point => IsPaintedAt(other.Feet + point, withWings)));
    }

    /// How much of them, and of the cheeks, beside him.
    public int Covers(Face other) => other._eyes.Sum(eye => eye.Count(point => IsPaintedAt(other.Feet + point, withWings: false)));
}
