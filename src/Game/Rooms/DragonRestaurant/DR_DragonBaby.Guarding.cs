using System.Collections;
using System.Numerics;
using Mossmere.Stage;

namespace Mossmere.Game;

/// Around the treasures: as long as a finger is on one, all who are still hungry fly about it.
public partial class DR_DragonBaby
{
    const float GuardSpeed = 5;

    /// The treasures that fingers are on, the oldest first.
    readonly List<DR_DragonLockedBtn> stoppingTarList = [];
    Routine? flyAroundPointCoro;

    bool IsGuarding => flyAroundPointCoro is not null;

    void ControlMoveLockBtn(DR_DragonLockedBtn lockBtn)
    {
        if (tarFoodChair is not null) skAnim.Play(Calm, loop: true);
        tarFoodChair = null;
        SwitchState(DragonBabyState.stoppingDrag);
        stoppingTarList.Add(lockBtn);
        lockBtn.onMouseUp += DragonLockBtnUp;
        Node.SetPosZ(FlyingDepth);
        Guard(lockBtn);
    }

    void Guard(DR_DragonLockedBtn lockBtn)
    {
        flyAroundPointCoro?.Stop();
        flyAroundPointCoro = Run(FlyAroundPoint(lockBtn.this_Coll2D!.Bounds.Centre, GuardSpeed));
    }

    void DragonLockBtnUp(DR_DragonLockedBtn lockBtn)
    {
        lockBtn.onMouseUp -= DragonLockBtnUp;
        stoppingTarList.Remove(lockBtn);
        flyAroundPointCoro?.Stop();
        flyAroundPointCoro = null;
        if (stoppingTarList is [var oldest, ..]) Guard(oldest);
        else if (FindEmptyFoodChair().Count == 0) MoveBackWithMom();
        else DecBeggingFood(null);
    }

    /// Back and forth over a point, each time another way. The first flight is a short one.
    IEnumerator FlyAroundPoint(Vector2 target, float moveSpeed)
    {
        for (var share = 0.5f; ; share = 1)
        {
            var way = target - pos.Flat();
            way = way == default ? Vector2.UnitX : Vector2.Normalize(way);
            var beyond = Angles.Around(target + way * Chance.Between(1.5f, 3), target, Chance.Between(-60, 60));
            var duration = Vector2.Distance(pos.Flat(), beyond) / moveSpeed * share;
            StopFlying();
            SetLookAt(beyond.X > pos.X);
            moveXTween = Node.MoveXTo(beyond.X, duration).With(Ease.InOutSine);
            moveYTween = Node.MoveYTo(beyond.Y, duration).With(Ease.Linear);
            yield return Wait.Seconds(0.9f * duration);
        }
    }
}
