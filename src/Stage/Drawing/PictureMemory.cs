using System.Runtime.InteropServices;

namespace Mossmere.Stage;

/// Memory of pictures. Linux's C library keeps what is freed for itself, several hundred megabytes after some rooms, unless told otherwise.
static partial class PictureMemory
{
    const int TrimThreshold = -1, MapThreshold = -3, Stocks = -8;

    /// From now on, pieces of the size of a picture go back to the system as soon as they are freed.
    /// Some megabytes that small ones leave free are kept: drawing a full scene takes that much, and would wait for fresh memory in every frame.
    /// All threads share two stocks, or each would keep as much.
    public static void GiveBackBigPieces() => Try(static () =>
    {
        SetOption(MapThreshold, 256 << 10);
        SetOption(TrimThreshold, 16 << 20);
        SetOption(Stocks, 2);
    });

    /// Gives back whatever else is free. For up to 10 ms, nobody gets any memory meanwhile.
    public static void Trim()
    {
        Sheet.Release();
        Try(static () => TrimAll(0));
    }

    static void Try(Action call)
    {
        if (!OperatingSystem.IsLinux()) return;
        try { call(); }
        catch (Exception fault) when (fault is DllNotFoundException or EntryPointNotFoundException) { /* another C library */ }
    }

    [LibraryImport("libc", EntryPoint = "mallopt")]
    private static partial int SetOption(int option, int value);

    [LibraryImport("libc", EntryPoint = "malloc_trim")]
    private static partial int TrimAll(nint kept);
}
