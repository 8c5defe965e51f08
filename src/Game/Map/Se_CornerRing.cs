using System.Numerics;
using Mossmere.Stage;

namespace Mossmere.Game;

/// A ring of places that a finger turns without end. It holds a few more pictures than can be seen;
/// while it turns they change from one end of its list to the other, so that the selected one stays in the middle.
public sealed class Se_CornerRing : TouchItem
{
    const int lSectorCount = 5, MostMoves = 100;
    const float Sector = 36, Flick = 5, FlickSpeed = 100, SettleSeconds = 0.5f;

    public SelectRoom.RingType ringType;
    /// How far from the middle the pictures lie, in units, and how large they are.
    public float radius = 6.3f;
    public float pictureScale = 1;

    /// Whenever the angle has changed; when it has come to rest.
    public Action? onRingRotate, onRotateFin;

    Vector2 lastPosW;
    float angleBetweenFrame;
    Tween? rotateTween;
    int audioId = -1;

    public SelectRoom selectRoom { get; private set; } = null!;
    public Se_CornerItem seleCorner { get; private set; } = null!;
    public bool isRotating { get; private set; }
    /// By their angles, the most clockwise first.
    public List<Se_CornerItem> childCorners { get; } = [];
    /// The guide has brought the home to its place: the ring stays as it is.
    public bool noobRotateRight { get; private set; }

    int CornerCount => selectRoom.cornerDatas.Count;
    Vector2 SelePoint => Node.ToLocal(selectRoom.selePoint.Position).Flat();

    public void Init(SelectRoom selectRoom, int seleCornerIndex)
    {
        this.selectRoom = selectRoom;
        MyOnTouchDown += TouchDown;
        MyOnTouchUp += TouchUp;
        onRingRotate += OnRingRotate;
        seleCornerIndex = (seleCornerIndex % CornerCount + CornerCount) % CornerCount;
        for (var place = -lSectorCount; place <= lSectorCount; place++) childCorners.Add(NewCorner(place * Sector, seleCornerIndex + place));
        seleCorner = childCorners[lSectorCount];
        OnRingRotate();
    }

    Se_CornerItem NewCorner(float degrees, int index)
    {
        var corner = (Se_CornerItem)SpawnManager.Instance.CreateObject_Temp(MyConst.SR_corner, Node, Node.Position)!.entityBase;
        corner.LieOn(this);
        Place(corner, degrees, index);
        return corner;
    }

    void Place(Se_CornerItem corner, float degrees, int index)
    {
        corner.Node.LocalTurn = degrees;
        corner.SetCornerData((index + CornerCount) % CornerCount);
    }

    public void TouchDown()
    {
        if (noobRotateRight) return;
        selectRoom.EndCircleDragHint();
        rotateTween?.Kill();
        (isRotating, angleBetweenFrame, lastPosW) = (true, 0, startTouchPos_W.Flat());
        audioId = AudioManager.Instance.PlaySound(SoundType.rotateRing, true);
    }

    /// Turns by the angle that the finger went around the middle.
    public override void OnTouchDrag()
    {
        if (noobRotateRight) return;
        var (middle, finger) = (Node.Position.Flat(), touchPos_W.Flat());
        // Lifting the finger is no standing still.
        if (finger == lastPosW && Fingers.Find(FingerID) is { Phase: FingerPhase.Ended }) return;
        angleBetweenFrame = Angles.Between(lastPosW - middle, finger - middle);
        Node.LocalTurn += angleBetweenFrame;
        lastPosW = finger;
        onRingRotate.Raise();
    }

    public override void OnTouchDragMoving(Vector3 posW) { }

    public override bool IsHitUI(Vector2 screenPos) => !ignoreUI && DontDestory.IsPointerHitUI(screenPos, null, selectRoom.Node);

    /// Turns on for a moment, then brings the selected picture to the point of selection.
    /// While the guide waits for the home, it stays where it is: short strokes lead there, too.
    public void TouchUp()
    {
        if (noobRotateRight) return;
        var way = Flick * angleBetweenFrame;
        rotateTween = Node.LocalTurnBy(way, MathF.Min(MathF.Abs(way) / FlickSpeed, 1))
            .OnStep(onRingRotate.Raise).OnEnded(StopSound).OnComplete(Settle);
    }

    void Settle()
    {
        isRotating = false;
        if (selectRoom.isNeedNoobHint) onRotateFin.Raise();
        else rotateTween = Node.LocalTurnTo(Node.LocalTurn - AngleOf(seleCorner), SettleSeconds).OnEnded(StopSound).OnComplete(onRotateFin.Raise);
    }

    void StopSound() => AudioManager.Instance.StopSound(audioId);

    /// From the point of selection to a picture, counter-clockwise.
    float AngleOf(Se_CornerItem corner) => Angles.Between(SelePoint, Node.ToLocal(corner.topPoint.Position).Flat());

    public void OnRingRotate()
    {
        if (!KeepInMiddle()) return;
        var least = MathF.Abs(AngleOf(seleCorner));
        seleCorner = childCorners.Find(corner => corner.topPoint.Position.Y > Node.Position.Y && MathF.Abs(AngleOf(corner)) < least) ?? seleCorner;
        if (selectRoom.isNeedNoobHint && !noobRotateRight && seleCorner.tarRoomType == RoomNameType.Home) SnapHome();
    }

    /// Pictures change ends until the selected one is in the middle.
    bool KeepInMiddle()
    {
        for (var left = MostMoves; left > 0; left--)
        {
            var place = childCorners.IndexOf(seleCorner);
            if (place == lSectorCount) return true;
            var (from, to) = place < lSectorCount ? (childCorners.Count - 1, 0) : (0, childCorners.Count - 1);
            var (moving, end, step) = (childCorners[from], childCorners[to], place < lSectorCount ? -1 : 1);
            Place(moving, end.Node.LocalTurn + step * Sector, end.cornerDataIndex + step);
            childCorners.RemoveAt(from);
            childCorners.Insert(to, moving);
        }
        return false;
    }

    void SnapHome()
    {
        noobRotateRight = true;
        rotateTween?.Kill();
        isRotating = false;
        rotateTween = Node.LocalTurnTo(Node.LocalTurn - AngleOf(seleCorner), SettleSeconds).OnStep(onRingRotate.Raise).OnComplete(() =>
        {
            onRotateFin.Raise();
            StopSound();
        });
        TouchFrame.Instance.RemoveTouchItem_Up(this, true);
    }
}
