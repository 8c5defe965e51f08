using System.Text.RegularExpressions;
using Mossmere.Game;
using Mossmere.Stage;

namespace Mossmere.Workshop;

/// Whatever somebody wishes for, orders or likes, whatever a recipe or a lock needs and the collection book shows, can be had somewhere.
/// `layouts/coming.txt` names what is still to be brought, and must not name what is there.
public sealed partial class CheckWants
{
    const string ComingFile = "layouts/coming.txt";

    readonly HashSet<int> _things = [];
    readonly HashSet<string> _garments = [];
    readonly HashSet<string> _keyWords = [];

    /// What lies in a room, or the drawer, on the first day, with what its fixtures give away.
    public void Look(string room, Node? stage = null)
    {
        foreach (var record in SaveManager.Instance.GetInitData(room)?.Values.SelectMany(records => records) ?? [])
        {
            _things.Add(record.id.baseId);
            foreach (Match garment in GarmentName().Matches(Records.ToText(record))) _garments.Add(garment.Groups[1].Value);
        }
        _things.UnionWith(stage?.GetAllBelow<DragToCreateSth>(true).Select(source => source.toCreate_BaseId) ?? []);
        _things.UnionWith(stage?.GetAllBelow<ML_LaneGift>(true).Select(gift => gift.tarBaseId) ?? []);
        _things.UnionWith(stage?.GetAllBelow<Ho_Wardrobe>(true).SelectMany(wardrobe => wardrobe.modelDatas).SelectMany(mannequin => mannequin.toushiBaseIds) ?? []);
        _keyWords.UnionWith(stage?.GetAllBelow<KeyVessel>(true).Select(hole => hole.keyKeyword).Where(word => word != "") ?? []);
    }

    [GeneratedRegex("\"clothesName\":\"([^\"]+)\"")]
    private static partial Regex GarmentName();

    public void Report()
    {
        AddWhatPlayGives();
        while (AddWhatComesOfIt()) { }
        AddGarments();
        var missing = Wanted().Where(want => !want.IsThere).GroupBy(want => want.What, want => want.Who).ToDictionary(want => want.Key, want => string.Join(", ", want.Distinct().Take(3)));
        var coming = Coming().ToList();
        foreach (var (line, what) in coming)
            if (!missing.Remove(what)) Log.Error(new ContentFault(ComingFile, line, $"{what} can be had by now, or nobody wants it").Message);
        foreach (var (what, who) in missing) Log.Error($"{what} can be had nowhere; wanted by {who}");
    }

    static IEnumerable<(int Line, string What)> Coming() =>
        LayoutThing.LinesOf(Assets.Load<string>(ComingFile) ?? "").Select(line => (line.Number, line.Text.Trim().Split(' ')[0]));

    /// What the rooms' own play, the telescope, the hint fairy and the daily present draw from.
    void AddWhatPlayGives()
    {
        _things.UnionWith([.. MyConst.SM_fishingGoodsList, MyConst.petFairyEgg_6, MyConst.key_ice, MyConst.petFairyEgg_16,
            MyConst.DR_failFood, .. MyConst.MB_pearls, MyConst.mudSlab_fish, .. MyConst.Ho_adsGetCottons, .. MyConst.oreStoneList]);
        _things.UnionWith([.. MyConst.allFairyEggs, .. MyConst.FI_treeFoods, .. MyConst.FI_dessertFood]);
        _things.UnionWith(MermaidBeachCtrl.configModel?.stuffData.Select(buried => buried.tarBaseId) ?? []);
        _things.UnionWith(CrystalMineCtrl.configModel?.wandData.Select(recipe => recipe.baseId) ?? []);
        _things.UnionWith(ConfigManager.RowOf<MagicLaneConfigModel>(MyConst.MagicLane)?.circleData.Select(figure => figure.tarBaseId) ?? []);
        _things.UnionWith(HunterStoreConfigModel.OfRoom.storeCargoConfigModel.Select(cargo => cargo.cargoBaseId));
        _things.UnionWith(ConfigManager.Rows<HunterStoreConfigModel>().SelectMany(row => row.giftConfigModel).Select(gift => gift.giftBaseId));
        _things.UnionWith(In<Ho_Te_Stuff>(ConfigManager.Instance.GetConfigModelItem(MyConst.Ho_telescopeCanvas)).Select(seen => seen.tarBaseId));
        _garments.UnionWith([Ho_Te.FairysOutfit, .. Se_HintFairy.waitUnlockClothesNames]);
        _garments.UnionWith(In<DL_DayItem>(ConfigManager.Rows<UIConfigModel>().FirstOrDefault(panel => panel.panelType == UIPanelEnum.UI_DailyLogin)).SelectMany(day => day.rewardClothesNames));
    }

