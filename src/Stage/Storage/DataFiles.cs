namespace Mossmere.Stage;

/// Pictures and texts that the game keeps in the data folder. A file is replaced as a whole, so it is never half written.
public static class DataFiles
{
    /// How often a file that somebody else holds is asked for, ten times a second.
    const int Patience = 20;

    public static bool Exists(string name) => PathOf(name) is { } path && File.Exists(path);

    /// None when there is no such file, or it cannot be read or is longer than that (logged).
    public static byte[]? Read(string name, int mostBytes = 64 << 20) => Exists(name) ? Try(name, path => ReadPatiently(Checked(path, mostBytes))) : null;

    public static string? ReadText(string name, int mostBytes) => Exists(name) ? Try(name, path => File.ReadAllText(Checked(path, mostBytes))) : null;

    /// Virus scanners and backups hold a file for a moment.
    internal static byte[] ReadPatiently(string path)
    {
        for (var left = Patience; ; left--)
            try { return File.ReadAllBytes(path); }
            catch (Exception fault) when (left > 0 && fault is UnauthorizedAccessException or IOException and not FileNotFoundException) { Thread.Sleep(100); }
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
        var fresh = path + ".new";
        WriteWhole(fresh, content);
        for (var left = Patience; ; left--)
            try
            {
                if (backup is not null && File.Exists(path)) File.Replace(fresh, path, backup);
                else File.Move(fresh, path, overwrite: true);
                return;
            }
            // There, whoever looks into a file keeps others from replacing it, as a virus scanner does for a moment.
            catch (Exception fault) when (fault is IOException or UnauthorizedAccessException && OperatingSystem.IsWindows() && left > 0) { Thread.Sleep(100); }
    }

    /// Half a file would only take the room in which a smaller one still fits.
    static void WriteWhole(string path, byte[] content)
    {
        try
        {
            using var stream = File.Create(path);
            stream.Write(content);
            stream.Flush(flushToDisk: true);
        }
        catch (IOException)
        {
            File.Delete(path);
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
        var root = Path.GetFullPath(folder);
        var path = Path.GetFullPath(Path.Combine(root, name));
        return path.StartsWith(root + Path.DirectorySeparatorChar, StringComparison.Ordinal) ? path : null;
    }
}
