using System.Numerics;
using Mossmere.Stage;

namespace Mossmere.Game;

/// Carries things along the path of its points, from where they were put on it to one of its ends.
public class ConveyorVessel : Vessel
{
    public enum Direction { left, right }

    /// Units a second.
    public float speed = 1;
    /// Right = towards the last point.
    public Direction direction = Direction.right;
    /// A thing has come to the end; it stays there.
    public Action<Goods>? onMoveFinished;
    /// Every step, while anything moves.
    public Action? onMoving;

    List<Node> Path => [.. Node.Children.Take(pointCount)];

    public override void HowDoInVessel(Goods goods, Vector3 dropPos)
    {
        var path = Path;
        var (left, right) = (path[0], path[^1]);
        var nearest = pintoToPolygonMinDist(dropPos.Flat(), path, ref left, ref right);
        var end = HitSth.SortingGoods(this, Node.ToLocal(nearest.At(0)), goods);
        goods.move_Tween = goods.Node.LocalMoveTo(end, 0.3f).OnStep(() => onMoving.Raise()).OnComplete(() => ChuanSong(goods, left, right));
    }

    /// The nearest point of the path; the piece of it that it lies on runs from rightPoint to leftPoint.
    public Vector2 pintoToPolygonMinDist(Vector2 point, List<Node> points, ref Node leftPoint, ref Node rightPoint)
    {
        var (nearest, least) = (point, float.PositiveInfinity);
        for (var i = 1; i < points.Count; i++)
        {
            var candidate = MyHelper.pointToLineDist_Point(point, points[i - 1].Position.Flat(), points[i].Position.Flat());
            var distance = Vector2.Distance(point, candidate);
            if (distance >= least) continue;
            (nearest, least, leftPoint, rightPoint) = (candidate, distance, points[i], points[i - 1]);
        }
        return nearest;
    }

    public virtual void ChuanSong(Goods inGoods, Node leftPoint, Node rightPoint) =>
        MoveToNext(inGoods.Node, inGoods, Math.Max(0, Path.IndexOf(direction == Direction.right ? leftPoint : rightPoint)));

    public virtual void MoveToNext(Node tran, Goods inGoods, int indexPoint)
    {
        var point = Node.Children[indexPoint].LocalPosition;
        var time = Vector2.Distance(tran.LocalPosition.Flat(), point.Flat()) / speed;
        inGoods.move_Tween = tran.LocalMoveTo(point, time).With(Ease.Linear).OnStep(() => onMoving.Raise()).OnComplete(() =>
        {
            var next = direction == Direction.right ? indexPoint + 1 : indexPoint - 1;
            if (next >= 0 && next < pointCount) MoveToNext(tran, inGoods, next);
            else
            {
                Log.Info(inGoods.Node.Name);
                onMoveFinished.Raise(inGoods);
            }
        });
        StepMoved(inGoods, indexPoint);
    }

    /// A thing sets out for a point.
    public virtual void StepMoved(Goods inGoods, int indexPoint) { }
}
