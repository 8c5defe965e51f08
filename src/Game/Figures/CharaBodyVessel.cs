using System.Numerics;
using Mossmere.Stage;

namespace Mossmere.Game;

/// Wears a garment. It holds nothing: what is dropped on it becomes the outfit, and the old outfit falls beside.
[NeedsChild("HitBodyPoint")]
public class CharaBodyVessel : CharaInsideVessel
{
    /// Something that came with the garment, and the template it was made from.
    readonly record struct ClothesInsert(Node creObj, Node templateObj);

    readonly List<ClothesInsert> clothesInserts = [];
    Node? _hitBodyPoint;

    /// Empty = undressed.
    public string? clothesName { get; private set; }
    /// Of the garment put on last.
    public clothesType clothesType { get; private set; }
    /// Told of every change; the built-in drawing is left out when it answers false.
    public Func<string?, bool, bool>? doChangeClothes;

    public CharaBodyVessel() => (Mytitle, maxCount, howDoWenSetFull, onlyInclude) = (_MyTitleEnum.characters_body, 1, SetFull.useGroundLine, true);

    public override Node? HitPointTf => _hitBodyPoint ??= Node.FindChild("HitBodyPoint");

    public override void SetVesselCanUse(bool canUse) => canUseVessel = canUse;

    public override bool CanInVessel(Goods goods) => goods is UndressedClothes && IsOpen && Covers(goods, HitPointTf);

    public override void InVessel(Goods goods, Vector3 dropPos)
    {
        var garment = (UndressedClothes)goods;
        LeaveOldVessel(garment);
        onChildAdded.Raise(garment);
        ChangeClothes(garment.clothesName, null, false);
        var below = Owner!.Node.Position.Flat() - new Vector2(0, 0.2f);
        foreach (var left in garment.childVessel.SelectMany(place => place.childGoodss).ToArray())
        {
            left.OutVessel(false);
            left.HitVessel(below);
        }
        SpawnManager.Instance.MyDestory(garment, false);
    }

    /// No name undresses. isInit = only what is seen changes: nothing falls, sounds or smiles.
    /// onCreatFloorClothes gets the old garment and tells whether it shall fall.
    public void ChangeClothes(string? clothesName, Func<UndressedClothes, bool>? onCreatFloorClothes, bool isInit)
    {
        if (!isInit && !string.IsNullOrEmpty(this.clothesName)) TakeOff(onCreatFloorClothes);
        this.clothesName = clothesName;
        if (doChangeClothes?.Invoke(clothesName, isInit) ?? true) LegacyChangeClothes(clothesName, isInit);
        if (isInit) return;
        if (!string.IsNullOrEmpty(clothesName)) AudioManager.Instance.PlaySound(SoundType.changeClothes, false);
        Smile();
    }

    void TakeOff(Func<UndressedClothes, bool>? onCreatFloorClothes)
    {
        if (SpawnManager.Instance.CreateObject(MyConst.floorClothesId, MyGlobal.Instance.activeRoom_Tf, Node.Position)?.entityBase is not UndressedClothes old) return;
        old.SetClothes(clothesName!);
        if (onCreatFloorClothes?.Invoke(old) == false) return;
        PassOverSeat(old);
        HitSth.Instance.LastTfReInVessel(old, new(TowardsMiddle(old.pos.X, 1), Owner!.Node.Position.Y));
    }

    public void LegacyChangeClothes(string? clothesName, bool isInit)
    {
        var garment = ClothesDataConfig.Instance.Find(clothesName);
        if (garment is not null) clothesType = garment.clothesType;
        var owner = Owner!.Node;
        ClothesDataConfig.Lay(owner, garment);
        TakeInsertsOff();
        if (string.IsNullOrEmpty(clothesName)) return;
        foreach (var inset in garment?.clothesInset ?? []) PutOn(inset, owner);
        if (!isInit) SpawnManager.Instance.CreatEffect(EffectBaseIdType.changeClothes, owner, owner.Position);
    }

    void PutOn(ClothesInset inset, Node owner)
    {
        if (owner.Child(inset.parPath) is not { } place || Assets.Load<Node>(inset.loadPath) is not { } template) return;
        var copy = template.Copy(place);
        copy.LocalPosition = inset.lPos;
        clothesInserts.Add(new(copy, template));
    }

    void TakeInsertsOff()
    {
        foreach (var (copy, template) in clothesInserts)
        {
            copy.Remove();
            Assets.Release(template);
        }
        clothesInserts.Clear();
    }
}
