using System.Numerics;
using Mossmere.Stage;

namespace Mossmere.Game;

/// Gives things to one figure, or finds a mouth for them.
public sealed partial class HitSth
{
    /// Into the hand nearest to the thing.
    public void _HitHand(ICharaInsideVesselPar owner, Goods goods)
    {
        if (!goods.hitCharaTitles.Contains(_MyTitleEnum.characters_hand)) return;
        owner.childCharaVesselDic.GetValueOrDefault(_MyTitleEnum.characters_hand)?
            .MinBy(hand => Vector2.Distance((hand.HitPointTf ?? hand.Node).Position.Flat(), goods.pos.Flat()))?.InVessel(goods);
    }

    /// The frontmost mouth that would take what is held over it.
    public bool _HitMouth_OnDrag(Goods goods, out ICharaMouthVessel? mouth)
    {
        mouth = MyGlobal.AllCharaVesselDic.GetValueOrDefault(_MyTitleEnum.character_Mouth, []).OrderBy(vessel => vessel.Node.Position.Z)
            .FirstOrDefault(vessel => vessel is { IsActive: true, canUseVessel: true } && vessel.CanInVessel(goods)) as ICharaMouthVessel;
        return mouth is not null;
    }
}
