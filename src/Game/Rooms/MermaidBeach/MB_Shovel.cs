/*
 * Lets a held shovel find wet spots and dig them out. Search starts a routine that looks below the
 * shovel each frame; a spot it finds is claimed, the shovel settles on it and the dig animation
 * loops. The animation drives the rest: OnDigOut digs a bit, and OnDigAnimFin checks whether the
 * spot is done. StopShovel releases the spot and gives movement back to the finger, and every way
 * out of digging goes through it.
 */
using System.Collections;
using System.Numerics;
using Mossmere.Stage;

namespace Mossmere.Game;

/// Held over a wet spot in the sand it digs by itself, until the finger pulls it away.
[NeedsChild("shovel"), NeedsAnimation("moren"), NeedsAnimation("dig")]
public sealed class MB_Shovel : BagBanGoods_Back
{
    const float SettleTime = 0.3f, PullAway = 1.5f;

    Rig shovelAnimator = null!;
    MB_DP_DigPoint? digPoint;
    Routine? hitDigPointCoro;
    Vector2 _dugAt;

    /// Between the finger and the blade.
    Vector2 Middle => touchPos_W.Flat() + offset / 2;

    protected override bool IsCounted => true;

    public override void InitAll()
    {
        base.InitAll();
        shovelAnimator = Node.Part<Rig>("shovel");
        // The spot can already be released when the animation calls, hence the null check.
        shovelAnimator.WhenCalled("OnDigOut", () => digPoint?.Dig());
        shovelAnimator.WhenCalled("OnDigAnimFin", OnDigAnimFin);
    }

    public override void TouchDown()
    {
        base.TouchDown();
        Search();
    }

    public override void TouchUp()
    {
        // Comes before the base call, so that the base finds the shovel movable again.
        StopShovel();
        base.TouchUp();
    }

    public override void OnTouchDrag()
    {
        base.OnTouchDrag();
        // After a find the camera stays put until the finger is more than 1.5 units from where it
        // was then.
        if (!canEdgeMoveCam && digPoint is null && canMove && Vector2.Distance(touchPos_W.Flat(), _dugAt) > PullAway) canEdgeMoveCam = true;
        if (digPoint is null || Vector2.Distance(Middle, digPoint.pos.Flat()) <= PullAway) return;
        StopShovel();
        Search();
    }

    public override void OnCollect()
    {
        base.OnCollect();
        StopShovel();
    }

    void Search()
    {
        // One search at a time, or two routines could each claim a spot.
        hitDigPointCoro?.Stop();
        hitDigPointCoro = Run(FindDigPoint());
    }

    IEnumerator FindDigPoint()
    {
        while (IsInTab || (digPoint = SpotBelow()) is null) yield return null;
        digPoint.SetDigging(true);
        // The shovel stays on the spot while the finger wanders, and OnTouchDrag measures how far.
        canMove = canEdgeMoveCam = false;
        move_Tween = Node.MoveTo(digPoint.pos with { Z = pos.Z }, SettleTime);
        shovelAnimator.Play("dig", loop: true);
    }

    /// From the finger down to the blade.
    MB_DP_DigPoint? SpotBelow() =>
        HitSth.Instance.HitSthOnDrag(Bounds.Around(Middle, Vector2.Abs(offset)), typeof(MB_DP_DigPoint)).Cast<MB_DP_DigPoint>().FirstOrDefault(spot => !spot.IsBeingDug);

    void OnDigAnimFin()
    {
        // The animation loops, so an unfinished spot simply gets another round.
        if (digPoint is not { IsDugOut: true } done) return;
        // Before the next line, because it allows the camera to move again, and before the spot is
        // destroyed, because it still releases it.
        StopShovel();
        // What came up at the screen's edge stays in sight until the finger goes on.
        (_dugAt, canEdgeMoveCam) = (touchPos_W.Flat(), false);
        SpawnManager.Instance.MyDestory(done, false);
        if (FingerID >= 0) Search();
    }

    void StopShovel()
    {
        // Ends a search that has found nothing yet, too; the rest is needed only with a claimed
        // spot.
        hitDigPointCoro?.Stop();
        if (digPoint is null) return;
        digPoint.SetDigging(false);
        digPoint = null;
        move_Tween?.Kill();
        canMove = canEdgeMoveCam = true;
        shovelAnimator.Play("moren", loop: true);
    }
}
