using System.Numerics;
using Mossmere.Stage;

namespace Mossmere.Game;

/// A line with pennants, through points from left to right. People and big fairies hang from it by one hand.
public sealed class CM_RopeLineVessel : Vessel_Rope
{
    /// Where the feet are, seen from the rope, and how fast one gets there.
    const float charaOffsetY = -2, Speed = 10;

    public CM_RopeLineVessel() => (Mytitle, pointCount) = (_MyTitleEnum.humanSize, 5);

    /// At once = he hung there when the room was left, and hangs on by the same hand.
    protected override void Hang(LimbFigure figure, float seconds)
    {
        if (seconds == 0)
        {
            HangAt(figure, isRight: figure.localAngle.Z is > 0 and < 180, figure.localPos, 0, 0);
            return;
        }
        MyAnalytics.LogEvent("挂在彩绳上的次数");
        var grip = HitSth.SortingGoods(this, GetEndPosInVessel(figure, figure.pos), figure);
        // All lean to one side: two who lean towards each other put their heads together.
        var isRight = childGoodss.Find(other => other != figure) is { } neighbour ? neighbour.Node.LocalTurn is > 0 and < 180 : grip.X > figure.localPos.X;
        var place = grip + new Vector3(isRight ? -Beside : Beside, charaOffsetY, 0);
        HangAt(figure, isRight, place, Vector2.Distance(place.Flat(), figure.localPos.Flat()) / Speed, seconds);
    }

    /// On the rope, never above or below it, and beside those who hang there.
    public override Vector3 GetEndPosInVessel(Goods goods, Vector3 dropPos)
    {
        var x = base.GetEndPosInVessel(goods, dropPos).X;
        x = HitSth.Beside(goods, new(x, FindLowPoint(x) + charaOffsetY), childGoodss, Node.Children[0].LocalPosition.X, Node.Children[pointCount - 1].LocalPosition.X);
        return new(x, FindLowPoint(x), 0);
    }

    /// The rope's height at an x.
    float FindLowPoint(float x) => MyHelper.HeightAt(x, [.. Node.Children.Take(pointCount).Select(point => point.LocalPosition.Flat())]);
}
