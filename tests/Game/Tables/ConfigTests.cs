/*
 * Checks that the config tables can be read, agree with one another and with the ids named in
 * code, and that bad rows or files are logged instead of thrown. A test first opens a theatre,
 * either on the shipped assets or on a temporary folder with a few tables written by hand, and
 * then asks ConfigManager. Errors gather in _errors, which many tests compare as a whole, so one
 * unexpected line makes them fail.
 */
using Mossmere.Stage;

namespace Mossmere.Game.Tests;

public sealed class ConfigTests : IDisposable
{
    readonly string _folder = Directory.CreateTempSubdirectory("tables").FullName;
    readonly LogLines _errors = new();

    /// <summary>
    /// The theatre is closed before the folder it was opened on is deleted. Close must also bear a
    /// test that opened none, such as the one for colours.
    /// </summary>
    public void Dispose()
    {
        _errors.Dispose();
        Theatre.Close();
        Directory.Delete(_folder, recursive: true);
    }

    static ConfigManager Tables => ConfigManager.Instance;

    void OpenShipped() => Theatre.Open(new(Assets.ShippedFolder, _folder));

    /// A theatre with only these tables.
    void OpenWith(params (string Table, string Rows)[] tables)
    {
        // The rows are JSON text in spite of the .bytes ending: "Food" goes to
        // general/config/binary/FoodConfig.bytes.
        foreach (var (table, rows) in tables)
        {
            var file = Path.Combine(_folder, "general/config/binary", table + "Config.bytes");
            Directory.CreateDirectory(Path.GetDirectoryName(file)!);
            File.WriteAllText(file, rows);
        }
        Theatre.Open(new(_folder, _folder));
    }

    [Fact]
    public void Every_shipped_table_reads_and_every_row_lies_in_its_range()
    {
        OpenShipped();
        foreach (var table in Enum.GetValues<ConfigTableType>())
            if (ConfigTableAttribute.Of(table) is { } data)
            {
                var rows = Tables.GetConfigModels(table);
                Assert.NotEmpty(rows);
                // Rows of other types carry no base id to check; for those tables it is enough
                // that they are not empty.
                Assert.All(rows.OfType<ConfigModel>(), row => Assert.True(row.baseId != 0 && data.Contains(row.baseId), $"{table} {row.baseId}"));
            }
        Assert.Empty(_errors);
    }

    [Fact]
    public void Everything_that_code_names_has_a_row()
    {
        OpenShipped();
        // Picks the whole-number constants that are 70 or above 1000; other small numbers are not
        // taken for base ids.
        var named = typeof(MyConst).GetFields().Where(field => field is { IsLiteral: true } && field.FieldType == typeof(int))
            .Select(field => (int)field.GetRawConstantValue()!).Where(number => number is 70 or > 1000);
        var listed = typeof(MyConst).GetFields().Select(field => field.IsLiteral ? null : field.GetValue(null)).OfType<List<int>>().SelectMany(list => list);
        // The result can be dropped: an id without a row leaves a line in the log, and the check
        // below finds it.
        foreach (var baseId in named.Concat(listed)) Tables.GetConfigModelItem(baseId);
        Assert.Empty(_errors);
    }

    [Fact]
    public void Foods_eggs_and_twins_name_each_other_rightly()
    {
        OpenShipped();
        var foods = ConfigManager.Rows<FoodConfigModel>().ToList();
        foreach (var dish in foods.Where(food => food.foodType == FoodStateType.compose))
            Assert.All([dish.cid1, dish.cid2], part => Assert.Contains(foods, food => food.id == part && food.foodType != FoodStateType.cut));
        // A food with a stack needs a second row of the same id in its cut state.
        Assert.All(foods.Where(food => food.stack != 0), food => Assert.Contains(foods, cut => cut.id == food.id && cut.foodType == FoodStateType.cut));
        Assert.All(MyConst.allFairyEggs, egg => Assert.Equal(FairyType.petFairy,
            ((FairyConfigModel)Tables.GetConfigModelItem(((MagicPropConfigModel)Tables.GetConfigModelItem(egg)!).tarPetFairyBaseId)!).fairyType));
        // People are grouped by the second part of the name, so human_mao counts under "mao". Each
        // group must show exactly three different shapes, though it may have more rows.
        var people = ConfigManager.Rows<CharaConfigModel>().GroupBy(row => row.name.Split('_')[1]);
        Assert.All(people, shapes => Assert.Equal(3, shapes.Select(row => row.shapeType).Distinct().Count()));
        Assert.Empty(_errors);
    }

