/*
 * While the lemon is held, a routine asks HitSth each frame for the oil under its collider and
 * cleans it; release stops the routine.
 */
using System.Collections;
using Mossmere.Stage;

namespace Mossmere.Game;

/// Makes a lemon rub off the oil it is held over.
public sealed class Lemon : Component
{
    Food lemonFood = null!;
    Routine? hitTarCoro;

    protected override void OnFirstFrame()
    {
        lemonFood = Node.Get<Food>()!;
        lemonFood.MyOnTouchDown += () =>
        {
            hitTarCoro?.Stop();
            hitTarCoro = Run(Rub());
        };
        lemonFood.MyOnTouchUp += () => hitTarCoro?.Stop();
    }

    IEnumerator Rub()
    {
        while (true)
        {
            // Gives the frame back on each pass; without it this endless loop would hang the game.
            yield return null;
            foreach (var stain in HitSth.Instance.HitSthOnDrag<ICrudeOilTar>(lemonFood.this_Coll2D!)) stain.OnClean();
        }
    }
}
