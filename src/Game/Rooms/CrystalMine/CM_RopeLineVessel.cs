using System.Numerics;
using Mossmere.Stage;

namespace Mossmere.Game;

/// A line with pennants, through points from left to right. People and big fairies hang from it by one hand.
public sealed class CM_RopeLineVessel : Vessel_Rope
{
    /// Where the feet are, seen from the rope, and how fast one gets there.
    const float charaOffsetY = -2, Speed = 10;

    public CM_RopeLineVessel() => (Mytitle, pointCount, ObjInVessel) = (_MyTitleEnum.humanSize, 5, false);

    /// At once = he hung there when the room was left, and hangs on by the same hand.
    protected override void Hang(LimbFigure figure, float seconds)
    {
        if (seconds == 0)
        {
            figure.HangBy(isRight: figure.localAngle.Z is > 0 and < 180, 0);
            MoveTo(figure, figure.localPos, 0);
            return;
        }
        MyAnalytics.LogEvent("挂在彩绳上的次数");
        // All lean to one side: two who lean towards each other put their heads together.
        var isRight = childGoodss.Find(other => other != figure) is { } neighbour ? neighbour.Node.LocalTurn is > 0 and < 180 : figure.localPos.X < Node.Children[0].LocalPosition.X;
        figure.HangBy(isRight, seconds);
        var grip = GetEndPosInVessel(figure, figure.pos);
        // At one depth, however low the rope hangs there.
        grip.Z = HitSth.SortingGoods(this, grip with { Y = 0 }, figure).Z;
        var place = grip + new Vector3(isRight ? -Beside : Beside, charaOffsetY, 0);
        MoveTo(figure, place, Vector2.Distance(place.Flat(), figure.localPos.Flat()) / Speed);
    }

    public override bool IsLine => true;
    public override float Sinks(Goods goods) => -charaOffsetY;

    /// On the rope, never above or below it.
    public override Vector3 GetEndPosInVessel(Goods goods, Vector3 dropPos)
    {
        var x = base.GetEndPosInVessel(goods, dropPos).X;
        // Those who moved up hang on.
        foreach (var other in childGoodss)
            if (other != goods && other.moveX_Tween is { HasEnded: false }) other.moveY_Tween = other.Node.LocalMoveYTo(FindLowPoint(other.endlocalPos.X) + charaOffsetY, 0.3f);
        return new(x, FindLowPoint(x), 0);
    }

    /// The rope's height at an x.
    float FindLowPoint(float x) => MyHelper.HeightAt(x, [.. Node.Children.Take(pointCount).Select(point => point.LocalPosition.Flat())]);
}
