using System.Numerics;
using Mossmere.Stage;

namespace Mossmere.Game;

/// A food that grows anew out of its foot, its middle or its top.
public sealed class Food_CustomGrow : Food
{
    public enum RebuildPointType { top, center, down }

    const float Above = 0.6f, GrowTime = 0.5f;

    public RebuildPointType rebPointType = RebuildPointType.down;
    /// It grows a little above its place and drops onto it.
    public bool isDropAnim = true;

    Vector3 rebuildLPos;

    public override void Init_DoneData()
    {
        base.Init_DoneData();
        rebuildLPos = rebPointType switch
        {
            RebuildPointType.top => localPos + new Vector3(0, size.Y, 0),
            RebuildPointType.center => Node.Parent!.ToLocal(this_Coll2D!.Bounds.Centre.At(pos.Z)),
            _ => localPos,
        };
    }

    public override void RebuildAnim()
    {
        var place = endlocalPos;
        var grown = isDropAnim ? place + new Vector3(0, Above, 0) : place;
        scaleTween = null;
        (localScale, Node.LocalPosition) = (default, rebuildLPos);
        move_Tween = Node.LocalMoveTo(grown, GrowTime);
        scaleTween = Node.ScaleTo(defScale, GrowTime).OnComplete(() =>
        {
            if (isDropAnim) moveY_Tween = Node.LocalMoveYTo(place.Y, 0.3f).With(Ease.OutBounce);
        });
        // Whoever leaves meanwhile finds it in its place.
        endlocalPos = place;
    }
}
