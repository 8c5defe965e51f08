namespace Mossmere.Game;

public sealed partial class SaveManager
{
    /// Builds a room, none named = DontDestory.nextSceneName, from what was stored or is shipped, a phase a frame.
    /// isReadAllData = with the things that belong to no room; isAsync = templates are loaded beside the game;
    /// nothing is made before allowCreatRoom holds.
    public void ReadData(bool isReadAllData, bool isAsync, CallBack? onFin) => ReadData(isReadAllData, isAsync, null, null, onFin);
    public void ReadData(bool isReadAllData, bool isAsync, Func<bool>? allowCreatRoom, CallBack? onFin) => ReadData(isReadAllData, isAsync, null, allowCreatRoom, onFin);
    public void ReadData(bool isReadAllData, bool isAsync, RoomNameType? roomType, Func<bool>? allowCreatRoom, CallBack? onFin) => throw new NotImplementedException();
}
