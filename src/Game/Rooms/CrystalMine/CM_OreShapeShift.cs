/*
 * Recuts a stone into the shape picked on the machine's cover. A stone that arrives locks the
 * vessel and slides the cover shut; only then does isReady let WhenReady pass taps on to cover and
 * stick. The stick starts Work, which shakes the machine, has CutStone swap the stone for a new
 * one, blows smoke and opens the cover again. Shape is not reset after a run, so the next stone
 * starts with the shape still shown.
 */
using System.Collections;
using Mossmere.Stage;

namespace Mossmere.Game;

/// Cuts the stone in its belly into the shape on its cover. A tap on the cover shows the next shape, and the stick starts the work.
[NeedsChild("cover/preview"), NeedsChild("cover/smokeEffect"), NeedsChild("controlStick"), NeedsChild("oreStoneVessel"), NeedsChild("mole")]
public sealed class CM_OreShapeShift : BasicEntity
{
    const SpOreShapeType First = SpOreShapeType.star, Last = SpOreShapeType.moon;
    const float coverCloseLPosX = 0.147f, SlideTime = 1, WorkTime = 3, SmokeAfter = 0.5f;

    Node coverTf = null!, stickTf = null!;
    Sprite preSR = null!;
    Vessel oreVessel = null!;
    PlayAnimRandomReturn_Click mole = null!;
    /// <summary>
    /// stickScaleSeq has two uses, the beckoning after a tap on the cover and the swing during
    /// Work. Work rewinds the first before it stores the second.
    /// </summary>
    Tween? coverMoveXTween, stickScaleSeq, preRotateSeq;
    float coverOpenLPosX;
    /// A stone lies behind the closed cover.
    bool isReady, isWorking;

    /// On the cover.
    public SpOreShapeType Shape { get; private set; } = First;

    public override void InitAll()
    {
        base.InitAll();
        (coverTf, stickTf) = (Node.Child("cover")!, Node.Child("controlStick")!);
        (preSR, oreVessel, mole) = (coverTf.Part<Sprite>("preview"), Node.Part<Vessel>("oreStoneVessel"), Node.Part<PlayAnimRandomReturn_Click>("mole"));
        // Read before the cover first slides; Work brings it back to this x.
        coverOpenLPosX = coverTf.LocalPosition.X;
        stickTf.Get<MyCollButton>()!.OnMouseClick += () => WhenReady(OnStickBtnCLick);
        coverTf.Get<MyCollButton>()!.OnMouseClick += () => WhenReady(OnShapeBtnClick);
        oreVessel.onChildAddedFin += OnAddOreFin;
    }

    public override void Init_DoneData()
    {
        base.Init_DoneData();
        // A stone that is already there once the data is in closes the cover just as a new one
        // does.
        if (oreVessel.childGoodss is [var stone, ..]) OnAddOreFin(stone);
    }

    /// Without a stone the mole says what it wants.
    void WhenReady(Action act)
    {
        // While the cover still slides shut, isReady is false but the vessel is not empty, so a
        // tap does nothing at all.
        if (isReady) act();
        else if (!isWorking && oreVessel.childGoodss.Count == 0 && mole.canClick) mole.PlayDBAmin();
    }

    void OnAddOreFin(Goods stone)
    {
        // Locked from here until the end of Work, so that the stone stays put while the cover
        // moves and the machine runs.
        oreVessel.SetFree(false);
        SlideCover(coverCloseLPosX, Ease.OutQuad).OnComplete(() =>
        {
            AudioManager.Instance.PlaySound(SoundType.closeshapeMachineDoor);
            isReady = true;
            HintSwitchShape();
        });
    }

    Tween SlideCover(float x, Ease ease)
    {
        coverMoveXTween?.Kill();
        return coverMoveXTween = coverTf.LocalMoveXTo(x, SlideTime).With(ease);
    }

    void HintSwitchShape() => preRotateSeq = Beckon(preSR.Node, 1.4f)
        .Call(() => AudioManager.Instance.PlaySound_3D(SoundType.hintClickControlStick, pos.Flat(), false)).Pause(1).Loop();

    /// Grows for a moment.
    static Sequence Beckon(Node node, float size) =>
        Tweens.Sequence(node).Append(node.ScaleTo(size, 0.25f).With(Ease.InOutQuad).Loop(2, LoopKind.ThereAndBack));

