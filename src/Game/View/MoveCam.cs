using System.Numerics;
using Mossmere.Stage;

namespace Mossmere.Game;

/// Pans along the room with a finger that took nothing: with a rubber band past the ends, a spring back and a glide.
public sealed class MoveCam : SceneSingleton<MoveCam>
{
    const float Glide = 8, GlideSpeed = 20, Softness = 0.1f;

    /// How far the view can be pulled past an end.
    public float smothDis = 1;
    /// Fingers pan even over the interface.
    public bool ignoreUI;
    /// A room that moves its view itself while something is carried to the edge answers true.
    public Func<IEdgeCamMove, TouchItem, bool>? onEdgeMoveCam;

    float moveScale = 1, disBetweenFrame;
    Vector2 lastRefTouchPos;
    Tween? camTween;
    int fingerID = -1;
    List<Node> camPathPoints = [];

    public bool canUse { get; private set; }

    /// The height of the view along the room.
    public Node? camPath_Tf
    {
        get;
        set => camPathPoints = (field = value)?.Children.ToList() ?? [];
    }

    static Camera Camera => SceneProperty.Instance.MainCam;
    static float X => Camera.Node.Position.X;
    static float HalfWidth => SceneProperty.Instance.HalfScreenWidth_World;
    static Node? Left => MyGlobal.Instance.leftRange;
    static Node? Right => MyGlobal.Instance.rightDownRange;
    /// Where the camera can rest.
    static float Least => Left!.Position.X + HalfWidth;
    static float Most => Right!.Position.X - HalfWidth;

    /// The nearest x at which the camera can rest.
    public static float Fit(float x) => Left is null || Right is null ? x : MathF.Max(Least, MathF.Min(Most, x));

    /// The room is wider than the screen.
    public static bool HasWay => Left is { } left && Right is { } right && MathF.Abs(left.Position.X - right.Position.X) >= 2 * HalfWidth;

    protected override void OnFirstFrame()
    {
        EventManager.Instance.Register(EventID.SaveRoomData_Done, LeaveRoom);
        EventManager.Instance.Register(EventID.ApplyRoomData_Done, EnterRoom);
    }

    void LeaveRoom()
    {
        SetCanUse(false);
        Camera.Node.SetPosY(0);
    }

    void EnterRoom()
    {
        if (MyGlobal.Instance.activeRoom_Tf is not { } room) return;
        camPath_Tf = room.Child("CamPath");
        SetCanUse(true);
    }

    public void SetCanUse(bool canUse)
    {
        this.canUse = canUse && Left is not null;
        if (!this.canUse) ForceTouchUp(false);
    }

    public void SetIgnoreUI(bool isIgnoreUI) => ignoreUI = isIgnoreUI;

    public float GetYPosInLine() => GetYPosInLine(X);

    /// Before and behind the path its ends hold.
    public float GetYPosInLine(float camPosX_W) =>
        camPathPoints.Count == 0 ? Camera.Node.Position.Y : MyHelper.HeightAt(camPosX_W, camPathPoints.ConvertAll(point => point.Position.Flat()));

    /// Puts the view at an x, at the height the path has there.
    public void GoTo(float x) => Camera.Node.Position = new(x, GetYPosInLine(x), Camera.Node.Position.Z);

    /// Follows something out of the picture, until a finger takes the view.
    public void GlideTo(float x)
    {
        camTween?.Kill();
        camTween = Tweens.Value(Camera.Node, () => X, GoTo, Fit(x), MathF.Abs(X - Fit(x)) / GlideSpeed);
    }

    public void TouchDown(Finger touch)
    {
        if (!canUse || !HasWay || fingerID >= 0 && TouchFrame.Instance.fingerCount > 0) return;
        if (!ignoreUI && DontDestory.IsPointerHitUI(touch.Point)) return;
        fingerID = touch.Id;
        camTween?.Kill();
        camTween = null;
        lastRefTouchPos = touch.Point;
    }

    public void TouchUp(Finger touch)
    {
        if (canUse && touch.Id == fingerID) ForceTouchUp(true);
    }

    protected override void OnFrame()
    {
        if (fingerID < 0) return;
        if (Fingers.All.Count == 0) ForceTouchUp(true);
        else if (canUse && Fingers.Find(fingerID) is { IsDown: true } finger) Pan(finger.Point);
    }

    void Pan(Vector2 point)
    {
        var way = Camera.ScreenToWorld(point).X - Camera.ScreenToWorld(lastRefTouchPos).X;
        var x = MathF.Max(Least - smothDis, MathF.Min(Most + smothDis, X - way * moveScale));
        if (x < Least) moveScale = way > 0 ? Resistance(Least - x) : 1;
        else if (x > Most) moveScale = way < 0 ? Resistance(x - Most) : 1;
        Camera.Node.Position = new(x, GetYPosInLine(), Camera.Node.Position.Z);
        (disBetweenFrame, lastRefTouchPos) = (way, point);
    }

    float Resistance(float beyond) => beyond > smothDis ? 0 : Softness / (beyond + smothDis);

    /// The finger has gone. With animation the view glides on.
    public void ForceTouchUp(bool withAnim)
    {
        fingerID = -1;
        if (Left is null || Right is null) return;
        if (moveScale < 1)
        {
            SpringBack();
            return;
        }
        var wasMoving = camTween is not null;
        camTween?.Kill();
        if (wasMoving || !withAnim) return;
        GlideTo(X - Glide * disBetweenFrame);
        disBetweenFrame = 0;
    }

    void SpringBack()
    {
        moveScale = 1;
        var end = Fit(X);
        if (end != X) camTween = Camera.Node.MoveTo(new(end, GetYPosInLine(end), Camera.Node.Position.Z), 0.2f);
    }
}
