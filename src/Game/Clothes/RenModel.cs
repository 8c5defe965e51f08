using Mossmere.Stage;

namespace Mossmere.Game;

/// A display figure: can be dressed, hatted and handed things, and stands still.
public class RenModel : BasicEntity, ICharaInsideVesselPar, IBothHand
{
    /// Only parts that are active when it is first asked for.
    public virtual Dictionary<_MyTitleEnum, List<CharaInsideVessel>> childCharaVesselDic => field is { Count: > 0 } ? field : field = CharaInsideVessel.AllOf(Node, inactiveToo: false);

    public virtual Node? lArmTf => field ??= Node.FindChild("LArm");
    public virtual Node? rArmTf => field ??= Node.FindChild("RArm");
    public virtual CharaHandVessel? lHandVessel => field ??= lArmTf?.Get<CharaHandVessel>();
    public virtual CharaHandVessel? rHandVessel => field ??= rArmTf?.Get<CharaHandVessel>();
}
