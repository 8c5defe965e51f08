using Mossmere.Stage;

namespace Mossmere.Game;

/// What happens whenever a room is left and entered: its music, the log of where the child plays, new things for the book, and the lock.
public sealed partial class MyGlobal
{
    const float PlayRoomMusic = 0.8f, FriendWaits = 2.5f;

    Routine? _friendComes;
    List<RoomNameType>? _adsLockedRoomList;

    /// Whether the child is offered something when it enters a room.
    public bool makesOffers = true;

    /// Rooms that wait for an advertisement in this run.
    public List<RoomNameType> adsLockedRoomList => _adsLockedRoomList ??=
        [.. ConfigManager.Rows<RoomPropertyConfigModel>().Where(row => row.lockType == RoomLockType.ads).Select(row => row.roomType)];

    public RoomLockType IsLockTarRoom(RoomNameType tarRoomType) => adsLockedRoomList.Contains(tarRoomType) ? RoomLockType.ads : RoomLockType.unlock;

    void HangEarsOnCamera()
    {
        if (AudioManager.Instance.listenerCtrl is not { } ears) return;
        ears.Node.SetParent(SceneProperty.Instance.MainCam.Node);
        ears.Node.LocalPosition = default;
        ears.Node.SetPosZ(0);
    }

    /// No panel comes along into the next room.
    void OnStartLoad()
    {
        GameUI.Instance.HideAllUI();
        ModuleManager.Instance.flyGiftModule?.PauseCdGift(true, true);
        _friendComes?.Stop();
    }

    void OnLoadDone(object[] args)
    {
        var room = (RoomNameType)args[0];
        PlayMusicOf(room);
        if (room == RoomNameType.SelectRoom) CountVisitOfMap();
        LogStay(DontDestory.Instance.lastSceneName, room);
        if (room is not (RoomNameType.StartRoom or RoomNameType.SelectRoom))
        {
            NoteNews();
            UI_DisplayHBPiece.ShowRest();
        }
        if (IsLockTarRoom(activeRoomType) is RoomLockType.ads and var kind)
        {
            GameUI.Instance.ShowUI(UIPanelEnum.UI_RoomLockPanel, kind);
            ShowControls(false);
        }
        if (makesOffers && !SaveManager.Instance.isSaveInitData && room is >= RoomNameType.FairyIsland and <= RoomNameType.HiddenRoom) MakeOffers();
    }

    /// Parents are asked for their opinion at the second visit, and once more in a later run.
    static void CountVisitOfMap()
    {
        var info = SaveManager.Instance.DataInfo;
        info.GetInRoom++;
        AskOnce(0, info.GetInRoom);
        AskOnce(1, info.openGameTimes);

        void AskOnce(int reason, int times)
        {
            if (InAppReview.isReviewed || info.getInAppReviewList[reason] || times < 2) return;
            InAppReview.Instance.Review();
            info.getInAppReviewList[reason] = true;
        }
    }

    /// In a locked room only the lock and the way back answer.
    static void ShowControls(bool isShow)
    {
        GameUI.Instance.handbookBtn?.ShowHideBtn(isShow);
        GameUI.Instance.diamondPanel?.Node.IsOn = isShow;
        BanShi.Instance.InitShowHideBanshi(isShow);
    }

    /// First the day's present, if there is one, and when that has been looked at, a friend. In a locked room nobody comes by.
    void MakeOffers()
    {
        if (IsLockTarRoom(activeRoomType) != RoomLockType.unlock) return;
        ModuleManager.Instance.flyGiftModule?.StartCdGift(FlyGiftModule.FirstBalloon);
        // Who only put the game away finds the room as it was.
        if (DontDestory.Instance.lastSceneName == activeRoomType) return;
        if (!UI_DailyLogin.isNeedSign()) OfferFriend();
        else GameUI.Instance.ShowUI(UIPanelEnum.UI_DailyLogin, () =>
        {
            // Whoever is already leaving then gets the offer in the next room.
            _friendComes = RoutineUtils.ThisDelayCall(this, FriendWaits, () => { if (!DontDestory.Instance.IsSwitching) OfferFriend(); });
        });
    }

    /// Somebody who comes out of the drawer for a short film. Not while the child looks at something else.
    static void OfferFriend()
    {
        if (!GameUI.Instance.IsAnyUIShowed && UI_AdsRewardChara.IsAllowShowAdsUnlockPanel() && UI_AdsRewardChara.GetAdsLockedCharaCase() is { } friend)
            GameUI.Instance.ShowUI(UIPanelEnum.UI_AdsRewardChara, friend);
    }

    /// The active room was locked, and stays open from now on until the program ends.
    public void UnlockActiveRoom()
    {
        adsLockedRoomList.Remove(activeRoomType);
        GameUI.Instance.HideAllUI(UIPanelEnum.UI_RoomLockPanel);
        ShowControls(true);
        ModuleManager.Instance.flyGiftModule?.StartCdGift(FlyGiftModule.FirstBalloon);
        ModuleManager.Instance.hintFairyModule?.hintFairy?.StartHintFairy();
        LogEntry(activeRoomType);
    }

    /// The same piece plays on without a gap, at the room's level.
    static void PlayMusicOf(RoomNameType room)
    {
        var audio = AudioManager.Instance;
        AudioManager.musicVolume = room is >= RoomNameType.FairyIsland and <= RoomNameType.HiddenRoom ? PlayRoomMusic : 1;
        if (RoomPropertyConfigModel.Of(room) is not { } row) return;
        if (audio.musicAudioSource.volume == 0 || audio.ComingMusic != audio.GetAudioClip(row.bgSoundType)) audio.PlayMusic(row.bgSoundType, true);
        else if (room != RoomNameType.StartRoom) audio.ChangeMusicVolume(AudioManager.musicVolume, true);
    }

    void LogStay(RoomNameType left, RoomNameType entered)
    {
        if (NameInLog(left) is { } before)
        {
            MyAnalytics.LogEvent(before + "退出");
            MyAnalytics.EndTime(before + "时长");
        }
        LogEntry(entered);
    }

    void LogEntry(RoomNameType entered)
    {
        if (NameInLog(entered) is not { } now) return;
        MyAnalytics.LogEvent(now + "进入");
        MyAnalytics.StartTime(now + "时长");
    }

    string? NameInLog(RoomNameType room) =>
        room != RoomNameType.StartRoom && IsLockTarRoom(room) == RoomLockType.unlock ? RoomPropertyConfigModel.Of(room)?.roomName : null;

    /// All that can be touched here now stands in the collection book, except what the child finds out by itself.
    public void NoteNews()
    {
        foreach (var thing in activeRoom_Tf?.GetAllBelow<Goods>() ?? [])
            if (thing.canTouch && !IsSurprise(thing)) UI_HandBook.UnlockTar(thing.saveEntity.id.baseId);
        EventManager.Instance.Send(EventID.onUpdateHBBtnRedPoint);
    }

    static bool IsSurprise(Goods thing) => thing is LittleFairy
        or Food { foodInfo.foodType: FoodStateType.compose }
        or BagBanGoods { stuffData.belongTitle: BagBanTitleType.magicProp };
}
