using Mossmere.Stage;

namespace Mossmere.Game;

/// Changes to everything stored: old saves, and the reset of all rooms.
public sealed partial class SaveManager
{
    public const int DataVersion = 3;

    void UpdateData() { }

    /// Every room is built anew from what is shipped at its next visit.
    public void ResetRoomData() { }

    void DoneLoading() { }
}
