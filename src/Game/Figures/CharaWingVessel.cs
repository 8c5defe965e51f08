using System.Numerics;
using Mossmere.Stage;

namespace Mossmere.Game;

/// A back: wears one pair of wings.
public sealed class CharaWingVessel : CharaInsideVessel
{
    public CharaWingVessel() => (Mytitle, maxCount, howDoWenSetFull, onlyInclude) = (_MyTitleEnum.characters_Wing, 1, SetFull.useGroundLine, true);

    public override Node? HitPointTf => Node;

    public override bool CanInVessel(Goods goods) => IsOpen && Covers(goods, Node);

    public override void InVessel(Goods goods, Vector3 dropPos)
    {
        LeaveOldVessel(goods);
        if (PutInSth(goods) is { } old) HitSth.Instance.LastTfReInVessel(old, new(TowardsMiddle(old.pos.X, 0.5f), Node.Parent!.Position.Y + 0.1f));
        AudioManager.Instance.PlaySound(SoundType.wearWing, false);
        goods.ThisSortingOrder = (int)Character.InsideOrder.hat;
        var point = goods.Node.FindChild("Point")?.LocalPosition ?? default;
        goods.move_Tween = goods.Node.LocalMoveTo(new(-point.X, -point.Y, 0.05f), 0.2f);
        // However small they were laid out, on a back they are full size. Taken off they shrink again.
        goods.scaleTween = goods.Node.ScaleTo(Vector3.One, 0.2f);
    }

    public override bool InitInVessel(Goods goods)
    {
        if (!base.InitInVessel(goods)) return false;
        goods.onInVessel.Raise(this);
        return true;
    }
}
