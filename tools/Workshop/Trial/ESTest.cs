using System.Collections;
using Mossmere.Game;
using Mossmere.Stage;

namespace Mossmere.Workshop;

/// Reads a room, saves it and takes it away, and reads it back: what is lost on the way shows at once.
public sealed class ESTest : Component
{
    public Button readAllBtn = null!, readRoomBtn = null!, saveBtn = null!;

    protected override void OnFirstFrame()
    {
        readAllBtn.Clicked += ReadAll;
        readRoomBtn.Clicked += ReadRoom;
        saveBtn.Clicked += Save;
        Let(read: false, save: false);
    }

    void ReadAll()
    {
        SaveManager.Instance.ReadData(isReadAllData: true, isAsync: false, () => Run(Announce()));
        readAllBtn.Node.IsOn = false;
        Let(read: false, save: true);
    }

    void ReadRoom()
    {
        SaveManager.Instance.ReadData(isReadAllData: false, isAsync: false, null);
        Let(read: false, save: true);
    }

    void Save()
    {
        // What is half read would be half lost.
        if (!Rooms.IsThere) return;
        SaveManager.Instance.SaveData(isDeleRoom: true, null);
        Let(read: true, save: false);
    }

    void Let(bool read, bool save)
    {
        foreach (var (button, can) in new[] { (readRoomBtn, read), (saveBtn, save) })
            (button.Clickable, button.Node.Get<Sprite>()!.Alpha) = (can, can ? 1 : 0.5f);
    }

    static IEnumerator Announce()
    {
        for (var frame = 0; frame < 5; frame++) yield return null;
        EventManager.Instance.Send(EventID.DoneLoading, MyGlobal.Instance.activeRoomType);
        EventManager.Instance.Send(EventID.CloseLoading, MyGlobal.Instance.activeRoomType);
    }
}
