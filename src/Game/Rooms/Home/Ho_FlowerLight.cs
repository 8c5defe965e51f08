/*
 * InitCycle puts the flower in its resting state without a transition; after that each click runs
 * Switch, which flips isOpen and moves animation, light and particles together. Rest sets the pose
 * at the end of either way. The light has one tween at a time in lightScaleTween, be it growing,
 * shrinking or breathing, so Switch kills the last before starting another.
 */
using System.Collections;
using System.Numerics;
using Mossmere.Stage;

namespace Mossmere.Game;

/// A flower that is a lamp: it opens and shuts, glitters, and its light breathes. Whoever comes in finds it open.
[NeedsChild("light"), NeedsComponent(typeof(Rig)), NeedsComponent(typeof(Particles))]
public sealed class Ho_FlowerLight : MyCollButton
{
    const float GlowTime = 0.35f, Breath = 1.1f;

    /// What plays on the way, and looped at its end; without the latter it stands still.
    public string toOpenName = "kai", openedName = "moren", toCloseName = "shou", closedName = "";
    public bool isOpenBackPlay, isCloseBackPlay;
    public bool isOpen = true;

    Rig skAnim = null!;
    Node lightTf = null!;
    Particles ps = null!;
    Vector3 defScale;
    Tween? lightScaleTween;

    public override void InitAll()
    {
        base.InitAll();
        (skAnim, lightTf, ps) = (Node.GetBelow<Rig>(inactiveToo: true)!, Node.FindChild("light")!, Node.GetBelow<Particles>(inactiveToo: true)!);
        defScale = lightTf.LocalScale;
        OnMouseClick += () => Run(Switch());
    }

    public override void InitCycle()
    {
        base.InitCycle();
        Rest();
        lightTf.LocalScale = isOpen ? defScale : default;
        if (isOpen) Breathe();
        else ps.StopAndClear();
    }

    void Rest()
    {
        var (idle, way, isBack) = isOpen ? (openedName, toOpenName, isOpenBackPlay) : (closedName, toCloseName, isCloseBackPlay);
        // Without an idle animation the way itself is frozen at its end: a way of 0.8 seconds
        // stands at 0.8 when played forwards, at 0 when played backwards, with speed 0.
        if (idle != "") skAnim.Play(idle, loop: true);
        else if (skAnim.Play(way, backwards: isBack) is { } play) (play.Time, play.Speed) = (isBack ? 0 : play.Length, 0);
    }

    /// <summary>
    /// Goes from the present size to 1.1 times the full one, so the light must have its full size
    /// when this starts.
    /// </summary>
    void Breathe() => lightScaleTween = lightTf.ScaleTo(defScale * Breath, 1).Sway();

    IEnumerator Switch()
    {
        SetBusy(true);
        isOpen = !isOpen;
        AudioManager.Instance.PlaySound(SoundType.clickLight);
        lightScaleTween?.Kill();
        // Breathing waits until the light is fully grown; a shut flower's light stays at zero.
        lightScaleTween = lightTf.ScaleTo(isOpen ? defScale : default, GlowTime).OnComplete(() => { if (isOpen) Breathe(); });
        if (isOpen) ps.Play();
        else ps.StopEmitting();
        // Lasts as long as the animation; if Play gives null, the wait is 0 and Rest follows.
        yield return Wait.Seconds((isOpen ? skAnim.Play(toOpenName, backwards: isOpenBackPlay) : skAnim.Play(toCloseName, backwards: isCloseBackPlay))?.Length ?? 0);
        Rest();
        SetBusy(false);
    }
}
