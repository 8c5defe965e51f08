/*
 * Cuts things with two routines that take turns: HitScTar_Drag waits for a touched target, then
 * ScissorAnim flies there and snips. A set scTar means that a cut is under way, and canMove is off
 * meanwhile. Pulling away ends it through StopCut, while letting go is put off until the last
 * snip. If still held after that, they seek again.
 */
using System.Collections;
using System.Numerics;
using Mossmere.Stage;

namespace Mossmere.Game;

/// Scissors that touch something to be cut fly there and snip as often as it takes. A finger that pulls away takes them along.
[NeedsChild("lsc"), NeedsChild("rsc"), NeedsChild("scPoint")]
public sealed class Ho_Scissor : BagBanGoods_Back
{
    const float Tilt = -75, Opening = 17, LetsGo = 2;

    Node lscTf = null!, rscTf = null!, scPoint = null!;
    IScissorTar? scTar;
    Routine? hitScTarCoro, scissorCoro;

    protected override bool IsCounted => true;

    public override void InitAll()
    {
        base.InitAll();
        (lscTf, rscTf, scPoint) = (Node.FindChild("lsc")!, Node.FindChild("rsc")!, Node.FindChild("scPoint")!);
        // TouchDown starts no search while they are in the tab, so dragging them out does.
        onDragOutBan += () => Seek(0);
    }

    public override void TouchDown()
    {
        base.TouchDown();
        if (IsInTab) return;
        scaleTween = null;
        Node.LocalScale = defScale;
        if (scTar is not null) StopCut();
        Seek(0);
    }

    public override void OnTouchDrag()
    {
        base.OnTouchDrag();
        // Measured from the finger, not the scissors, which are away at the target: at 2 units the
        // cut goes on, at 2.1 it breaks off.
        if (scTar is null || Vector2.Distance(touchPos_W.Flat(), scTar.scPoint.Position.Flat()) <= LetsGo) return;
        StopCut();
        rotateTween = Node.TurnTo(0, 0.2f);
        Seek(0.2f);
    }

    /// Once let go they finish their cut before they fall.
    public override void TouchUp()
    {
        // Skipped during a cut; ScissorAnim calls TouchUp again once scTar is null.
        if (scTar is not null) return;
        if (!IsInTab) hitScTarCoro?.Stop();
        base.TouchUp();
    }

    /// They fall before they go into the drawer.
    public override void SaveRoomData_Before()
    {
        if (scTar is not null)
        {
            // Clears scTar, without which the TouchUp below would return at once.
            StopCut();
            TouchUp();
        }
        base.SaveRoomData_Before();
    }

    void Seek(float delayHit)
    {
        hitScTarCoro?.Stop();
        hitScTarCoro = Run(HitScTar_Drag(delayHit));
    }

    void StopCut()
    {
        // A stopped routine never reaches its closing lines, so its state is reset here, and a cut
        // broken off is not counted as a use.
        scissorCoro?.Stop();
        scTar = null;
        canMove = true;
        move_Tween = rotateTween = null;
        TurnBlades(0, 0.2f);
    }

    Tween TurnBlades(float degrees, float seconds)
    {
        lscTf.KillTweens();
        rscTf.KillTweens();
        lscTf.LocalTurnTo(-degrees, seconds);
        return rscTf.LocalTurnTo(degrees, seconds);
    }

    public IEnumerator HitScTar_Drag(float delayHit)
    {
        yield return Wait.Seconds(delayHit);
        while ((scTar = HitSth.Instance.HitSthOnDrag<IScissorTar>(this_Coll2D!).FirstOrDefault()) is null) yield return null;
        scissorCoro = Run(ScissorAnim(scTar.scCount));
    }

    public IEnumerator ScissorAnim(int playTimes)
    {
        if (scTar is not { } target) yield break;
        canMove = false;
        // The way from the node to the cutting point once tilted. Taking it off the target brings
        // that point there, not the middle: target (5, 3) and reach (1, -2) send the node to (4,
        // 5).
        var reach = Angles.Around(scPoint.LocalPosition.Flat() * Node.WorldScale.Flat(), default, Tilt);
        move_Tween = Node.MoveTo((target.scPoint.Position.Flat() - reach).At(pos.Z), 0.5f);
        rotateTween = Node.TurnTo(Tilt, 0.3f);
        // Outlasts the flight of 0.5 and the turn of 0.3 seconds, so the first snip starts in
        // place.
        yield return Wait.Seconds(0.8f);
        for (var i = 0; i < playTimes; i++)
        {
            TurnBlades(Opening, 0.3f).OnComplete(() =>
            {
                AudioManager.Instance.PlaySound(SoundType.scissorCut);
                target.OnScissor();
            });
            // Opening takes 0.3 of these 0.6 seconds, so the snip lands before closing begins.
            // Three snips take 3.6 seconds.
            yield return Wait.Seconds(0.6f);
            TurnBlades(0, 0.5f);
            yield return Wait.Seconds(0.6f);
        }
        CountUse();
        scTar = null;
        canMove = true;
        rotateTween = Node.TurnTo(0, 0.2f);
        if (FingerID < 0) TouchUp();
        else Seek(0.2f);
    }
}
