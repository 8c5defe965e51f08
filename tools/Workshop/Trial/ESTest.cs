using Mossmere.Game;
using Mossmere.Stage;

namespace Mossmere.Workshop;

/// Saves the room and takes it away, and reads it back: what is lost on the way shows at once.
public sealed class ESTest : Component
{
    public Button saveBtn = null!, readRoomBtn = null!;

    protected override void OnFirstFrame()
    {
        LetRead(false);
        saveBtn.Clicked += () =>
        {
            if (!Rooms.IsThere) return;
            saveBtn.Clickable = false;
            SaveManager.Instance.SaveData(isDeleRoom: true, () => LetRead(true));
        };
        readRoomBtn.Clicked += () =>
        {
            LetRead(false);
            SaveManager.Instance.ReadData(isReadAllData: false, isAsync: false, MyGlobal.Instance.activeRoomType, null, Announce);
        };
    }

    void LetRead(bool isSaved)
    {
        (saveBtn.Clickable, readRoomBtn.Clickable) = (!isSaved, isSaved);
        (saveBtn.Node.IsOn, readRoomBtn.Node.IsOn) = (!isSaved, isSaved);
    }

    static void Announce()
    {
        EventManager.Instance.Send(EventID.DoneLoading, MyGlobal.Instance.activeRoomType);
        EventManager.Instance.Send(EventID.CloseLoading, MyGlobal.Instance.activeRoomType);
    }
}
