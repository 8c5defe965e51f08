using Mossmere.Stage;

namespace Mossmere.Game;

/// Changes to everything stored: the upgrade of old saves at the start, and the reset of all rooms.
public sealed partial class SaveManager
{
    public const int DataVersion = 3;

    /// Three things of the home that came with version 1.
    const int HomeNovelty = 7078;

    /// Makes a garment of that name and puts it into the drawer; set by the drawer.
    public Action<string>? GiveBackClothes;

    void UpdateData()
    {
        if (DataInfo.dataVersion == 0) ToVersion1();
        if (DataInfo.dataVersion == 1) ToVersion2();
        if (DataInfo.dataVersion == 2) ToVersion3();
        RenumberToys();
    }

    void ToVersion1()
    {
        for (var insId = 4001; insId <= 4003; insId++) SpawnManager.Instance.AddReData(HomeNovelty, insId);
        DataInfo.dataVersion = 1;
    }

    /// Every hidden book piece has its entry.
    void ToVersion2()
    {
        foreach (var piece in Enum.GetValues<HBRoomPuzzleType>())
            if (!DataInfo.collectRoomHBInfo.Exists(entry => entry.puzzleType == piece)) DataInfo.collectRoomHBInfo.Add(new() { puzzleType = piece });
        DataInfo.dataVersion = 2;
    }

    /// Eggs and cottons of the drawer are counted from now on.
    void ToVersion3()
    {
        var batch = new Dictionary<string, object>();
        foreach (var key in MapKeys.Where(Store.Has))
        {
            if (Store.Load<DataMap>(key) is not { } map) continue;
            foreach (var thing in map.Values.SelectMany(records => records).OfType<BagBanGoodsSaveData>())
                if (thing.linkCount == 0 && (thing is Prop_CottonSaveData || MyConst.allFairyEggs.Contains(thing.id.baseId))) thing.linkCount = 1;
            batch[key] = map;
        }
        Store.Save(batch);
        DataInfo.dataVersion = 3;
    }

    /// The castle's foods have the numbers that five of its toys had. A toy's record tells them apart.
    void RenumberToys()
    {
        const int firstFood = 11038, lastFood = 11042, firstToy = 11501;
        var foods = Enumerable.Range(firstFood, lastFood - firstFood + 1).ToList();
        if (!foods.Exists(idDic.ContainsKey)) return;
        var batch = new Dictionary<string, object>();
        foreach (var key in MapKeys.Where(Store.Has))
        {
            if (Store.Load<DataMap>(key) is not { } map) continue;
            foreach (var baseId in foods.Where(map.ContainsKey))
                foreach (var toy in map[baseId].FindAll(record => record.GetType() == typeof(GoodsSaveData)))
                {
                    map[baseId].Remove(toy);
                    toy.SetId(baseId - firstFood + firstToy, toy.id.insId);
                    map.Add(toy.id.baseId, toy);
                    batch[key] = map;
                }
        }
        if (batch.Count == 0) return;
        Store.Save(batch);
        _idDic.Clear();
    }

    /// Every room is built anew from what is shipped at its next visit. The diamonds, the book and the respawn queue stay.
    /// What was found or made in play counts as never had.
    public void ResetRoomData()
    {
        (DataInfo_Room.isDay, DataInfo_Room.giftVersion, DataInfo_Room.needRecoverRewardClothes) = (true, 0, true);
        isReadedCommonData = false;
        Store.Save(new Dictionary<string, object> { [dataKey_Room] = DataInfo_Room }, gone: MapKeys);
        _idDic.Clear();
    }

    /// In the first room with a drawer, all garments that were won come back after a reset; else those that a run lost when it was cut off.
    void DoneLoading()
    {
        if (GiveBackClothes is null || RoomPropertyConfigModel.Of(MyGlobal.Instance.activeRoomType) is not { isShowBagBan: true }) return;
        var info = DataInfo_Room;
        foreach (var clothes in info.needRecoverRewardClothes ? info.rewardClothes_loginDate.Concat(info.hintFairyUnlockedClothesList) : _lostClothes) GiveBackClothes(clothes);
        info.needRecoverRewardClothes = false;
        _lostClothes = [];
    }
}
