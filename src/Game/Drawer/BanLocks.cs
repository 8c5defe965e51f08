/*
 * Matches things against the saved list of locks: a thing is locked while an entry there equals
 * it, and taking that entry out unlocks it.
 */
namespace Mossmere.Game;

/// What in the drawer must still be earned.
public static class BanLocks
{
    static List<BanGoodsLockConfigModel> Locked => SaveManager.Instance.DataInfo.banLockGoodsList;

    public static BanGoodsLockConfigModel? RowOf(Goods goods) =>
        ConfigManager.Rows<BanGoodsLockConfigModel>().FirstOrDefault(row => row.IsEqual(goods));

    public static bool IsLocked(Goods goods) => Locked.Exists(entry => entry.IsEqual(goods));

    public static void Unlock(BanGoodsLockConfigModel row)
    {
        // The saved entry only has to equal the row, not be the same object.
        if (Locked.Find(entry => entry.IsEqual(row)) is { } entry) Locked.Remove(entry);
        SaveManager.Instance.SaveMyDataInfoAndRoom();
    }

    /// Rows that no longer lock anything.
    public static void DropOpen() => Locked.RemoveAll(entry => entry.lockType == BanLockType.unlock);
}
