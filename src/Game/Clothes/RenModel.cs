using Mossmere.Stage;

namespace Mossmere.Game;

/// A display figure: can be dressed, hatted and handed things, and stands still.
public class RenModel : BasicEntity, ICharaInsideVesselPar, IBothHand
{
    Dictionary<_MyTitleEnum, List<CharaInsideVessel>> _childCharaVesselDic = [];

    /// Only parts that are active when it is first asked for.
    public virtual Dictionary<_MyTitleEnum, List<CharaInsideVessel>> childCharaVesselDic
    {
        get => _childCharaVesselDic.Count > 0 ? _childCharaVesselDic : _childCharaVesselDic = CharaInsideVessel.AllOf(Node, inactiveToo: false);
        set { }
    }

    public virtual Node? lArmTf => field ??= Node.FindChild("LArm");
    public virtual Node? rArmTf => field ??= Node.FindChild("RArm");
    public virtual CharaHandVessel? lHandVessel => field ??= lArmTf?.Get<CharaHandVessel>();
    public virtual CharaHandVessel? rHandVessel => field ??= rArmTf?.Get<CharaHandVessel>();
}
