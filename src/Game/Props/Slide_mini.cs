using System.Numerics;
using Mossmere.Stage;

namespace Mossmere.Game;

/// A slide on a miniature board. Whoever comes onto it slides down its points, and goes on to the meadow, some farther than others.
[NeedsChild("top"), NeedsChild("foot")]
public sealed class Slide_mini : MiniPlayVessel
{
    const float ClimbTime = 0.2f, SlideTime = 0.7f, Farthest = 1.5f;

    public Vessel meadow = null!;

    public override void HowDoInVessel(Goods goods, Vector3 dropPos)
    {
        var end = HitSth.SortingGoods(this, Node.Child("foot")!.LocalPosition, goods);
        goods.move_Tween = Tweens.Sequence(goods)
            .Append(goods.Node.LocalMoveTo(Node.Child("top")!.LocalPosition with { Z = end.Z }, ClimbTime))
            .Append(goods.Node.LocalMoveTo(end, SlideTime).With(Ease.InQuad))
            .OnComplete(() => meadow.InVessel(goods, goods.pos - new Vector3(Chance.Between(0, Farthest), 0, 0)));
        goods.endlocalPos = end;
        AudioManager.Instance.PlaySound(SoundType.toyMarble);
    }
}
