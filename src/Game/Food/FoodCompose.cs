using Mossmere.Stage;

namespace Mossmere.Game;

/// What goes with what.
public static class FoodCompose
{
    static List<FoodConfigModel>? _foodConfigModels;

    static FoodCompose() => Theatre.Closing += () => _foodConfigModels = null;

    public static List<FoodConfigModel> foodConfigModels => _foodConfigModels ??= [.. ConfigManager.Rows<FoodConfigModel>()];

    /// A negative base id names the same kind.
    public static FoodConfigModel? GetFoodInfo(int baseId) => foodConfigModels.Find(row => row.baseId == Math.Abs(baseId));

    public static FoodConfigModel? GetFoodInfo(short foodid, FoodStateType foodStateType)
    {
        var row = foodConfigModels.Find(row => row.id == foodid && row.foodType == foodStateType);
        if (row is null) Log.Info("没找到");
        return row;
    }

    public static List<FoodConfigModel> GetFoodInfo(short foodid) => foodConfigModels.FindAll(row => row.id == foodid);

    /// The dish that two foods make, in whatever order. What lies in a pile makes none.
    public static FoodConfigModel? CanComFood(Food food1, Food food2)
    {
        var (one, other) = (food1.foodInfo.id, food2.foodInfo.id);
        if (one < 0 || other < 0 || food1 is Food_Cut { isPile: true } || food2 is Food_Cut { isPile: true }) return null;
        foreach (var row in foodConfigModels)
        {
            if ((row.cid1, row.cid2) != (one, other) && (row.cid1, row.cid2) != (other, one)) continue;
            if (row.loadPath != "") return row;
            Log.Error($"{row.baseId} {row.name}  食物预制体路径找不到");
        }
        return null;
    }

    /// All of them can lie in a pile, and at least one has yet to be cut.
    public static bool CanCutFood(params Food[] foods) =>
        Array.TrueForAll(foods, food => food.foodInfo.stack != 0) && Array.Exists(foods, HasSlice);

    public static bool HasSlice(Food food) => food.foodInfo.foodType == FoodStateType.element && GetFoodInfo(food.foodInfo.id, FoodStateType.cut) is not null;

    /// The base ids of a dish's ingredients.
    public static List<int> GetComFoodElem(int foodBaseId) => GetFoodInfo(foodBaseId) is { cid1: > 0, cid2: > 0 } dish
        ? [.. new[] { dish.cid1, dish.cid2 }.Select(id => foodConfigModels.Find(row => row.id == id && row.foodType != FoodStateType.cut)).OfType<FoodConfigModel>().Select(row => row.baseId)]
        : [];
}
