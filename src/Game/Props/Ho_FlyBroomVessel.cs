/*
 * Seats goods of human size on a broom and leans them by the broom's angle, which needs the
 * FlyBroom that InitAll finds above it.
 */
using System.Numerics;
using Mossmere.Stage;

namespace Mossmere.Game;

/// The seat of a broom, for one person or big fairy.
public sealed class Ho_FlyBroomVessel : Chair
{
    FlyBroom flyBroom = null!;
    Tween? moveTween;

    public Ho_FlyBroomVessel() => Mytitle = _MyTitleEnum.rock;

    public override void InitAll()
    {
        base.InitAll();
        flyBroom = Node.GetAbove<FlyBroom>()!;
    }

    public override bool CanInVessel(Goods goods) => goods is IHumanSize && base.CanInVessel(goods);

    public override void HowDoInVessel(Goods goods, Vector3 dropPos)
    {
        base.HowDoInVessel(goods, dropPos);
        // An angle of 15 turns the rider to -15 relative to its parent.
        goods.rotateTween = goods.Node.LocalTurnTo(-flyBroom.flyRotateZ, 0.2f);
    }

    public void MoveTo(Vector3 place)
    {
        moveTween?.Kill();
        // Keeps its own depth; only X and Y follow the given place.
        moveTween = Node.LocalMoveTo(place with { Z = Node.LocalPosition.Z }, 0.2f);
    }
}
