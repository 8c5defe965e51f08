/*
 * An empty cup that settles in the vessel starts a routine that lets the stream down, waits, then
 * fills the cup with waterName and draws the stream up. The filling is registered with FinishNow
 * before the wait. Taking the cup out stops the routine and drops that registration.
 */
using System.Collections;
using Mossmere.Stage;

namespace Mossmere.Game;

/// Pours coffee into a cup that is put or held under it.
[NeedsChild("vessel"), NeedsChild("waterFlow"), NeedsComponent(typeof(Collider))]
public sealed class DR_CoffeeMachine : BasicEntity, IDragAddCupWater_Machine
{
    const float FillTime = 1;

    /// A colour, or a drink that the cups have a picture of.
    public string waterName { get; set; } = "Coffee";

    Node waterFlowTf = null!;
    Tween? waterFlowScaleYTween;
    Routine? addWaterCoro;
    Unfinished? _filling;

    public Collider? this_Coll2D => field ??= Node.Get<Collider>();

    public override void InitAll()
    {
        base.InitAll();
        waterFlowTf = Node.Child("waterFlow")!;
        // Only the height goes to 0, so Flow can stretch the stream without touching its width.
        waterFlowTf.LocalScale = waterFlowTf.LocalScale with { Y = 0 };
        var cupVessel = Node.Part<Vessel>("vessel");
        cupVessel.onChildAddedFin += goods => { if (goods is Cup { isEmpty: true } cup) addWaterCoro = Run(AddWaterIE(cup)); };
        cupVessel.onChildRemoved += _ =>
        {
            addWaterCoro?.Stop();
            _filling?.Dispose();
            Flow(0, 0.1f);
        };
    }

    IEnumerator AddWaterIE(Cup cup)
    {
        Flow(1, 0.5f);
        _filling = FinishNow.Register(() => cup.ChangeCupState(waterName));
        yield return Wait.Seconds(FillTime);
        _filling.End();
        Flow(0, 0.1f);
    }

    void Flow(float length, float seconds)
    {
        // A cup taken out after 0.2 seconds meets a stream still growing for 0.5; two tweens would
        // pull at one height.
        waterFlowScaleYTween?.Kill();
        waterFlowScaleYTween = waterFlowTf.ScaleYTo(length, seconds);
    }
}
