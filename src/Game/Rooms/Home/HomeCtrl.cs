namespace Mossmere.Game;

/// The home: the first room a child comes to, and where it is shown how to play.
public sealed partial class HomeCtrl : RoomBase
{
    /// The outfit that the guide lets the child buy.
    const string noobUnlockClothesName = "ban11";

    /// The guide has to run in this visit.
    public bool isNeedNoobHint { get; private set; }

    static MyDataInfo Progress => SaveManager.Instance.DataInfo;

    public override void InitAll()
    {
        base.InitAll();
        isNeedNoobHint = !NoobGuideCtrl.Instance.finNoobGuideList.Contains(NoobGuideCtrl.NoobGuideEnum.home);
        EventManager.Instance.Register(EventID.DoneLoading, DoneLoading);
        if (!isNeedNoobHint) return;
        if (Progress.collectRoomHBInfo.Find(piece => piece.puzzleType == HBRoomPuzzleType.home_YiZi) is { } found) Progress.collectRoomHBInfo.Remove(found);
        if (!Progress.banLockGoodsList.Exists(IsGuidesOutfit)) LockOutfitAgain();
    }

    public override void OnDele()
    {
        base.OnDele();
        SetFree();
    }

    static bool IsGuidesOutfit(BanGoodsLockConfigModel row) => row.clothesName == noobUnlockClothesName;

    /// The child bought it elsewhere before the guide was done: it gets its diamonds back, in the same save.
    static void LockOutfitAgain()
    {
        var rows = ConfigManager.Rows<BanGoodsLockConfigModel>().ToList();
        ConfigManager.Instance.DeleConfigTable(ConfigTableType.BanGoodsLock);
        if (rows.Find(IsGuidesOutfit) is not { } row) return;
        Progress.banLockGoodsList.Add(row);
        SaveManager.Instance.DataInfo_Room.diamond += row.diamondPrice;
        SaveManager.Instance.SaveMyDataInfoAndRoom();
        if (BanShi.IsThere) FindOutfitsCase()?.LockThis(row);
    }

    static BagBanCase? FindOutfitsCase()
    {
        var clothes = BanShi.Instance.GetTitleItem(BagBanTitleType.clothes).tarContent;
        var outfit = clothes.GetChildStuff().FirstOrDefault(stuff => stuff is WardrobeClothes_Drag { clothesName: noobUnlockClothesName });
        return outfit is null ? null : clothes.GetConntentCase(outfit);
    }

    void DoneLoading()
    {
        if (isNeedNoobHint && !SaveManager.Instance.isSaveInitData) RoutineUtils.ThisDelayFrameCall(this, 5, StartGuide);
    }
}
