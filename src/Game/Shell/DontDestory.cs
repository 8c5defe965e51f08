namespace Mossmere.Game;

/// Leads the child from room to room.
public sealed partial class DontDestory : SceneSingleton<DontDestory>
{
    /// The room a switch goes to, the room being read.
    public RoomNameType nextSceneName;
    /// The room the last switch left.
    public RoomNameType lastSceneName;
}
