/*
 * Empties the letter box by air. TakeNext picks the first letter, OwlTakeLetter hangs it below the
 * owl, and the coroutine Fly carries it along the path, hands it over, flies home and calls
 * TakeNext again. Arriving letters and the CloseLoading event call TakeNext too, so isFlying keeps
 * a second flight from starting during the first.
 */
using System.Collections;
using Mossmere.Stage;

namespace Mossmere.Game;

/// Carries what lies in the letter box out of the room, one after the other.
[NeedsChild("letterPar"), NeedsAnimation("fei"), NeedsAnimation("moren")]
public sealed class HS_Owl : BasicEntity
{
    /// What an owl can carry. `owlTakeTf` tells how it hangs from its feet.
    public interface IOwlLetter
    {
        Node owlTakeTf { get; }
    }

    const float Speed = 2;
    const int Near = 0, Far = -20;

    /// The perch, a point on the way, and where it hands its load over.
    public List<Node> owlFlyPath = [];
    public Vessel letterBoxVessel = null!;

    Rig owlSkAnim = null!;
    Node? owlDefPar;
    Node owlLetterPar = null!;
    SortGroup owlSG = null!;
    int owlDefOrder;
    MyCollButton playAnimBtn = null!;
    Unfinished? _load;
    bool isFlying;

    public override void InitAll()
    {
        base.InitAll();
        (owlSkAnim, owlLetterPar, owlDefPar) = (Node.GetBelow<Rig>()!, Node.Child("letterPar")!, Node.Parent);
        (owlSG, playAnimBtn) = (Node.Get<SortGroup>()!, this.Button());
        owlDefOrder = owlSG.Order;
        letterBoxVessel.onChildAddedFin += _ => TakeNext();
        EventManager.Instance.Register(EventID.CloseLoading, TakeNext);
    }

    void TakeNext()
    {
        // An empty box does not match the pattern, and the owl stays on its perch.
        if (!isFlying && letterBoxVessel.childGoodss is [IOwlLetter next, ..]) OwlTakeLetter(next);
    }

    public void OwlTakeLetter(IOwlLetter letter)
    {
        isFlying = true;
        playAnimBtn.SetBusy(true);
        Node.SetParent(MyGlobal.Instance.activeRoom_Tf);
        owlSG.Order = Near;
        owlSkAnim.Play("fei", loop: true);
        var load = (Goods)letter;
        // Taken out of the box first, so that TakeNext finds the letter behind it after the
        // flight.
        load.OutVessel(true);
        // A tween still running on the letter would work against the position set below.
        load.KillTweens();
        load.HangBelow(owlLetterPar);
        (load.localPos, load.localScale) = (letter.owlTakeTf.LocalPosition, letter.owlTakeTf.LocalScale);
        load.SetCanTouch(false);
        // The handover is registered as soon as the letter is locked, and Fly ends it at the last
        // point. HandOver also undoes the lock on touching.
        _load = FinishNow.Register(() => HandOver(load));
        AudioManager.Instance.PlaySound(SoundType.owlTakeLetter);
        Run(Fly());
    }

    /// It travels on with the child.
    static void HandOver(Goods load)
    {
        load.SetCanTouch(true);
        ModuleManager.Instance.movingVesselModule?.AddInMovingVessel(load);
    }

    IEnumerator Fly()
    {
        yield return FlyTo(1);
        // Beyond point 1 the order falls from 0 to -20, which draws the owl behind whatever has a
        // higher one. It returns to 0 at the same point on the way home.
        owlSG.Order = Far;
        yield return FlyTo(2);
        _load?.End();
        owlSkAnim.Node.SetLocalScaleX(-1);
        yield return Wait.Seconds(1);
        AudioManager.Instance.PlaySound(SoundType.owlTakeLetter);
        yield return FlyTo(1);
        owlSG.Order = Near;
        yield return FlyTo(0);
        Node.SetParent(owlDefPar);
        owlSG.Order = owlDefOrder;
        owlSkAnim.Play("moren", loop: true);
        owlSkAnim.Node.SetLocalScaleX(1);
        // Has to come before TakeNext, which does nothing while this is true.
        isFlying = false;
        playAnimBtn.SetBusy(false);
        TakeNext();
    }

    Wait FlyTo(int point)
    {
        // BySpeed makes the 2 a speed and not a duration, so long and short stretches are flown
        // equally fast.
        var flight = Node.MoveTo(owlFlyPath[point].Position, Speed).BySpeed().With(Ease.Linear);
        return Wait.Until(() => flight.HasEnded);
    }
}
