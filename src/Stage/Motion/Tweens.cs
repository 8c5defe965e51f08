/*
 * Builds motions of nodes, drawables and plain values as Tweens over a Vector4, each from a
 * getter, a setter and a rule that gives the end from the start. Tween's constructor calls Enlist,
 * which puts it on the shared running list and on its node's Motions, so nobody has to start it.
 * RunFrame advances the running list and then takes out what has ended or become part of a
 * sequence. Motions serves KillTweens and EndAllOf, which end what belongs to one node.
 */
using System.Numerics;

namespace Mossmere.Stage;

/// Begins motions, and moves all of them on once a frame.
public static class Tweens
{
    /// <summary>
    /// An ended tween stays in here until the close of RunFrame; IsEnlisted tells whether a tween
    /// is in the list.
    /// </summary>
    static readonly List<Tween> _running = [];

    public static Tween MoveTo(this Node node, Vector3 place, float seconds) =>
        Value(node, () => node.Position, place => node.Position = place, place, seconds);
    /// <summary>
    /// Position is read afresh at each write and only X replaced, so a motion of Y can run beside
    /// this one.
    /// </summary>
    public static Tween MoveXTo(this Node node, float x, float seconds) =>
        Value(node, () => node.Position.X, x => node.Position = node.Position with { X = x }, x, seconds);
    public static Tween MoveYTo(this Node node, float y, float seconds) =>
        Value(node, () => node.Position.Y, y => node.Position = node.Position with { Y = y }, y, seconds);

    public static Tween LocalMoveTo(this Node node, Vector3 place, float seconds) =>
        Value(node, () => node.LocalPosition, place => node.LocalPosition = place, place, seconds);
    public static Tween LocalMoveXTo(this Node node, float x, float seconds) =>
        Value(node, () => node.LocalPosition.X, x => node.LocalPosition = node.LocalPosition with { X = x }, x, seconds);
    public static Tween LocalMoveYTo(this Node node, float y, float seconds) =>
        Value(node, () => node.LocalPosition.Y, y => node.LocalPosition = node.LocalPosition with { Y = y }, y, seconds);

    /// The shortest way.
    public static Tween TurnTo(this Node node, float degrees, float seconds) =>
        Turn(node, () => node.Turn, turn => node.Turn = turn, from => from + Angles.Difference(from, degrees), seconds);
    public static Tween LocalTurnTo(this Node node, float degrees, float seconds) =>
        Turn(node, () => node.LocalTurn, turn => node.LocalTurn = turn, from => from + Angles.Difference(from, degrees), seconds);
    /// <summary>
    /// Each axis gets its own difference, worked out from the start whenever that is read, and the
    /// three run as one value.
    /// </summary>
    public static Tween LocalAnglesTo(this Node node, Vector3 angles, float seconds) =>
        new(node, () => node.LocalAngles.AsVector4(), value => node.LocalAngles = value.AsVector3(), from => from + new Vector4(
            Angles.Difference(from.X, angles.X), Angles.Difference(from.Y, angles.Y), Angles.Difference(from.Z, angles.Z), 0), seconds);
    /// The whole way, also beyond 360.
    public static Tween LocalTurnBy(this Node node, float degrees, float seconds) =>
        Turn(node, () => node.LocalTurn, turn => node.LocalTurn = turn, from => from + degrees, seconds);

    public static Tween ScaleTo(this Node node, Vector3 scale, float seconds) =>
        Value(node, () => node.LocalScale, scale => node.LocalScale = scale, scale, seconds);
    public static Tween ScaleTo(this Node node, float scale, float seconds) => node.ScaleTo(new Vector3(scale), seconds);
    public static Tween ScaleXTo(this Node node, float x, float seconds) =>
        Value(node, () => node.LocalScale.X, x => node.LocalScale = node.LocalScale with { X = x }, x, seconds);
    public static Tween ScaleYTo(this Node node, float y, float seconds) =>
        Value(node, () => node.LocalScale.Y, y => node.LocalScale = node.LocalScale with { Y = y }, y, seconds);

    /// Shakes the place; strength an axis, how many shakes, how random (0 to 180 degrees), fading out.
    public static Tween Shake(this Node node, float seconds, Vector3 strength, int shakes = 10, float randomness = 90, bool fade = true)
    {
        // The path is laid out once, here, so playing the tween again repeats the same shakes.
        var path = ShakePath(strength, shakes, randomness, fade);
        var shown = Vector3.Zero;
        return Value(node, () => 0, time =>
        {
            var place = PointOn(path, time);
            // Only the change since the last write is added, so other motions of the place are
            // kept. As the path begins and ends at zero, the whole shake adds up to nothing.
            node.LocalPosition += place - shown;
            shown = place;
        }, 1, seconds).With(Ease.Linear);
    }

    public static Tween FadeTo(this Drawable drawable, float alpha, float seconds) =>
        Value(drawable, () => drawable.Alpha, alpha => drawable.Alpha = alpha, alpha, seconds);
    public static Tween TintTo(this Drawable drawable, Color tint, float seconds) =>
        Value(drawable, () => drawable.Tint, now => drawable.Tint = now, tint, seconds);

