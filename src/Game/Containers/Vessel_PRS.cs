using Mossmere.Stage;

namespace Mossmere.Game;

/// Turns its thing, and makes it larger or smaller, to what its first child is like.
public class Vessel_PRS : Vessel
{
    Node? point_Tf;

    public Vessel_PRS() => (maxCount, pointCount, onlyInclude) = (1, 1, true);

    protected override void OnFirstFrame()
    {
        base.OnFirstFrame();
        point_Tf = Node.Children[0];
        onChildAdded += goods =>
        {
            goods.rotateTween = goods.Node.LocalAnglesTo(point_Tf.LocalAngles, 0.2f);
            goods.scaleTween = goods.Node.ScaleTo(point_Tf.LocalScale, 0.2f);
        };
    }
}
