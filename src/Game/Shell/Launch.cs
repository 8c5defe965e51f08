using Mossmere.Stage;

namespace Mossmere.Game;

/// Where the program begins: everything that is there before the first room.
public static class Launch
{
    public static void Start()
    {
        new Node("Main Camera").Add<Camera>();
        OpenRoom(RoomNameType.Home);
    }

    /// Goes straight to a room, for makers.
    public static void OpenRoom(RoomNameType room)
    {
        MyGlobal.Instance.activeRoomType = DontDestory.Instance.nextSceneName = room;
        SaveManager.Instance.ReadData(isReadAllData: true, isAsync: true, null);
    }
}
