/*
 * Dresses a mannequin from a modelData record and reads such a record back from what it wears.
 * Ornaments hang in touVessel and the garment in bodyVessel, while touch on the garment is set
 * through wardrobeClothes. InitAll has to run first, since it finds these three and subscribes the
 * handlers that set the masks of ornaments coming and going.
 */
using Mossmere.Stage;

namespace Mossmere.Game;

/// A mannequin of the wardrobe. Touched where it is dressed it gives its garment into the finger. The doors hide it.
[NeedsComponent(typeof(WardrobeClothes_CharaLike))]
public sealed class Ho_Wa_Model : RenModel
{
    WardrobeClothes_CharaLike wardrobeClothes = null!;
    CharaBodyVessel bodyVessel = null!;
    CharaTouVessel touVessel = null!;

    public override void InitAll()
    {
        base.InitAll();
        wardrobeClothes = Node.GetBelow<WardrobeClothes_CharaLike>(inactiveToo: true)!;
        bodyVessel = Node.GetBelow<CharaBodyVessel>(inactiveToo: true)!;
        touVessel = Node.GetBelow<CharaTouVessel>(inactiveToo: true)!;
        HideBehindMasks(Node, MaskUse.Outside);
        touVessel.onChildAdded += OnAddTouShi;
        touVessel.onChildRemoved += OnRemoveTouShi;
    }

    static void HideBehindMasks(Node node, MaskUse use)
    {
        foreach (var picture in node.GetAllBelow<Drawable>(inactiveToo: true)) picture.MaskUse = use;
    }

    void OnAddTouShi(Goods ornament) => HideBehindMasks(ornament.Node, MaskUse.Outside);
    /// <summary>
    /// Off the mannequin an ornament must show wherever it lies, so it loses the mask rule it got
    /// on entering.
    /// </summary>
    void OnRemoveTouShi(Goods ornament) => HideBehindMasks(ornament.Node, MaskUse.None);

    /// Without a record it stands bare.
    public void SetModelData_Init(Ho_Wardrobe.modelData? modelData)
    {
        foreach (var baseId in modelData?.toushiBaseIds ?? [])
        {
            if (SpawnManager.Instance.CreateObject(baseId, touVessel.Node, touVessel.Node.Position)?.entityBase is not Goods ornament) continue;
            touVessel.InVessel(ornament);
            // Ends at once any move that entering began, so the ornament starts in its place.
            ornament.move_Tween?.Complete();
        }
        bodyVessel.ChangeClothes(modelData?.clothesName ?? "", null, modelData is not null);
    }

    /// What it wears can be taken, and changed.
    public void SetModelCanUse(bool canUse)
    {
        touVessel.canUseVessel = bodyVessel.canUseVessel = canUse;
        foreach (var ornament in touVessel.childGoodss) ornament.SetCanTouch(canUse);
        // A bare mannequin has nothing to take, so it stays untouchable here even when canUse is
        // true.
        wardrobeClothes.SetCanTouch(canUse && wardrobeClothes.clothesName != "");
    }

    public Ho_Wardrobe.modelData GetModelData() => new()
    {
        toushiBaseIds = touVessel.childGoodss.ConvertAll(ornament => ornament.saveEntity.id.baseId),
        clothesName = bodyVessel.clothesName ?? "",
    };

    /// What it keeps on is taken from the lists.
    public void TakeOffAllBut(List<string> garments, List<int> ornaments)
    {
        // Remove strikes out one entry per match: with 1520 listed once and worn twice, the first
        // stays and the second hops out. FindAll builds its own list, so HopOut may alter
        // childGoodss.
        touVessel.childGoodss.FindAll(ornament => !ornaments.Remove(ornament.saveEntity.id.baseId)).ForEach(MyGroundLine.HopOut);
        if (!garments.Remove(wardrobeClothes.clothesName)) bodyVessel.ChangeClothes(null, null, false);
    }

    public override void OnCollect()
    {
        base.OnCollect();
        // Loops over a copy, so OutVessel may shorten childGoodss meanwhile.
        foreach (var ornament in touVessel.childGoodss.ToList()) ornament.OutVessel(true);
    }
}
