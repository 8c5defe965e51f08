using System.Numerics;
using Mossmere.Stage;

namespace Mossmere.Game;

/// The air of the cave: a finger that takes nothing pulls the view along, to all sides, as far as the cave reaches.
public sealed class CM_RectMoveCam : TouchItem
{
    const float Glide = 8, GlideSpeed = 20, Edge = 0.75f, EdgeSpeed = 3, FloorInSight = 1.2f;

    /// The upper left and the lower right corner of what can be seen.
    public Node luPoint = null!, rdPoint = null!;

    Vector2 lastTouchPos, offsetW;
    Tween? camMoveXTween, camMoveYTween, moveYTween;
    float defY;

    static Camera View => SceneProperty.Instance.MainCam;

    public CM_RectMoveCam() => (canMove, touchDownSoundType) = (true, SoundType.none);

    protected override void OnFirstFrame()
    {
        defY = localPos.Y;
        MyOnTouchDown += TakeHold;
        MyOnTouchUp += GlideOn;
        EventManager.Instance.Register(EventID.SaveRoomData_Before, StopGliding);
        BanShi.Instance.onOpenCloseBanshi += OnOpenCLoseBanshi;
        MoveCam.Instance.onEdgeMoveCam = OnEdgeMoveCam;
    }

    protected override void OnRemoved()
    {
        BanShi.Instance.onOpenCloseBanshi -= OnOpenCLoseBanshi;
        if (MoveCam.Instance.onEdgeMoveCam == OnEdgeMoveCam) MoveCam.Instance.onEdgeMoveCam = null;
    }

    /// The nearest place from which only the cave is seen. While the drawer is open it all lies higher.
    public Vector3 Fit(Vector3 view)
    {
        var (half, lift) = (new Vector2(View.HalfWidth, View.HalfHeight), Node.LocalPosition.Y - defY);
        return new(
            MathF.Max(luPoint.Position.X + half.X, MathF.Min(rdPoint.Position.X - half.X, view.X)),
            MathF.Max(rdPoint.Position.Y + half.Y + lift, MathF.Min(luPoint.Position.Y - half.Y + lift, view.Y)), view.Z);
    }

    public override void SetCanTouch(bool canDrag)
    {
        base.SetCanTouch(canDrag);
        if (canDrag) return;
        // A finger that rests here would hold the view back.
        TouchFrame.Instance.RemoveTouchItem_Up(this, false);
        StopGliding();
    }

    void StopGliding()
    {
        camMoveXTween?.Kill();
        camMoveYTween?.Kill();
    }

    void TakeHold()
    {
        StopGliding();
        (lastTouchPos, offsetW) = (startTouchPos, default);
    }

    public override void OnTouchDragMoving(Vector3 posW)
    {
        offsetW = View.ScreenToWorld(lastTouchPos) - View.ScreenToWorld(touchPos);
        View.Node.Position = Fit(View.Node.Position + offsetW.At(0));
        lastTouchPos = touchPos;
    }

    void GlideOn()
    {
        StopGliding();
        var (from, to) = (View.Node.Position, Fit(View.Node.Position + Glide * offsetW.At(0)));
        camMoveXTween = View.Node.MoveXTo(to.X, MathF.Abs(to.X - from.X) / GlideSpeed).Additive();
        camMoveYTween = View.Node.MoveYTo(to.Y, MathF.Abs(to.Y - from.Y) / GlideSpeed).Additive();
    }

    /// Something is carried to the edge of the screen. People are held by their middle, far above their feet.
    bool OnEdgeMoveCam(IEdgeCamMove edge, TouchItem item)
    {
        if (!canTouch || !item.canMove) return false;
        var view = View.Node.Position;
        var beyond = (item.this_Coll2D?.Bounds.Centre ?? item.Node.Position.Flat()) - view.Flat();
        View.Node.Position = Fit(view + new Vector3(Step(beyond.X, View.HalfWidth), Step(beyond.Y, View.HalfHeight), 0));
        return false;
    }

    static float Step(float beyond, float half) =>
        MathF.Abs(beyond) <= Edge * half ? 0 : MathF.Sign(beyond) * ((MathF.Abs(beyond) - Edge * half) / half + EdgeSpeed * Clock.Step);

    void OnOpenCLoseBanshi(bool isOpen)
    {
        if (!canTouch) return;
        // What has only begun is finished, or the way back would be longer than the way there.
        camMoveYTween?.Complete();
        var way = isOpen ? BanShi.Instance.camMoveY : -BanShi.Instance.camMoveY;
        var from = isOpen ? AboveFloor(View.Node.Position) : View.Node.Position.Y;
        moveYTween?.Kill();
        moveYTween = Node.LocalMoveYTo(isOpen ? defY + way : defY, 0.5f);
        camMoveYTween = View.Node.MoveYTo(from + way, isOpen ? 0.5f : 0.3f).With(isOpen ? Ease.InQuad : Ease.OutQuart).Additive();
    }

    /// So low that the floor below is seen. Out of sight, whoever comes out of the drawer would fall back into it.
    float AboveFloor(Vector3 view) => MathF.Max(rdPoint.Position.Y + View.HalfHeight,
        MathF.Min(view.Y, MyGroundLine.Instance.PointFromGround(view) - FloorInSight + View.HalfHeight));
}
