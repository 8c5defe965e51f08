using Mossmere.Stage;

namespace Mossmere.Game;

/// A plain toy. It may tilt while it is held.
public class Toys : Goods
{
    public float dragRotateZ;

    public Toys()
    {
        hitTitles = [_MyTitleEnum.ground, _MyTitleEnum.groundVessel, _MyTitleEnum.rock, _MyTitleEnum.trash, _MyTitleEnum.chair, _MyTitleEnum.shelf];
        canRebuild = true;
    }

    public override void TouchDown()
    {
        base.TouchDown();
        rotateTween = Node.LocalAnglesTo(localAngle with { Z = dragRotateZ }, 0.2f);
    }
}
