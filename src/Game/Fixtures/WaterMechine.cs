using System.Collections;
using System.Numerics;
using Mossmere.Stage;

namespace Mossmere.Game;

/// Fills the empty cup that is put into its place with a drink.
[NeedsComponent(typeof(Vessel))]
public sealed class WaterMechine : Component
{
    static readonly Vector3 Dry = new(1, 0, 1);

    public string waterName = "Coffee";
    /// The stream; the child called like the drink if none is named.
    public Node? water_Tf;

    Tween? tween_coffee;
    Routine? addCoff;
    Unfinished? _filling;

    protected override void OnFirstFrame()
    {
        water_Tf ??= Node.FindChild(waterName);
        var vessel = Node.Get<Vessel>()!;
        vessel.onChildAdded += goods => { if (goods is Cup { isEmpty: true } cup && cup.CanAddWater(waterName)) addCoff = Run(AddCoffee(cup)); };
        vessel.onChildRemoved_B += _ => Stop();
        Stop();
    }

    IEnumerator AddCoffee(Cup cup)
    {
        _filling = FinishNow.Register(() => cup.ChangeCupState(waterName));
        yield return Wait.Seconds(0.5f);
        tween_coffee = water_Tf?.ScaleYTo(1, 0.3f);
        AudioManager.Instance.PlaySound(SoundType.coffeeMechine);
        yield return Wait.Seconds(0.4f);
        _filling.End();
        yield return Wait.Seconds(0.2f);
        Stop();
    }

    void Stop()
    {
        addCoff?.Stop();
        _filling?.Dispose();
        tween_coffee?.Kill();
        water_Tf?.LocalScale = Dry;
    }
}
