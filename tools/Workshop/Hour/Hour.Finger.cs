/*
 * Plays a single finger, number 0, on the running stage. Press, Move and Release hand its place to
 * Fingers and step the game in between; Tap, Drag and FollowHand are put together from these.
 * _finger keeps the last point in screen coordinates, and Move starts from there, so a Press has
 * to come first.
 */
using System.Numerics;
using Mossmere.Game;
using Mossmere.Stage;

namespace Mossmere.Workshop;

/// The family's finger.
sealed partial class Hour
{
    Vector2 _finger;

    static HintHand? Hand => NoobGuideCtrl.Instance.hintHand is { Node.IsActive: true } hand ? hand : null;

    /// The button that leads out of whatever lies in front.
    static Node? WayOut => Scene.FindAll<BackKey>().Find(key => key.IsInFront)?.Node;

    static Node Named(string name) => Aim.At(name);
    static Vector2 OnScreen(Vector2 place) => Camera.Main.WorldToScreen(place);
    static Vector2 OnScreen(Node node) => OnScreen(node.Position.Flat());

    void View(float x)
    {
        MoveCam.Instance.GoTo(MoveCam.Fit(x));
        Play(0.3f);
    }

    void Play(float seconds)
    {
        for (var left = Clock.StepsIn(seconds); left > 0; left--) Step();
    }

    void Press(Vector2 point)
    {
        Fingers.Press(0, _finger = point);
        Play(0.1f);
    }

    void Move(Vector2 to, float seconds)
    {
        var (from, steps) = (_finger, (int)Clock.StepsIn(seconds));
        // Counts from 1 so that the last step lands exactly on the goal: with 4 steps the finger
        // is at 0.25, 0.5, 0.75 and 1 of the way.
        for (var i = 1; i <= steps; i++) MoveAtOnce(Vector2.Lerp(from, to, (float)i / steps));
    }

    void MoveAtOnce(Vector2 to)
    {
        Fingers.Move(0, _finger = to);
        Step();
    }

    void Release()
    {
        Fingers.Release(0);
        Play(0.1f);
    }

    void Tap(Node node) => Tap(Aim.PointOn(node));

    void Tap(Vector2 point)
    {
        Press(point);
        Release();
    }

    void Drag(Vector2 from, Vector2 to)
    {
        Press(from);
        Move(to, 0.6f);
        Play(0.2f);
        Release();
    }

    /// Presses where the pointing hand does, goes where it goes and lets go where it lifts.
    void FollowHand()
    {
        var way = new List<Vector2>();
        // Only watches at first, one point a step, until the hand is gone or 12 seconds are over.
        for (var left = Clock.StepsIn(12); left > 0 && Hand is { } hand; left--)
        {
            way.Add(OnScreen(hand.Node));
            Step();
        }
        if (way.Count == 0)
        {
            Step();
            return;
        }
        Press(way[0]);
        // A hand that stays within 25 of its first point is answered with a mere tap.
        if (way.Exists(point => Vector2.Distance(point, way[0]) > 25)) way.ForEach(MoveAtOnce);
        Release();
        Play(1.5f);
    }
}
