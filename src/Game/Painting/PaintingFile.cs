using Mossmere.Stage;

namespace Mossmere.Game;

/// What a child has painted, as a picture in the data folder.
static class PaintingFile
{
    static Task _writing = Task.CompletedTask;

    static PaintingFile() => Theatre.Closing += Finish;

    /// Beside the game: the disk may take half a second.
    public static void Write(string name, LivePicture painting)
    {
        Finish();
        _writing = Theatre.Beside(() => DataFiles.Write(name, painting.ToPng()));
    }

    /// None when there is no such painting. A damaged one is set aside.
    public static LivePicture? Read(string name)
    {
        Finish();
        if (!DataFiles.Exists(name)) return null;
        if (DataFiles.Read(name) is { } file && LivePicture.Read(file) is { } painting) return painting;
        DataFiles.SetAside(name);
        return null;
    }

    static void Finish() => Task.WaitAny(_writing);
}