    /// Any number; ends with its owner (an object or component), if there is one.
    public static Tween Value(object? owner, Func<float> get, Action<float> set, float end, float seconds) =>
        Number(owner, get, set, _ => end, seconds);
    public static Tween Value(object? owner, Func<Vector3> get, Action<Vector3> set, Vector3 end, float seconds) =>
        new(owner, () => get().AsVector4(), value => set(value.AsVector3()), _ => end.AsVector4(), seconds);
    public static Tween Value(object? owner, Func<Color> get, Action<Color> set, Color end, float seconds) =>
        new(owner, () => ToVector(get()), value => set(new(value.X, value.Y, value.Z, value.W)), _ => ToVector(end), seconds);

    /// Calls after some seconds of game time; a tween that moves nothing.
    public static Tween Delay(object? owner, float seconds, Action call) =>
        new Tween(owner, null, null, null, 0).After(seconds).OnComplete(call);

    public static Sequence Sequence(object? owner) => new(owner);

    /// Ends all motions of an object and its components where they are; nothing completes.
    public static void KillTweens(this Node node)
    {
        if (node.Motions is not { Count: > 0 } motions) return;
        // Kill takes the tween out of Motions, hence the copy. It raises OnEnded, and a motion
        // begun in that callback is not in the copy and lives on.
        foreach (var tween in motions.ToArray()) tween.Kill();
    }

    /// <summary>
    /// The unused parts stay 0, so the length BySpeed measures is just the difference of the two
    /// numbers.
    /// </summary>
    static Tween Number(object? owner, Func<float> get, Action<float> set, Func<float, float> aim, float seconds) =>
        new(owner, () => new(get(), 0, 0, 0), value => set(value.X), from => new(aim(from.X), 0, 0, 0), seconds);

    /// Its end reads as angles.
    static Tween Turn(Node node, Func<float> get, Action<float> set, Func<float, float> aim, float seconds) =>
        new(node, () => new(0, 0, get(), 0), value => set(value.Z), from => new(0, 0, aim(from.Z), 0), seconds);

    /// <summary>
    /// The order must match the setter in the Color overload of Value, which builds the color back
    /// from X, Y, Z and W.
    /// </summary>
    static Vector4 ToVector(Color color) => new(color.R, color.G, color.B, color.A);

    /// Points thrown from side to side around the place; the last one is the place itself.
    static Vector3[] ShakePath(Vector3 strength, int shakes, float randomness, bool fade)
    {
        // Ten shakes make 11 points with 10 stretches between them. The first and last are never
        // filled and stay zero; there are at least two, as PointOn needs a pair.
        var path = new Vector3[Math.Max(1, shakes) + 1];
        var angle = Chance.Between(0, 360);
        for (var i = 1; i < path.Length - 1; i++)
        {
            // Half a turn on from the last throw, give or take the randomness: at 0 the points lie
            // on opposite sides in turn.
            angle += 180 + Chance.Between(-randomness, randomness);
            var (sin, cos) = MathF.SinCos(float.DegreesToRadians(angle));
            // With 11 points the fade takes the first throw to 10/11 of the strength and the ninth
            // to 2/11. Z swings along with X.
            path[i] = strength * new Vector3(cos, sin, cos) * (fade ? 1 - (float)i / path.Length : 1);
        }
        return path;
    }

    static Vector3 PointOn(Vector3[] path, float time)
    {
        var at = Math.Clamp(time, 0, 1) * (path.Length - 1);
        // With 11 points a time of 0.25 gives 2.5, halfway from point 2 to point 3. At time 1 the
        // limit keeps the pair at 9 and 10, where 10 and 11 would run past the array.
        var before = Math.Min((int)at, path.Length - 2);
        return Vector3.Lerp(path[before], path[before + 1], at - before);
    }

    internal static void Enlist(Tween tween)
    {
        // Checked apart from IsEnlisted, because a dropped tween leaves Motions at once but the
        // running list only later; one replayed in between must get back into Motions.
        if (tween.Node is { } node && !(node.Motions ??= []).Contains(tween)) node.Motions.Add(tween);
        // Twice in the list, it would be advanced twice a frame.
        if (tween.IsEnlisted) return;
        tween.IsEnlisted = true;
        _running.Add(tween);
    }

    /// The object is removed: its motions end without any callback.
    internal static void EndAllOf(Node node)
    {
        while (node.Motions is { Count: > 0 } motions) motions[^1].Drop();
    }

    /// Those begun by a callback in here join in the next frame and make up for it, so that a motion cannot begin itself anew for ever.
    internal static void RunFrame()
    {
        // Enlist only appends, so the count taken here leaves out whatever callbacks add during
        // the loop.
        var count = _running.Count;
        for (var i = 0; i < count; i++)
        {
            try { _running[i].Advance(); }
            catch (Exception fault)
            {
                Log.Fault(fault, _running[i].Node?.Path ?? "a motion");
                // A motion that throws ends without callbacks, and the others still get their
                // turn.
                _running[i].Drop();
            }
        }
        // Sets the mark and decides the removal in one go. Paused tweens stay; a kept one that has
        // ended leaves, and Replay enlists it again.
        _running.RemoveAll(static tween => !(tween.IsEnlisted = !tween.HasEnded && !tween.IsPart));
    }

    internal static void Clear()
    {
        // Drop changes the node's list, not this one, so the loop may run over it directly.
        foreach (var tween in _running) tween.Drop();
        _running.Clear();
    }
}
