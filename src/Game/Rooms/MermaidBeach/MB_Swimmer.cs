/*
 * Plays the endless round of a figure in the deep sea: float, drown, be rescued. One routine,
 * Live, runs the three phases in turn, and each leaves behind what the next one needs. Rest undoes
 * whatever phase is going on: it stops the routine, frees the figure and sends away bubbles and
 * mermaid. It is registered with FinishNow, and GetOut ends that registration when the figure is
 * taken out.
 */
using System.Collections;
using Mossmere.Stage;
using static Mossmere.Game.MermaidBeachCtrl;

namespace Mossmere.Game;

/// Somebody in the deep sea: swims, sinks when tired, and is brought up again by a mermaid.
/// Whoever is taken out of the water is at rest at once, and so is everybody when the room is left.
public sealed class MB_Swimmer
{
    const int LeastStrokes = 3, OneInStrokes = 5;
    /// Where a mermaid is out of sight, in the world, and where the feet touch the sea floor, in the sea's own units.
    const float Bottom = -9, SeaFloor = -4;
    const float MermaidSpeed = 5;

    /// <summary>
    /// The figure's parent while it bathes, except when it hangs on the mermaid's arm.
    /// </summary>
    readonly MB_DeepSea _sea;
    readonly LimbFigure _figure;
    readonly Routine _life;
    readonly Unfinished _bathing;
    MB_Mermaid? _lifeguard;
    IEntityBase? _bubbles;

    public MB_Swimmer(MB_DeepSea sea, LimbFigure figure, bool isTired)
    {
        (_sea, _figure) = (sea, figure);
        // Registered before the routine starts, so the changes made from here on have their
        // undoing.
        _bathing = FinishNow.Register(Rest);
        figure.SetInsideHandVesselCanUse(false);
        _life = sea.Run(Live(isTired));
    }

    public void GetOut() => _bathing.End();

    void Rest()
    {
        // First of all, so the routine cannot start new movements after the tweens are killed.
        _life.Stop();
        _figure.KillTweens();
        // The figure may be under the mermaid's arm, and would go down with her.
        _figure.HangBelow(_sea.Node);
        _figure.SetInsideHandVesselCanUse(true);
        _figure.ResetLimbsRotate();
        _figure.ChangeFace(CharaFaceAnimType.moren, true);
        EndBubbles();
        MermaidMoveOut();
    }

    IEnumerator Live(bool isTired)
    {
        // Being tired skips the float in the first round only.
        for (; ; isTired = false)
        {
            if (!isTired) yield return LimbsFloat();
            yield return Drown();
            yield return MermaidHelpChara();
        }
    }

    IEnumerator LimbsFloat()
    {
        // Three strokes are certain; from the fourth on, a 0 drawn from Chance.Below(5) ends the
        // float.
        for (var strokes = 1; strokes <= LeastStrokes || Chance.Below(OneInStrokes) > 0; strokes++)
        {
            // One second down and one back up, which matches the waits below: 0.1, 1 and 0.9
            // seconds.
            _figure.moveY_Tween = _figure.Node.LocalMoveYTo(_sea.HeightOf(_figure) - 0.3f, 1).With(Ease.InOutSine).Loop(2, LoopKind.ThereAndBack);
            yield return Wait.Seconds(0.1f);
            _figure.Spread(arms: 40, legs: 20, 1);
            yield return Wait.Seconds(1);
            _figure.Spread(0, 0, 0.4f, Ease.OutCubic);
            yield return Wait.Seconds(0.9f);
        }
    }

