/*
 * Works out how each part stands and answers drawing, bounds, hits and bones from that. TakePose
 * does the work: rest, then the playing animation, the blend from the previous pose, the drivers,
 * and last the matrices along the bearers. Its result is kept in _poses and _places until _isPosed
 * is cleared, so whatever reads these must call TakePose first. Advance moves the time on, raises
 * calls and completion, and begins the next play in the queue.
 */
using System.Numerics;
using SkiaSharp;

namespace Mossmere.Stage;

/// How the figure stands at this moment.
public sealed partial class Rig
{
    internal Bounds BoundsOf(string layer)
    {
        TakePose();
        Bounds? all = null;
        for (var i = 0; i < _places.Length; i++)
        {
            // Bare bones, and parts whose picture was joined into a neighbour's, have nothing to
            // measure.
            if (!IsShown(i, layer) || PictureOf(i) is not { Length: > 0 } picture) continue;
            var box = Pictures.Box(picture).Through(PlaceOf(i));
            all = all?.Join(box) ?? box;
        }
        // With nothing shown, the bounds are a point at the node.
        return all ?? Bounds.Around(Node.Position.Flat(), Vector2.Zero);
    }

    /// Where one of its parts is seen; null while it has none of that name, or hides it.
    public Bounds? BoxOf(string part)
    {
        TakePose();
        return Figure.IndexOf(part) is >= 0 and var index && IsShown(index, "") ? Pictures.Box(PictureOf(index)).Through(PlaceOf(index)) : null;
    }

    internal float AlphaAt(Vector2 world, string layer)
    {
        TakePose();
        var most = 0f;
        // The strongest part counts, not a sum, so the search can stop at 1.
        for (var i = 0; i < _places.Length && most < 1; i++)
            if (IsShown(i, layer)) most = MathF.Max(most, AlphaAt(world, PictureOf(i), PlaceOf(i)));
        return most;
    }

    internal void Draw(Brush brush, string layer, Color tint)
    {
        TakePose();
        // Later parts cover earlier ones. Alpha is capped because motions add to it: `appear` on a
        // part already visible gives 2.
        for (var i = 0; i < _places.Length; i++)
            if (IsShown(i, layer) && Pictures.Find(PictureOf(i)) is { } picture)
                brush.Picture(picture, Cut(picture.Box, Figure.Parts[i].Half), PlaceOf(i), tint.Fade(tint.A * Math.Min(1, _poses[i].Alpha)));
    }

    /// <summary>
    /// The cut runs through the picture's own x = 0: a box from -20 to 30 gives -20 to 0 as the
    /// left half and 0 to 30 as the right.
    /// </summary>
    static SKRect Cut(SKRect box, Half half) => half switch
    {
        Half.Left => box with { Right = Math.Min(0, box.Right) },
        Half.Right => box with { Left = Math.Max(0, box.Left) },
        _ => box,
    };

    protected internal override void OnEnabled()
    {
        Rigs.Running.Add(this);
        // A random start keeps rigs with the same animation out of step. A rig enabled again still
        // has its play and goes on with that.
        if (Now is null && First != "" && Play(First, loop: true, blend: 0) is { } play) play.Time = Chance.Between(0, play.Length);
    }

    protected internal override void OnDisabled() => Rigs.Running.Remove(this);

    void IAdvances.Advance()
    {
        // Drivers can move at any time, so with one attached the pose is taken anew even while the
        // rig is halted or plays nothing.
        _isPosed &= _drivers.Count == 0;
        if (Halted || Now is not { } play) return;
        _blendTime += Clock.Step;
        var before = play.Time;
        var ended = play.Advance(Clock.Step * play.Speed);
        _isPosed = false;
        Call(play, before, ended);
        if (!ended) return;
        play.Completed.Raise(play);
        Completed.Raise(play);
        // A handler may have begun another play just now; then the queue waits for that one to
        // end.
        if (Now != play || _queue.Count == 0) return;
        var next = _queue[0];
        _queue.RemoveAt(0);
        Begin(next);
    }

    void Call(RigPlay play, float before, bool ended)
    {
        if (play.IsBackwards) return;
        // The span includes its start but not its end, so a call on the border is raised once.
        // When a loop of 2 seconds goes from 1.9 to 0.1, calls at 1.95 and 0.05 are both raised.
        foreach (var (time, name) in play.Animation.Calls)
            if (ended ? time >= before || play.Loops && time < play.Time : time >= before && time < play.Time) Called.Raise(name);
    }

    RigPlay? Make(string name, bool loop, float? blend, bool backwards)
    {
        if (Array.Find(Figure.Animations, animation => animation.Name == name) is { } animation) return new(animation, loop, backwards, blend);
        // The empty figure is not reported here, as Figure.Load has already logged a file that
        // failed.
        if (Figure != Figure.Empty) Log.Error($"no animation `{name}` in {_file}{Near.Hint(name, Names)}", Node?.Path ?? "");
        return null;
    }