    static List<T> In<T>(ConfigModel? row) where T : class => row is null ? [] : Assets.Load<Node>(row.loadPath)?.GetAllBelow<T>(true) ?? [];

    /// Hatched, cooked, cut, or changed by the wand; true when that was anything new.
    bool AddWhatComesOfIt()
    {
        var before = _things.Count;
        _things.UnionWith(ConfigManager.Rows<MagicPropConfigModel>().Where(egg => egg.tarPetFairyBaseId > 0 && _things.Contains(egg.baseId)).Select(egg => egg.tarPetFairyBaseId));
        _things.UnionWith(ConfigManager.Rows<CharaConfigModel>().Where(figure => _things.Contains(figure.baseId))
            .SelectMany(figure => CharaShapeCtrl.GetOtherShapes(figure.baseId)).Select(twin => twin.baseId).ToList());
        _things.UnionWith(FoodCompose.foodConfigModels.Where(dish => FoodCompose.GetComFoodElem(dish.baseId) is [_, _] parts && parts.TrueForAll(_things.Contains))
            .Select(dish => dish.baseId).ToList());
        _things.UnionWith(FoodCompose.foodConfigModels.Where(slice => slice.foodType == FoodStateType.cut && IsThere(slice.id)).Select(slice => slice.baseId).ToList());
        return _things.Count > before;
    }

    /// By a food's number.
    bool IsThere(int food) => FoodCompose.foodConfigModels.Exists(row => row.id == food && _things.Contains(row.baseId));

    /// Worn by somebody who is there, or woven.
    void AddGarments()
    {
        _garments.UnionWith(ConfigManager.Rows<CharaConfigModel>().Where(figure => _things.Contains(figure.baseId)).Select(figure => figure.clothesName));
        _garments.UnionWith(ConfigManager.Rows<FairyConfigModel>().Where(fairy => _things.Contains(fairy.baseId)).Select(fairy => fairy.clothesName));
        _garments.UnionWith(ConfigManager.Rows<MagicPropConfigModel>().Where(cotton => _things.Contains(cotton.baseId)).Select(cotton => cotton.tarClothesName));
    }

    IEnumerable<(string What, string Who, bool IsThere)> Wanted()
    {
        (string, string, bool) Thing(int baseId, string who) => (NameOf(baseId), who, _things.Contains(baseId));
        foreach (var food in MyConst.wanderFoods) yield return Thing(food, "wishes");
        foreach (var want in HunterStoreConfigModel.OfRoom.npcWanderConfigModel) yield return Thing(want.wanderBaseId, "the store's trader");
        foreach (var food in MyConst.DR_dragonBabyWanderFoods) yield return Thing(food, "little dragons");
        foreach (var food in MyConst.DR_deliveryFoods) yield return Thing(food, "orders");
        foreach (var dish in FoodCompose.foodConfigModels)
            foreach (var part in FoodCompose.GetComFoodElem(dish.baseId)) yield return Thing(part, "the recipe of " + dish.name);
        foreach (var row in ConfigManager.Rows<HandBookConfigModel>())
        {
            if (row.tarBaseId > 0) yield return Thing(row.tarBaseId, "the book");
            foreach (var food in row.favFoodBaseIds) yield return Thing(food, row.name_en);
            foreach (var food in row.favFoodIds) yield return ($"food-{food}", row.name_en, IsThere(food));
        }
        foreach (var thing in ConfigManager.Rows<PeiShiConfigModel>()) yield return Thing(thing.baseId, "whoever dresses up");
        foreach (var thing in ConfigManager.Rows<MagicPropConfigModel>()) yield return Thing(thing.baseId, "the drawer");
        foreach (var fairy in ConfigManager.Rows<FairyConfigModel>()) yield return Thing(fairy.baseId, "the fairies");
        foreach (var word in _keyWords)
            yield return ($"key-{word}", "its lock", ConfigManager.Rows<MagicPropConfigModel>().Any(key => key.keyKeyword == word && _things.Contains(key.baseId)));
        foreach (var garment in ClothesDataConfig.Instance.allClothesData.allClothesDataDic.Keys) yield return ($"clothes/{garment}", "wishes", _garments.Contains(garment));
    }

    /// As a layout names it.
    static string NameOf(int baseId) => ConfigManager.Instance.GetConfigModelItem(baseId)?.loadPath.Replace("templates/", "") is { Length: > 0 } path ? path : $"{baseId}";
}
