/*
 * A tap greets at once and, one Pause later, raises the room's onSwitchStage with this dancer's
 * style. The raise comes back to OnSwitchStage on whichever dancers have subscribed and keeps them
 * busy for another Pause. OnDance only changes the loop that the rig rests in.
 */
using Mossmere.Stage;

namespace Mossmere.Game;

/// A dancer beside the stage. Tapped, she dresses it in her style, or undresses it again.
public sealed class Rm_StageFairy : MyCollButton
{
    const float Pause = 1;

    public RemainsCtrl.StageType stageType;
    public List<string> clickAnims = [];
    /// Her dance.
    public string showFairyAnim = "";

    Rig skAnim = null!;
    string defSkAnimName = "";
    bool isDancing;

    static RemainsCtrl? Remains => RoomBase.Instance as RemainsCtrl;

    string Idle => isDancing ? showFairyAnim : defSkAnimName;

    public override void InitAll()
    {
        base.InitAll();
        skAnim = Node.GetBelow<Rig>()!;
        defSkAnimName = skAnim.Playing();
        OnMouseClick += MouseClick;
        Remains?.onSwitchStage += OnSwitchStage;
        Remains?.onDance += OnDance;
    }

    void MouseClick()
    {
        AudioManager.Instance.PlaySound(SoundType.fairyHello);
        skAnim.PlayOnce(Chance.AnyOf(clickAnims), Idle);
        // Nothing in the tap's own path lifts this again: that is left to OnSwitchStage, after the
        // raise in ChangeStageType.
        SetBusy(true);
        RoutineUtils.ThisDelayCall(this, Pause, ChangeStageType);
    }

    void ChangeStageType()
    {
        AudioManager.Instance.PlaySound(SoundType.switchStageStyle);
        // If her style is green and green is on, def is raised; if anything else is on, green is
        // raised.
        Remains?.onSwitchStage.Raise(false, Remains.getNowStageType?.Invoke() == stageType ? RemainsCtrl.StageType.def : stageType);
    }

    /// All of them wait until the stage is dressed.
    void OnSwitchStage(bool isInit, RemainsCtrl.StageType type)
    {
        if (isInit) return;
        SetBusy(true);
        RoutineUtils.ThisDelayCall(this, Pause, () => SetBusy(false));
    }

    void OnDance(bool isDance)
    {
        isDancing = isDance;
        skAnim.Play(Idle, loop: true);
    }
}
