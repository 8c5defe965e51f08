/*
 * Turns a click on the witch into the saving of the princess. OnClick starts flight, spin and
 * shrinking together, and half a second later the spell ends and calls SavePrincess, while she is
 * still flying.
 */
using System.Numerics;
using Mossmere.Stage;

namespace Mossmere.Game;

/// Guards the sleep of the princess. One tap, and she whirls away.
public sealed class CA_Witch : MyCollButton
{
    const float FlyTime = 1.5f, QuarterTurn = 0.05f, ShrinkTime = 3, WakeDelay = 0.5f;

    Castle? castle;

    public override void InitAll()
    {
        base.InitAll();
        castle = Node.GetAbove<Castle>();
        OnMouseClick += OnClick;
        EventManager.Instance.Register(EventID.Init_Done, Init_Done);
    }

    void Init_Done() => Node.IsOn = castle is { isSavedPrincess: false };

    /// Whoever leaves before the spell breaks finds it broken.
    public void OnClick()
    {
        canClick = false;
        AudioManager.Instance.PlaySound(SoundType.kickOutWizard);
        var spell = FinishNow.Register(() => castle!.SavePrincess());
        Node.LocalMoveTo(Node.LocalPosition + new Vector3(-7, 10, 0), FlyTime).OnComplete(() =>
        {
            // The spin loops without end and the shrinking lasts 3 seconds against a flight of
            // 1.5, so both are still running here.
            Node.KillTweens();
            Node.IsOn = false;
        });
        // Four quarter turns of 0.05 seconds make a full turn every 0.2 seconds.
        Node.LocalTurnBy(90, QuarterTurn).With(Ease.Linear).Loop(-1, LoopKind.AddUp);
        Node.ScaleTo(0, ShrinkTime);
        RoutineUtils.ThisDelayCall(this, WakeDelay, spell.End);
    }
}
