using System.Collections;
using System.Numerics;
using Mossmere.Stage;

namespace Mossmere.Game;

/// The fireplace burns what is put in, and flares up for a while.
public sealed class Ho_FirePlaceVessel : DissolvingVessel
{
    const float FlareTime = 5;

    public Particles[] psList = [];
    /// How the fire is while it flares: seconds a flame lives, how fast its time runs, flames a second, and half the width they rise from.
    public float ps_startLifetime, ps_simSpeed, ps_rateOverTime, ps_radius;

    (float Life, float Pace, float Rate, Vector2 Area)[] _atRest = [];
    Routine? changeSimuCoro;

    public override void InitAll()
    {
        base.InitAll();
        _atRest = [.. psList.Select(flames => (flames.Life, flames.Pace, flames.Rate, flames.Area))];
        onChildAddedFin += AddFin;
    }

    void AddFin(Goods goods)
    {
        changeSimuCoro?.Stop();
        changeSimuCoro = Run(ChangePartSimu());
        goods.SetCanTouch(false);
        Dissolve.Begin(goods);
    }

    IEnumerator ChangePartSimu()
    {
        foreach (var flames in psList) (flames.Life, flames.Pace, flames.Rate, flames.Area) = (ps_startLifetime, ps_simSpeed, ps_rateOverTime, new(2 * ps_radius, flames.Area.Y));
        yield return Wait.Seconds(FlareTime);
        foreach (var (flames, rest) in psList.Zip(_atRest)) (flames.Life, flames.Pace, flames.Rate, flames.Area) = rest;
    }
}
