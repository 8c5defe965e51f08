namespace Mossmere.Game;

public enum RoomLockType { unlock, ads }

public sealed class RoomPropertyConfigModel : IConfigModel
{
    public RoomNameType roomType;
    public string roomName = "";
    public float defCamPosX;
    /// The drawer can be opened here.
    public bool isShowBagBan;
    public bool isShowBackBtn;
    /// Night falls here.
    public bool haveDayLight;
    public SoundType bgSoundType;
    public RoomLockType lockType;

    /// None for a room without a row.
    public static RoomPropertyConfigModel? Of(RoomNameType room) =>
        ConfigManager.Rows<RoomPropertyConfigModel>().FirstOrDefault(row => row.roomType == room);

    public static bool isShowBagBanParser(string text) => text != "";
    public static bool isShowBackBtnParser(string text) => text != "";
    public static bool haveDayLightParser(string text) => text != "";
}