    void OnShapeBtnClick()
    {
        MyAnalytics.LogEvent("水晶变形机器的点击次数");
        // Quick taps must not lay a second beckoning over the one that runs on the same stick.
        if (stickScaleSeq is not { IsRunning: true }) stickScaleSeq = Beckon(stickTf, 1.2f).Pause(1).Loop();
        // Steps by enum value and wraps from moon to star, so the shapes between them need
        // consecutive values, and each needs a picture named shape_ and its enum name.
        Shape = Shape == Last ? First : Shape + 1;
        preSR.Picture = $"props/crystalmine/shape_{Shape}";
    }

    void OnStickBtnCLick()
    {
        MyAnalytics.LogEvent("水晶变形机器的点击次数");
        MyAnalytics.LogEvent("给水晶变形的次数");
        (isReady, isWorking) = (false, true);
        Run(Work());
    }

    IEnumerator Work()
    {
        AudioManager.Instance.PlaySound(SoundType.shapeMachineWork);
        preRotateSeq?.Rewind();
        stickScaleSeq?.Rewind();
        mole.skAnim!.Play("gongzuo", loop: true);
        // This swing has no end of its own: it is killed after the cut, and the stick is then
        // scaled back to 1 from wherever it stands.
        stickScaleSeq = stickTf.ScaleYTo(-1, 0.5f).With(Ease.InOutQuad).Loop(-1, LoopKind.ThereAndBack);
        Routine[] shaking = [Run(MachineMoveIE()), Run(MachineRotateIE())];
        yield return Wait.Seconds(WorkTime);

        var smoke = CutStone();
        // Stopped before the tweens are killed, or a routine could start another swing afterwards.
        foreach (var shake in shaking) shake.Stop();
        // The last swing would leave it leaning.
        Node.KillTweens();
        Node.LocalTurnTo(0, 0.3f);
        Node.LocalMoveYTo(endlocalPos.Y, 0.3f);
        stickScaleSeq.Kill();
        stickTf.ScaleYTo(1, 0.3f);
        mole.ResetSkAnim();
        yield return Wait.Seconds(SmokeAfter);

        var puff = coverTf.Part<Particles>("smokeEffect");
        puff.StartColor = smoke.Fade(puff.StartColor.A);
        puff.Play();
        // Fills up the second since the cut: smoke at 0.5, cover from 1 on.
        yield return Wait.Seconds(1 - SmokeAfter);

        yield return SlideCover(coverOpenLPosX, Ease.InOutQuad);
        oreVessel.SetFree(true);
        isWorking = false;
    }

    IEnumerator MachineMoveIE()
    {
        while (true)
        {
            var time = Chance.Between(0.2f, 0.4f);
            Node.LocalMoveYTo(endlocalPos.Y + Chance.Between(0.3f, 0.6f), time).With(Ease.InOutSine).Loop(2, LoopKind.ThereAndBack);
            // Up and back take time each, so a hop of 0.3 waits 0.6 and is back at its base height
            // before the next begins.
            yield return Wait.Seconds(2 * time);
        }
    }

    IEnumerator MachineRotateIE()
    {
        for (var side = Chance.Toss() ? 1 : -1; ; side = -side)
        {
            var time = Chance.Between(0.2f, 0.4f);
            Node.LocalTurnTo(side * Chance.Between(2, 5), time).With(Ease.InOutSine);
            yield return Wait.Seconds(time);
        }
    }

    /// A cut stone takes the old one's place. Answers the colour of its smoke.
    Color CutStone()
    {
        // With no stone, or when the new one cannot be made, nothing is changed and the smoke is
        // white. Otherwise the old stone's colour, place and turn are taken over before it is
        // destroyed.
        if (oreVessel.childGoodss is not [var old, ..] || old is not IOreStone { oreColorType: var color }
            || SpawnManager.Instance.CreateObject(MyConst.CM_spOreStone, oreVessel.Node, old.pos, old.Node.Turn)?.entityBase is not CM_SpOreStone cut) return Color.White;
        old.CountUse();
        oreVessel.Exchange(old, cut);
        cut.SwitchOreShape(Shape, color);
        cut.SetCanTouch(false);
        SpawnManager.Instance.MyDestory(old, false);
        return CM_OreColorShift.GetOreColor(color, 1);
    }
}