    [Fact]
    public void A_base_id_loads_only_its_own_table()
    {
        OpenWith(("Effect", """[{ "baseId": 2012, "name": "splash" }]"""), ("Food", "[]"), ("Remains", "[]"));
        // The sign is ignored: -2012 finds the row 2012.
        Assert.Equal("splash", ((EffectConfigModel)Tables.GetConfigModelItem(-2012)!).name);
        // Two table types share one list, so a change made through one is seen through the other.
        Assert.Same(Tables.GetConfigModels(ConfigTableType.Remains), Tables.GetConfigModels(ConfigTableType.HiddenRoom));
        Assert.Empty(_errors);
        // An unknown id gives null and one line in the log, and does not throw.
        Assert.Null(Tables.GetConfigModelItem(4600));
        Assert.Null(Tables.GetConfigModelItem(7));
        Assert.Equal(["没这个键4600", "没这个键7"], _errors);
    }

    [Fact]
    public void The_first_of_two_rows_with_one_base_id_stays()
    {
        OpenWith(("Home", """[{ "baseId": 5, "name": "second" }]"""), ("Food", """[{ "baseId": 5, "foodName": "first" }]"""));
        // The order of loading decides, not that of writing: Home was written first, but Food is
        // loaded first and keeps id 5. The log names the model that stays, then the one refused.
        Tables.GetConfigModels(ConfigTableType.Food);
        Tables.GetConfigModels(ConfigTableType.Home);
        Assert.IsType<FoodConfigModel>(Tables.GetConfigModelItem(5));
        Assert.Equal(["BaseId重复了: 5   FoodConfigModel   HomeConfigModel"], _errors);
    }

    [Fact]
    public void A_forgotten_table_comes_back_as_written()
    {
        OpenWith(("BanGoodsLock", """[{ "clothesName": "ban11", "lockType": 2, "diamondPrice": 10 }]"""));
        var rows = Tables.GetConfigModels(ConfigTableType.BanGoodsLock);
        ((BanGoodsLockConfigModel)rows[0]).diamondPrice = 0;
        // Spoils both the row and the list. Had the list been kept, it would come back empty; had
        // the row been kept, its price would be 0 and not 10.
        rows.Clear();
        Tables.DeleConfigTable(ConfigTableType.BanGoodsLock);
        var fresh = (BanGoodsLockConfigModel)Assert.Single(Tables.GetConfigModels(ConfigTableType.BanGoodsLock));
        Assert.Equal((BanLockType.lockByDiamond, 10), (fresh.lockType, fresh.diamondPrice));
    }

    [Fact]
    public void A_damaged_table_is_logged_and_empty()
    {
        OpenWith(("UI", """[{ "baseId": 3502, """));
        Assert.Empty(Tables.GetConfigModels(ConfigTableType.UI));
        Assert.Contains("UIConfig.bytes", Assert.Single(_errors));
    }

    /// <summary>
    /// The # may be missing, and six digits give full alpha. A text that is no colour gives zero
    /// throughout, alpha included, and no exception.
    /// </summary>
    [Theory]
    [InlineData("FF0000", 1, 0, 0, 1)]
    [InlineData("#00FF00", 0, 1, 0, 1)]
    [InlineData("red", 0, 0, 0, 0)]
    public void Colours_are_read_from_a_makers_text(string text, float r, float g, float b, float a) =>
        Assert.Equal(new Color(r, g, b, a), FoodConfigModel.colorParser(text));

    [Fact]
    public void Likes_are_read_from_names_of_foods()
    {
        OpenShipped();
        // A text without names gives null and not an empty list, so callers must check for it.
        Assert.Null(HandBookConfigModel.favFoodBaseIdsParser("##"));
        Assert.Equal([6, 5], HandBookConfigModel.favFoodBaseIdsParser("carrot-apple"));
        Assert.Empty(_errors);
        // A misspelt name is logged and skipped, and the names after it still count.
        Assert.Equal([5], HandBookConfigModel.hateFoodIdsParser("aple-apple"));
        Assert.Equal(["这个食物名字不对，找不到食物id：aple"], _errors);
    }
}
