using Mossmere.Stage;

namespace Mossmere.Desktop;

/// Two copies of the game on one data folder would write over each other, so the second closes at once.
sealed class OneCopy(FileStream? held) : IDisposable
{
    public static OneCopy? In(string dataFolder)
    {
        try
        {
            Directory.CreateDirectory(dataFolder);
            return new(new FileStream(Path.Combine(dataFolder, "running"), FileMode.OpenOrCreate, FileAccess.ReadWrite, FileShare.None));
        }
        catch (Exception fault) when (fault is IOException or UnauthorizedAccessException)
        {
            if (IsWritable(dataFolder)) return null;
            Log.Warn($"nothing can be kept: {fault.Message}");
            return new(null);
        }
    }

    /// Where nothing can be written, nothing can be written over.
    static bool IsWritable(string folder)
    {
        try
        {
            var probe = Path.Combine(folder, Path.GetRandomFileName());
            File.WriteAllBytes(probe, []);
            File.Delete(probe);
            return true;
        }
        catch (Exception fault) when (fault is IOException or UnauthorizedAccessException) { return false; }
    }

    public void Dispose() => held?.Dispose();
}
