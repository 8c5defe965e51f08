using Mossmere.Stage;

namespace Mossmere.Game;

/// A card of the collection book.
public sealed class HandBookConfigModel : IConfigModel
{
    /// Place in its tab; a negative one is never recorded.
    public int sortIndex;
    public int tarBaseId;
    public string codeName = "";
    public string name_zh = "";
    public string name_en = "";
    public GenderType gender;
    /// None, or "##": the thing itself is shown.
    public string previewSprName = "";
    public TitleType belongTitle;
    public int levelStar;
    /// What characters, big fairies and wishing things like and dislike, by base id.
    public List<int> favFoodBaseIds = [], hateFoodBaseIds = [];
    /// What animals, little fairies and pet fairies like and dislike, by food number.
    public List<int> favFoodIds = [], hateFoodIds = [];
    public string detailSprName = "";
    public string roomPuzzleSprName = "";
    public HBRoomPuzzleType puzzleType;

    public bool HasPreview => previewSprName is not ("" or "##");

    // A maker's text form: names of foods set apart by "-"; "##" is no list.

    public static List<int>? favFoodIdsParser(string text) => FoodIds(text);
    public static List<int>? hateFoodIdsParser(string text) => FoodIds(text);
    public static List<int>? favFoodBaseIdsParser(string text) => FoodBaseIds(text);
    public static List<int>? hateFoodBaseIdsParser(string text) => FoodBaseIds(text);

    static List<int>? FoodIds(string text) => EachFood(text, rows => rows[0].id);

    static List<int>? FoodBaseIds(string text) => EachFood(text, rows =>
    {
        var uncut = rows.FindAll(row => row.foodType != FoodStateType.cut);
        if (uncut.Count > 1) Log.Error("除了切片，还有另外两种状态：" + rows[0].foodName);
        if (uncut.Count == 0) Log.Error("这个食物只剩切片了：" + rows[0].foodName);
        return uncut.FirstOrDefault()?.baseId;
    });

    static List<int>? EachFood(string text, Func<List<FoodConfigModel>, int?> number)
    {
        if (text is "" or "##") return null;
        var foods = ConfigManager.Rows<FoodConfigModel>().ToList();
        var numbers = new List<int>();
        foreach (var name in text.Split('-'))
        {
            var rows = foods.FindAll(food => food.foodName == name);
            if (rows.Count == 0) Log.Error("这个食物名字不对，找不到食物id：" + name);
            else if (number(rows) is { } found) numbers.Add(found);
        }
        return numbers;
    }
}