    IEnumerator Drown()
    {
        MyAnalytics.LogEvent("溺水的次数");
        AudioManager.Instance.PlaySound_3D(SoundType.beforeDrown, _figure.pos.Flat(), false);
        _figure.ChangeFace(CharaFaceAnimType.tupaopao, true);
        SinkTo(_figure.localPos.Y - 0.5f, 1.5f);
        // Five rounds of 0.2 seconds, so the struggle lasts one second.
        for (var i = 0; i < 5; i++)
        {
            _figure.Spread(80, 20, 0.1f);
            foreach (var hand in new[] { _figure.lHandVessel, _figure.rHandVessel })
                if (hand?.HitPointTf is { } point) _sea.Splash(_figure, point.Position);
            yield return Wait.Seconds(0.1f);
            _figure.Spread(30, 0, 0.1f);
            yield return Wait.Seconds(0.1f);
        }
        // Kept in a field, because the bubbles outlast this phase and end with the rescue or with
        // Rest.
        if (_figure.mouthVessel is { } mouth) _bubbles = SpawnManager.Instance.CreateObject_Temp(MyConst.MB_drawnBubbleEffect, mouth.Node, mouth.pos)?.entityBase;
        AudioManager.Instance.PlaySound_3D(SoundType.drownInSea, _figure.pos.Flat(), 1.5f, false);
        SinkTo(SeaFloor, 5);
        _figure.Spread(80, 0, 1);
        // A second longer than the sinking, so the figure lies on the floor for a moment before
        // help comes.
        yield return Wait.Seconds(6);
    }

    void SinkTo(float height, float seconds) => _figure.moveY_Tween = _figure.Node.LocalMoveYTo(height, seconds).With(Ease.Linear);

    /// She comes from below, takes the figure under her arm and lets go of it where one can breathe.
    IEnumerator MermaidHelpChara()
    {
        // Needs a loaded config with a row for a mermaid.
        var mermaids = configModel!.stuckedAnimalData.FindAll(row => row.animalType == AnimalType.mermaid);
        _lifeguard = (MB_Mermaid)SpawnManager.Instance.CreateObject_Temp(Chance.AnyOf(mermaids).tarBaseId, _sea.Node)!.entityBase;
        var arm = _lifeguard.drownHelpPoint.LocalPosition;
        // Puts her holding point in line with the figure, and herself at the figure's height or at
        // Bottom, whichever is lower.
        _lifeguard.pos = new(_figure.pos.X - arm.X, MathF.Min(_figure.pos.Y, Bottom), _figure.pos.Z - 0.01f);
        _lifeguard.ThisSortingOrder = _figure.ThisSortingOrder;
        // Healthy means that her dirt is hidden. SitFin isn't called here, so she doesn't sing.
        _lifeguard.InitHealth(AnimalHealthState.healthy);
        _lifeguard.Swim();
        WaterVessel.SetWaterMat(_lifeguard, _figure.mpb!);
        // Her own height is the goal less the height of her arm: for a figure at -4 and an arm at
        // 1.5 she swims to -5.5.
        yield return SwimTo(_figure.localPos.Y - arm.Y);
        AudioManager.Instance.PlaySound_3D(SoundType.mermaidSaveChara, _figure.pos.Flat(), false);
        // From here her swimming carries the figure along.
        _figure.HangBelow(_lifeguard.drownHelpPoint);
        yield return SwimTo(_sea.HeightOf(_figure) - arm.Y);
        // Back to the sea before she leaves, as she is destroyed at the end of her dive.
        _figure.HangBelow(_sea.Node);
        _sea.MakeRoom(_figure);
        _figure.ChangeFaceBack(CharaFaceAnimType.kaixin, 1);
        EndBubbles();
        MermaidMoveOut();
    }

    /// <summary>
    /// The time follows from the distance: 10 units at speed 5 take 2 seconds.
    /// </summary>
    Tween SwimTo(float height) => _lifeguard!.Node.LocalMoveYTo(height, MathF.Abs(height - _lifeguard.localPos.Y) / MermaidSpeed).With(Ease.Linear);

    void MermaidMoveOut()
    {
        if (_lifeguard is not { } mermaid) return;
        // Rest can interrupt her on the way up, and that movement would work against the dive.
        mermaid.Node.KillTweens();
        SwimTo(Bottom).OnComplete(() => SpawnManager.Instance.MyDestory(mermaid, true));
        // Cleared after SwimTo, which reads the field; the callback holds her in its own variable.
        _lifeguard = null;
    }

    void EndBubbles()
    {
        if (_bubbles is not null) SpawnManager.Instance.MyDestory(_bubbles, false);
        // Forgotten, so a later call, such as Rest after a finished rescue, doesn't destroy them
        // twice.
        _bubbles = null;
    }
}
