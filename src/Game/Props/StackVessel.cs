using System.Numerics;
using Mossmere.Stage;

namespace Mossmere.Game;

/// What a piece of crockery holds. Another piece of its kind is stacked on its child "fitPoint".
public abstract class StackVessel : Vessel
{
    Node? fitPoint;

    protected abstract bool Stacks(Goods goods);

    public override void InitAll()
    {
        base.InitAll();
        fitPoint = Node.FindChild("fitPoint");
    }

    public override void HowDoInVessel(Goods goods, Vector3 dropPos)
    {
        if (fitPoint is { } place && Stacks(goods)) HitSth.Instance.DropAnim_Nomal(goods, HitSth.SortingGoods(this, place.LocalPosition, goods), this);
        else base.HowDoInVessel(goods, dropPos);
    }
}
