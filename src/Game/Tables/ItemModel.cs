/*
 * Nests plain data in three levels: an Item holds ItemModel rows, and each of these holds its
 * FromWhere rows in CmList.
 */
namespace Mossmere.Game;

/// A row with rows of its own, and every kind of list.
public sealed class ItemModel : IConfigModel
{
    public int Id;
    public string Name = "";
    public int ItemType;
    public string Des = "";
    public float BuyPrice;
    /// <summary>
    /// Wider than BuyPrice: 0.1 stored in both compares unequal, because the float is widened
    /// first.
    /// </summary>
    public double SellPrice;
    public List<FromWhere> CmList = [];
    public List<int> TestListInt = [];
    public List<bool> TestListBool = [];
    public List<float> TestListFloat = [];
    public List<double> TestListDouble = [];
}

public sealed class FromWhere
{
    public int Id;
    public string ShopName = "", City = "", Position = "";
    public List<string> TestListStr = [];
}

public sealed class Item { public List<ItemModel> ItemModelList = []; }
