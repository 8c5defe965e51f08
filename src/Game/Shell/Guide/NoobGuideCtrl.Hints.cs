using System.Collections;
using System.Numerics;
using Mossmere.Stage;

namespace Mossmere.Game;

/// The hand shows a drag again and again, along a line or around a middle. A new hint takes the place of the last.
public sealed partial class NoobGuideCtrl
{
    const float Slowness = 0.25f, LineDelay = 1, ArcDelay = 0.7f, Lift = 0.3f, Pause = 2;

    Routine? dragHintCoro;
    Tween? hintHandMoveTween, rotateParRotateTween;
    Node? _rotateHintPar;

    /// Where the hand hangs while it goes around something.
    Node rotateHintPar => _rotateHintPar is { IsGone: false } ? _rotateHintPar : _rotateHintPar = new("rotateHintPar", Node);

    public void StartDragHint(Vector3 startPos, Vector3 endPos, Action? onArriveEndPos, float delayHandUp)
    {
        dragHintCoro?.Stop();
        if (hintHand is { } hand) dragHintCoro = Run(ShowLine(hand, startPos, endPos, onArriveEndPos, delayHandUp));
    }

    IEnumerator ShowLine(HintHand hand, Vector3 startPos, Vector3 endPos, Action? onArriveEndPos, float delayHandUp)
    {
        var seconds = Vector2.Distance(startPos.Flat(), endPos.Flat()) * Slowness;
        for (; ; )
        {
            hintHandMoveTween?.Kill();
            (hand.Node.IsOn, hand.Node.Position) = (true, startPos);
            hand.HandsDown(0.2f, false);
            hintHandMoveTween = hand.Node.MoveTo(endPos, seconds).With(Ease.InOutSine).After(LineDelay).OnComplete(() =>
            {
                onArriveEndPos.Raise();
                hand.HandsUp(delayHandUp, hand.Hide);
            });
            yield return Wait.Seconds(seconds + Pause);
        }
    }

    public void EndDragHint()
    {
        dragHintCoro?.Stop();
        hintHandMoveTween?.Kill();
        hintHand?.Hide();
    }

    /// Degrees, counter-clockwise; startLocalPos is seen from the middle, straight up being 0.
    public void StartCircleDragHint(Vector3 rotateParPos, Vector3 startLocalPos, float startAngle, float endAngle, float duration)
    {
        dragHintCoro?.Stop();
        if (hintHand is not { } hand) return;
        rotateHintPar.Position = rotateParPos;
        dragHintCoro = Run(ShowArc(hand, startLocalPos, startAngle, endAngle, duration));
    }

    IEnumerator ShowArc(HintHand hand, Vector3 startLocalPos, float startAngle, float endAngle, float duration)
    {
        for (; ; )
        {
            KillArc();
            rotateHintPar.LocalTurn = startAngle;
            hand.Node.SetParent(rotateHintPar);
            (hand.Node.IsOn, hand.Node.LocalPosition, hand.Node.LocalTurn) = (true, startLocalPos, -startAngle);
            hand.HandsDown(0.2f, false);
            rotateParRotateTween = rotateHintPar.LocalTurnTo(endAngle, duration).With(Ease.InOutSine).After(ArcDelay).OnComplete(() => hand.HandsUp(Lift, hand.Hide));
            // The hand stays upright.
            hintHandMoveTween = hand.Node.LocalTurnTo(-endAngle, duration).With(Ease.InOutSine).After(ArcDelay);
            yield return Wait.Seconds(duration + Pause);
        }
    }

    void KillArc()
    {
        hintHandMoveTween?.Kill();
        rotateParRotateTween?.Kill();
    }

    public void EndCircleDragHint()
    {
        dragHintCoro?.Stop();
        KillArc();
        if (hintHand is not { } hand) return;
        hand.Node.SetParent(Node);
        hand.Node.LocalTurn = 0;
        hand.Hide();
    }
}
