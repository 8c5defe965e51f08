using System.Security.Cryptography;
using System.Text;
using Mossmere.Stage;

namespace Mossmere.Game;

/// Icons of other games, fetched once and kept in the data folder for good.
public sealed partial class LocalFileManager
{
    /// The index: for each icon its file's name and its address, one after the other.
    public const string FILE = "promos/data.dat", CACHE_DIR = "promos/icons/";

    static LocalFileManager? instance;

    readonly Dictionary<string, CachedFile> cachedFiles = [];
    readonly DiskQueue _disk = new();
    bool inited;

    static LocalFileManager() => Theatre.Closing += () =>
    {
        instance?._disk.Finish();
        instance = null;
    };

    public static LocalFileManager Instance => instance ??= new();

    /// Once, at the start: every icon that is kept is in memory from then on. What is broken or missing will be fetched anew.
    public void DoInit()
    {
        if (inited) return;
        inited = true;
        using var index = new BinaryReader(new MemoryStream(DataFiles.Exists(FILE) ? DataFiles.Read(FILE) ?? [] : []));
        try { while (index.BaseStream.Position < index.BaseStream.Length) Remember(index.ReadString(), index.ReadString()); }
        catch (Exception fault) when (fault is IOException or FormatException) { /* what was read before counts */ }
    }

    void Remember(string local, string remote)
    {
        if (local != FileNameOf(remote) || cachedFiles.ContainsKey(remote) || DataFiles.Read(CACHE_DIR + local) is not { } file) return;
        if (LivePicture.Read(file) is { } picture) cachedFiles[remote] = new(remote, picture);
    }

    public CachedFile Get(string link) => cachedFiles.TryGetValue(link, out var known) ? known : cachedFiles[link] = new(link);

    /// A finished one; the index is written anew.
    public void Add(CachedFile cachedFile)
    {
        cachedFiles[cachedFile.remote] = cachedFile;
        using var index = new MemoryStream();
        using var writer = new BinaryWriter(index);
        foreach (var file in cachedFiles.Values.Where(static file => file.state == IconState.READY))
        {
            writer.Write(file.local);
            writer.Write(file.remote);
        }
        Write(FILE, index.ToArray());
    }

    void Write(string name, byte[] content) => _disk.Add(() => DataFiles.Write(name, content));

    static string FileNameOf(string remote) => Convert.ToHexStringLower(SHA1.HashData(Encoding.UTF8.GetBytes(remote)));
}
