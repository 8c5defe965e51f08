/*
 * Makes an egg rock at random intervals while it lies in the room. One endless routine waits and
 * then starts a short sequence of turns; eggSwayCoro and rotateSeq hold the two so that both can
 * be stopped together. Swaying starts in Init_DoneData and when a finger lets go outside the
 * drawer. Touching, locking, collecting or deleting the egg ends it.
 */
using System.Collections;
using System.Numerics;
using Mossmere.Stage;
using static Mossmere.Game._MyTitleEnum;

namespace Mossmere.Game;

/// Sways now and then, until a holder hatches it. Several lie in the drawer as one.
public class PetFairyEgg : BagBanGoods
{
    Routine? eggSwayCoro;
    Sequence? rotateSeq;

    public PetFairyEgg() => (hitTitles, count) = ([ground, groundVessel, rock, chair, trash, shelf, bagBan, petFairyEgg], 1);

    protected override bool IsCounted => true;

    public override void Init_DoneData()
    {
        base.Init_DoneData();
        StartEggSwayAnim();
    }

    public override void TouchDown()
    {
        base.TouchDown();
        if (parentVessel is not IBagBanContentVessel) AudioManager.Instance.PlayVoice_limitTimes(SoundType.c_clickFairyEgg, null);
        StopEggSwayAnim(false);
    }

    public override void TouchUp()
    {
        base.TouchUp();
        if (!Node.IsInside(BanShi.Instance.Node)) StartEggSwayAnim();
    }

    public override void OnTouchDrag()
    {
        // When one is taken from the stack, this egg skips its own drag step.
        if (!StackDrag.TakeOne(this)) base.OnTouchDrag();
    }

    public override void SetCanTouch(bool canDrag)
    {
        base.SetCanTouch(canDrag);
        if (!canDrag) StopEggSwayAnim(true);
    }

    public override void OnCollect()
    {
        base.OnCollect();
        StopEggSwayAnim(false);
    }

    public override void OnDele()
    {
        base.OnDele();
        StopEggSwayAnim(false);
    }

    public void StartEggSwayAnim()
    {
        // Ends a routine that still runs, so two never turn the egg at once.
        StopEggSwayAnim(false);
        eggSwayCoro = RoutineUtils.StartRoutine_z(EggSwayCoro());
    }

    public void StopEggSwayAnim(bool isResTween)
    {
        // eggSwayCoro tells whether it sways; when it is null, the turn back to upright is skipped
        // too.
        if (eggSwayCoro is null) return;
        eggSwayCoro.Stop();
        rotateSeq?.Kill();
        eggSwayCoro = null;
        if (isResTween) rotateTween = Node.LocalTurnTo(0, 0.5f);
    }

    IEnumerator EggSwayCoro()
    {
        for (; ; )
        {
            yield return Wait.Seconds(Chance.Between(5, 10));
            // At most four tips and the return take 5 × 0.6 = 3 seconds, less than the shortest
            // wait, so a sway is over before the next begins.
            rotateSeq = EggSway(new(2, 4), 10, 0.6f);
        }
    }

    /// Tips from side to side a few times, and stands again.
    public Sequence EggSway(Vector2 rotateTimes, float rotateRange, float duration)
    {
        var sway = Tweens.Sequence(this);
        var side = Chance.Toss() ? rotateRange : -rotateRange;
        // The cast drops the fraction: 3.7 gives three tips, say 10, -10, 10, before the turn back
        // to 0.
        for (var left = (int)Chance.Within(rotateTimes); left > 0; left--, side = -side)
            sway.Append(Node.LocalTurnTo(side, duration).With(Ease.InOutSine));
        sway.Append(Node.LocalTurnTo(0, duration).With(Ease.InOutSine));
        return sway;
    }
}
