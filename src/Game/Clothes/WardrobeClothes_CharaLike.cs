using System.Numerics;
using Mossmere.Stage;

namespace Mossmere.Game;

/// A clothes stand: shows the garment hung on it, and gives it into the finger that touches it.
[SavedAs(EEntityType.WardrobeClothesChara)]
public class WardrobeClothes_CharaLike : TouchItem, IEntityBase, ICharaInsideVesselPar
{
    protected BaseSaveEntity? _saveEntity;

    /// Empty = bare.
    public string clothesName = "";

    public WardrobeClothes_CharaLike() => touchDownSoundType = SoundType.featherMove;

    public CharaBodyVessel bodyVessel { get; private set; } = null!;

    public virtual Dictionary<_MyTitleEnum, List<CharaInsideVessel>> childCharaVesselDic => field is { Count: > 0 } ? field : field = CharaInsideVessel.AllOf(Node);

    public virtual BaseSaveEntity saveEntity => _saveEntity ??= SaveUtils.GetTypeEntity(this);

    public virtual void InitAll()
    {
        bodyVessel = this.First<CharaBodyVessel>(_MyTitleEnum.characters_body)!;
        MyOnTouchDown += TouchDown;
        bodyVessel.doChangeClothes = OnChangeClothes;
    }

    public virtual void InitCycle() { }
    public virtual void Init_DoneData() => bodyVessel.ChangeClothes(clothesName, null, true);
    public virtual void OnCollect() { }
    public virtual void OnDele() { }

    /// It stays where it stands.
    public override void OnTouchDragMoving(Vector3 posW) { }

    public virtual void TouchDown()
    {
        if (clothesName != "") bodyVessel.ChangeClothes(null, HandOver, false);
    }

    /// The garment follows the finger, so it need not fall. What is only tapped goes back, where the stand takes garments.
    bool HandOver(UndressedClothes garment)
    {
        TouchFrame.Instance.AddTouchItem_Down(garment, FingerID);
        if (bodyVessel.canUseVessel) (garment.TakenFrom, garment.IsTapped) = (bodyVessel, true);
        TouchFrame.Instance.RemoveTouchItem_Up(this, true);
        return false;
    }

    /// Only a dressed stand can be touched.
    public virtual bool OnChangeClothes(string? clothesName, bool isInit)
    {
        this.clothesName = clothesName ?? "";
        canMove = this.clothesName != "";
        SetCanTouch(canMove);
        return true;
    }
}

/// A stand that also holds things.
public class WardrobeClothes_CharaLike_WithHand : WardrobeClothes_CharaLike, IBothHand
{
    public virtual Node? lArmTf => field ??= Node.FindChild("LArm");
    public virtual Node? rArmTf => field ??= Node.FindChild("RArm");
    public virtual CharaHandVessel? lHandVessel => field ??= lArmTf?.Get<CharaHandVessel>();
    public virtual CharaHandVessel? rHandVessel => field ??= rArmTf?.Get<CharaHandVessel>();
}

public class WardrobeClothesChara_SaveEntity(EEntityType type, IEntityBase owner) : BaseSaveEntity(type, owner);

public class WardrobeClothesChara_SaveData : BasicSaveData
{
    [OfThing] public string clothesName = "";
}
