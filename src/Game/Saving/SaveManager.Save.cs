namespace Mossmere.Game;

public sealed partial class SaveManager
{
    /// Writes the active room and all that goes with it, a step a frame. isDeleRoom then removes the room's things.
    public void SaveData(bool isDeleRoom, CallBack? onSaveFin) => throw new NotImplementedException();
}
