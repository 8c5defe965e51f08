/*
 * Holds a single weather ball and gives it the order BehindFront by either way in. InitInVessel
 * sets it at once if the base accepts the ball; HowDoInVessel first lets the ball slide down by
 * its own height, then sets it and raises onChildAddedFin.
 */
using System.Numerics;
using Mossmere.Stage;

namespace Mossmere.Game;

/// A cup in which one ball lies, deep enough to be behind the cup's front.
public sealed class Rm_WeatherBallVessel : Vessel
{
    const int BehindFront = -2;

    public Rm_WeatherBallVessel() => (Mytitle, maxCount) = (_MyTitleEnum.weatherBall, 1);

    public override int LowestOrder => BehindFront;

    public override bool InitInVessel(Goods goods)
    {
        if (!base.InitInVessel(goods)) return false;
        goods.ThisSortingOrder = BehindFront;
        return true;
    }

    public override void HowDoInVessel(Goods goods, Vector3 dropPos) =>
        goods.move_Tween = goods.Node.LocalMoveTo(new(0, -goods.size.Y, 0), 0.3f).With(Ease.OutSine).OnComplete(() =>
        {
            goods.ThisSortingOrder = BehindFront;
            onChildAddedFin.Raise(goods);
        });
}
