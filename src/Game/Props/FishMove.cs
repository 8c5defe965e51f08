using System.Collections;
using System.Numerics;
using Mossmere.Stage;

namespace Mossmere.Game;

/// A toy fish that swims by itself. It can be taken out and looks where it is dragged; let go anywhere, it soon swims back.
public class FishMove : Toys
{
    /// The room's, if none is named.
    public FishMoveRange? fishMoveRange;
    /// In units a second.
    public float swimSpeed = 2;

    Routine? _swimming, _waiting;
    Vector3 lastTouchPos_W;
    bool _isInPlay;

    bool mouseDown => FingerID >= 0;

    /// Nobody reaches for what stays where it is let go.
    public FishMove() => hitCharaTitles = [];

    public override void Init_DoneData()
    {
        base.Init_DoneData();
        _isInPlay = true;
        StartSwim();
    }

    public override void OnCollect()
    {
        base.OnCollect();
        _isInPlay = false;
    }

    /// In the water it shows only what lies above it.
    protected override void OnFrame() => Node.Child("wave")?.IsOn = !mouseDown && fishMoveRange?.Contains(pos) == true;

    protected override void OnEnabled()
    {
        if (_isInPlay) StartSwim();
    }

    protected override void OnDisabled() => StopSwim();

    public void StartSwim()
    {
        if (mouseDown) return;
        StopSwim();
        if (fishMoveRange is null or { IsGone: true }) fishMoveRange = Scene.Find<FishMoveRange>();
        _swimming = Run(Swimming());
    }

    public void StopSwim()
    {
        _waiting?.Stop();
        _swimming?.Stop();
        move_Tween = moveY_Tween = null;
    }

    protected virtual IEnumerator Swimming()
    {
        while (fishMoveRange is { } range && Node.Parent is { } parent)
        {
            var target = range.GetNextPoint_Local(parent);
            var seconds = Vector2.Distance(localPos.Flat(), target.Flat()) / swimSpeed;
            SwimDirection(localPos.X < target.X);
            moveY_Tween = null;
            move_Tween = Node.LocalMoveTo(target, seconds).With(Ease.InOutSine);
            yield return Wait.Seconds(seconds);
            moveY_Tween = Port_FishMove.Bob(Node, 0.1f, Chance.Between(0.7f, 1.2f));
            yield return Wait.Seconds(Chance.Between(3, 8));
        }
    }

    /// Its size at rest turns with it, so that whatever scales it keeps its direction.
    protected virtual void SwimDirection(bool isRight)
    {
        if (defScale.X > 0 == isRight) return;
        defScale = defScale with { X = -defScale.X };
        scaleTween = null;
        localScale = defScale * (mouseDown ? MyConst.dragScale : 1);
    }

    public override void TouchDown()
    {
        base.TouchDown();
        StopSwim();
        lastTouchPos_W = touchPos_W;
    }

    public override void OnTouchDragMoving(Vector3 posW)
    {
        const float still = 0.01f;
        base.OnTouchDragMoving(posW);
        if (MathF.Abs(touchPos_W.X - lastTouchPos_W.X) > still) SwimDirection(lastTouchPos_W.X < touchPos_W.X);
        lastTouchPos_W = touchPos_W;
    }

    /// It falls into nothing.
    public override void TouchUp()
    {
        endlocalPos = localPos;
        scaleTween = Node.ScaleTo(defScale, 0.1f);
        ThisSortingOrder = 0;
        _waiting = RoutineUtils.ThisDelayCall(this, Chance.Between(1, 2), StartSwim);
    }
}
