using System.Collections;
using System.Diagnostics;

namespace Mossmere.Stage;

/// Pictures and texts that the game keeps in the data folder. A file is replaced as a whole, so it is never half written.
public static class DataFiles
{
    /// Behind the name of a file that is still to take the old one's place.
    const string Fresh = ".new";

    /// Seconds to wait for a file that another program holds: virus scanners and backups do so, and on Windows nobody can replace it then.
    public static float Patience { get; set; } = 10;

    /// Nothing finds room, though it was waited for.
    static volatile bool _staysFull;

    public static bool Exists(string name) => PathOf(name) is { } path && File.Exists(path);

    /// Another program lets nobody look into it, or into what is still to take its place.
    public static bool IsHeld(string name) => IsLocked(name) || IsLocked(name + Fresh);

    static bool IsLocked(string name)
    {
        if (!Exists(name)) return false;
        try { File.OpenHandle(PathOf(name)!).Dispose(); }
        catch (Exception fault) when (fault is IOException or UnauthorizedAccessException) { return true; }
        return false;
    }

    /// For a routine: goes on as soon as nobody holds a file any more, but waits no longer than that.
    public static IEnumerator WaitWhile(Func<bool> isHeld, float seconds)
    {
        for (var latest = Clock.Now + seconds; isHeld() && Clock.Now < latest;) yield return Wait.Seconds(0.1f);
    }

    /// None when there is no such file, or it cannot be read or is longer than that (logged).
    public static byte[]? Read(string name, int mostBytes = 64 << 20) => Exists(name) ? Try(name, path => File.ReadAllBytes(Checked(path, mostBytes))) : null;

    public static string? ReadText(string name, int mostBytes) => Exists(name) ? Try(name, path => File.ReadAllText(Checked(path, mostBytes))) : null;

    internal static byte[] ReadPatiently(string path) => Patiently(() => File.ReadAllBytes(path));

    static T Patiently<T>(Func<T> action)
    {
        for (var began = Stopwatch.GetTimestamp(); ; Thread.Sleep(100))
            try { return action(); }
            catch (Exception fault) when (fault is UnauthorizedAccessException or IOException and not FileNotFoundException && Stopwatch.GetElapsedTime(began).TotalSeconds < Patience) { }
    }

    static string Checked(string path, int mostBytes) => new FileInfo(path).Length <= mostBytes ? path : throw new IOException("is too long");

    /// Files that stand in the folder itself, in a fixed order.
    public static IEnumerable<string> Names(string ending) => !Directory.Exists(Theatre.Settings.DataFolder) ? []
        : Directory.EnumerateFiles(Theatre.Settings.DataFolder, "*" + ending).Select(static path => Path.GetFileName(path)).Order(StringComparer.Ordinal);

    /// False when it cannot be written (logged).
    public static bool Write(string name, ReadOnlySpan<byte> content)
    {
        var bytes = content.ToArray();
        return Try(name, path => { Replace(path, bytes); return path; }) is not null;
    }

    /// Makes room for a new file where a damaged one lies: somebody may still mend it. False when it cannot be moved (logged).
    public static bool SetAside(string name) => Try(name, path => { File.Move(path, path + ".damaged", overwrite: true); return path; }) is not null;

    public static void Delete(string name) => Try(name, path => { File.Delete(path); return path; });

    /// The file holds the old content or the new one, whatever happens meanwhile. A backup keeps the old one.
    internal static void Replace(string path, byte[] content, string? backup = null)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(Path.GetFullPath(path))!);
        FindRoom(path + Fresh, content);
        Patiently(() => TakePlace(path, backup));
    }

    /// A disk may be full for a moment, or its folder locked. One that stays so is waited for once, not for each file.
    static void FindRoom(string path, byte[] content)
    {
        try
        {
            if (_staysFull) WriteWhole(path, content);
            else Patiently(() => { WriteWhole(path, content); return path; });
            _staysFull = false;
        }
        catch (Exception)
        {
            _staysFull = true;
            throw;
        }
    }

    static string TakePlace(string path, string? backup = null)
    {
        TakeMarkOff(path);
        if (backup is not null) TakeMarkOff(backup);
        if (backup is not null && File.Exists(path)) File.Replace(path + Fresh, path, backup);
        else File.Move(path + Fresh, path, overwrite: true);
        return path;
    }

    /// What was copied from a disc or a backup may be marked read-only: nobody can write to it then, and on Windows not even replace it.
    public static void TakeMarkOff(string path)
    {
        try
        {
            if (new FileInfo(path) is { Exists: true, IsReadOnly: true } file) file.IsReadOnly = false;
        }
        catch (UnauthorizedAccessException) { /* somebody else's, which may be replaced all the same */ }
    }

    /// What to read. Where the program ended while another one held the old file, the new one lies beside it, and stays there as long as that is so.
    public static string Latest(string name, Predicate<byte[]> isWhole) => Try(name, path => LatestAt(path, isWhole)) ?? name;

    internal static string LatestAt(string path, Predicate<byte[]> isWhole)
    {
        if (!File.Exists(path + Fresh) || !isWhole(ReadPatiently(path + Fresh))) return path;
        try { return TakePlace(path); }
        catch (Exception fault) when (fault is IOException or UnauthorizedAccessException) { return path + Fresh; }
    }

    /// Half a file would only take the room in which a smaller one still fits. One that could not take its place yet is all there is of the last play:
    /// it stays until this one is whole.
    static void WriteWhole(string path, byte[] content)
    {
        var half = File.Exists(path) ? path + ".half" : path;
        try
        {
            using (var stream = File.Create(half))
            {
                stream.Write(content);
                stream.Flush(flushToDisk: true);
            }
            if (half != path) File.Move(half, path, overwrite: true);
        }
        catch (IOException)
        {
            File.Delete(half);
            throw;
        }
    }

    static T? Try<T>(string name, Func<string, T> action) where T : class
    {
        try { return action(PathOf(name) ?? throw new IOException("lies outside the data folder")); }
        catch (Exception fault) when (fault is IOException or UnauthorizedAccessException)
        {
            Log.Error(fault.Message, name);
            return null;
        }
    }

    static string? PathOf(string name) => Below(Theatre.Settings.DataFolder, name);

    /// Null for a name that leads out of the folder.
    internal static string? Below(string folder, string name)
    {
        var root = Path.TrimEndingDirectorySeparator(Path.GetFullPath(folder));
        var path = Path.GetFullPath(Path.Combine(root, name));
        return path.StartsWith(root + Path.DirectorySeparatorChar, StringComparison.Ordinal) ? path : null;
    }
}
