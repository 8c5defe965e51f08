namespace Mossmere.Game;

/// The numbers of the panels; the row of the interface table that carries one names the panel's template.
public enum UIPanelEnum
{
    UI_RoomLockPanel = 2,
    UI_HandBook = 3,
    UI_CaptureFairyGuide = 4,
    UI_GiftDimond = 5,
    UI_HintResetRoughStonePanel = 6,
    UI_DisplayHandBookPiecePanel = 7,
    UI_PostCard = 8,
    UI_DailyLogin = 9,
    UI_JumpTarRoom = 10,
    UI_RewardClothesDiamond = 11,
    UI_DiamondBuySth = 12,
    UI_DiamondNotEnough = 13,
    UI_AdsRewardDiamond = 14,
    UI_ResetRoom = 15,
    UI_InsideRewardAd = 16,
    UI_AdsRewardChara = 18,
}
