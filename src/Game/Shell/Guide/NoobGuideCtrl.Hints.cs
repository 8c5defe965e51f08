using System.Collections;
using System.Numerics;
using Mossmere.Stage;

namespace Mossmere.Game;

/// The hand taps on something, or shows a drag again and again, along a line or around a middle.
/// It stays with what it points at. A new hint takes the place of the last.
public sealed partial class NoobGuideCtrl
{
    const float Slowness = 0.25f, LineDelay = 1, ArcDelay = 0.7f, Lift = 0.3f, Pause = 2, Gap = 0.7f;

    Routine? dragHintCoro;
    Tween? hintHandMoveTween;

    public void StartDragHint(Func<Vector3> startPos, Func<Vector3> endPos, Action? onArriveEndPos, float delayHandUp) =>
        ShowWay(way => Vector3.Lerp(startPos(), endPos(), way), () => Vector2.Distance(startPos().Flat(), endPos().Flat()) * Slowness, LineDelay, onArriveEndPos, delayHandUp);

    /// Degrees, counter-clockwise; startLocalPos is seen from the middle, straight up being 0.
    public void StartCircleDragHint(Vector3 middle, Vector3 startLocalPos, float startAngle, float endAngle, float duration) =>
        ShowWay(way => Angles.Around((middle + startLocalPos).Flat(), middle.Flat(), float.Lerp(startAngle, endAngle, way)).At(middle.Z), () => duration, ArcDelay, null, Lift);

    /// The hand comes from above where there is no room below. On a panel it says which.
    public void StartClickHint(Func<Vector3> place, bool fromAbove = false, UIBase? panel = null)
    {
        EndHint();
        if (hintHand is not { } hand) return;
        hand.ShowAt(place, panel);
        hand.Node.LocalTurn = fromAbove ? 180 : 0;
        hand.ClickHint();
    }

    /// Where the hand is from 0, the beginning, to 1, and how long it takes.
    void ShowWay(Func<float, Vector3> place, Func<float> seconds, float delay, Action? onArrive, float lift)
    {
        EndHint();
        if (hintHand is { } hand) dragHintCoro = Run(GoAgainAndAgain(hand, place, seconds, delay, onArrive, lift));
    }

    IEnumerator GoAgainAndAgain(HintHand hand, Func<float, Vector3> place, Func<float> seconds, float delay, Action? onArrive, float lift)
    {
        for (; ; )
        {
            var (way, duration) = (0f, seconds());
            hintHandMoveTween?.Kill();
            hand.ShowAt(() => place(way));
            hand.HandsDown(0.2f, false);
            hintHandMoveTween = Tweens.Value(hand, () => way, now => way = now, 1, duration).With(Ease.InOutSine).After(delay).OnComplete(() =>
            {
                onArrive.Raise();
                hand.HandsUp(lift, hand.Hide);
            });
            yield return Wait.Seconds(duration + MathF.Max(Pause, delay + lift + Gap));
        }
    }

    /// Whatever it was.
    public void EndHint()
    {
        dragHintCoro?.Stop();
        hintHandMoveTween?.Kill();
        hintHand?.Hide();
    }
}
