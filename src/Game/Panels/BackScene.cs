using Mossmere.Stage;

namespace Mossmere.Game;

/// Leads one room back.
public class BackScene : Component
{
    /// None = the room the child came from.
    public RoomNameType backSceneName;

    public virtual void GoBack() => DontDestory.Instance.LoadScene(backSceneName, false);
}