    void Begin(RigPlay play)
    {
        // Must come before Now changes: this is the pose to blend from, even in the middle of
        // another blend. It is copied because TakePose writes over _poses.
        TakePose();
        if (_before.Length != _poses.Length) _before = new PartPose[_poses.Length];
        _poses.CopyTo(_before, 0);
        _blendLength = Now is null ? 0 : play.Blend ?? Blend;
        _blendTime = 0;
        Now = play;
        _isPosed = false;
    }

    int? IndexOf(string part)
    {
        var index = Figure.IndexOf(part);
        if (index >= 0) return index;
        Log.Error($"no part `{part}` in {_file}{Near.Hint(part, Figure.Parts.Select(known => known.Name))}", Node?.Path ?? "");
        return null;
    }

    /// <summary>
    /// An empty layer name means all layers.
    /// </summary>
    bool IsShown(int part, string layer) => _poses[part].Alpha > 0 && (layer == "" || Figure.Parts[part].Layer == layer);

    /// <summary>
    /// A worn picture goes before the animation's, and that before the one at rest.
    /// </summary>
    string PictureOf(int part) => _worn.GetValueOrDefault(part) ?? _poses[part].Picture ?? Figure.Parts[part].Picture;

    Matrix3x2 PlaceOf(int part) => Figure.Parts[part].Place * _places[part] * Node.WorldPose.Plane;

    /// From the figure at rest to the figure as it is now, for each part.
    void TakePose()
    {
        var parts = Figure.Parts;
        // The length is compared too, since arrays made for a figure with another number of parts
        // cannot be used.
        if (_isPosed && _poses.Length == parts.Length) return;
        _isPosed = true;
        if (_poses.Length != parts.Length) (_poses, _places) = (new PartPose[parts.Length], new Matrix3x2[parts.Length]);
        // Motions add to this. A hidden part starts at alpha 0, so `appear` brings it to 1.
        for (var i = 0; i < parts.Length; i++) _poses[i] = new() { Alpha = parts[i].IsHidden ? 0 : 1 };
        foreach (var motion in Now?.Animation.Motions ?? []) motion.Add(Now!.Time, ref _poses[motion.Part]);
        // 0.05 seconds into a blend of 0.2 gives a quarter of the new pose; a length of 0 gives
        // all of it at once.
        var share = _blendLength > 0 ? Math.Min(1, _blendTime / _blendLength) : 1;
        if (share < 1)
            for (var i = 0; i < parts.Length; i++) _poses[i] = PartPose.Mix(_before[i], _poses[i], share);
        // Comes after the blend, so a driver takes hold at once. It replaces turn and shift but
        // multiplies the size, so animated growing still shows.
        foreach (var (part, driver) in _drivers)
            if (driver.IsActive && !driver.IsGone)
                (_poses[part].Turn, _poses[part].Shift, _poses[part].Size) =
                    (Angles.Difference(parts[part].Turn, driver.LocalTurn), driver.LocalPosition.Flat(), _poses[part].Size * driver.LocalScale.Flat());
        // A part's matrix needs its bearer's from this same pose, hence the order; in drawing
        // order it could pick up an old one.
        foreach (var part in Figure.BearersFirst) _places[part] = MoveOf(parts[part], _poses[part]) * (parts[part].Bearer < 0 ? Matrix3x2.Identity : _places[parts[part].Bearer]);
    }

    /// <summary>
    /// Scales and turns around the joint, which itself moves only by Shift. With the joint at (1,
    /// 0) and a turn of 90 degrees, (2, 0) goes to (1, 1).
    /// </summary>
    static Matrix3x2 MoveOf(Part part, in PartPose pose) =>
        Matrix3x2.CreateTranslation(-part.Joint) * Matrix3x2.CreateScale(pose.Size)
        * Matrix3x2.CreateRotation(float.DegreesToRadians(pose.Turn)) * Matrix3x2.CreateTranslation(part.Joint + pose.Shift);

    /// Where a bone's joint lies and how it is turned, in the world.
    internal Matrix3x2? BonePlane(string bone)
    {
        if (Figure.IndexOf(bone) is not (>= 0 and var index)) return null;
        TakePose();
        var part = Figure.Parts[index];
        return Matrix3x2.CreateRotation(float.DegreesToRadians(part.Turn)) * Matrix3x2.CreateTranslation(part.Joint) * _places[index] * Node.WorldPose.Plane;
    }

    /// Stands exactly like another rig of the same file.
    internal void Mimic(Rig other)
    {
        // Brings the other up to date before copying. The arrays are copied, so the two rigs can
        // go separate ways afterwards.
        other.TakePose();
        (_poses, _places, _isPosed) = ([.. other._poses], [.. other._places], true);
        foreach (var (part, picture) in other._worn) _worn[part] = picture;
    }
}
