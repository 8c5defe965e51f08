using Mossmere.Stage;

namespace Mossmere.Game;

/// A display figure: can be dressed, hatted and handed things, and stands still.
public class RenModel : BasicEntity, ICharaInsideVesselPar, IBothHand
{
    /// Only parts that are active when it is first asked for.
    public virtual Dictionary<_MyTitleEnum, List<CharaInsideVessel>> childCharaVesselDic => field is { Count: > 0 } ? field : field = CharaInsideVessel.AllOf(Node, inactiveToo: false);

    /// Worn until it is given something else; nobody can undress it.
    public string firstClothes = "";

    public string clothesName
    {
        get => Body?.clothesName ?? "";
        set => Body?.ChangeClothes(value, null, true);
    }

    CharaBodyVessel? Body => this.First<CharaBodyVessel>(_MyTitleEnum.characters_body);

    public override void Init_DoneData()
    {
        base.Init_DoneData();
        if (clothesName == "" && firstClothes != "") clothesName = firstClothes;
    }

    public virtual Node? lArmTf => field ??= Node.FindChild("LArm");
    public virtual Node? rArmTf => field ??= Node.FindChild("RArm");
    public virtual CharaHandVessel? lHandVessel => field ??= lArmTf?.Get<CharaHandVessel>();
    public virtual CharaHandVessel? rHandVessel => field ??= rArmTf?.Get<CharaHandVessel>();
}

public class RenModelSaveEntity(EEntityType type, IEntityBase owner) : BasicSaveEntity(type, owner);

public class RenModelSaveData : BasicSaveData
{
    [OfThing] public string clothesName = "";
}
