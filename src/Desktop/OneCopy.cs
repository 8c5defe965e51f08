using Mossmere.Stage;

namespace Mossmere.Desktop;

/// Two copies of the game on one data folder would write over each other, so the second closes. It leaves a sign that the first should show itself.
sealed class OneCopy(FileStream? held) : IDisposable
{
    /// How often the first is looked for, ten times a second, before the second closes in any case.
    const int Patience = 100;

    public static OneCopy? In(string dataFolder)
    {
        try { return Hold(dataFolder); }
        catch (Exception fault) when (fault is IOException or UnauthorizedAccessException)
        {
            // A refusal tells of no other copy: only another user may open the file.
            if (fault is IOException && Call(dataFolder)) return Follow(dataFolder);
            Log.Warn($"a second copy would not be noticed: {fault.Message}");
            return new(null);
        }
    }

    static OneCopy Hold(string dataFolder)
    {
        Directory.CreateDirectory(dataFolder);
        var running = Path.Combine(dataFolder, "running");
        DataFiles.TakeMarkOff(running);
        try { return new(new FileStream(running, FileMode.OpenOrCreate, FileAccess.ReadWrite, FileShare.None)); }
        // Another user's can be held all the same, if it may be read.
        catch (UnauthorizedAccessException) { return new(new FileStream(running, FileMode.Open, FileAccess.Read, FileShare.None)); }
    }

    /// The first takes the sign away, unless it is just ending: then this one plays on.
    static OneCopy? Follow(string dataFolder)
    {
        OneCopy? next = null;
        for (var left = Patience; left > 0 && next is null && File.Exists(Sign(dataFolder)); left--)
        {
            Thread.Sleep(100);
            Try(() => next = Hold(dataFolder));
        }
        return next;
    }

    static string Sign(string dataFolder) => Path.Combine(dataFolder, "called");

    /// False where nothing can be written: there nothing can be written over.
    static bool Call(string dataFolder) => Try(() => File.WriteAllBytes(Sign(dataFolder), []));

    /// Whether a second copy was started since this was last asked.
    public static bool WasCalled(string dataFolder) => File.Exists(Sign(dataFolder)) && Try(() => File.Delete(Sign(dataFolder)));

    static bool Try(Action action)
    {
        try
        {
            action();
            return true;
        }
        catch (Exception fault) when (fault is IOException or UnauthorizedAccessException) { return false; }
    }

    public void Dispose() => held?.Dispose();
}
