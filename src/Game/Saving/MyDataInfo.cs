namespace Mossmere.Game;

/// How far the child has come in the whole game. Stored under "data"; the fields' names are the format.
public sealed class MyDataInfo
{
    /// Layout of everything stored, see SaveManager.UpdateData.
    public int dataVersion;
    public string storeVersion_ios = "";
    /// Until the first room switch.
    public bool firstInGame;
    public int openGameTimes;
    /// Visits of the map.
    public int GetInRoom;
    /// Whether the rating prompt was shown, for its first and second reason.
    public List<bool> getInAppReviewList = [false, false];
    public bool watchedOPAnim;
    /// What is still locked in the drawer.
    public List<BanGoodsLockConfigModel> banLockGoodsList = [];
    public List<HBCollectData> collectHBInfo = [];
    public List<HBPuzzleCollectData> collectRoomHBInfo = [];
    /// Finished first-run guides.
    public List<int> finNoobGuide = [];

    /// After it was read.
    public MyDataInfo Checked()
    {
        while (getInAppReviewList.Count < 2) getInAppReviewList.Add(false);
        return this;
    }

    /// At the very first start. The lock rows become the record's own.
    public static MyDataInfo GetInitData()
    {
        var locks = ConfigManager.Rows<BanGoodsLockConfigModel>();
        ConfigManager.Instance.DeleConfigTable(ConfigTableType.BanGoodsLock);
        return new()
        {
            dataVersion = SaveManager.DataVersion,
            storeVersion_ios = "0.0.1",
            firstInGame = true,
            banLockGoodsList = [.. locks],
        };
    }
}

/// What the child has in play, over all rooms. Stored under "data_room".
public sealed class MyDataInfo_Room
{
    const int MostDiamonds = 1_000_000;

    public bool isDay;
    public List<int> wasCaptureLittleFairys = [];
    public int diamond;
    /// Progress of the hunter store's gift book.
    public int giftVersion;
    public List<string> loginDateList = [];
    /// Garments won by the daily login.
    public List<string> rewardClothes_loginDate = [];
    /// A room reset took them from the drawer; they come back once it can be opened.
    public bool needRecoverRewardClothes;
    public Dictionary<SoundType, int> voicePlayTimesDic = [];
    public List<string> hintFairyUnlockedClothesList = [];
    /// Won since the drawer was last written.
    public List<string> freshClothes = [];

    /// After it was read: nobody owes diamonds, and there is room for more.
    public MyDataInfo_Room Checked()
    {
        diamond = Math.Clamp(diamond, 0, MostDiamonds);
        return this;
    }

    public static MyDataInfo_Room GetInitData() => new() { diamond = 19, isDay = true };

    /// What was won and spent, and nothing that belongs to things in a room.
    public void TakeWinnings(MyDataInfo_Room from) =>
        (diamond, loginDateList, rewardClothes_loginDate, hintFairyUnlockedClothesList, freshClothes) =
        (from.diamond, from.loginDateList, from.rewardClothes_loginDate, from.hintFairyUnlockedClothesList, from.freshClothes);
}
