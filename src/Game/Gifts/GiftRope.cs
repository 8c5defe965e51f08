using System.Numerics;
using Mossmere.Stage;

namespace Mossmere.Game;

/// The ribbon of a present. Its end follows the finger at once, its middle a little later; left alone, the end waves.
public sealed class GiftRope : TouchItem
{
    /// The first points of the line are tied to the box, then come the three that the curve is drawn around.
    const int Tied = 2;

    static readonly Vector3 WaveTo = new(0.3f, 0.7f, 0);

    /// Pieces of the curve, and how many drag ticks its middle lags behind.
    public int vertexCount = 10;
    public int delayFrame = 10;

    /// Where the finger was, the oldest first.
    readonly Queue<Vector2> lastTouchPosWs = [];
    Line ropeLine = null!;
    GiftCtrl giftCtrl = null!;
    Vector2 point1, point3, point3DefPos;
    Tween? point3MoveTween;

    /// How long the ribbon is now; once when it is long enough; when it is let go.
    public Action<float>? onDragRope;
    public Action? onOpenGift, onReleaseRope;

    public GiftRope() => canMove = true;

    public void Init(GiftCtrl giftCtrl)
    {
        (this.giftCtrl, ropeLine) = (giftCtrl, Node.Get<Line>()!);
        (point1, point3DefPos) = (ropeLine.Points[Tied], ropeLine.Points[^1]);
        MyOnTouchUp += TouchUp;
        FitRope(point3DefPos);
        HintRope();
    }

    public override void OnTouchDragMoving(Vector3 posW) { }

    public override void OnTouchDrag()
    {
        base.OnTouchDrag();
        point3MoveTween?.Kill();
        var finger = Node.ToLocal(touchPos_W).Flat();
        lastTouchPosWs.Enqueue(finger);
        FitRope(finger);
        var length = Vector2.Distance(point1, point3);
        onDragRope.Raise(length);
        if (length < giftCtrl.openRopeLenth) return;
        SetCanTouch(false);
        onOpenGift.Raise();
        TouchFrame.Instance.RemoveTouchItem_Up(this, true);
    }

    void TouchUp()
    {
        lastTouchPosWs.Clear();
        ResetRope();
        onReleaseRope.Raise();
    }

    /// Springs back.
    public void ResetRope() => point3MoveTween = MoveEnd(point3DefPos.At(0), 0.2f).OnComplete(() =>
    {
        if (!giftCtrl.isOpenGift) HintRope();
    });

    void HintRope() => point3MoveTween = MoveEnd(WaveTo, 1.5f).Sway();

    Tween MoveEnd(Vector3 place, float seconds)
    {
        point3MoveTween?.Kill();
        return Tweens.Value(this, () => point3.At(0), end => FitRope(end.Flat()), place, seconds);
    }

    void FitRope(Vector2 end)
    {
        point3 = end;
        var point2 = (point1 + (lastTouchPosWs.Count < delayFrame ? end : lastTouchPosWs.Dequeue())) / 2;
        var points = ropeLine.Points[..Tied];
        for (var i = 0; i < vertexCount; i++) points.Add(BezierCurvePointRenderer.UnlimitBezierCurve([point1, point2, end], (float)i / vertexCount));
        points.Add(end);
        ropeLine.Points = points;
    }
}
