/*
 * SetCanUse switches clicking, the collider and the hint routine together, so the conch shakes
 * only while it can be pressed. Pressing shrinks it and letting go restores it, both through
 * scaleTween, so a new scaling replaces the last.
 */
using System.Collections;
using Mossmere.Stage;

namespace Mossmere.Game;

/// The conch that calls over the sea. While it can be used, it shakes now and then.
public sealed class MB_ConchBtn : MyCollButton
{
    Particles? ps;
    Tween? scaleTween, hintSeq;
    Routine? hintCoro;

    public MB_ConchBtn() => clickPlaySound = false;

    public override void InitAll()
    {
        base.InitAll();
        ps = Node.GetBelow<Particles>();
    }

    public void SetCanUse(bool canClick)
    {
        this.canClick = canClick;
        this_Coll2D!.IsOn = canClick;
        hintCoro?.Stop();
        // Stopping the routine doesn't end a shake already begun, which would work against the
        // turn back to 0.
        hintSeq?.Kill();
        Node.LocalTurnTo(0, 0.2f);
        if (canClick) hintCoro = Run(Hint());
    }

    protected override void MouseDown()
    {
        base.MouseDown();
        scaleTween?.Kill();
        scaleTween = Node.ScaleTo(0.9f, 0.1f);
    }

    protected override void MouseUp()
    {
        scaleTween?.Kill();
        scaleTween = Node.ScaleTo(1, 0.2f);
        base.MouseUp();
    }

    IEnumerator Hint()
    {
        yield return Wait.Seconds(2);
        while (true)
        {
            hintSeq = Tweens.Sequence(Node).Append(Turn(-12)).Append(Turn(8)).Append(Turn(0));
            // Particles start during the 2.1-second shake (three turns of 0.7); the next shake
            // begins 4.5 to 6.5 seconds after this one.
            yield return Wait.Seconds(0.5f);
            ps?.Play();
            yield return Wait.Seconds(Chance.Between(4, 6));
        }
    }

    Tween Turn(float degrees) => Node.LocalTurnTo(degrees, 0.7f).With(Ease.InOutSine);
}
