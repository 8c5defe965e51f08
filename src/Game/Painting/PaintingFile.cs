using System.Collections;
using System.Numerics;
using Mossmere.Stage;

namespace Mossmere.Game;

/// What a child has painted, as pictures in the data folder. Until one is on the disk it is kept here;
/// what failed is tried again with the next.
public static class PaintingFile
{
    static readonly Dictionary<string, LivePicture> _unwritten = [];
    /// They are there, but nobody could look into them: an empty sheet does not take their place.
    static readonly HashSet<string> _unread = [];
    static readonly DiskQueue _disk = new();

    /// False when one did not reach the disk.
    public static bool AreKept { get; private set; } = true;

    static PaintingFile() => Theatre.Closing += Finish;

    /// As it is now; the child may go on painting.
    public static void Write(string name, LivePicture painting)
    {
        lock (_unwritten)
        {
            if (_unread.Contains(name) && painting.IsClear) return;
            _unwritten[name] = painting.Copy();
        }
        _disk.Add(WriteAll);
    }

    /// Hands over what is read, at once unless another program holds it. Until then nobody may paint or write in its place.
    public static IEnumerator Bring(string name, Action<LivePicture?> take, Vector2? pivot = null)
    {
        yield return DataFiles.WaitWhile(() => IsHeld(name), DataFiles.Patience);
        take(Read(name, pivot));
    }

    static bool IsHeld(string name)
    {
        lock (_unwritten)
            if (_unwritten.ContainsKey(name)) return false;
        return DataFiles.IsHeld(name);
    }

    /// None when there is no such painting, or another program holds it. A damaged one is set aside.
    public static LivePicture? Read(string name, Vector2? pivot = null)
    {
        lock (_unwritten)
        {
            if (_unwritten.TryGetValue(name, out var painting)) return painting.Copy();
            _unread.Remove(name);
        }
        var latest = DataFiles.Latest(name, static file => LivePicture.Read(file) is not null);
        if (!DataFiles.Exists(latest)) return null;
        if (DataFiles.Read(latest) is not { } file) lock (_unwritten) _unread.Add(name);
        else if (LivePicture.Read(file, pivot) is { } painting) return painting;
        else DataFiles.SetAside(name);
        return null;
    }

    static void WriteAll()
    {
        if (SaveManager.IsShut) return;
        KeyValuePair<string, LivePicture>[] all;
        lock (_unwritten) all = [.. _unwritten];
        var areKept = true;
        foreach (var (name, painting) in all)
            if (!IsFree(name) || !DataFiles.Write(name, painting.ToPng())) areKept = false;
            else lock (_unwritten)
                if (_unwritten[name] == painting) _unwritten.Remove(name);
        AreKept = areKept;
    }

    /// What nobody could look into is set aside first.
    static bool IsFree(string name)
    {
        lock (_unwritten)
            if (!_unread.Contains(name)) return true;
        if (DataFiles.Exists(name) && !DataFiles.SetAside(name)) return false;
        lock (_unwritten) return _unread.Remove(name);
    }

    static void Finish()
    {
        _disk.Finish();
        WriteAll();
        _unwritten.Clear();
        _unread.Clear();
        AreKept = true;
    }
}
